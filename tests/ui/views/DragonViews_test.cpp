/*
 * Builds dragon and skill views from short templates, binds them to the player's real records and
 * reads back the texts and looks shown. Tests write fields such as level and count straight into
 * the record, which tells no view, so they bind again or raise the event by hand before looking.
 * The skill panel has its own fixture, which starts with nothing learned. The last two tests cover
 * the paging of the action log.
 */
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/reserve/views/CompGUISkillInfo.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "tests/ScreenTest.h"

namespace {

struct DragonViews : ScreenTest {
    /// A row of these views, bound to a dragon as a list binds it. Each look shows the object of its name alone.
    void BindTo(const DataCharacter* bound) { Bind<const DataCharacter*>(*row, bound); }
    void Make(std::string_view text) { row = BuildObject(text); }
    // Joins the names of the looks that are shown. Comparing with a single name therefore also
    // proves that the others are hidden: two at once would read "hadmax".
    std::string Look(std::initializer_list<std::string_view> looks) {
        std::string shown;
        for (const std::string_view look : looks) shown += IsShown(look) ? look : "";
        return shown;
    }

    SubPlayerData_Character& store = ChangePlayerData().Get<SubPlayerData_Character>();
    DataEvolutionSet& line = *store.Get_DataEvolutionSet("uncommon_000");
    const DataCharacter* dragon = line.MajorDataCharacter();
    // The test's current row. The tests reach its views through it, so Make has to come before
    // BindTo.
    Ref<GameObject> row;
};

TEST_F(DragonViews, TheStateIsThatOfTheLevelFirst) {
    // Each state shows its own look and hides the other four, so no look of an earlier state is
    // left standing.
    constexpr std::string_view kLooks = R"(row : CompGUIViewCharState
  had
  have
  empty
  limit
  max
  haveState = have, -had, -empty, -limit, -max
  hadState = had, -have, -empty, -limit, -max
  emptyState = empty, -had, -have, -limit, -max
  levelLimitState = limit, -had, -have, -empty, -max
  levelMaxState = max, -had, -have, -empty, -limit)";
    Make(kLooks);
    const auto look = [&] { return Look({"had", "have", "empty", "limit", "max"}); };
    // Nothing is bound yet, and the view already stands in its empty state.
    EXPECT_EQ(look(), "empty");

    line.count = 3;
    line.level = 1;
    BindTo(dragon);
    EXPECT_EQ(look(), "have");
    // With no copies left the count alone would give "had"; the maximum level outranks it. Back at
    // level 1 the count decides again.
    line.count = 0;
    line.level = line.MaxLevel();
    BindTo(dragon);
    EXPECT_EQ(look(), "max");
    line.level = 1;
    BindTo(dragon);
    EXPECT_EQ(look(), "had");
}

TEST_F(DragonViews, PowerCountsUpFromWhereItStands) {
    Make("row : CompGUIViewCharPowerAmount\n  playEffect = true");
    // Leaves the line at the given level, so the order of calls matters: the view is bound at
    // level 10, and the line is raised to 60 behind its back.
    const auto powerAt = [&](int32_t level) {
        line.level = level;
        return CompCharStatManager::Get_DataCharPowerAmount(*dragon);
    };
    const auto before = double(powerAt(10));
    BindTo(dragon);
    const auto after = double(powerAt(60));
    row->GetComponent<IDataEventCharacter_StatChanged>()->OnCharStatChanged(dragon);
    // The event starts the count but does not jump: the old amount still stands at this moment.
    EXPECT_EQ(TextOf("valueText"), CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(before)));
    Advance(0.25);
    const std::string halfway = TextOf("valueText");
    EXPECT_NE(halfway, CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(before)));
    EXPECT_NE(halfway, CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(after)));
    // 0.55 seconds have passed by now, and the count has arrived at the new amount.
    Advance(0.3);
    EXPECT_EQ(TextOf("valueText"), CompGUINumberSimplyManager::ApplyNumberSimply(int64_t(after)));
}

TEST_F(DragonViews, ALevelThatIsNotOwnedCannotBeRaised) {
    Make("row : CompGUIViewCharLevel");
    // A line that is not owned shows a dash in place of its level.
    line.isHave = false;
    BindTo(dragon);
    EXPECT_EQ(TextOf("levelText"), "-");
    line.isHave = true;
    line.level = 12;
    BindTo(dragon);
    EXPECT_EQ(TextOf("levelText"), "12");
}

// The skill name view sits inside the repeated element and takes a skill, not a dragon. The group
// makes one element for each skill and binds it, so the second element must carry the second
// skill's name.
TEST_F(DragonViews, ASkillRowBindsWhatLiesInItsElements) {
    Make(R"(row : CompGUIViewCharSkillGroup
  skillGroup
    skillElementGroup
      template
        words : CompGUIViewSkillName)");
    BindTo(dragon);
    const std::span skills = std::as_const(line).Get_DataSkill_List();
    ASSERT_GT(skills.size(), 1);
    EXPECT_EQ(TextOf("template[1]/words/nameText"), skills[1]->StrName());
}

struct SkillPanel : DragonViews {
    SkillPanel() {
        Make(R"(row : CompGUISkillInfo, CompDataEventListenerSkill
  selectedEffectList = none
  includeTotalValue = true
  skillList : Button x3 -> OnSkillButtonClicked
  haveEverSkillLevelUpStateGroup
    hint
    facts
    items = RequireSelect: hint | Selected: facts)");
        // The member below is initialised before this body runs, so the skills can be walked here.
        // Level 0 for all of them is the starting point the tests count on.
        for (DataSkill* skill : skills) skill->Apply_Set_Level(0);
    }
    void Show() { row->GetComponent<CompGUISkillInfo>()->SetAndRefresh(*dragon); }

    const std::span<DataSkill* const> skills = line.Get_DataSkill_List();
};

TEST_F(SkillPanel, WaitsForAChoiceWhileNothingIsLearned) {
    Show();
    EXPECT_EQ(Look({"hint", "facts"}), "hint");
    // Raises the button's event directly. The second button has to choose the second skill, which
    // swaps the hint for the facts.
    ShownAt("skillList[1]")->GetComponent<Button>()->onClick.Raise();
    EXPECT_EQ(Look({"hint", "facts"}), "facts");
    EXPECT_EQ(TextOf("skillNameText"), skills[1]->StrName());
}

TEST_F(SkillPanel, AddsUpWhatSkillsDoForOneStatAndFollowsThem) {
    DataSkill &own = *skills[0], &team = *skills[2];
    // The sum makes sense just for two skills that raise the same stat, so the test stops here if
    // the tables say otherwise.
    ASSERT_EQ(own.dataAbility.statType, team.dataAbility.statType);
    own.Apply_Set_Level(2);
    team.Apply_Set_Level(3);
    Show();
    const auto total = [&] {
        return own.dataAbility.TextOf(own.dataAbility.Get_Value() + team.dataAbility.Get_Value());
    };
    EXPECT_EQ(TextOf("currentValue1Text"), total());
    // Kept from before the level-up: what was promised as the next value must then be the current
    // one. Show is not called again, so the panel has to follow the change itself.
    const std::string next = TextOf("nextValue1Text");
    own.Apply_Level_Up(1);
    EXPECT_EQ(TextOf("currentValue1Text"), next);
    EXPECT_EQ(TextOf("currentValue1Text"), total());
}

TEST_F(SkillPanel, OffersSeveralLevelsOnlyBelowTheLimitAndForTheSumOfTheirPrices) {
    // Set before the best dragon and the limit are read, so that both belong to the line as it is
    // tested.
    line.evolution = 7;
    DataSkill& skill = *skills[0];
    const DataCharacter& best = *line.Get_BestDataCharacter();
    const int32_t most = skill.LimitLevel();
    ASSERT_GT(most, 2);
    AssetCountable& essence = *ChangePlayerData().Get<SubPlayerData_Asset>().Find(skill.SkillPointAssetId());
    // Exactly the price of the steps from 0 to 1 and from 1 to 2. Two levels can be paid to the
    // last piece, while a third has nothing left.
    essence.Apply_Set(skill.Get_LevelUpCost(0) + skill.Get_LevelUpCost(1));
    EXPECT_TRUE(CompGUISkillInfo::IsEnableLevelUp(skill, best, 2));
    EXPECT_FALSE(CompGUISkillInfo::IsEnableLevelUp(skill, best, 3));
    // Plenty of essence leaves the limit as the deciding rule. From level 0, raising by the limit
    // itself is allowed and by one more is not.
    essence.Apply_Set(1'000'000);
    EXPECT_TRUE(CompGUISkillInfo::IsEnableLevelUp(skill, best, most));
    EXPECT_FALSE(CompGUISkillInfo::IsEnableLevelUp(skill, best, most + 1));
}

// The name view takes a dragon, while the row is bound to a line. The name can appear because the
// view beside it passes the dragon on.
TEST_F(DragonViews, ALineHandsItsBestDragonToTheViewsBeside) {
    Make("row : CompGUIViewEvolSetMajorChar, CompGUIViewCharName, CompGUIViewEvolSetTotalSkillLevel");
    Bind<const DataEvolutionSet*>(*row, &line);
    EXPECT_EQ(TextOf("nameText"), dragon->CharSubTableItem().CharacterName());
}

TEST_F(DragonViews, TheActionLogIsPagedAndForgetsAfterAWeek) {
    auto& log = ChangePlayerData().Get<SubPlayerData_Action>();
    log.actionLogInfo_List.clear();
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    // One second past seven days, so it is dropped. The 250 that stay fill three pages of 100,
    // newest first: 250 to 151, 150 to 51, 50 to 1.
    log.actionLogInfo_List.push_back({{}, now - TimeSpan(7, 0, 0, 1), "too old"});
    for (int i = 1; i <= 250; ++i) log.actionLogInfo_List.push_back({{}, now, "line " + std::to_string(i)});
    Make("row : CompGUIViewActionLog");
    const auto turn = [&] { ShownAt("nextButton")->GetComponent<Button>()->onClick.Raise(); };
    EXPECT_EQ(TextOf("maxPageText"), "3");
    EXPECT_THAT(TextOf("logText"), testing::EndsWith("line 151\n"));
    turn();
    turn();
    // One turn more than there are pages; the view stays on the third.
    turn();
    EXPECT_EQ(TextOf("pageText"), "3");
    EXPECT_THAT(TextOf("logText"), testing::EndsWith("line 1\n"));
}

TEST_F(DragonViews, APageOfTheActionLogIsMeasuredInCharacters) {
    std::string line;
    // One character, but three bytes in UTF-8. A page measured in bytes would hold about a third
    // as many entries.
    for (int i = 0; i < 1000; ++i) line += "용";
    ChangePlayerData().Get<SubPlayerData_Action>().actionLogInfo_List.assign(
        70, {{}, JTimer::Instance()->Get_UTCNow(), line});
    Make("row : CompGUIViewActionLog");
    // Fewer than the 70 entries given and than the 100 a page can list, so here the length of the
    // text ends the page.
    EXPECT_EQ(std::ranges::count(TextOf("logText"), '\n'), 61);
}

}  // namespace
