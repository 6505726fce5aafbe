/*
 * Runs the client from start-up through resets to quitting. Starting and resetting are routines
 * spread over several frames, and both end in the same two steps: make the services and tables,
 * then load the title. A reset first covers the screen and takes down the scene, then the
 * services, then the data. What must outlast a kernel is kept per world beside it. Pauses are
 * passed on to listeners as events, filtered by labels and by what has happened before.
 */
#include "client/DOduradira/JKernel.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JSystemString.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/KernelServices.h"
#include "client/DOduradira/QvrnLaunchAppWorker.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/StartUpFailure.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/DOduradira/Util/Logging/LogUtil.h"
#include "client/data/tables/Table.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/JGameServer.h"
#include "client/ui/social/FacebookService.h"
#include "engine/device/Application.h"
#include "engine/draw/Draw.h"
#include "engine/input/Input.h"

COMPONENT(JKernel);
COMPONENT(JKernelLoader);

namespace {

constexpr double kLongestSocialStart = 10;  // seconds

/// What outlives a kernel.
struct Process {
    Ref<JKernel> kernel;
    JKernel::ScreenFacts screen;
    // Set in OnPause and not taken back here, so it still holds after a reset.
    bool hasResumed = false;
};
PerWorld<Process> process;

void RecordScreenSize() {
    JKernel::ScreenFacts& screen = process->screen;
    // The exchange marks the size as taken and tells whether it already was, so only the first
    // call writes. The call at each reset then changes nothing.
    if (std::exchange(screen.OriginalScreenGetDone, true)) return;
    screen.OriginalScreenWidth = Draw::ScreenSize().x;
    screen.OriginalScreenHeight = Draw::ScreenSize().y;
}

void OnLowMemory() {
    FirebaseUtil::AddCrashlyticsLog("LowMemory Called");
    // The handler is registered for the whole program and can be called before the services exist
    // or during a reset, hence the checks.
    if (!JPool::IsNull()) JPool::Instance()->Delete_PoolByLabelOnly(JPool::Label_Previous);
    if (!JResources::IsNull()) JResources::Instance()->UnloadUnusedAssetsImmediate();
    FirebaseUtil::AddCrashlyticsLog("In lowMemory work is done");
}

}  // namespace

void JKernel::RunOnStart() {
    Application::LowMemory().Add(OnLowMemory);
    Application::Quitting().Add([] { FirebaseUtil::AddCrashlyticsLog("Quit"); });
    Application::WantsToQuit().Add([] { FirebaseUtil::AddCrashlyticsLog("Wants to quit"); });
}

Ref<JKernel> JKernel::Instance() { return process->kernel; }
const JKernel::ScreenFacts& JKernel::Screen() { return process->screen; }
bool JKernel::DebugMode() { return Application::IsEditor() || DOduradiraConfig::DebugModeOnMobile(); }

void JKernel::DontDestroyOnLoad(Ref<GameObject> object) {
    if (!object) return;
    Scene::Keep(object);
    // Drops entries whose objects are gone, so the list does not grow with each object that came
    // and went.
    std::erase(_destroyOnReset, nullptr);
    _destroyOnReset.push_back(object);
}

// Starting

void JKernel::OnAwake() {
    // A newer kernel replaces the older one. Until CR_Start sets it, Instance() is empty.
    if (const Ref<JKernel> older = std::exchange(process->kernel, nullptr)) Destroy(older->Object());
}

void JKernel::OnStart() {
    Application::Closing().Add(this, &JKernel::GameQuit);
    StartRoutine(CR_Guarded(CR_Start()));
}

/// There may be no popups to tell of a failure in it.
Routine JKernel::CR_Guarded(Routine work) {
    // An exception from the awaited work arrives here, so the steps of a start or reset can simply
    // throw.
    try {
        co_await work;
    } catch (const std::exception& error) {
        StartUpFailure::Show(error.what());
    }
}

Routine JKernel::CR_Start() {
    // Has to come before any service is made: Build looks for the root by this name and so finds
    // the kernel's own object.
    JCoreSingletonBase::ParentName() = Object().name;
    DOduradiraConfig::Create();
    Application::Settings().isMultiTouchEnabled = false;
    process->kernel = this;
    Scene::Keep(Object());
    UserSettings::SetFPS();
    UserSettings::SetResoulution();
    Application::Settings().mayScreenSleep = false;
    if (Application::DataFolder().empty())
        throw std::runtime_error("엔진 오류로 영구 데이터 경로를 사용할 수 없습니다");
    co_await NextFrame();

    RecordScreenSize();
    co_await NextFrame();

    try {
        co_await QvrnLaunchAppWorker::WorkBeforeOrlixSetup();
    } catch (const std::exception& error) {
        throw std::runtime_error(std::string("Qvrn 초기화 실패\n") + error.what());
    }
    // Runs as a routine of its own, so that waiting for it can be given up. After ten seconds the
    // start goes on without it, and nothing here stops it.
    const RoutineHandle socialStart = StartRoutine(FacebookService::InitializeOnlyCoroutine());
    co_await UntilOrTimeOut([&] { return !socialStart; }, kLongestSocialStart);

    CreateAll();
    co_await NextFrame();
    ShowTitle();
}

void JKernel::CreateAll() {
    // Emptied before the services are made, since what they register while starting has to be in
    // the list for the next reset.
    _destroyOnReset.clear();
    KernelServices::Create();
    const auto table = std::make_shared<Table>();
    // Filled completely before it becomes the root table, so nobody reads a half-loaded one.
    JTableManager::LoadInitTable(*table);
    JTableManager::SetRootTable(table);
}

void JKernel::ShowTitle() {
    _isInitDone = true;
    LogUtil::Force(false);
    Scene::Load(JGameStarterSceneName);
}

// Resetting

void JKernel::ResetAll(bool showPopup) {
    if (showPopup) {
        UserSettings::SetGameSpeed(0);
        AskToLeave({this, [this] { ResetAll(); }});
    } else if (!_resetting) {
        // The handle counts as set while the routine runs, so a second request during a reset is
        // ignored.
        _resetting = StartRoutine(CR_Guarded(CR_ResetAll()));
    }
}

Routine JKernel::CR_ResetAll() {
    Input::SetCanvasInput(false);  // until the new JTouchInput turns it on
    co_await NextFrame();

    CoverScreen();
    UnloadScene();
    // Destroyed objects go at the end of the frame, so this wait lets them leave before the
    // services are cleared.
    co_await NextFrame();
    for (const Ref<GameObject>& object : _destroyOnReset) Destroy(object);  // also what others called for as they went

    KernelServices::Clear();
    JPlayerDataManager::Clear();
    JTableManager::Clear();
    JSystemString::Clear();
    JStringOverrider::Clear();
    Templates::DropOutdated();
    Draw::FreeUnused();

    // If it stayed true, OnPause would take the next pause for a repeated one and drop it.
    _isApplicationPausing = false;
    ClearAll_DisallowOnApplicationPauseLabel();  // their holders are gone, a purchase in its middle among them
    RecordScreenSize();
    CreateAll();
    ShowTitle();
}

void JKernel::UnloadScene() {
    // First, so that no routine goes on when its command ends without an answer.
    JResources::Instance()->StopScene();
    // All are switched off before the pool and the server connection are cleared, and destroyed
    // only after the empty scene has been requested.
    for (const Ref<GameObject>& object : _destroyOnReset) {
        if (object) object->SetActive(false);
    }
    JPool::Instance()->Delete_PoolAll();
    JGameServer::Instance()->Clear();
    Scene::Load(EmptyScene);
    for (const Ref<GameObject>& object : _destroyOnReset) Destroy(object);
}

// Quitting and pausing

void JKernel::GameQuitPopWindow() { AskToLeave({this, &JKernel::GameQuit}); }

void JKernel::GameQuit() {
    UserSettings::SetGameSpeed(0);
    StartRoutine(CR_GameQuit());
}

Routine JKernel::CR_GameQuit() {
    // Raised directly and not through OnPause, so listeners hear of it even while a label is held.
    // The frames that follow give them time to act on it before the program ends.
    OnPauseApp.RaiseGuarded(true);
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
    Application::Quit();
}

void JKernel::OnPause(bool isPaused) {
    if (!AllowOnApplicationPause()) return;
    if (isPaused) {
        // Without the timer the flag is left untouched, so the matching return raises nothing
        // either. With it, a second pause in a row stops here and the first time is kept.
        if (JTimer::IsNull() || std::exchange(_isApplicationPausing, true)) return;
        // Taken before the event, so that listeners can already read it.
        _applicationPausedTime = JTimer::Instance()->Get_UTCNow();
        OnPauseApp.RaiseGuarded(true);
    } else {
        const bool hasPaused = std::exchange(_isApplicationPausing, false);
        process->hasResumed |= bool(CompGameMain::Instance());
        // A return is passed on only if its pause was. One at the title before the first main
        // scene lowers the flag without an event.
        if (hasPaused && process->hasResumed) OnPauseApp.RaiseGuarded(false);
    }
}
