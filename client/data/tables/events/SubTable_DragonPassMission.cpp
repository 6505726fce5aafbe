/*
 * Ties the mission columns to their fields, with qid as the key. `type` is listed despite its
 * matching name because it needs AsNumber to be read into the enum.
 */
#include "client/data/tables/events/SubTable_DragonPassMission.h"

TABLE(SubTable_DragonPassMission, .columns = {{"qid", "id"},
                                              {"type", "type", AsNumber},
                                              {"condition_count", "conditionCnt"},
                                              {"first_reward", "firstReward"},
                                              {"first_reward_count", "firstRewardCount"},
                                              {"second_reward", "secondReward"},
                                              {"second_reward_count", "secondRewardCount"}});
