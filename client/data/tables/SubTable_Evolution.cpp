/*
 * Gathers UpgradeInfo_01 to UpgradeInfo_04, zero-padded in the header, into upgradList.
 */
#include "client/data/tables/SubTable_Evolution.h"

TABLE(SubTable_Evolution, .columns = {{"UpgradeInfo_{01-04}", "upgradList"}});
