/*
 * Checks how a line of dragons derives its stage, level, stats and prices from tables and server
 * answers. Answers set what the line holds, while level-ups and added copies change it locally,
 * ahead of the server. A stage reads the level from its line, so one change shows in the other
 * stages too. The last test builds a line for another player from network data.
 */
#include "client/net/records/NetDataCharacter.h"
#include "tests/data/player/Dragons.h"

using DragonLines = DragonTest;

static Stat PlainAt(int32_t statLevel) {
    // Gives the expected values for ember, so these three numbers have to match its row in the
    // test tables.
    return Stat::Get_Stat(statLevel, {.Attack = 100, .Defense = 10, .MaxHp = 1000});
}

TEST_F(DragonLines, StarsChooseTheStage) {
    const std::pair<int32_t, std::string> cases[] = {{0, "ember1"}, {2, "ember1"}, {3, "ember3"}, {7, "ember5"}};
    for (const auto& [stars, stage] : cases) {
        ServerSays({.evoSetId = "ember", .evolution = stars});
        // The best stage is the last one whose stars have been reached: 2 stays with ember1, 7
        // with ember5.
        EXPECT_EQ(ember.Get_BestDataCharacter()->characterId, stage);
        EXPECT_EQ(ember.IsExistNextEvolution(), stars < 5);
    }
    EXPECT_EQ(Stage("ember1").Get_NextEvolution(), &Stage("ember3"));
    EXPECT_FALSE(Stage("ember5").IsExistNextEvolution());
    EXPECT_FALSE(ember.Get_DataCharacter(-1) || ember.Get_DataCharacter(3) || ember.Get_DataCharacterByStar(2));
    EXPECT_FALSE(Stage("stray").Get_EvolIndex() || Stage("stray").Get_NextEvolution() || Stage("stray").Level());
    EXPECT_FALSE(dragons.Get_DataCharacter("slime"));
}

TEST_F(DragonLines, LevelsRunAheadOfTheServerUpToTheMaximum) {
    Has("Asset_DragonLevel", 2);
    ServerSays({.evoSetId = "ember", .level = 10});
    const Heard added(ember.OnApplied_LevelChanged);
    diary.Note(ember.OnApplied_LevelChanged, "level");
    diary.Note(ember.OnApplied_MaxLevel, "max");
    diary.Note(ember.OnStatChangedEvent, "stat");

    // From 10 with a maximum of 12: the first step gives 11, the second asks for 5 but gains 1,
    // and the third changes nothing, so no event follows it.
    for (const int32_t levels : {1, 5, 1}) ember.Apply_LevelUp(levels);
    EXPECT_EQ(diary.Take(), "level stat level max stat");
    EXPECT_THAT(added.carried, testing::ElementsAre(1, 1));
    EXPECT_EQ(Stage("ember5").Level(), 12);
    EXPECT_EQ(common.MaxLevel(), 5);

    // An answer from the server overrides levels gained locally, even downwards from 12 to 10.
    ServerSays({.evoSetId = "ember", .level = 10});
    EXPECT_EQ(ember.Level(), 10);
    Has("Asset_DragonLevel", INT64_MAX);
    EXPECT_EQ(ember.MaxLevel(), INT32_MAX);
}

TEST_F(DragonLines, AnAnswerSaysWhoseStatItChanges) {
    using enum DataEvolutionSet::eRefreshType;
    EXPECT_EQ(ember.Apply_Info({.level = 2, .skillLv = {1, 2, 3, 4}}), Only);
    EXPECT_EQ(ember.Apply_Info({.level = 2, .count = 7, .skillLv = {1, 2, 3, 4}}), None);
    EXPECT_EQ(ember.count, 7);
    EXPECT_EQ(ember.Apply_Info({.level = 2, .skillLv = {4}}), All);
    // The shorter answer sets the first skill to 4 and leaves the others at 2 and 3. The fourth
    // level sent earlier adds nothing, as the line has three skills.
    EXPECT_EQ(ember.Get_TotalSkillLevel(), 4 + 2 + 3);
    EXPECT_EQ(ember.Apply_Info({.level = 2, .skillLv = {4}, .treasureLevel = 1}), All);
    ember.Apply_Refusal();
    EXPECT_EQ(ember.Get_TotalSkillLevel(), 4) << "no level stays that the server does not know";
}

TEST_F(DragonLines, TheBaseStatTakesTheStatLevelTwiceAndThenAwakens) {
    ServerSays({.evoSetId = "ember", .level = 10, .awaken = 1});
    const DataCharacter& stage = Stage("ember1");
    // Level 10 becomes stat level 11 here, and the base stat raises it once more to 12. Awakening
    // 0 and 2 leave that plain, while the line's own 1 adds its bonus.
    EXPECT_EQ(stage.Get_LevelStat(10), PlainAt(11));
    EXPECT_EQ(stage.Get_BaseStat(0), PlainAt(12));
    EXPECT_EQ(stage.Get_BaseStat(2), PlainAt(12));
    EXPECT_EQ(stage.Get_BaseStat(DataCharacter::kOwnAwaken), PlainAt(12).Merge({.Attack = 0.5, .Defense = 4}));
}

TEST_F(DragonLines, Prices) {
    ServerSays({.evoSetId = "ember", .level = 3});
    const DataCharacter& stage = Stage("ember1");
    EXPECT_EQ(stage.Get_LevelUpCostTotalAsset(2)->Count(), int64_t(Stat::Get_Cost(7) + Stat::Get_Cost(8)));
    EXPECT_EQ(stage.Get_LevelUpCostTotalAsset(-1)->Count(), 0);
    EXPECT_EQ(stage.Get_ChangeCostAsset()->Count(), 50);
    EXPECT_FALSE(Stage("ember3").Get_ChangeCostAsset() || Stage("ember5").Get_ChangeRewardAsset());
    EXPECT_EQ(Stage("ember3").Get_ChangeRewardAsset()->Count(), 4);
    EXPECT_EQ(ember.GetEvolutionCostCharCountUntil(1, 3), 2 * 2 + 3 * 5);
    EXPECT_EQ(ember.GetEvolutionCostCharCountUntil(1, -1), 2 * 2);
    EXPECT_EQ(brook.GetEvolutionUpNeedCharCount(), INT32_MAX);
}

TEST_F(DragonLines, StarsAndAwakeningArePaidInCopies) {
    // At one star a step needs 2 copies, and awakening at seven stars needs 4. Seven is the last
    // star and one awakening the maximum, so there even 99 copies buy nothing.
    const struct {
        int32_t stars, awaken, copies;
        bool evolves, awakens;
    } cases[] = {{1, 0, 1, false, false}, {1, 0, 2, true, false}, {3, 0, 4, false, false}, {6, 0, 99, true, false},
                 {7, 0, 3, false, false}, {7, 0, 4, false, true}, {7, 1, 99, false, false}};
    for (const auto& [stars, awaken, copies, evolves, awakens] : cases) {
        ServerSays({.evoSetId = "ember", .evolution = stars, .count = copies, .awaken = awaken});
        EXPECT_EQ(ember.IsEnableEvolution(), evolves) << stars << " " << copies;
        EXPECT_EQ(ember.IsEnableAwaken(), awakens) << stars << " " << copies;
        EXPECT_EQ(ember.IsMaxAwaken(), awaken == 1);
    }
    common.Apply_Add_Count(99);
    EXPECT_FALSE(common.IsEnableEvolution());
}

TEST_F(DragonLines, ATreasureGivesItsStepsSoFar) {
    EXPECT_EQ(ember.GetTreasureEquipStat(), Stat::Zero);
    ServerSays({.evoSetId = "ember", .treasureLevel = 1});
    EXPECT_EQ(ember.GetTreasureSynergyLevel(), 0);
    ServerSays({.evoSetId = "ember", .treasureLevel = 9});
    EXPECT_EQ(ember.GetTreasureEquipStat(), Stat{.Attack = 0.75});
    // The bonus for holding a treasure is kept for the player's dragons together, apart from the
    // stat that ember gets by wearing it.
    EXPECT_EQ(dragons.DragonTresureHaveStat, (Stat{.Attack = 0.5, .MaxHp = 0.125}));
    EXPECT_EQ(ember.GetTreasureExtraLevel(), 2);
    EXPECT_EQ(ember.GetTreasureSynergyLevel(), 3);
}

TEST_F(DragonLines, AnotherPlayersDragonStandsAloneAndOutlivesItsTables) {
    JTableManager::SetRootTable(LoadTables(DragonTables()));
    JPlayerDataManager::SetDummyPlayerData([] { return PlayerData::Create({}, JTableManager::RootTable()); });
    NetDataCharacter rival{.characterId = "ember", .level = 4, .evolutionLevel = 3, .skillLV = {2}, .stats = {7, 8}};
    NetDataCharacter unknown{.characterId = "newer"};
    const DataEvolutionSet& line = *rival.GetDataEvoSet(false);
    EXPECT_EQ(unknown.GetDataEvoSet(false)->evolSetId, "brook");
    JPlayerDataManager::SetDummyPlayerData(nullptr);
    JTableManager::SetRootTable(player->table);

    // The network data has two stats; the third, MaxHp, is filled in from level 4. The dummy
    // player and its tables are no longer installed here, so the line has to keep alive what it
    // reads.
    EXPECT_EQ(line.TotalStat, (Stat{.Attack = 7, .Defense = 8, .MaxHp = PlainAt(4).MaxHp}));
    EXPECT_GT(line.TotalPower, 0);
    EXPECT_EQ(line.Get_BestDataCharacter()->DataEvolSet(), &line);
    EXPECT_EQ(line.Get_BestDataCharacter()->EnabledDataSkill_List().size(), 3);
    EXPECT_EQ(line.Get_TotalSkillLevel(), 0);
    EXPECT_EQ(line.MaxLevel(), 10);
    EXPECT_FALSE(ember.isHave);

    rival.stats = {1};
    // The same line is returned, and passing true writes its full stats back over the record's
    // shorter list.
    EXPECT_EQ(rival.GetDataEvoSet(true), &line);
    EXPECT_EQ(rival.stats, line.TotalStat.ToStat());
}
