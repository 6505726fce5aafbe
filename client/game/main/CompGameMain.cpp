#include "client/game/main/CompGameMain.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/DamageManager.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/game/main/StatusPolling.h"
#include "client/game/settings/CompGUISettingNotification.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/View.h"
#include "engine/device/Clock.h"

COMPONENT(CompGameMain);

namespace {

constexpr double kAliveInterval = 300, kDayAgainAfter = 30;  // real seconds

PerWorld<Ref<CompGameMain>> instance;

}  // namespace

Ref<CompGameMain> CompGameMain::Instance() { return *instance; }

void CompGameMain::OnAwake() {
    *instance = this;
    CompGUINumberSimplyManager::Init();
    JKernel::Instance()->DontDestroyOnLoad(Object());
    ResourceManager::Create();
    CompGUIWindowManager::Create();
    JTouchInput::Instance()->ClearAll_DisallowUIInputLabel();  // whatever the title has left behind
    JTouchInput::Instance()->ClearAll_DisallowRayInputLabel();
    JAnalytics::Instance()->GameMainStarted(CompGUIWindowManager::Instance()->OnShow);
    DamageManager::Create();
    CompCharStatManager::Create()->isFixed = true;  // the login has computed them all, and told nobody
    TutorialManager::Create();
    Hide(popPause);
}

void CompGameMain::OnStart() {
    _dateTimeOnPaused = Clock::LocalNow();  // he may come back from a pause that began before
    Listen(JKernel::Instance()->OnPauseApp, &CompGameMain::OnPauseApp);
    Listen(UserSettings::resolutionQuality.OnValueChanged, &CompGameMain::OnResolutionChanged);
    Listen(JTimer::Instance()->OnDailyChanged, &CompGameMain::OnDailyChanged);
    GoHome();
    RegisterPushHandlers();
    if (!DOduradiraConfig::isEditor()) {
        JMarketPlatform::Instance()->AskForInviter();  // for the next login
        StartRoutine(SendNowThenEvery5Min());
    }
    JGameServer::Instance()->socket->Connect();
    CompGUISettingNotification::TellOfTitle();
    StartPolling();
}

/// Lessons end with it at once: a reset takes the server from all who still wait for an answer.
void CompGameMain::OnDisable() {
    if (!TutorialManager::IsNull()) TutorialManager::Instance()->Clear();
}

void CompGameMain::StartPolling() {
    if (!GetComponent<StatusPolling>()) Object().AddComponent<StatusPolling>();
}

Routine CompGameMain::SendNowThenEvery5Min() {
    while (true) {
        JGameServer::Instance()->Send<PacketEnum::Alive>();
        co_await RealSeconds(kAliveInterval);
    }
}

/// Events begin and end with the day, and the next poll may be half a minute away.
void CompGameMain::OnDailyChanged() {
    if (const auto polling = GetComponent<StatusPolling>()) polling->StartRoutine(polling->SendPolling());
    StopRoutines("CR_BeginDay");
    StartRoutine(CR_BeginDay());
}

/// What the new day brings comes with this answer only, so a bad line must not lose it.
Routine CompGameMain::CR_BeginDay() {
    while (!JPlayerDataManager::IsNull()) {
        const auto answer = co_await JGameServer::Instance()->SendAtOnce<PacketEnum::DailyChanged>(
            {.clanId = MyPlayerData().profile.clanId});
        if (answer.IsAnswered()) break;
        co_await RealSeconds(kDayAgainAfter);
    }
}
