/*
 * Ties each campaign action type to its number through ACTION; the Run bodies are in the header.
 */
#include "client/data/player/actions/Actions_Campaign.h"

ACTION(ActionItem_Campaign_ChapterSelect, 1008010);
ACTION(ActionItem_Campaign_OfflineRepeatReward, 1008015);
ACTION(ActionItem_Campaign_RefreshRank, 1008016);
ACTION(ActionItem_Campaign_RepeatRush, 1008009);
ACTION(ActionItem_Campaign_Rush, 1008005);
