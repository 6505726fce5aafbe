/*
 * Checks the store that holds all of a player's dragons: which bonuses apply to whom and how they
 * combine into the total stat, what new tables or server messages change, and several counts and
 * lists that are derived from the dragons. Most tests first let the server speak, then read the
 * store or the lines that the fixture refers to. Totals are read after an explicit recalculation,
 * since several stores contribute to them. The last test walks through every line of the real
 * tables.
 */
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "tests/data/player/Dragons.h"

using testing::ElementsAre;
using DragonStore = DragonTest;

TEST_F(DragonStore, BonusesReachWhoMeetsTheirTerms) {
    ServerSays({.evoSetId = "ember", .evolution = 3, .skillLv = {1, 2, 1}});
    ServerSays({.evoSetId = "brook", .skillLv = {1}});
    // Attack 0.5 is what ember's first skill gives at level 1, and it reaches ember1 alone, while
    // MaxHp 0.25 reaches all three stages. The Attack of 1 from a hold effect goes to brook1 and
    // not to ember1.
    const std::tuple<std::string_view, Stat, Stat> cases[] = {
        {"ember1", {.Attack = 0.5, .Defense = 3, .MaxHp = 0.25}, {}},
        {"brook1", {.MaxHp = 0.25}, {.Attack = 1}},
        {"common_09", {.Defense = 16, .MaxHp = 0.25}, {}}};
    for (const auto& [stage, skills, holdEffects] : cases) {
        EXPECT_EQ(dragons.Get_EnabledSkillEffect_List(Stage(stage)), skills) << stage;
        EXPECT_EQ(dragons.Get_EnabledDataHoldEffect_List(Stage(stage)), holdEffects) << stage;
    }
    EXPECT_FALSE(dragons.IsActiveHoldEffect(*Stage("ember1").dataHoldEffect));
    EXPECT_TRUE(dragons.IsActiveHoldEffect(*Stage("ember5").dataHoldEffect));
}

TEST_F(DragonStore, EachKindOfBonusMultipliesOnItsOwn) {
    ServerSays({.evoSetId = "ember", .level = 1, .skillLv = {1}, .treasureLevel = 1});
    dragons.CalcDragonTresureHaveStat();
    player.Get<SubPlayerData_GoddessCloth>().Apply_TamerList({{1, 100}}, 0);
    player.Get<SubPlayerData_GameInfo>().Apply_UserInfo({.gameInfo = {.dragonMasteryLevel = 1}});
    player.Receives<PacketEnum::RuneDetailInfo>(R"({"runeItemInfo":{"runeList":[{"id":1,"lv":1}]}})");
    // By now every source has been given its value: skills, outfit, mastery, treasures and runes.
    // This one call brings them together in the total.
    dragons.ReflashDragonStat(false);
    // Each kind is a factor of its own, and only the two treasure bonuses are added up within
    // theirs, to 1.75. Together that makes 413.4375 times the base; adding all the bonuses up
    // first would make just 14.75 times.
    constexpr double skill = 1.5, holdEffect = 1.5, outfit = 3, mastery = 5, treasures = 1 + 0.25 + 0.5, runes = 7;
    const double base = Stage("ember1").Get_BaseStat(0).Attack;
    EXPECT_DOUBLE_EQ(ember.TotalStat.Attack, base * skill * holdEffect * outfit * mastery * treasures * runes);
    // brook is not owned, so it is neither listed as recalculated nor given any power.
    EXPECT_THAT(dragons.reflashDragonList, ElementsAre(&ember));
    EXPECT_EQ(brook.TotalPower, 0);
}

TEST(DragonBonuses, ARowForNoStatGivesNothingAndStopsNoLogin) {
    // Each row has Length where a stat belongs, once for each way in which a table can name one.
    // The other tables keep their usual content, except for Character, which ties ember1 to the
    // skill and the hold effect made here.
    const std::pair<const char*, const char*> tablesWithSuchARow[] = {
        {"SkillEffect", "Id StringValue1 Value1_First MaxLevel; claw Length 1 5"},
        {"HoldEffect", "Id StringValue1 Value1_First MaxLevel; warm Length 1 1"},
        {"Awaken", "Level StatType_0 StatValue_0 StatType_1 StatValue_1; 1 Length 1 Length 1"},
        {"TreasureEffect",
         "DragonId Step StatType StatValue HoldEffectStatType HoldEffectStatValue; ember 1 Length 1 Length 1"},
        {"DragonMastery", "Level StatType_1 StatValue_1 StatType_2 StatValue_2; 1 Length 1 Length 1"}};
    TextsLoader::Texts texts = DragonTables();
    for (const auto& [name, lines] : tablesWithSuchARow) texts[name] = Tsv(lines);
    texts["Character"] = Tsv("Id EvolutionSetId StatId HoldEffectId Skill0Id; ember1 ember plain warm claw");
    const TestPlayer player(texts);

    auto& dragons = player.Get<SubPlayerData_Character>();
    player.Get<SubPlayerData_GameInfo>().Apply_UserInfo({.gameInfo = {.dragonMasteryLevel = 1}});
    // Level, awakening, skill, treasure and mastery all stand at 1, so that every one of these
    // rows is really reached.
    dragons.UpdateDragon({{.evoSetId = "ember", .level = 1, .awaken = 1, .skillLv = {1}, .treasureLevel = 1}}, true);
    dragons.ReflashDragonStat(false);
    const DataEvolutionSet& ember = *dragons.Get_DataEvolutionSet("ember");
    // Makes sure the skill has its level. Otherwise the bare base stat below could just mean that
    // nothing had been learned.
    ASSERT_EQ(ember.Get_TotalSkillLevel(), 1);
    EXPECT_GT(ember.TotalPower, 0);
    EXPECT_EQ(ember.TotalStat, ember.MajorDataCharacter()->Get_BaseStat(0));
}

TEST_F(DragonStore, NewerTablesAddLinesAndRenewSkills) {
    ServerSays({.evoSetId = "ember", .skillLv = {3}});
    TextsLoader::Texts texts = DragonTables();
    texts["EvolutionSet"] = Tsv("EvolutionSetId; ember; moss");
    texts["Character"] = Tsv("Id EvolutionSetId Skill0Id Skill1Id; ember1 ember blaze rain; moss1 moss _ _");
    // The new tables must be in place, both for the player and as the root, before the data is
    // added. Adding, Contract and Contract_Event then follow in the same order as in the test that
    // binds twice.
    player->table = LoadTables(texts);
    JTableManager::SetRootTable(player->table);
    player->AddDataFromTable(*player->table);
    player->Contract();
    player->Contract_Event();

    // ember is still the reference from before the change: lines are renewed in place and not
    // replaced. Its new skill gives a bonus at once, without another word from the server.
    ASSERT_EQ(ember.Get_DataSkill_List().size(), 2);
    EXPECT_EQ(ember.Get_DataSkill_List()[0]->skillId, "blaze");
    EXPECT_EQ(ember.Get_DataSkill_List()[0]->dataAbility.BuffStat(), Stat{.Defense = 4});
    EXPECT_EQ(dragons.Get_DataEvolutionSet("moss")->MajorDataCharacter(), &Stage("moss1"));
    // brook is missing from the new tables, yet its line stays and keeps what it knew.
    EXPECT_EQ(brook.AttributeId(), "Water");
}

TEST_F(DragonStore, AMergeOnTheFieldActsOnlyOnceTheServerSpeaksOfDragons) {
    ember.Apply_Add_Count(1);
    // An answer without a list of dragons does not make the added copy count. The next one does,
    // although it speaks of brook alone.
    player.Receives<PacketEnum::RuneDetailInfo>("{}");
    EXPECT_FALSE(dragons.IsActiveHoldEffect(*ember.Get_FirstDataHoldEffect()));
    player.Receives<PacketEnum::RuneDetailInfo>(R"({"dragonList":[{"evoSetId":"brook"}]})");
    EXPECT_TRUE(dragons.IsActiveHoldEffect(*ember.Get_FirstDataHoldEffect()));
}

TEST_F(DragonStore, LinesAndTeamsAreInThePlayersXml) {
    // 77 and 88 are picked to be found again in the text. The search includes the bracket after
    // the number, so that a longer number can't match.
    ServerSays({.evoSetId = "ember", .level = 77, .storyRewards = {true, false}});
    dragons.Apply_Save_Team({"Campaign", 1, "Mine", std::vector<DeckSetting>{{"brook", 0, 88}}}, false, false);
    const std::string copy = player->Create_PlayerDataXmlString_for_Compare(false, true);
    EXPECT_THAT(copy, testing::AllOf(testing::HasSubstr("<level>77<"), testing::HasSubstr("<cx>88<")));
    EXPECT_EQ(copy, player->Create_PlayerDataXmlString_for_Compare(false, false));
}

TEST_F(DragonStore, SlotsOfTheRuinOpenInTheirOrder) {
    ServerSays({.evoSetId = "common_09", .evolution = 7});
    // The columns are ember's stars, brook's stars and the open slots. common_09 has seven stars
    // throughout, and yet the first row stays at the 6 that Campaign gives. The function is static
    // and finds the current player's dragons by itself.
    const std::tuple<int32_t, int32_t, int32_t> cases[] = {{0, 2, 6}, {3, 2, 7}, {4, 4, 9}, {7, 7, 12}};
    for (const auto& [emberStars, brookStars, slots] : cases) {
        ServerSays({.evoSetId = "ember", .evolution = emberStars});
        ServerSays({.evoSetId = "brook", .evolution = brookStars});
        EXPECT_EQ(SubPlayerData_Character::Get_UncommonOpenCount(ModeId::AncientRuin), slots);
    }
    // Both lines have seven stars by now, which opens 12 slots in the ruin and changes nothing
    // here.
    EXPECT_EQ(SubPlayerData_Character::Get_UncommonOpenCount(ModeId::Campaign), 6);
}

TEST_F(DragonStore, TheFieldShowsOnlySomeOfTheLastCommonDragons) {
    // Up to 21 copies all are shown. Then the number falls back, 22 showing 20 and 23 showing 21,
    // so odd stays odd and even stays even. ember has just as many copies and shows each of them.
    for (const auto [copies, shown] : {std::pair(19, 19), {20, 20}, {21, 21}, {22, 20}, {23, 21}}) {
        dragons.UpdateDragon({{.evoSetId = "common_09", .count = copies}, {.evoSetId = "ember", .count = copies}},
                             false);
        EXPECT_EQ(dragons.GetGameIncludeEnableCount("common_09"), shown);
        EXPECT_EQ(dragons.GetGameIncludeEnableCount("ember"), copies);
    }
}

TEST_F(DragonStore, SummonChancesListALimitedLineOnlyToItsOwner) {
    EXPECT_THAT(dragons.GetIncludeGachaRate(), ElementsAre(&common, &ember));
    // brook is the limited line. ember is listed from the start without being owned, so owning
    // matters for limited lines only.
    ServerSays({.evoSetId = "brook"});
    EXPECT_THAT(dragons.GetIncludeGachaRate(), ElementsAre(&common, &ember, &brook));
}

TEST_F(DragonStore, KeepsTheLatestAttackerOfEachLine) {
    dragons.UpdateAttackerProfile({{.uid = 1, .evoSetId = "ember"}, {.uid = 2, .evoSetId = "brook"}});
    // The new profile takes the place of the older one for ember, at the front, and brook's stays
    // although this list leaves it out.
    dragons.UpdateAttackerProfile({{.uid = 3, .evoSetId = "ember"}});
    EXPECT_THAT(dragons.attackerProfileList,
                ElementsAre(testing::Field(&Profile::uid, 3), testing::Field(&Profile::uid, 2)));
}

TEST(DragonsOfTheGame, AllGrowWithEachStar) {
    const TestPlayer player(kRealTables);
    auto& dragons = player.Get<SubPlayerData_Character>();
    for (auto& [id, line] : dragons.dataEvolSet_Dic) {
        SCOPED_TRACE(id);
        if (line.SubTableItem().limited == 1) continue;  // clones, which nobody owns
        // A stage that was lost on loading would only make the loop below shorter, so the number
        // is checked first.
        ASSERT_EQ(line.DataCharacter_List().size(), line.SubTableItem().CharItem_List.size());
        for (const DataCharacter* stage : line.DataCharacter_List()) {
            // The power left by the stage before. The level is 10 for every stage, so a gain can
            // come from the stars alone.
            const int64_t before = line.TotalPower;
            const int32_t stars = stage->CharSubTableItem().starCount;
            dragons.UpdateDragon({{.evoSetId = id, .level = 10, .evolution = stars, .count = 999}}, false);
            line.CalcTotalStat();
            EXPECT_TRUE(stage->IsLastEvolInHaveCount());
            EXPECT_GT(line.TotalPower, before);
            EXPECT_GT(line.Get_LevelUpCost()->Count(), 0);
        }
        EXPECT_EQ(line.IsEnableAwaken(), line.CharacterType() == CharacterType::Uncommon);
        for (const DataSkill* skill : line.Get_DataSkill_List()) EXPECT_TRUE(skill->Get_LevelUpCostAsset());
    }
}
