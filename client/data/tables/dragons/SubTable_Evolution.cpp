/*
 * Gathers the four UpgradeInfo columns of an evolution step into one list.
 */
#include "client/data/tables/dragons/SubTable_Evolution.h"

TABLE(SubTable_Evolution, .columns = {{"UpgradeInfo_{01-04}", "upgradList"}});
