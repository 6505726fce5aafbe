/*
 * Ties two columns of the hold effect table to differently named fields.
 */
#include "client/data/tables/dragons/SubTable_HoldEffect.h"

TABLE(SubTable_HoldEffect, .columns = {{"Id", "holdEffectId"}, {"StringValue1", "statType"}});
