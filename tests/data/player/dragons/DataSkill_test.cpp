/*
 * Checks how a dragon's skill changes level, how its bonus is worded, what has to be in place for
 * a level-up, and how the news travels from a skill through the stages to the line. Every test
 * works on ember as the fixture sets it up. The diary gathers the names of events as they are
 * heard and Take empties it, so each expectation covers just what happened since the one before.
 */
#include "tests/data/player/Dragons.h"

struct DragonSkills : DragonTest {
    DataSkill& claw = *ember.Get_DataSkill_List()[0];
};

TEST_F(DragonSkills, AnAbilityTellsOfItsLevelInOrder) {
    DataAbility_BuffStat& ability = claw.dataAbility;
    diary.Note(ability.OnApplied_Unlock, "unlock");
    diary.Note(ability.OnApplied_LevelChanged, "changed");
    diary.Note(ability.OnApplied_LevelUpEarly, "early");
    diary.Note(ability.OnApplied_LevelUp, "up");
    constexpr auto add = &DataAbility::Apply_LevelUp, set = &DataAbility::Apply_Set_Level;
    // The rows run on one ability, so each starts from the level the last one left. Adding 9 stops
    // at 5, where the value is 0.5 + 4 * 0.25 = 1.5. Setting 10 then changes nothing and tells
    // nobody, while adding 0 still tells. "unlock" is heard on each rise from level 0, also the
    // second time.
    const std::tuple<decltype(add), int32_t, int32_t, double, std::string> steps[] = {
        {set, 0, 0, 0, ""},    {add, 0, 0, 0, "changed early up"},  {add, 9, 5, 1.5, "unlock changed early up"},
        {set, 10, 5, 1.5, ""}, {set, -5, 0, 0, "changed early up"}, {set, 1, 1, 0.5, "unlock changed early up"}};
    for (const auto& [change, by, level, value, events] : steps) {
        (ability.*change)(by);
        EXPECT_EQ(ability.level, level);
        EXPECT_EQ(ability.BuffStat(), Stat{.Attack = value});  // its row names no stat that exists
        EXPECT_EQ(diary.Take(), events) << by;
    }
}

TEST_F(DragonSkills, ListenersStillSeeTheOldBonus) {
    // Starts at -1 so that a listener which was never called can't pass for one that read 0.
    double seen = -1;
    claw.OnApplied_LevelUp.Add(&diary, [&] { seen = claw.dataAbility.buffValue; });
    claw.Apply_Level_Up(1);
    EXPECT_EQ(seen, 0);
}

TEST_F(DragonSkills, ValuesAreWordedByTheirRow) {
    claw.Apply_Set_Level(1);
    EXPECT_EQ(claw.dataAbility.GetValueText(), "50%");
    EXPECT_EQ(claw.dataAbility.GetNextValueText(), "75%");
    EXPECT_EQ(ember.Get_FirstDataHoldEffect()->Get_StrDesc(), "Attack+0.50");
}

TEST_F(DragonSkills, ALevelUpNeedsACopyPointsAndRoom) {
    diary.Note(Stage("ember5").OnApplied_SkillLevelUpEnabled, "on");
    diary.Note(claw.OnApplied_DisableLevelUp, "off");
    Has("Points", 20);
    EXPECT_EQ(diary.Take(), "");

    ServerSays({.evoSetId = "ember", .evolution = 1, .count = 1, .skillLv = {1}});
    EXPECT_EQ(diary.Take(), "on");
    EXPECT_TRUE(Stage("ember1").IsEnableSkillLevelUp());
    EXPECT_EQ(claw.Get_LevelUpCostAsset()->Count(), 15);

    claw.Apply_Level_Up(1);
    EXPECT_TRUE(claw.IsLimitLevel());
    EXPECT_EQ(diary.Take(), "off");
    // One star allows skill level 2 at most; with three stars the same level is no longer the
    // limit.
    ServerSays({.evoSetId = "ember", .evolution = 3, .count = 1, .skillLv = {2}});
    EXPECT_EQ(diary.Take(), "on");

    // The second level-up costs 20: the 20 points held until now were enough, and one less is not.
    Has("Points", 19);
    EXPECT_FALSE(claw.isEnableLevelUp);
    Has("Points", 999);
    // Level 5 is the end of the skill itself, so it can't rise whatever the points, yet it does
    // not count as held back by the stars.
    ServerSays({.evoSetId = "ember", .evolution = 5, .count = 1, .skillLv = {5}});
    EXPECT_FALSE(claw.isEnableLevelUp || claw.IsLimitLevel());
}

TEST_F(DragonSkills, NewsClimbsToTheLineOnceHoweverOftenItIsBound) {
    player->AddDataFromTable(*player->table);
    player->Contract();
    player->Contract_Event();
    diary.Note(Stage("ember1").OnApplied_EnabledSkillLevelChanged, "below");
    diary.Note(Stage("ember3").OnApplied_SkillLevelChanged, "own");
    diary.Note(Stage("ember5").OnApplied_EnabledSkillLevelChanged, "above");
    diary.Note(ember.OnApplied_SkillLevelChanged, "line");
    DataSkill& scales = *Stage("ember5").EnabledDataSkill_List()[2];

    // The bindings were made anew above, and double ones would lengthen this list. ember1 stays
    // silent and its total stays 0, because the skill is not among those it has enabled.
    scales.Apply_Level_Up(2);
    EXPECT_EQ(diary.Take(), "line line above own");
    EXPECT_EQ(scales.Index(), 1);
    EXPECT_EQ(ember.Get_DataSkillIndex(&scales), 2);
    EXPECT_EQ(brook.Get_DataSkillIndex(&scales), -1);
    EXPECT_EQ(Stage("ember1").Get_TotalSkillLevel(), 0);
    EXPECT_EQ(Stage("ember5").Get_TotalSkillLevel(), 2);
}
