/*
 * Stops the game and sets it going again, for labels and for the app's way to the background and
 * back. Labels act on the speed, while the battle has its own PauseApp and UnpauseApp. OnPauseApp
 * stops the battle and notes its class; Return compares that class and either wakes the battle or
 * just takes off the app's label. isUnpausingAppFromOffline goes up on the return, and while it is
 * up a further pause neither stops nor wakes the battle.
 */
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/game/kit/CustomRenderPipeline.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/JGameServer.h"
#include "engine/View.h"
#include "engine/device/Clock.h"

static constexpr double kLongestPause = 180;  // seconds

void CompGameMain::Add_And_Check_PauseGameLabel(std::string_view label) {
    _pauseGameLabels.Add(label);
    CheckAndPauseGame();
}

void CompGameMain::Remove_And_Check_PauseGameLabel(std::string_view label) {
    _pauseGameLabels.Remove(label);
    CheckAndPauseGame();
}

bool CompGameMain::IsGameStopped() const {
    // Taking off the last label does not start the game while a lesson is open or JGameServer
    // stands still.
    return HasPauseGameLabel() || TutorialManager::IsOpenTutorialUI() ||
           (!JGameServer::IsNull() && JGameServer::Instance()->StandsStill());
}

void CompGameMain::CheckAndPauseGame() { UserSettings::SetGameSpeed(IsGameStopped() ? 0 : 1); }

// To the background, and back

void CompGameMain::OnPauseApp(bool isPaused) {
    if (isPaused) _dateTimeOnPaused = Clock::LocalNow();
    // On the way out the time has just been set, so this is false. On the return it measures the
    // pause: 179 seconds leave it false, 180 make it true.
    needsNewStart = (Clock::LocalNow() - _dateTimeOnPaused).TotalSeconds() >= kLongestPause;
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!isUnpausingAppFromOffline && !isPaused) Return();
    if (!isUnpausingAppFromOffline && isPaused && battle) {
        battle->PauseApp();
        // The class is kept and not the battle, which may be gone by the return.
        _pausedBattleControllerType = &battle->Class();
    }
    CheckAndPauseGame();
}

void CompGameMain::Return() {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    const Ref<CompBattleController_Main> mainMode = battle.As<CompBattleController_Main>();
    const bool isLeaving = mainMode && mainMode->NowGoOtherMode();
    const bool isSameBattle = battle && _pausedBattleControllerType == &battle->Class();
    // A battle that is gone or about to go is not woken. The label is taken off directly instead,
    // or it would hold the speed at 0.
    if (!isSameBattle || isLeaving || nowChangeMode) {
        isUnpausingAppFromOffline = true;
        Remove_And_Check_PauseGameLabel(PauseAppLabel);
    } else if (battle->IsPlaying()) {
        StartRoutine(CR_PopPause());
    } else {
        // Raised first, so that a battle which is done within UnpauseApp can take it down again.
        isUnpausingAppFromOffline = true;
        battle->UnpauseApp();
    }
    SendPlunderLogInfo();
}

/// A frame passes first, in which the pause can be seen.
Routine CompGameMain::CR_PopPause() {
    if (popPause && HasPauseGameLabel() && _blockPopPauseLabels.empty()) co_await NextFrame();
    // Asked for again, since the battle may have gone during that frame.
    if (const auto battle = CompBattleController::Instance()) {
        isUnpausingAppFromOffline = true;
        battle->UnpauseApp();
    }
    CheckAndPauseGame();
}

void CompGameMain::ChangeResoultion(bool) {
    UserSettings::SetResoulution();
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    const auto camera = battle ? battle->compBattleGameCamera.As<CompBattleGameCamera_SkyAndGround>() : nullptr;
    if (!camera || !camera->IsSettingComplete()) return;
    // A copy, so that the two additions do not reach the ground camera's own list.
    std::vector<Ref<Camera>> cameras = camera->GroundFieldCamera()->subCamera;
    cameras.insert(cameras.end(), {bgCamera, camera->SkyFieldCamera()->mainCamera});
    for (const Ref<Camera>& each : cameras) {
        if (each) AddComponentOnly<CustomCameraSettings>(each->Object());
    }
    CustomRenderPipeline({}).Render(cameras);
}

void CompGameMain::PopScreenSaver(std::string_view) {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (const auto drag = battle ? battle->GetComponent<CompBattleDrag>() : nullptr) drag->Clear_Selected();
}
