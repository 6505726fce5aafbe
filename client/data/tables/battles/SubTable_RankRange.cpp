/*
 * Joins the lines of one ranking into a list of reward ranges, and finds the range that holds a
 * rank. OnRead sets the kind of the front range only, so it has to run on each line before Merge
 * appends that line's range to the others.
 */
#include "client/data/tables/battles/SubTable_RankRange.h"

TABLE(SubTable_RankRange, .files = {"DealBoss_RankRange"}, .repeated = Repeated::Merge,
      .columns = {{"{RankMin}", "row_List.rankMin"},
                  {"{RankMax}", "row_List.rankMax"},
                  {"{TopMin}", "row_List.topMin"},
                  {"{TopMax}", "row_List.topMax"},
                  {"{RewardAssetId}", "row_List.itemId"},
                  {"{RewardAssetValue}", "row_List.itemValue"},
                  {"{RewardClanAssetId}", "row_List.clanAssetId"},
                  {"{RewardClanPoint}", "row_List.clanAssetValue"}});

bool SubTableElement_RankRangeRow::IsSatisfied(int64_t rank, int64_t totalUserCount) const {
    if (rank <= 0) return false;
    if (rankRangeType == RankRangeType::Fixed) return rankMin <= rank && rank <= rankMax;
    if (totalUserCount == 0) return false;
    // Rank 5 of 200 players gives 2.5 percent, which a range from 1 to 3 holds. With the lower end
    // excluded, exactly 3 percent belongs to that range and not to one from 3 to 5.
    const float percent = float(rank) / float(totalUserCount) * 100;
    return float(topMin) < percent && percent <= float(topMax);
}

const SubTableElement_RankRangeRow* SubTableItem_RankRange::Get_SatisfiedRow(int64_t rank,
                                                                             int64_t totalUserCount) const {
    for (const SubTableElement_RankRangeRow& range : row_List) {
        if (range.IsSatisfied(rank, totalUserCount)) return &range;
    }
    return nullptr;
}

void SubTableItem_RankRange::OnRead() {
    SubTableElement_RankRangeRow& range = row_List.front();
    if (range.rankMin == 0 || range.rankMax == 0) range.rankRangeType = RankRangeType::Ratio;
}
