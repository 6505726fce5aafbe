/*
 * Checks the outfits: which bonuses a level opens, when a variant may be bought, which server
 * answers change the dressed outfit, and what the next level costs. Most tests use a small
 * wardrobe made here, so that each sum can be followed by hand; the last one takes the real
 * tables. The total adds up every outfit owned, not just the one that is worn.
 */
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TamerCommands.h"
#include "tests/Game.h"

namespace {

/// A base outfit with five bonuses, its variant with one, and another base with none.
TextsLoader::Texts Wardrobe() {
    return {{"GoddessCloth", Tsv("Id MainId MaxLevel Bonus_Effect_01 Bonus_Effect_02 Bonus_Effect_03 Bonus_Effect_04 "
                                 "Bonus_Effect_05; 5 5 100 one ten one one one; 6 5 100 ten _ _ _ _; 4 4 9 _ _ _ _ _")},
            {"StatPure", Tsv("StatId Damage; one 1; ten 10")}};
}

}  // namespace

TEST(SubPlayerData_GoddessCloth, LevelsOpenTheBonusesThatAnOutfitHas) {
    const TestPlayer player(Wardrobe());
    auto& outfits = player.Get<SubPlayerData_GoddessCloth>();
    // The bonuses are 1, 10, 1, 1 and 1, so the sum tells which are open: at level 30 the first
    // two give 11. Level 250 is held to the maximum of 100, where all five give 14. Outfit 77 is
    // in no table and is passed over.
    for (const auto& [level, attack] : {std::pair{14, 0}, {15, 1}, {30, 11}, {69, 12}, {99, 13}, {250, 14}}) {
        outfits.Apply_TamerList({{5, level}, {77, 100}}, 0);
        EXPECT_EQ(outfits.TotalStat(), Stat{.Attack = double(attack)}) << level;
    }
    EXPECT_EQ(outfits.Get_DataCloth(5)->level, 100);

    // Outfit 5 is not in this list and keeps its 14, to which the variant's only bonus adds 10.
    outfits.Apply_TamerList({{6, 100}}, 0);
    EXPECT_EQ(outfits.TotalStat().Attack, 24);
}

TEST(SubPlayerData_GoddessCloth, AVariantWaitsForItsBase) {
    const TestPlayer player(Wardrobe());
    auto& outfits = player.Get<SubPlayerData_GoddessCloth>();
    EXPECT_THAT(outfits.Get_DataGroupList(5), testing::ElementsAre(outfits.Get_DataCloth(5), outfits.Get_DataCloth(6)));
    EXPECT_TRUE(outfits.IsEnableBuy(5));
    EXPECT_FALSE(outfits.IsEnableBuy(6));
    EXPECT_FALSE(outfits.IsEnableBuy(77));

    // Outfits start at level 1, so only the rise of outfit 4 from 1 to 5 counts: four level-ups in
    // all. The last argument is the outfit to wear.
    outfits.Apply_TamerList({{5, 1}, {4, 5}}, 4);
    EXPECT_TRUE(outfits.IsEnableBuy(6));
    EXPECT_EQ(outfits.Get_TotalLevelUpCount(), 4);
    EXPECT_EQ(outfits.dressedClothId, 4);
}

TEST(SubPlayerData_GoddessCloth, OnlyTheirOwnAnswersDressHerOrPassTheHighestLevel) {
    const TestPlayer player(Wardrobe());
    const auto& outfits = player.Get<SubPlayerData_GoddessCloth>();
    // This answer also carries a user with equipTamer 6, which does not dress her. Its level of
    // 250 is taken as it is, past the maximum that a list is held to, and the total stays at zero
    // although such a level is beyond every bonus.
    player.Receives<PacketEnum::TamerLevelUp>(R"({"user":{"gameInfo":{"equipTamer":6}},
        "tamerInfo":{"tamerId":5,"level":250}, "ingameBuff":{"buffs":{"Gold":1.5}}})");
    EXPECT_EQ(outfits.DressedDataCloth()->id, 5);
    EXPECT_EQ(outfits.DressedDataCloth()->level, 250);
    EXPECT_EQ(outfits.TotalStat(), Stat::Zero);
    EXPECT_EQ(player.Get<SubPlayerData_GameInfo>().GetInGameBuffValue("Gold"), 1.5);

    player.Receives<PacketEnum::TamerEquip>(R"({"user":{"gameInfo":{"equipTamer":6}}})");
    EXPECT_EQ(outfits.dressedClothId, 6);
}

TEST(SubPlayerData_GoddessCloth, ARealOutfitCostsItsUnlockAndThenMoreWithEachLevel) {
    const TestPlayer player(kRealTables);
    DataGoddessCloth& outfit = *player.Get<SubPlayerData_GoddessCloth>().Get_DataCloth(50001);
    AssetCountable& stones = *player.Get<SubPlayerData_Asset>().Find("Asset_BraveStone");
    stones.Apply_Set(16);
    EXPECT_EQ(AsCountable(outfit.Get_CostAsset_List(0).at(0).get())->Count(), 20);
    EXPECT_FALSE(outfit.IsEnableLevelUp());

    // The unlock costs 20, more than the 16 held, but the levels after it start cheaper. At 25 the
    // price is 16, which can just be paid; eleven levels later it no longer can.
    outfit.Apply_LevelUp(25);
    EXPECT_THAT(outfit.Get_CostAsset_Dic(1), testing::ElementsAre(testing::Pair("Asset_BraveStone", 16)));
    EXPECT_TRUE(outfit.IsEnableLevelUp());
    outfit.Apply_LevelUp(11);
    EXPECT_FALSE(outfit.IsEnableLevelUp());
}
