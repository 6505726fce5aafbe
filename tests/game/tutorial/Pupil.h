#pragma once

#include <fmt/format.h>

#include "client/battle/control/CompBattleController_Main.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Hand.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Button.h"
#include "tests/Journey.h"

/// A new player who does what his lessons tell him: he taps where the paw points, and merges what it shows.
template <class Base> class Pupil : public Base {
protected:
    using Base::Base;
    using Base::Do;
    using Base::IsShown;

    /// Does what the lessons ask for, and nothing else, until they have come to this row.
    void LearnUpTo(int32_t row) {
        for (int turn = 0; turn < 2000 && TutorialManager::GetTutorialTableIdx() < row; ++turn) {
            if (!FollowOnce()) Do("advance 0.25");
        }
        ASSERT_GE(TutorialManager::GetTutorialTableIdx(), row);
    }

    bool FollowOnce() {
        if (!Input::IsCanvasInputOn()) return false;
        if (TutorialManager::IsOpenTutorialUI()) {
            TakePicture();
            for (const char* covered : {"cancleBtn", "draonGetNoti"})
                EXPECT_FALSE(IsShown(covered)) << covered << " behind the teacher";
            return Do("tap 640 300\nadvance 0.4"), true;
        }
        if (IsShown("popRequestFriend"))  // to who has helped him
            return Do("click onComfirm\nwait no popRequestFriend"), true;
        if (IsShown("facts/closeBtn")) return Do("advance 0.5\nclick facts/closeBtn\nadvance 0.3"), true;
        if (const auto no = AllShownAt("cancleBtn"); !no.empty() && Hand::Reaches(*no.front()))
            return TapOn(*no.front()), true;  // to a review, which a new dragon may cover
        if (const Ref<GameObject> pointedAt = PointedAt()) {
            TakePicture(pointedAt->name);
            if (pointedAt) TapOn(*pointedAt);
            return true;
        }
        if (!TutorialManager::IsPlaying()) return PlayOn();
        if (!TutorialManager::IsCheckQuest()) return false;
        const eTutorialQuest quest = TutorialManager::GetQuest();
        if (IsShown("paw/finger"))  // over two that can merge
            return TakePicture(), MergeAsShown();
        constexpr eTutorialQuest kFights[] = {eTutorialQuest::DailyDungeonClear, eTutorialQuest::DealBossDungeonClear,
                                              eTutorialQuest::RankPvpClear};
        if (std::ranges::count(kFights, quest) > 0) TapOnResult();
        return false;
    }

    /// Between two lessons he fights on.
    virtual bool PlayOn() {
        const auto battle = CompBattleController_Main::Instance();
        if (IsShown("CompGUIJPop_OfflineReward/getRewardButton"))  // no back key passes it by
            return Do("click CompGUIJPop_OfflineReward/getRewardButton\nadvance 3"), true;
        const bool isCovered = CompGUIPop::IsActivePop() || CompGUIWindowManager::Instance()->IsShow();
        if (isCovered) return Do("back\nadvance 1"), true;
        const bool isBossDue = battle && battle->MonsterKillGauge() >= 100 && !battle->IsSummonBoss();
        if (isBossDue && IsShown("challangeBossBtn")) return Do("click challangeBossBtn\nadvance 1"), true;
        return false;
    }

    /// What shines on the dark cover, if a finger reaches it.
    static Ref<GameObject> PointedAt() {
        for (const auto& button : ObjectTree::Top().FindBelow("setterRoot")->GetComponentsInChildren<Button>()) {
            if (Hand::Reaches(button->Object())) return button->Object();
        }
        return nullptr;
    }

    void TapOn(const GameObject& object) {
        const Vector2 place = Screen::ToUnits(Input::TouchablePartOf(object).Center());
        Do(fmt::format("tap {} {}\nadvance 0.3", place.x, place.y));
    }

    /// The button below what he has won.
    void TapOnResult() {
        const Vector2 middle = Screen::Size() / 2;
        Do(fmt::format("tap {} {}", middle.x, middle.y - 292));
    }

    /// The paw leaps from the twin back to where it begins, unless they lie on each other.
    bool MergeAsShown() {
        constexpr float kLeap = 15;  // units; no step of its way is so long
        constexpr int kFramesOfARound = 100;
        const auto placeOfPaw = [] { return Canvas::RectOf(*ShownAt("paw/finger")->Parent()).Center(); };
        Vector2 from = placeOfPaw(), to = from;
        for (int frame = 0; frame < kFramesOfARound && (from - to).Length() < kLeap; ++frame) {
            this->Frame();
            if (!IsShown("paw/finger")) return false;
            to = std::exchange(from, placeOfPaw());
        }
        return Do(fmt::format("swipe {} {} {} {}", from.x, from.y, to.x, to.y)), true;
    }

    /// What a picture of each station needs.
    virtual void TakePicture(const std::string& /*of*/ = {}) {}
};
