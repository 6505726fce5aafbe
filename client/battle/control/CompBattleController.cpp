/*
 * Runs the frame of a battle and passes its events on. OnAwake makes this the current instance,
 * creates the sides, finds the field's components and collects the listeners in their order; Tell
 * then carries events to them. Each frame advances the stage clock, which can fail the stage, and
 * watches the screen size. Pausing works through labels at the input and CompGameMain. Giving up
 * is a chain of pause, question and then either the confirmed action or the end of the pause.
 */
#include "client/battle/control/CompBattleController.h"

#include <algorithm>
#include <cmath>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGameCamera.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/battle/shots/CompShot.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/battle/CompBattleUIBackButton.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/Waits.h"
#include "engine/Widgets.h"
#include "engine/input/Screen.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompBattleController, BattleOrder::kMode);

namespace {

constexpr std::string_view kGiveUpQuestion = "GiveUp";

PerWorld<Ref<CompBattleController>> instance;

}  // namespace

// Defined here because destroying the Ally pointers needs the complete type, which is included
// above.
CompBattleController::CompBattleController() = default;
CompBattleController::~CompBattleController() = default;

Ref<CompBattleController> CompBattleController::Instance() { return *instance; }
bool CompBattleController::IsStagePlaying() { return Instance() && Instance()->IsPlaying(); }

// Its life

void CompBattleController::OnAwake() {
    *instance = this;
    CompActor::ResetSharedState();
    // OnDestroy does this too, but skips it when a newer controller already holds the instance.
    TutorialManager::ResetGuiderSetter();
    for (auto& ally : _ally_List) ally = std::make_unique<Ally>();
    JTouchInput::Instance()->Create_JTouchInput_TouchFloor();
    // The spawners have to be found before CollectListeners, which hooks handlers to them and
    // passes over one that is null.
    compBattleGoodPartySpawn = GetComponent<CompBattleGoodPartySpawn>();
    compBattleEvilPartySpawn = GetComponent<CompBattleEvilPartySpawn>();
    compBattleGameCamera = GetComponent<CompBattleGameCamera>();
    CollectListeners();
    if (const auto windows = CompGUIWindowManager::Instance())
        windows->OnShowStateChanged.Add(this, &CompBattleController::Invoke_OnWindowShowStateChanged);
    if (btnChat) btnChat->onClick.Add(&CompBattleController::OpenChatPopup);
    for (const std::string_view pool : {ResourceManager::GetPoolName_GUIInGameMessage(),
                                        ResourceManager::GetReviveReadyEffect(), ResourceManager::GetReviveEffect()}) {
        JPool::Instance()->Create_Pool(pool, 1, {}, Label());
    }
    // Without this component neither its button nor the back button of the input leads to GiveUp.
    if (const auto back = GetComponent<CompBattleUIBackButton>()) {
        back->OnBackButtonClicked.Add(this, &CompBattleController::GiveUp);
        JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &CompBattleController::GiveUp});
    }
    // Taken before the first frame, so that WatchScreen does not mistake the starting size for a
    // change.
    cashingScreenSize = Screen::Size();
    // Comes last, so that listeners meet a controller whose instance, fields and handlers are
    // ready.
    Tell(&IBattleControllerEvent_OnAwake::OnBattleAwake);
}

void CompBattleController::CollectListeners() {
    std::vector<Ref<Component>> listeners;
    for (const auto& listener : Object().GetComponentsInChildren<IBattleControllerEvent>()) {
        // Each listener goes in before the first one with a larger order, so equal orders keep the
        // order in which they were found. Orders 0, 1000, 0 become 0, 0, 1000, with the earlier 0
        // in front.
        const auto isLater = [&](const Ref<Component>& other) {
            return other->As<IBattleControllerEvent>()->OrderOfIBattleController() >
                   listener->OrderOfIBattleController();
        };
        listeners.insert(std::ranges::find_if(listeners, isLater), listener.As<Component>());
    }
    _listeners = Listeners(std::move(listeners));

    if (compBattleEvilPartySpawn)
        compBattleEvilPartySpawn->OnCompActorSpawned.Add(this, &CompBattleController::Invoke_OnCompActorSpawned);
    if (compBattleGoodPartySpawn)
        compBattleGoodPartySpawn->OnCompActorSpawned.Add(this, &CompBattleController::Invoke_OnCompActorSpawned);
    if (const auto drag = GetComponent<CompBattleDrag>()) {
        drag->OnCompActorOverlapedByDrag.Add(this, &CompBattleController::Invoke_OnCompActorOverlapedByDrag);
        drag->OnCompActorHold.Add(this, &CompBattleController::Invoke_OnCompActorHold);
        drag->OnCompActorUnHold.Add(this, &CompBattleController::Invoke_OnCompActorUnHold);
    }
    if (const auto combine = GetComponent<CompBattleDragonCombine>())
        combine->OnCombinedDragon.Add(this, &CompBattleController::Invoke_OnCombinedDragon);
}

void CompBattleController::OnDestroy() {
    SetStageStatus(StageStatusType::None);
    RemoveTamer();
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &CompBattleController::GiveUp});
    // A newer controller may have taken the instance in its OnAwake. Going on would then clear the
    // actors and shots of the new battle.
    if (*instance != this) return;
    *instance = nullptr;
    TutorialManager::ResetGuiderSetter();
    CompActor::Clear_EnabledCompActor_Dic();
    CompShot::Clear_EnabledCompShot_Dic();
}

// The interface

void CompBattleController::SetActive_UI(bool active, bool tellListeners) {
    Show(uiCanvas, active);
    _isActiveUI = active;
    if (tellListeners) Tell(&IBattleControllerEvent_OnSetActiveUI::OnSetActiveUI, active);
}

void CompBattleController::ShowUIUnlessCovered() {
    const Ref<CompGUIWindowManager> windows = CompGUIWindowManager::Instance();
    // Without a window manager nothing can cover the battle, so the interface is shown.
    SetActive_UI(!windows || !windows->IsShow(), true);
}

void CompBattleController::Invoke_OnWindowShowStateChanged(bool isShow) {
    // With no stage status set, a window that opens or closes neither changes the interface nor
    // reaches the listeners.
    if (_stageStatus == StageStatusType::None) return;
    SetActive_UI(!isShow, true);
    Tell(&IBattleControllerEvent_OnWindowShowStateChanged::OnWindowShowStateChanged, isShow);
}

void CompBattleController::OpenChatPopup() {
    // Closed first, so that a chat popup that is already open is replaced.
    JPop::Instance()->ClosePopup(JPopupEnum::ChatPop);
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
}

std::string CompBattleController::ScreenSaverTitle() const { return "Stage " + std::to_string(CurrentStageNum()); }

bool CompBattleController::IsRunnigSlotMachine() const {
    const auto machine = GetComponent<CompBattleEggSpawn>();
    return machine && machine->IsRunningSlot();
}

// Pausing

void CompBattleController::PauseGame(bool pause, Callback<> onPaused) {
    // A flag, not a count: after two calls with true, a single call with false clears it.
    _isGamePaused = pause;
    JTouchInput& input = *JTouchInput::Instance();
    if (pause) {
        // Added and removed under the same label, so a lock that somebody else holds under another
        // label is not lifted here.
        input.Add_DisallowUIInputLabel(Label());
        input.Add_DisallowRayInputLabel(Label());
    } else {
        input.Remove_DisallowUIInputLabel(Label());
        input.Remove_DisallowRayInputLabel(Label());
    }

    const bool isReady = _stageStatus != StageStatusType::InitializingStage;
    const Ref<CompGameMain> main = CompGameMain::Instance();
    // A pause during InitializingStage blocks input only. CompGameMain does not get the label
    // then, and the next line takes away one that is already there.
    if (main && pause && isReady) main->Add_And_Check_PauseGameLabel(CompGameMain::PauseGameLabel);
    if (main && !(pause && isReady)) main->Remove_And_Check_PauseGameLabel(CompGameMain::PauseGameLabel);
    if (!pause) return;
    // During InitializingStage the callback is kept for later instead of being called, and a
    // further pause in that state replaces it. In any other state nothing is kept and the callback
    // runs at once.
    _pausedDoneAction = isReady ? nullptr : onPaused;
    if (isReady) onPaused();
}

bool CompBattleController::IsBossFalling() {
    return std::ranges::any_of(CompActor::Enabled(), [](const CompActor* actor) {
        return actor->AliveStatus() == AliveStatus::Disappearing &&
               actor->GetPartyMember()->CharacterType() == CharacterType::Boss;
    });
}

void CompBattleController::AskToGiveUp(GiveUpWords words, Callback<> onConfirm) {
    // Nothing is asked while a boss is disappearing. The question starts from the pause's
    // callback, so the battle already stands still when it appears.
    if (IsPlaying() && !IsBossFalling())
        PauseGame(true, {this, [this, words, onConfirm] { StartRoutine(CR_AskToGiveUp(words, onConfirm)); }});
}

/// Another message may take the question's place. That is no answer, and so he fights on.
Routine CompBattleController::CR_AskToGiveUp(GiveUpWords words, Callback<> onConfirm) {
    const bool givesUp = co_await Confirm({.title = std::move(words.title),
                                           .message = std::move(words.message),
                                           .confirmButtonText = std::move(words.button),
                                           .subButtonText = Text(StringId::Str_Word_Cancel),
                                           .isForGood = true,
                                           .label = std::string(kGiveUpQuestion)});
    // A yes leaves the pause on, so onConfirm has to lead out of the battle or end the pause
    // itself. AskToGoBack does the former by going home.
    givesUp ? onConfirm() : PauseGame(false);
}

void CompBattleController::AskToGoBack(WindowId nextWindowId) {
    AskToGiveUp({.title = Text(StringId::Str_UI_BossStage_ReturnCampaign),
                 .message = Text(StringId::Str_UI_BossStage_GiveUpMsg) + "\n" +
                            Text(StringId::Str_UI_BossStage_GiveUpMsgSubRich),
                 .button = Text(StringId::Str_UI_BossStage_GiveUpButton)},
                {this, [this, nextWindowId] { Go_Campaign(nextWindowId); }});
}

void CompBattleController::Go_Campaign(WindowId nextWindowId) {
    // Captures the window id by value because the popup may call this after Go_Campaign has
    // returned. Going home waits for onDark, so that the change happens behind the loading screen.
    const auto change = [nextWindowId] { CompGameMain::Instance()->GoHome(nextWindowId); };
    JPop::Instance()->PopLoading({.onDark = {this, change}, .text = Text(StringId::Str_UI_BossStage_ReturnCampaign)});
}

void CompBattleController::PauseApp() {
    // Another label than PauseGame uses, so ending one of the two pauses does not lift the other.
    CompGameMain::Instance()->Add_And_Check_PauseGameLabel(CompGameMain::PauseAppLabel);
}

void CompBattleController::UnpauseApp() {
    CompGameMain& main = *CompGameMain::Instance();
    main.Remove_And_Check_PauseGameLabel(CompGameMain::PauseAppLabel);
    main.isUnpausingAppFromOffline = false;
}

// The clock

float CompBattleController::RemainingTime() const {
    // While a stage is set up the full limit counts, whatever stageElapsedTime still holds.
    if (_stageStatus == StageStatusType::InitializingStage) return stageTimeLimit;
    return stageTimeLimit - stageElapsedTime;
}

float CompBattleController::RemineTimeNormalize() const {
    // A limit of 0 means that there is none: the share stays at 1 and nothing is divided by zero.
    // After 30 of 120 seconds it is 0.75.
    return stageTimeLimit > 0 ? RemainingTime() / stageTimeLimit : 1;
}

int16_t CompBattleController::MultipliedStageClearDuration() const {
    // Tenths of a second, rounded: 12.34 seconds become 123.
    const float tenths = std::nearbyint(stageEndTime * 10);
    // The clamp comes before the cast, which could not hold more than 32767, or 3276.7 seconds;
    // negative times become 0. NaN and infinity have no integer value and give 0 as well.
    return std::isfinite(tenths) ? int16_t(std::clamp<float>(tenths, 0, INT16_MAX)) : 0;
}

void CompBattleController::OnFrame() {
    if (!IsPlaying()) return;
    if (!stopStageTime) stageElapsedTime += Time::Delta();
    // Checked after this frame's time has been added, and also while stopStageTime holds the
    // clock. A limit of 0 never ends the stage.
    if (stageTimeLimit != 0 && stageTimeLimit <= stageElapsedTime) StageFail(StageFailType::TimeOver);
    WatchScreen();
}

/// A folding device has changed its shape.
void CompBattleController::WatchScreen() {
    if (Screen::Size() == cashingScreenSize) return;
    // Stored before the reactions, so that one change is handled once and not again in each frame.
    cashingScreenSize = Screen::Size();
    Invoke_OnFolderbleStateChanged(0);
    // As designed: in an attack they are another player's, whose nest lies outside the own team's field.
    const bool areOwn = compBattleGameCamera && modeId != ModeId::Attack;
    for (CompActor* actor : CompActor::Enabled()) {
        // Without a camera component areOwn is false and every actor is passed over, so the call
        // below never meets a null camera. Dead actors and those of other sides stay where they
        // are.
        if (!areOwn || !actor->IsAlive() || actor->GetPartyMember()->myAlly != AllyFlagsType::Good) continue;
        // Each actor's present position is handed in again, so that it can be fitted to the new
        // screen.
        compBattleGameCamera->Set_CompDraggablePositionInScreen(*actor, actor->Object().Position(), true);
    }
    if (const auto main = CompGameMain::Instance()) main->ChangeResoultion(true);
}
