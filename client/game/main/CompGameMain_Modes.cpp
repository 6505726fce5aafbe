/*
 * Exchanges the scene of one battle mode for that of another, in one routine. It waits for the
 * server, covers the screen, stops the old battle, loads the scene, starts the new battle and then
 * opens the window. nowChangeMode is up from the request until the listeners have heard of the
 * change, so that two changes do not overlap. A request that comes meanwhile waits in _nextMode.
 */
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/DOduradira/Util/Extensions/EnumHelper.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/OrlixClientUtil.h"
#include "client/ui/clan/CompGUIWindow_Clan.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/modes/CompGUIWindow_DailyBossStepSelect.h"
#include "engine/base/Log.h"

std::string_view CompGameMain::SceneNameOf(ModeId mode) {
    return EnumHelper::GetAttribute<ResourceAttribute>(mode).Name;
}

void CompGameMain::Change_Mode(ModeId mode, ChageModeInfo changeInfo) {
    if (nowChangeMode) {
        // There is one place only: if B and then C are asked for during a change to A, C alone
        // follows.
        _nextMode.emplace(mode, std::move(changeInfo));
        return;
    }
    FirebaseUtil::AddCrashlyticsCustomKey("GameMode", NameOf(mode));
    // Set before the routine starts, so that a request from within its first steps already has to
    // wait.
    nowChangeMode = true;
    StartRoutine(CR_Change_Mode(mode, std::move(changeInfo)));
}

void CompGameMain::GoHome(WindowId windowId) {
    const std::string& worldId = MyPlayerData().Get<SubPlayerData_GameInfo>().LastWorldId();
    if (worldId.empty() || worldId == WorldId::Campaign) return Change_Mode(ModeId::Campaign, {.windowId = windowId});
    Change_Mode(ModeId::AncientRuin, {.windowId = windowId, .woridId = worldId});
}

Routine CompGameMain::CR_Change_Mode(ModeId mode, ChageModeInfo changeInfo) {
    co_await Until([] { return !JGameServer::Instance()->IsWait(); });
    co_await CR_CoverScreen();
    JPop::Instance()->ClosePopupAll();

    std::string worldBefore;
    if (const auto battle = CompBattleController::Instance()) {
        // Copied now, since the battle goes with its scene and PrepareWindow needs the world
        // afterwards.
        worldBefore = battle->worldId;
        // The labels stay, and if one is still held at the end, the new battle is paused for it.
        if (battle->IsGamePaused()) battle->PauseGame(false);
        battle->StopPlaying();
    }
    co_await CR_LoadScene(mode);

    // Asked for again, as it is another battle now, and none after a load that failed.
    if (const auto battle = CompBattleController::Instance()) battle->Init(changeInfo.woridId);
    PrepareWindow(changeInfo.windowId, worldBefore);
    CompGUIWindowManager::Instance()->Change_Window(changeInfo.windowId);
    OrlixClientUtil::CheckBlackList();
    // A listener that asks for a mode here is still queued and starts no second routine.
    OnModeChanged.RaiseGuarded(mode);
    nowChangeMode = false;
    modeId = mode;
    if (const auto battle = CompBattleController::Instance(); battle && HasPauseGameLabel()) battle->PauseGame(true);
    // The flag is down by now, or this request would only be queued again. The exchange empties
    // the place first, so that the request is not repeated after its own change.
    if (const auto next = std::exchange(_nextMode, std::nullopt)) Change_Mode(next->first, next->second);
}

Routine CompGameMain::CR_CoverScreen() {
    if (JPop::Instance()->IsScreenCovered()) {
        co_await NextFrame();
    } else {
        co_await JPop::Instance()->CR_PopLoading(Text(StringId::Str_System_Loading0));
    }
}

/// Where the content has no battle, the player is taken back to the campaign, and without that to the title.
Routine CompGameMain::CR_LoadScene(ModeId mode) {
    co_await JResources::Instance()->UnloadScene();
    co_await JResources::Instance()->LoadScene(std::string(SceneNameOf(mode)));
    if (CompBattleController::Instance()) co_return;
    const std::string failure = "there is no battle in the scene of " + std::string(NameOf(mode));
    Log::Error("[CompGameMain] " + failure);
    // The change is still going on, so this call only fills _nextMode, in place of any earlier
    // request. The routine runs to its end without a battle and then goes to the campaign. If the
    // campaign itself fails, the same way out could go round for ever.
    if (mode != ModeId::Campaign)
        Change_Mode(ModeId::Campaign, {});
    else
        JKernel::Instance()->GameCrash(failure);
}

void CompGameMain::PrepareWindow(WindowId windowId, std::string_view worldBefore) {
    const Ref<CompGUIWindowManager> windows = CompGUIWindowManager::Instance();
    if (windowId == WindowId::Clan) {
        if (const auto clan = windows->Get_Window<CompGUIWindow_Clan>(windowId))
            clan->ResolveTab = CompGUIWindow_Clan::TabType::Raid;
    }
    if (windowId == WindowId::DailyBossStepSelect) {
        if (const auto steps = windows->Get_Window<CompGUIWindow_DailyBossStepSelect>(windowId))
            steps->worldId = worldBefore;
    }
}
