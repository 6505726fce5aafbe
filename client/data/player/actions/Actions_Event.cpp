/*
 * Registers the event actions through ACTION, pairing each type with a number except the event
 * reward box, which is passed alone. These types add no Run of their own, so nothing else is
 * defined here.
 */
#include "client/data/player/actions/Actions_Event.h"

ACTION(ActionItem_BingoDungeon_End, 1043001);
ACTION(ActionItem_BingoDungeon_Match, 1043004);
ACTION(ActionItem_BingoDungeon_RefreshTeamPreset, 1043005);
ACTION(ActionItem_BingoDungeon_Start, 1043000);
ACTION(ActionItem_DrawEventPickReward, 1050000);
ACTION(ActionItem_EventDungeon_RefreshTeamPreset, 1042005);
ACTION(ActionItem_EventDungeon_Reset, 1042003);
ACTION(ActionItem_EventDungeon_Start, 1042000);
ACTION(ActionItem_EventPuzzleTurn_ChargeAsset, 1048001);
ACTION(ActionItem_EventPuzzle_MoveBlock, 1048000);
ACTION(ActionItem_EventTerm_RefreshNoti, 1042006);
ACTION(ActionItem_RewardBox_EventRewardBox);
ACTION(ActionItem_Roulette_Pick, 1032000);
