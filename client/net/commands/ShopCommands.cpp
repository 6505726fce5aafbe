/*
 * Hands the purchase history in a shop answer to the player's shop data.
 */
#include "client/net/commands/ShopCommands.h"

#include "client/data/player/goods/SubPlayerData_Shop.h"

void RequestExecutor_Purchase(PlayerData& player, const ReqIap&, const ResPruchase& answer) {
    if (answer.pruchaseHistory) player.Get<SubPlayerData_Shop>().Apply(*answer.pruchaseHistory);
}
