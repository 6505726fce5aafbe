#pragma once

#include "client/DOduradira/SharedWithServer/Define/RankTypes.h"
#include "client/data/tables/Table.h"

/// A league of the players' ranking.
struct SubTableItem_RankingPVPLeague {
    std::string_view id;
    RankingPVPLeagueType leagueType = RankingPVPLeagueType::BronzeIII;
    int32_t enabled = 0;                 // only when it is 1
    int32_t minPoint = 0, maxPoint = 0;  // both included
    int32_t resetPoint = 0;              // the score with which a new season starts; 0 keeps the old one
    float k = 0;
    std::string_view rewardItemId;
    int32_t itemValueWin = 0, itemValueLose = 0;
    std::string_view achieveRewardAssetId;
    int32_t achieveRewardAssetValue = 0;
    std::string_view seasonRewardAssetId;
    int32_t seasonRewardAssetValue = 0;
    std::string_view rewardClanAssetId;
    int32_t rewardClanPoint = 0;

    bool Contains(int64_t score) const { return minPoint <= score && score <= maxPoint; }
    FIELDS(SubTableItem_RankingPVPLeague, id, leagueType, enabled, minPoint, maxPoint, resetPoint, k, rewardItemId,
           itemValueWin, itemValueLose, achieveRewardAssetId, achieveRewardAssetValue, seasonRewardAssetId,
           seasonRewardAssetValue, rewardClanAssetId, rewardClanPoint);
};

/// Only enabled leagues count. Those whose names differ only in their numeral are a group, such as Gold. A score that
/// no league contains counts as the highest league, even when it lies below all. Without any league, lists are empty.
class SubTable_RankingPVPLeague : public KeyedTable<&SubTableItem_RankingPVPLeague::id> {
public:
    /// Throws std::logic_error without any league.
    RankingPVPLeagueType GetLeagueTypeByScore(int64_t score) const;
    /// The name of its group; empty without any league.
    std::string_view GetGradeName(int64_t score) const;
    int32_t GetK(int64_t score) const;
    /// What a new season makes of this score.
    int64_t CalScore(int64_t score) const;
    /// The highest first.
    std::vector<const Row*> GetEnabledLeagueTypeList() const;

    // The way to the next league. The highest is its own next.

    std::vector<RankingPVPLeagueType> GetCurrentAndNextLeagueType(int64_t score) const;
    int32_t GetTargetPoint(int64_t score) const;
    /// From 0 to 1.
    float GetFillAmount(int64_t score) const;

    // The way to the next group. The highest is its own next.

    /// Four scores: where each league of the group starts, then where the next group does, then zeros.
    std::vector<int32_t> GetTargetScores(int64_t score) const;
    /// How full the three bars between them are.
    std::array<float, 3> GetProgressBarAmounts(int64_t score) const;
    /// The names of the group and of the next.
    std::vector<std::string_view> GetTargetTrophyNames(int64_t score) const;

    /// "GoldIII" is of the group "Gold".
    static std::string_view ExtractLeaguePrefix(std::string_view name);
    /// Its place in its group: 0 for III, 1 for II, 2 for I; -1 without a numeral.
    static int32_t GetLeagueStageOffset(RankingPVPLeagueType type);
    /// That numeral, or empty.
    static std::string_view GetLeagueStageString(RankingPVPLeagueType type);

private:
    void OnLoaded() override;

    /// Of overlapping leagues the first in the file.
    const Row* LeagueOf(int64_t score) const;
    /// In the ladder, which must not be empty. Of overlapping leagues the lowest.
    size_t RungOf(int64_t score) const;
    const Row* LastOfGroup(std::string_view group) const;
    /// Null for the highest group.
    const Row* FirstOfNextGroup(std::string_view group) const;

    std::vector<const Row*> _ladder;  // by rising minPoint
};
