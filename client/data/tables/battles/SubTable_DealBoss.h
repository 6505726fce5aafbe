#pragma once

#include "client/data/tables/battles/BossStrength.h"

/// A life of the deal boss; its id says how often it has fallen before.
struct SubTableItem_DealBoss : BossStrength {};

class SubTable_DealBoss : public KeyedTable<&BossStrength::id, SubTableItem_DealBoss> {};
