/*
 * Maps Id to holdEffectId and the generically named StringValue1 to statType.
 */
#include "client/data/tables/SubTable_HoldEffect.h"

TABLE(SubTable_HoldEffect, .columns = {{"Id", "holdEffectId"}, {"StringValue1", "statType"}});
