#include "client/ui/results/CompGUIStageResult.h"

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/results/CompGUIPop_ChapterChange.h"
#include "engine/Widgets.h"
#include "tests/battle/field/FieldTest.h"

namespace {

class StageResultTest : public FieldTest {
protected:
    template <class T> Ref<T> Load(std::string_view name) {
        return BuildObject(name, view->Object())->GetComponent<T>();
    }
};

TEST_F(StageResultTest, SuccessShowsItsFactsAndGoesByItself) {
    const auto panel = Load<CompGUIStageResultSuccess>("GUIStageClearResult_Prefab");
    const auto& stages = Tables().Get<SubTable_StageTable>();
    const auto& [won, next] = std::pair(*stages.Get_Stage("Campaign", 3), *stages.Get_Stage("Campaign", 4));
    int ended = 0;
    panel->Set_Time(83.5f);
    panel->SetReward({{10000, 24'700}, {10001, 20}, {10004, 10}});
    panel->SetStageInfo(won, next);
    panel->Show({view, [&] { ++ended; }});
    panel->Show({view, [&] { ended += 10; }});
    EXPECT_EQ(TextOf("timeText"), "01:23.5");
    EXPECT_FALSE(IsShown("fastClearRoot")) << "it is the very next";
    Advance(1.2);
    SavePicture("stage_clear");
    EXPECT_TRUE(panel->IsShow());
    Advance(4);
    EXPECT_FALSE(panel->IsShow() || panel->Object().IsActive());
    EXPECT_EQ(ended, 1);

    panel->SetStageInfo(won, *stages.Get_Stage("Campaign", 9));
    panel->Show();
    EXPECT_TRUE(IsShown("fastClearRoot"));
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

    view->Object().SetActive(false);
    EXPECT_FALSE(panel->IsShow());
    EXPECT_EQ(ended, 1);
    view->Object().SetActive(true);
    EXPECT_FALSE(panel->Object().IsActive());

    panel->Show({view, [&] { ++ended; }});
    panel->Hide();
    panel->Hide();
    Advance(1);
    EXPECT_EQ(ended, 2);

    view->Object().SetActive(false);
    panel->Show({view, [&] { ++ended; }});
    EXPECT_FALSE(panel->IsShow()) << "nobody would see it";
    EXPECT_EQ(ended, 3);
    view->Object().SetActive(true);
    EXPECT_FALSE(panel->Object().IsActive());
}

TEST_F(StageResultTest, TheBattleGoesOnWhenTheBannerOfTheNextLandIsHidden) {
    const auto banner = Load<CompGUIPop_ChapterChange>("CompGUIPop_ChapterChange");
    banner->Init(11);
    const RoutineHandle wait = view->StartRoutine(banner->Play());
    Advance(0.5);
    EXPECT_TRUE(wait);
    banner->Object().SetActive(false);
    Step();
    EXPECT_FALSE(wait);
}

TEST_F(StageResultTest, TheGuideNamesWhatWouldHelp) {
    const auto panel = Load<CompGUIStageResultFailGuide>("GUIStageFailResultGuide_Prefab");
    panel->Show();
    Advance(1);
    SavePicture("stage_guide");
    EXPECT_EQ(TextOf("desc"), "Level up your dragons, Neutral ones first!");
    Tap("closeBtn");
    Advance(1);
    EXPECT_FALSE(panel->IsShow());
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
