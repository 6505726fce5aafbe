/*
 * Raises or closes the waiting overlay at once, but touches the battle only when its controller
 * exists.
 */
#include "client/reserve/util/GuildUtil.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/battle/control/CompBattleController.h"

static bool IsInBattle() { return bool(CompBattleController::Instance()); }

Routine GuildUtil::CR_StartHoldGame() {
    JPop::Instance()->PopWaiting({.bgAlpha = 0.5f});
    co_await Until(IsInBattle);
    // Lives in the coroutine's frame until the wait is over, since the callback below holds its
    // address.
    WaitForSignal paused;
    CompBattleController::Instance()->PauseGame(true, {&paused, &WaitForSignal::TrueSignal});
    co_await paused.Wait();
}

Routine GuildUtil::CR_EndHoldGame() {
    JPop::Instance()->PopWaitingClose();
    co_await Until(IsInBattle);
    CompBattleController::Instance()->PauseGame(false);
}
