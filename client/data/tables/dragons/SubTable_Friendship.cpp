/*
 * Maps the numbered columns onto three lists, which OnRead then trims to the slots in use.
 */
#include "client/data/tables/dragons/SubTable_Friendship.h"

#include <algorithm>

TABLE(SubTable_Friendship, .columns = {{"Point{0-3}", "pointList"},
                                       {"RewardAssetId{0-3}", "rewardList.id"},
                                       {"RewardAssetCount{0-3}", "rewardList.count"},
                                       {"FeedAssetId{0-4}", "feedList.id"},
                                       {"FeedGetPoint{0-4}", "feedList.point"}});

// Drops the first empty entry and all after it, so a filled slot behind a gap is lost too: points
// 10, 0, 30 leave only 10.
static void CutAtFirst(auto& list, auto isEmpty) { list.erase(std::ranges::find_if(list, isEmpty), list.end()); }

// Each list is cut on its own, so their lengths can differ; check the size of the one you index.
void SubTableItem_Friendship::OnRead() {
    CutAtFirst(pointList, [](int32_t point) { return point == 0; });
    CutAtFirst(rewardList, [](const RewardInfo& reward) { return reward.id.empty() || reward.count == 0; });
    CutAtFirst(feedList, [](const FeedInfo& feed) { return feed.id.empty() || feed.point == 0; });
}
