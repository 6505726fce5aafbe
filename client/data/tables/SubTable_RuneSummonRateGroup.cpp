/*
 * Gathers the four columns Order_0 to Order_3 into the field orders.
 */
#include "client/data/tables/SubTable_RuneSummonRateGroup.h"

TABLE(SubTable_RuneSummonRateGroup, .columns = {{"Order_{0-3}", "orders"}});
