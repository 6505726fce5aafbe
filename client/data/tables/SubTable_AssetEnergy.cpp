/*
 * Maps the ListView column to the field isViewItem for this table.
 */
#include "client/data/tables/SubTable_AssetEnergy.h"

TABLE(SubTable_AssetEnergy, .columns = {{"ListView", "isViewItem"}});
