#pragma once

#include "client/data/tables/battles/SeasonTable.h"

/// A season of the players' ranking.
struct SubTableItem_RankingPVPSeason : SeasonItem {};

class SubTable_RankingPVPSeason : public SeasonTable<SubTableItem_RankingPVPSeason> {};
