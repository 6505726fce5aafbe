#pragma once

#include "client/data/tables/Table.h"

struct FriendshipRewardInfo {
    std::string_view id;  // of an asset
    int32_t count = 0;
    FIELDS(FriendshipRewardInfo, id, count);
};

struct FriendshipFeedInfo {
    std::string_view id;  // of an asset
    int32_t point = 0;
    FIELDS(FriendshipFeedInfo, id, point);
};

/// The grades of friendship with a dragon, and what it likes to eat. Each list ends before its first empty slot.
struct SubTableItem_Friendship {
    using RewardInfo = FriendshipRewardInfo;
    using FeedInfo = FriendshipFeedInfo;

    std::string_view id;
    bool hasSkin = false;                // as the reward of the last grade
    std::vector<int32_t> pointList;      // by grade
    std::vector<RewardInfo> rewardList;  // by grade
    std::vector<FeedInfo> feedList;

    void OnRead();
    FIELDS(SubTableItem_Friendship, id, hasSkin, pointList, rewardList, feedList);
};

class SubTable_Friendship : public KeyedTable<&SubTableItem_Friendship::id> {};
