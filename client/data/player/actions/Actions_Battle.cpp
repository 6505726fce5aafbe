/*
 * Registers the battle actions under their numbers and holds the rule that ends a friendly match
 * by adding its record to the player's store.
 */
#include "client/data/player/actions/Actions_Battle.h"

#include "client/data/player/battles/SubPlayerData_FriendlyPVP.h"

ACTION(ActionItem_Attack_Start, 1367000);
ACTION(ActionItem_DailyBoss_ChargeTicket, 1010000);
ACTION(ActionItem_DealBoss_ChargeTicket, 1011000);
ACTION(ActionItem_FriendlyPVP_CopyDeck, 1013000);
ACTION(ActionItem_FriendlyPVP_End, 1013001);
ACTION(ActionItem_FriendlyPVP_Start, 1013002);
ACTION(ActionItem_Journey_ChargeTicket, 1020000);
ACTION(ActionItem_Raid_Start, 1368000);
ACTION(ActionItem_RankingPVP_ChargeTicket, 1030001);
ACTION(ActionItem_RankingPVP_ConfirmSeasonResult, 1030002);
ACTION(ActionItem_RankingPVP_CopyDeck, 1030003);
ACTION(ActionItem_RankingPVP_Start, 1030005);
ACTION(ActionItem_WorldBoss_Start, 1041001);

ActionResultType ActionItem_FriendlyPVP_End::Run(PlayerData& player) {
    // The rule has no refusing case and reads nothing but this field, so the record has to be
    // filled in before the run.
    player.Get<SubPlayerData_FriendlyPVP>().Apply_Add_Record(dataBattleRecord);
    return Success;
}
