/*
 * Maps the columns inactive_days and msgKey to delayTime and msg.
 */
#include "client/data/tables/system/SubTable_InactiveUserPush.h"

TABLE(SubTable_InactiveUserPush, .columns = {{"inactive_days", "delayTime"}, {"msgKey", "msg"}});
