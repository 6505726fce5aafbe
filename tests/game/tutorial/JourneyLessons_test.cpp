#include <fmt/format.h>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Button.h"
#include "tests/Journey.h"

namespace {

/// A new player's first ten minutes, as far as his fingers alone lead him.
struct JourneyLessons : Journey {
    JourneyLessons() : Journey("lessons", NewPlayer::Newcomer) {
        QuickStart();
        Do("load GameMain");
    }

    void SkipStory() {
        Do("wait within 30 toucnObj\nclick toucnObj/nextButton\nwait PopSynopsis/skipButton");
        Do("click PopSynopsis/skipButton");
        StepUntil([] { return CompBattleController::IsStagePlaying(); });
    }

    /// Does what the lessons ask for, and nothing else, until they have come to this row.
    void LearnUpTo(int32_t row) {
        for (int turn = 0; turn < 2000 && TutorialManager::GetTutorialTableIdx() < row; ++turn) {
            if (!FollowOnce()) Do("advance 0.25");
        }
        ASSERT_GE(TutorialManager::GetTutorialTableIdx(), row);
    }

    bool FollowOnce() {
        if (!Input::IsCanvasInputOn()) return false;
        if (TutorialManager::IsOpenTutorialUI()) return TakePicture(), Do("tap 640 300\nadvance 0.4"), true;
        if (IsShown("facts/closeBtn")) return Do("advance 0.5\nclick facts/closeBtn\nadvance 0.3"), true;
        if (const Ref<GameObject> pointedAt = PointedAt()) return TakePicture(pointedAt->name), TapOn(*pointedAt), true;
        if (!TutorialManager::IsPlaying()) return PlayOn();
        if (!TutorialManager::IsCheckQuest()) return false;
        const eTutorialQuest quest = TutorialManager::GetQuest();
        if (quest == eTutorialQuest::CommonMerge) return TakePicture(), MergeTwins("common_00");
        if (quest == eTutorialQuest::UnCommonMerge) return TakePicture(), MergeTwins("common_09");
        return false;
    }

    /// Between two lessons he fights on.
    bool PlayOn() {
        const auto battle = CompBattleController_Main::Instance();
        if (CompGUIWindowManager::Instance()->IsShow()) return Do("back\nadvance 1"), true;
        const bool isBossDue = battle && battle->MonsterKillGauge() >= 100 && !battle->IsSummonBoss();
        if (isBossDue && IsShown("challangeBossBtn")) return Do("click challangeBossBtn\nadvance 1"), true;
        return false;
    }

    /// What shines on the dark cover, if a finger reaches it.
    static Ref<GameObject> PointedAt() {
        for (const auto& button : ObjectTree::Top().FindBelow("setterRoot")->GetComponentsInChildren<Button>()) {
            const Rect place = Input::TouchablePartOf(button->Object());
            if (!place.IsEmpty() && Input::FrontAt(place.Center()) == &button->Object()) return button->Object();
        }
        return nullptr;
    }

    void TapOn(const GameObject& object) {
        const Vector2 place = Screen::ToUnits(Input::TouchablePartOf(object).Center());
        Do(fmt::format("tap {} {}\nadvance 0.3", place.x, place.y));
    }

    bool MergeTwins(std::string_view line) {
        auto twins = CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Good, CharacterType::Common);
        std::erase_if(twins, [=](const ActorRef& one) { return one->GetPartyMember()->EvoSetId() != line; });
        if (twins.size() < 2) return false;
        DragOnto(*twins[0], *twins[1]);
        return true;
    }

    /// The client dies where it is, and another one begins.
    void Relaunch() {
        device.Restart();
        std::destroy_at(&world);
        std::construct_at(&world);
        QuickStart();
        Do("load GameMain");
        AwaitStage();
    }

    void TakePicture(const std::string& of = {}) {
        const std::string station =
            fmt::format("row{}{}{}", TutorialManager::GetTutorialTableIdx(), of.empty() ? "" : "-", of);
        if (std::exchange(_station, station) == station) return;
        Do("advance 0.6");  // until all has come to rest
        Picture(station);
    }

    std::string _station;
};

TEST_F(JourneyLessons, TellsTheStoryCutByCut) {
    for (int cut = 1; cut <= 20; ++cut) {
        Do("wait within 30 toucnObj");
        Picture("story" + std::to_string(cut));
        Do("click toucnObj/nextButton\nadvance 0.2");
    }
    Do("advance 1");
    Picture("story21");
    Do("wait within 30 no PopSynopsis");
}

/// What only talks may be told again. What he has done, he has done.
TEST_F(JourneyLessons, GoesOnAfterADeathAtAnyStep) {
    SkipStory();
    for (int32_t row = 100001; row < 100401 && !HasFatalFailure();) {
        LearnUpTo(row + 1);
        row = TutorialManager::GetTutorialTableIdx();
        const GameInfo kept = Kept().user.gameInfo;
        Relaunch();
        const int32_t resumed = TutorialManager::GetTutorialTableIdx();
        EXPECT_LE(resumed, row);
        EXPECT_GT(resumed, kept.tutorialIdx + kept.tutorialStep);
    }
}

TEST_F(JourneyLessons, LeadsANewcomerThroughHisFirstFight) {
    SkipStory();
    LearnUpTo(100401);
}

}  // namespace
