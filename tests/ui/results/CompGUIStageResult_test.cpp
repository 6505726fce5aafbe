/*
 * Shows the panels that follow a stage: success, failure, the guide after a failure, the way to
 * the next land and its banner. They are built below the object of the battle view, so hiding the
 * view hides them as well. A panel reports its end through the callback given to Show(), and the
 * tests count these calls, because the end must be told once however the panel goes away. The
 * guide is tested with a list of changes to the player's data, each with the advice it should lead
 * to.
 */
#include "client/ui/results/CompGUIStageResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/records/AssetInfo.h"
#include "client/ui/results/CompGUIPop_ChapterChange.h"
#include "engine/Widgets.h"
#include "tests/battle/field/FieldTest.h"

namespace {

class StageResultTest : public FieldTest {
protected:
    // Builds the named prefab as a child of the view and returns its component T, which the prefab
    // has to carry.
    template <class T> Ref<T> Load(std::string_view name) {
        return BuildObject(name, view->Object())->GetComponent<T>();
    }
};

TEST_F(StageResultTest, SuccessShowsItsFactsAndGoesByItself) {
    const auto panel = Load<CompGUIStageResultSuccess>("GUIStageClearResult_Prefab");
    const auto& stages = Tables().Get<SubTable_StageTable>();
    // The pair holds copies of both stages, and the reference keeps it alive to the end of the
    // test.
    const auto& [won, next] = std::pair(*stages.Get_Stage("Campaign", 3), *stages.Get_Stage("Campaign", 4));
    int ended = 0;
    panel->Set_Time(83.5f);
    panel->SetReward({{10000, 24'700}, {10001, 20}, {10004, 10}});
    panel->SetStageInfo(won, next);
    panel->Show({view, [&] { ++ended; }});
    // Showing a panel that is already open must not add a second end: had this callback run, ended
    // would be at least 10 instead of 1.
    panel->Show({view, [&] { ended += 10; }});
    // 83.5 seconds are one minute and 23.5 seconds.
    EXPECT_EQ(TextOf("timeText"), "01:23.5");
    EXPECT_EQ(TextOf("beforeStageText"), Text(StringId::Str_Word_Stage, won.stage));
    EXPECT_EQ(TextOf("nextStageText"), Text(StringId::Str_Word_Stage, next.stage));
    EXPECT_FALSE(IsShown("fastClearRoot")) << "it is the very next";
    Advance(1.2);
    SavePicture("stage_clear");
    EXPECT_TRUE(panel->IsShow());
    Advance(4);
    EXPECT_FALSE(panel->IsShow() || panel->Object().IsActive());
    EXPECT_EQ(ended, 1);

    // From stage 3 to stage 9 others are passed over, which is what the fast clear tells.
    panel->SetStageInfo(won, *stages.Get_Stage("Campaign", 9));
    panel->Show();
    EXPECT_TRUE(IsShown("fastClearRoot"));
    EXPECT_FALSE(IsShown("ending"));

    panel->SetStageInfo(won, won);  // none follows
    EXPECT_TRUE(IsShown("ending"));
    Advance(1.2);
    SavePicture("last_stage_clear");
}

TEST_F(StageResultTest, WhateverHidesAPanelEndsIt) {
    const auto panel = Load<CompGUIStageResultFail>("GUIStageFailResult_Prefab");
    int ended = 0;
    panel->delay = 0;
    panel->Set_Message(JTableManager::Get_String("Str_StageResult_FailTimeOver"));
    panel->Set_Time(60);
    panel->Show({view, [&] { ++ended; }});
    Advance(5);
    SavePicture("stage_fail");
    EXPECT_TRUE(panel->IsShow()) << "it has no end of its own";

    // Hiding the parent counts as the end of the panel. It must also stay away when the parent
    // returns, or an ended result would appear over the battle.
    view->Object().SetActive(false);
    EXPECT_FALSE(panel->IsShow());
    EXPECT_EQ(ended, 1);
    view->Object().SetActive(true);
    EXPECT_FALSE(panel->Object().IsActive());

    panel->Show({view, [&] { ++ended; }});
    panel->Hide();
    // The second call finds the panel closed already and must not report another end, so ended
    // goes from 1 to 2.
    panel->Hide();
    Advance(1);
    EXPECT_EQ(ended, 2);

    view->Object().SetActive(false);
    // Shown below a hidden parent, the panel ends at once and still calls back, since whoever
    // waits for it would otherwise wait forever.
    panel->Show({view, [&] { ++ended; }});
    EXPECT_FALSE(panel->IsShow()) << "nobody would see it";
    EXPECT_EQ(ended, 3);
    view->Object().SetActive(true);
    EXPECT_FALSE(panel->Object().IsActive());
}

TEST_F(StageResultTest, TheBattleGoesOnWhenTheBannerOfTheNextLandIsHidden) {
    const auto banner = Load<CompGUIPop_ChapterChange>("CompGUIPop_ChapterChange");
    banner->Init(11);
    // The handle is true while the routine runs. Hiding the banner has to finish Play() by the
    // next step, although its time is not over.
    const RoutineHandle wait = view->StartRoutine(banner->Play());
    Advance(0.5);
    EXPECT_TRUE(wait);
    banner->Object().SetActive(false);
    Step();
    EXPECT_FALSE(wait);
}

TEST_F(StageResultTest, TheGuideAdvisesWhatTheTeamCanDoRightNow) {
    auto& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    const std::vector<std::string> team = dragons.Get_DataTeamPreset(WorldId::Campaign)->GetEvoSetIdList();
    const auto set = [](std::initializer_list<const char*> assets, int64_t count) {
        std::vector<AssetMoneyInfo> changes;
        for (const char* asset : assets) changes.push_back({asset, count});
        ChangePlayerData().Get<SubPlayerData_Asset>().UpdateAsset(changes);
    };
    const auto setLines = [&](auto change) {
        for (const std::string& id : team) change(*dragons.Get_DataEvolutionSet(id));
    };
    // The list refers to an array that lives as long as this variable, and the steps capture it by
    // reference, so they have to run inside this test.
    const auto essences = {AssetId::Asset_NeutralEssence, AssetId::Asset_FireEssence, AssetId::Asset_WaterEssence,
                           AssetId::Asset_TreeEssence};
    // The start leaves something to improve everywhere: level 1, copies enough for more stars, no
    // treasure and no skills.
    setLines([](DataEvolutionSet& line) {
        line.level = 1, line.evolution = 3, line.count = 1'000, line.treasureLv = 0;
        for (DataSkill* skill : line.Get_DataSkill_List()) skill->Apply_Set_Level(0);
    });
    // The steps build on each other and cannot be reordered. Each one takes away the reason for
    // the advice before it, so that the next in rank comes up: better dragons outside the team,
    // then levels, stars, skills, treasures, runes and at last the element.
    const std::pair<std::function<void()>, std::string_view> steps[] = {
        {[&] { set({AssetId::Asset_Gold, AssetId::Asset_RuneSummonTicket}, 1'000'000); },
         StringId::Str_Caption_AdviceTeam},
        {[&] {
             // With nobody owned outside the team there is no better one to advise, and the low
             // levels come next.
             for (auto& [id, line] : dragons.dataEvolSet_Dic) line.isHave = std::ranges::count(team, id) > 0;
         },
         StringId::Str_UI_Campaign_StageFailPopDesc},
        {[&] { setLines([](DataEvolutionSet& line) { line.level = line.MaxLevel(); }); },
         StringId::Str_Caption_AdviceStars},
        {[&] { set(essences, 1'000'000), setLines([](DataEvolutionSet& line) { line.count = 1; }); },
         StringId::Str_Caption_AdviceSkills},
        {[&] { set(essences, 0); }, StringId::Str_Caption_AdviceTreasures},
        {[&] { setLines([](DataEvolutionSet& line) { line.treasureLv = 30; }); }, StringId::Str_Caption_AdviceRunes},
        {[&] { set({AssetId::Asset_RuneSummonTicket}, 0); }, StringId::Str_Caption_AdviceElement},
        {[&] { set({AssetId::Asset_Gold}, 0), setLines([](DataEvolutionSet& line) { line.level = 1; }); },
         StringId::Str_UI_Campaign_StageFailPopDesc},
        {[&] {
             // Now the neutral dragons alone are at their highest level, and the advice changes to
             // the one that names an element.
             setLines([](DataEvolutionSet& line) {
                 if (line.AttributeId() == AttributeId::Neutral) line.level = line.MaxLevel();
             });
         },
         StringId::Str_StageFailGuide_levelup},
    };
    const auto panel = Load<CompGUIStageResultFailGuide>("GUIStageFailResultGuide_Prefab");
    for (const auto& [change, advice] : steps) {
        change();
        panel->Show();
        Advance(1);
        SavePicture(fmt::format("stage_guide_{}", advice));
        // Each advice gets the name of the element, though not every text has a place for it.
        EXPECT_EQ(TextOf("desc"), Text(advice, Text("Str_Attribute_Neutral")));
        // The guide is closed after each step, so that the next Show() starts anew from the
        // changed data.
        Tap("closeBtn");
        Advance(1);
        EXPECT_FALSE(panel->IsShow());
    }
}

TEST_F(StageResultTest, TheWayToTheNextLandIsShownAndHidden) {
    const auto panel = Load<CompGUIStageResultMove>("GUIStageClearResult_Chapter_Prefab");
    panel->Object().SetActive(true);
    panel->Set_Message(4, "Chapter");
    panel->SetBoss(*Tables().Get<SubTable_Character>().Get_Item("boss-elder-treant"));
    panel->Show();
    Advance(0.8);
    SavePicture("stage_move");
    EXPECT_TRUE(panel->IsShow());
    panel->Hide();
    EXPECT_FALSE(panel->IsShow());
}

}  // namespace
