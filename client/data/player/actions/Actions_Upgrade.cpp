/*
 * Hands the seven upgrade actions to the ACTION macro, each with a number of its own in this list.
 */
#include "client/data/player/actions/Actions_Upgrade.h"

ACTION(ActionItem_Constellation_StarActive, 1045002);
ACTION(ActionItem_Exceed_LevelUp, 1012000);
ACTION(ActionItem_Exceed_Refund, 1012001);
ACTION(ActionItem_GoddessCloth_LevelUp, 1046000);
ACTION(ActionItem_GoddessCloth_PutOn, 1046001);
ACTION(ActionItem_Weapon_Active, 1040000);
ACTION(ActionItem_Weapon_LevelUp, 1040002);
