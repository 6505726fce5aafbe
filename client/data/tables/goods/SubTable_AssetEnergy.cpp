/*
 * Registers the refilling assets, with the column "ListView" read into isViewItem.
 */
#include "client/data/tables/goods/SubTable_AssetEnergy.h"

TABLE(SubTable_AssetEnergy, .columns = {{"ListView", "isViewItem"}});
