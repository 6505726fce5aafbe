#pragma once

#include "client/DOduradira/SharedWithServer/Define/RankTypes.h"
#include "client/data/tables/Table.h"

/// The reward for a range of places, or for a share of all players from the top.
struct SubTableElement_RankRangeRow {
    int32_t rankMin = 0, rankMax = 0;  // both included
    int32_t topMin = 0, topMax = 0;    // in percent; topMin is not included
    RankRangeType rankRangeType = RankRangeType::Fixed;
    int32_t itemId = 0, itemValue = 0;
    int32_t clanAssetId = 0, clanAssetValue = 0;  // an item for the player's clan

    bool IsSatisfied(int64_t rank, int64_t totalUserCount) const;
    int32_t Get_RangeMin() const { return rankRangeType == RankRangeType::Fixed ? rankMin : topMin; }
    int32_t Get_RangeMax() const { return rankRangeType == RankRangeType::Fixed ? rankMax : topMax; }
    FIELDS(SubTableElement_RankRangeRow, rankMin, rankMax, topMin, topMax, itemId, itemValue, clanAssetId,
           clanAssetValue);
};

/// The rewards of one ranking, a line for each range.
struct SubTableItem_RankRange {
    std::string_view rankRangeId;
    std::vector<SubTableElement_RankRangeRow> row_List;

    /// The first that has this rank, or null.
    const SubTableElement_RankRangeRow* Get_SatisfiedRow(int64_t rank, int64_t totalUserCount) const;

    void OnRead();
    void Merge(const SubTableItem_RankRange& later) { row_List.push_back(later.row_List.front()); }
    FIELDS(SubTableItem_RankRange, rankRangeId, row_List);
};

class SubTable_RankRange : public KeyedTable<&SubTableItem_RankRange::rankRangeId> {};
