/*
 * Ends a friend match, won or lost, in the same way: the fight is closed, the result gets both
 * teams and is waited for, and the campaign follows.
 */
#include "client/battle/duels/CompBattleController_FriendPVP.h"

#include "client/battle/actors/Ally.h"
#include "client/ui/framework/WindowId.h"
#include "client/ui/league/DuelPanels.h"

COMPONENT(CompBattleController_FriendPVP, BattleOrder::kMode);

Routine CompBattleController_FriendPVP::CR_End(bool isWin) {
    EndFight();
    pvpResult->Init(isWin, Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List(),
                    Get_Ally(AllyFlagsType::Evil)->Get_PartyMember_List());
    co_await CR_ShowResult(pvpResult->Object());
    Go_Campaign(WindowId::Empty);
}
