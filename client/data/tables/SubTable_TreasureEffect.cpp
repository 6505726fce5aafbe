/*
 * Pairs two item id columns with two count columns in upgradeItems.
 */
#include "client/data/tables/SubTable_TreasureEffect.h"

TABLE(SubTable_TreasureEffect,
      .columns = {{"UpgradeItemId_{0-1}", "upgradeItems.itemId"}, {"UpgradeItemCount_{0-1}", "upgradeItems.cnt"}});
