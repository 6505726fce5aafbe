/*
 * Both ways into this window throw std::logic_error, so an attempt to enter or leave it fails at
 * once instead of showing an empty screen. It keeps no state.
 */
#include "client/reserve/screens/CompGUIWindow_DragonDetail.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/net/commands/AccountCommands.h"

COMPONENT(CompGUIWindow_DragonDetail);

// Its health, and the player's helper

void CompGUIWindow_DragonDetail::Enter(bool) { throw std::logic_error("This window shows nothing"); }
void CompGUIWindow_DragonDetail::Exit() { throw std::logic_error("This window shows nothing"); }
