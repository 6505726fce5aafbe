#pragma once

#include "client/data/tables/goods/SubTable_StarRoad.h"

/// The road of the ancient ruins.
class SubTable_AncientRoad : public SubTable_StarRoad {};
