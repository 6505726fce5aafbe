/*
 * Checks how a dragon is raised: levels for gold, stars for copies, skill levels, story rewards
 * and awakenings. Order and Changes put the account in the needed state, Ask sends the request,
 * and Kept shows what the server holds afterwards. The last case follows surplus copies as they
 * turn into stones: at the last awakening, when more are given, and at login.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/commands/DragonCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, LevelsCostWhatTheClientHasCountedAndEndAtTheLimit) {
    Order("give 10000 1000000");
    // A reference into the client's own data, so Level() below shows what the answer to the
    // request has changed.
    const auto& dragon = *MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_000");
    // The price is the client's own sum for nine levels, taken before the request because it
    // depends on the present level; 1 + 9 gives the level 10 expected below.
    const BigInt price = dragon.MajorDataCharacter()->Get_LevelUpCostTotalAsset(9)->Count();
    const BigInt before = Kept().Count(AssetId::Asset_Gold);
    ASSERT_TRUE(Ask<DrageonLevelUp>({.evoSetId = "uncommon_000", .upgradeCount = 9}));
    EXPECT_EQ(std::pair(dragon.Level(), Kept().Count(AssetId::Asset_Gold)), std::pair(10, before - price));
    // From level 10, 21 more would end at 31, which is beyond the limit.
    EXPECT_EQ(Ask<DrageonLevelUp>({.evoSetId = "uncommon_000", .upgradeCount = 21})->GetResult(),
              eStatus::DragonMaxLevel);
}

TEST_F(PlayTest, CopiesMakeStarsAndEssenceMakesSkills) {
    Order("give 30000 200\ngive 10016 100000\ngive 10007 1000");
    const auto dragon = [this] { return Kept().dragons.At("uncommon_000"); };
    EXPECT_TRUE(Ask<DragonEvolution>({.evoSetId = "uncommon_000"})->isNew);
    EXPECT_LT(dragon().count, 200);
    EXPECT_EQ(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 2})->rewardAssets.size(), 1);
    EXPECT_FALSE(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 2}));
    EXPECT_FALSE(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 3}));
    EXPECT_TRUE(Ask<DrageonSkillLevelUp>({.evoSetId = "uncommon_000", .index = 0, .upgradeCount = 2}));
    EXPECT_EQ(dragon().skillLv.at(0), 3);
    EXPECT_EQ(Ask<DragonAwaken>({.evoSetId = "uncommon_000"})->GetResult(), eStatus::InvalidDragon);
    // One evolution was too few for an awakening, so the dragon is put at 7 directly.
    Changes([](Account& account) { account.dragons.At("uncommon_000").evolution = 7; });
    EXPECT_TRUE(Ask<DragonAwaken>({.evoSetId = "uncommon_000"}));
    EXPECT_EQ(dragon().awaken, 1);
}

TEST_F(PlayTest, CopiesOfWhoHasLearntAllBecomeDreamStones) {
    const auto last = Tables().Get<SubTable_Awaken>().Rows().back();
    const SubTableItem_EvolutionSet& line = *Tables().Get<SubTable_EvolutionSet>().Get_Item("uncommon_000");
    const int32_t worth = Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(line.rarityId, line.attribute)->point;
    // Rounds up: a need of 25 with copies worth 10 takes (25 + 10 - 1) / 10 = 3 copies, where
    // plain division would give 2.
    const int32_t needed = (last.needPoint + worth - 1) / worth;
    Changes([&](Account& account) {
        // The copy makes an entry for At to find; its count is overwritten below.
        account.Give({30000, 1});
        DragonInfo& dragon = account.dragons.At("uncommon_000");
        // One step short of the last awakening, with ten copies more than that step takes, so that
        // exactly ten are left over.
        dragon.evolution = 7, dragon.awaken = last.level - 1, dragon.count = needed + 10;
    });
    EXPECT_TRUE(Ask<DragonAwaken>({.evoSetId = "uncommon_000"}));
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 10 * worth) << "those that were left";
    Order("give 30000 3");
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 13 * worth);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").count, 0);

    Changes([](Account& account) { account.dragons.At("uncommon_000").count = 2; });  // as older versions left them
    LogInAgain();
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 15 * worth);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").count, 0);
}

}  // namespace
