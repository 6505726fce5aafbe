#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/SortedSerializableDictionary.h"

/// What a rank has earned in one season.
struct DataRankReward {
    std::string contentId, rankRangeId;
    std::vector<std::string> assetIdArr;
    std::vector<int64_t> assetCountArr;
    DateTime createdUtcTime;
    std::string seasonId;
    bool isTotalChannel = true;  // of the ranking of all, not that of one channel
    bool isGetReward = false;    // it is claimed
    DateTime seasonLocalTime, seasonUtcTime;
    FIELDS(DataRankReward, contentId, rankRangeId, assetIdArr, assetCountArr, createdUtcTime, seasonId, isTotalChannel,
           isGetReward, seasonLocalTime, seasonUtcTime);
};

/// The rewards of past seasons, oldest first, for each RankRewardContentId. An unknown content has none.
class SubPlayerData_RankingReward : public SubPlayerData {
public:
    using Rewards = std::vector<DataRankReward>;

    void SetInitialData() override { AddDataFromTable(*playerData->table); }
    bool AddDataFromTable(const Table&) override;

    /// Null for an unknown content.
    const Rewards* GetDataRankRewardList(std::string_view contentId) const { return dataRankRewardDic.Find(contentId); }
    bool GetExistRankReward(std::string_view contentId) const { return !RewardsOf(contentId).empty(); }
    /// One is still to be claimed, and its opposite.
    bool GetPossibleRankReward(std::string_view contentId) const;
    bool GetAllRankReward(std::string_view contentId) const { return !GetPossibleRankReward(contentId); }
    /// The next to be claimed, or null.
    const DataRankReward* GetCurrentTotalRankResult(std::string_view contentId) const;
    const DataRankReward* GetCurrentChannelRankResult(std::string_view contentId) const;
    bool HasSeasonId(std::string_view contentId, std::string_view seasonId) const;

    /// True when it has expired: more than seven of the player's midnights have passed.
    bool CalcRankRewardRemoveTime(DateTime actionUtc, DateTime createdUtc) const;
    /// Drops those that are claimed, but never one of the last ten.
    void Apply_Remove_Reward(std::string_view contentId);
    /// Drops those that have expired, claimed or not.
    void Apply_Remove_Reward(DateTime actionUtc, std::string_view contentId);

    SortedSerializableDictionary<std::string, Rewards> dataRankRewardDic;

private:
    std::span<const DataRankReward> RewardsOf(std::string_view contentId) const;
    const DataRankReward* FirstUnclaimed(std::string_view contentId, bool isTotalChannel) const;

    FIELDS(SubPlayerData_RankingReward, dataRankRewardDic);
};
