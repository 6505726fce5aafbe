/*
 * Collects Order_0 to Order_3 into orders, one chance per tier.
 */
#include "client/data/tables/summons/SubTable_RuneSummonRateGroup.h"

TABLE(SubTable_RuneSummonRateGroup, .columns = {{"Order_{0-3}", "orders"}});
