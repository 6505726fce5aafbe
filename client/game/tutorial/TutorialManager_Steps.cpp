/*
 * Runs a tutorial as one routine. CR_Tutorial takes each step through CR_Begin and CR_Tell, then
 * through CR_EndTalk if it is mere talk or CR_Quest if the player has something to do. Both of
 * these call SetTutorial, and GoesOnAfter compares the new _row with the old step to decide
 * whether the loop goes on. During a quest Focus chooses what the arrow points at, and OnLateFrame
 * moves the arrow aside while that cannot be used.
 */
#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/FingersOff.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/CompGUIPopTutorialQuest.h"
#include "client/game/tutorial/CompGUIPopTutorialSub.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/game/tutorial/DeadEnds.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"

// How a step is told, done and saved, and what it points at.

namespace {

constexpr eButtonLock kAllButtons[] = {eButtonLock::Menu, eButtonLock::Profile, eButtonLock::StarRoad,
                                       eButtonLock::SlotMachine, eButtonLock::Setting};

constexpr int32_t kFramesToNextCard = 3;  // of several new dragons

/// A new team may make the stage begin anew, between two steps, and he may be on his way to another fight.
bool IsStageOn() { return CompBattleController::IsStagePlaying(); }

/// Where the teacher's words and tasks will lie.
bool IsAnnouncing() {
    const auto battle = CompBattleController_Main::Instance();
    return battle && (battle->IsAnnouncingDragon() || JPop::Instance()->IsSlotResultShow()) &&
           !CompBattleUIMenu::IsFieldCovered();
}

void LetTeamFight(bool isFighting) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!battle) return;
    isFighting ? battle->Play_AllWeapon(AllyFlagsType::Good) : battle->Stop_AllWeapon(AllyFlagsType::Good);
}

/// A dragon needs no words: he comes onto the field.
void TellGift(const ItemInfo& gift) {
    const SubTableItem_Item* row = gift.GetSubTableItem();
    if (row && row->type != eItemType::Dragon)
        Toast(Text(StringId::Str_Tutorial_Gift, row->Amount(gift.Worth())), ToastLook::Info, 3);
}

}  // namespace

// The step's own list and kAllButtons share one key, so CR_Begin must release the latter before
// CR_Quest holds the former.
void TutorialManager::SetButtonLock(bool flag, std::span<const eButtonLock> buttons) {
    const auto battle = CompBattleController_Main::Instance();
    if (!battle) return;
    for (const eButtonLock button : buttons) {
        flag ? battle->Add_HoldButtonLabel(button, HOLD_KEY) : battle->Remove_HoldButtonLabel(button, HOLD_KEY);
    }
}

/// In normal speed, unless somebody else has stopped the game.
void TutorialManager::GoOn() {
    if (const auto main = CompGameMain::Instance())
        main->CheckAndPauseGame();
    else
        UserSettings::SetGameSpeed(1);
}

// Undoes what a step has done to game speed and weapons. It does not end the routine, which calls
// this as its last act.
void TutorialManager::StopTutorial() {
    Hide(popups);
    GoOn();
    LetTeamFight(true);
}

// The steps

Routine TutorialManager::CR_Tutorial() {
    do {
        // Kept by the routine, because SetTutorial replaces _row before the step is over.
        const SharedStep step = _row;
        co_await CR_Begin(step);
        co_await CR_Tell(step);
        if (step->quest == eQuest::None)
            co_await CR_EndTalk(step);
        else
            co_await CR_Quest(step);
        if (!GoesOnAfter(*step)) break;
    } while (true);
    StopTutorial();
}

/// Whether this tutorial has one more step.
bool TutorialManager::GoesOnAfter(const SubTableItem_Tutorial& step) const {
    // Asked after SetTutorial has moved on: from step 2 to step 3 of one tutorial it is true, from
    // the last step to another tutorial false.
    return _row && _row->tutorialId == step.tutorialId && _row->tutorialStep != step.tutorialStep;
}

Routine TutorialManager::CR_Begin(SharedStep step) {
    _isPlaying = true;
    SetButtonLock(true, kAllButtons);
    Hide(arrowGuide);
    UserSettings::useAutoEggBreak.SetValue(false);
    const auto canBegin = [this] {
        return !_isPaused && IsStageOn() && !IsAnnouncing() &&
               !JPop::Instance()->IsOpenPopup(JPopupEnum::DragonNewPoup);
    };
    // The field must be free for three frames on end. After a wait, the frame that ended it counts
    // as the first, since frames goes from 0 to 1, and two more must follow.
    for (int32_t frames = 0; frames < kFramesToNextCard; ++frames) {
        co_await NextFrame();
        if (canBegin()) continue;
        // The talk before it has stopped the game, whose time may be what this waits for.
        Hide(popups);
        GoOn();
        co_await Until(canBegin);
        frames = 0;
    }
    OnProcessBeforeAction();
    if (const auto battle = CompBattleController::Instance()) battle->HideTutorialActiveUI();
    LetTeamFight(false);
    // Lives until this routine returns, so input stays locked through the delay below too.
    std::optional<FingersOff> fingersOff;
    if (step->descType != 0) fingersOff.emplace(TUTORIAL_KEY);  // or the teacher would stand before what he opens now
    // In real time, because a talk before it may have left the game speed at 0.
    co_await RealSeconds(step->delay);
    SetButtonLock(false, kAllButtons);
}

/// What the step needs on the field. The field asks for other results itself.
void TutorialManager::OnProcessBeforeAction() {
    const auto battle = CompBattleController_Main::Instance();
    if (!battle || !_row) return;
    if (_row->actionType == eAction::Reset) battle->RefreshSummonMon();
    // Takes the first group out of the queue; HasKilledEnough still finds it in GetActionValues.
    if (_row->actionType == eAction::SummonMon) battle->SummonMon(GetActionIdx(true));
}

Ref<CompGUIPopTutorial> TutorialManager::PopupOf(const SubTableItem_Tutorial& step) const {
    // Type 1 has the first popup and every other type the second, even type 0, which CR_Tell sorts
    // out by itself.
    const size_t index = step.descType == 1 ? 0 : 1;
    return index < popups.size() ? popups[index] : nullptr;
}

Routine TutorialManager::CR_Tell(SharedStep step) {
    const Ref<CompGUIPopTutorial> popup = PopupOf(*step);
    if (step->descType == 0 || !popup) co_return;
    // Stays at 0 when the talk ends, until GoOn is called, so the game can stand still from one
    // talk to the next.
    UserSettings::SetGameSpeed(0);
    Show(popup);
    co_await popup->Show(step);
}

/// The server hears of the end of a tutorial in any case.
Routine TutorialManager::CR_EndTalk(SharedStep step) {
    if (step->rewardId > 0 || step->isSave) co_await CR_Save(step);
    SetTutorial(step->tutorialId, step->tutorialStep + 1);
    // The popup stays open when the next step uses the same type.
    if (!_row || _row->descType != step->descType) Hide(PopupOf(*step));
    if (!GoesOnAfter(*step)) co_await CR_Save(step);
}

Routine TutorialManager::CR_Quest(SharedStep step) {
    Hide(PopupOf(*step));
    GoOn();
    // Settled once, so that Close below matches Show even if IsDeadEnd changes its answer during
    // the quest.
    const bool isTold = !step->desc.empty() && !IsDeadEnd(*step);
    if (isTold && questUI) questUI->Show(this, step);
    SetButtonLock(true, step->buttonLockList);
    // Must be set before Focus, which points at nothing without it. ClearQuest counts from here
    // on.
    _isCheckQuest = true;
    Focus();
    LetTeamFight(true);
    Show(mergeObj, step->quest == eQuest::CommonMerge);
    Show(greatMergeObj, step->quest == eQuest::UnCommonMerge);
    co_await CheckTutorialComplete(step);

    // From here reports are dropped and a new guide setter brings no arrow back, while the scroll
    // closes and the step is saved.
    _isCheckQuest = _isFocusUI = false;
    RefreshSetterAlpha();
    Hide(arrowGuide, mergeObj, greatMergeObj);
    // Held until the routine returns, so input stays locked through the closing, the saving and
    // the move to the next step.
    const FingersOff fingersOff(TUTORIAL_KEY);
    if (isTold && questUI) co_await questUI->Close();
    SetButtonLock(false, step->buttonLockList);
    if (step->isSave) co_await CR_Save(step);
    SetTutorial(step->tutorialId, step->tutorialStep + 1);
    GoOn();
}

Routine TutorialManager::CheckTutorialComplete(SharedStep step) {
    if (step->quest == eQuest::ContentsOpen) {
        const std::string_view id = Tables().Get<SubTable_Contents>().GetContentsId(step->questValue);
        // Looks at the state and not at the count, so content that is already open ends the step
        // at once.
        co_await Until([id] { return MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(id); });
    } else if (step->quest == eQuest::HaveDragon) {
        const auto line = [&] {
            return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(step->questValue);
        };
        co_await NextFrame();
        // A number without a line counts as done, or the step would wait for a dragon that cannot
        // come.
        co_await Until([&] { return !line() || line()->isHave; });
    } else if (step->quest == eQuest::KillMon && step->actionType == eAction::SummonMon) {
        _foesSeenAt = Time::Game();
        co_await Until([this] { return HasKilledEnough(); });
    } else {
        // With a goal of 3 the third report ends it. IsDeadEnd is part of the condition, so a step
        // can also end short of its goal.
        co_await Until([&] { return _questCompleteCnt >= step->questValue || IsDeadEnd(*step); });
    }
}

/// The step's foes come only once. When they have gone otherwise, as with a stage that begins anew, they come again.
bool TutorialManager::HasKilledEnough() {
    constexpr double kPatience = 4;  // game seconds
    const auto battle = CompBattleController_Main::Instance();
    // The clock is set to now while a foe lives or no battle runs, so the branch below, which uses
    // the battle, is not entered without one.
    if (!battle || !battle->IsPlaying() || battle->IsAtLeastOne_CompActor(AllyFlagsType::Evil))
        _foesSeenAt = Time::Game();
    const std::span<const int32_t> groups = GetActionValues();
    // With the last foe seen at 20 seconds, the first check after 24 calls the group again, and
    // the clock then starts anew.
    if (Time::Game() > _foesSeenAt + kPatience && !groups.empty()) {
        battle->SummonMon(groups.front());
        _foesSeenAt = Time::Game();
    }
    return _questCompleteCnt >= GetQuestValue();
}

/// What the server answers reaches the player's data, and its errors the player.
Routine TutorialManager::CR_Save(SharedStep step) {
    ReqTutorialComplete request;
    request.tutorialIdx = step->tutorialId;
    request.tutorialStep = step->tutorialStep;
    const auto answer = co_await Ask<PacketEnum::TutorialComplete>(std::move(request));
    // Without an answer there is no gift, but the tutorial goes on all the same.
    if (answer && answer->reward) TellGift(*answer->reward);
}

// The guide

void TutorialManager::AddGuideSetter(CompTutorialGuideSetter& setter) {
    if (IsNull() || std::ranges::count(Instance()->_setters, &setter, &Ref<CompTutorialGuideSetter>::Get) > 0) return;
    Instance()->_setters.push_back(setter);
    Instance()->Focus();
}

void TutorialManager::RemoveGuideSetter(CompTutorialGuideSetter& setter) {
    if (IsNull()) return;
    // Once it is out of the list, RefreshSetterAlpha no longer reaches it.
    setter.SetAlpha(1);
    std::erase_if(Instance()->_setters, [&](const auto& known) { return !known || known.Get() == &setter; });
    Instance()->Focus();
}

void TutorialManager::ResetGuiderSetter() {
    if (IsNull()) return;
    Instance()->_setters.clear();
    Instance()->Focus();
}

void TutorialManager::RefreshSetterAlpha() {
    for (const auto& setter : _setters) {
        if (setter) setter->SetAlpha(1);
    }
}

/// A step that waits for the stage must not hold it.
void TutorialManager::Focus() {
    _isFocusUI = _isCheckQuest && UpdateFocusUI();
    if (!_isFocusUI) Hide(arrowGuide);
}

/// The last key that is on the screen leads furthest.
bool TutorialManager::UpdateFocusUI() {
    if (!_row || !arrowGuide) return false;
    RefreshSetterAlpha();
    // Counts down from the end: with three keys i is 2, 1 and 0. If only the middle key has a
    // setter, the guide points at that one. Among setters with the same key the first one added
    // wins.
    for (size_t i = _row->focus.size(); i-- > 0;) {
        for (const auto& setter : _setters) {
            if (!setter || setter->TutorialKey() != _row->focus[i]) continue;
            arrowGuide->ShowGuideArrow(*setter);
            return true;
        }
    }
    return false;
}

/// What the guide points at can be reached, and answers.
bool TutorialManager::IsOfUse(const GameObject& target) const {
    const auto battle = CompBattleController::Instance();
    if (_isPaused || (battle && battle->IsRunnigSlotMachine())) return false;
    // What lies in a popup can be used. Anything else needs all popups gone and, while a window
    // shows, must lie in a window itself.
    if (target.GetComponentInParent<CompGUIPop>()) return true;
    const auto windows = CompGUIWindowManager::Instance();
    return !CompGUIPop::IsActivePop() &&
           (!windows || !windows->IsShow() || target.GetComponentInParent<CompGUIWindow>());
}

void TutorialManager::OnLateFrame() {
    const GameObject* target = _isFocusUI && arrowGuide ? arrowGuide->PointedAt() : nullptr;
    const bool isOfUse = target && IsOfUse(*target);
    // The choice of target stays while the arrow is aside, so it can return as soon as the target
    // is of use again.
    if (target) arrowGuide->StepAside(!isOfUse);
    if (_isCheckQuest && questUI)
        questUI->SetHide(!CompBattleUIMenu::IsNestInSight() || JPop::Instance()->IsSlotResultShow());
}
