/*
 * Stores the chosen helper dragon from the request, because the plain answer doesn't repeat it.
 */
#include "client/net/commands/AccountCommands.h"

#include "client/data/player/PlayerData.h"

void RequestExecutor_ChangeHelperDragon(PlayerData& player, const ReqChangeHelperDragon& request, const ResBasic&) {
    player.profile.helperDragonId = request.evoSetId;
}
