#pragma once

#include "client/data/player/PlayerData.h"
#include "client/net/records/NetDataPVPDeck.h"

struct SubTableItem_StageData;

/// What the window of a boss hands to its battle.
class BossStore : public SubPlayerData {
public:
    void SetHelperDragonList(std::vector<HelperFriendInfo> helpers) { HelperDragonList = std::move(helpers); }
    /// What they lend.
    std::vector<NetDataCharacter> HelperDragons() const;
    std::vector<int64_t> HelperUids() const;
    /// The helpers whom the server has proposed, and who are no friends yet.
    std::vector<HelperFriendInfo> GetFriendRequestUidList() const;
    bool IsEnableFriendRequest() const { return !GetFriendRequestUidList().empty(); }

    int32_t StageIdx = 0;
    bool IsTutorial = false;
    std::vector<HelperFriendInfo> HelperDragonList;
    FIELDS(BossStore, StageIdx, IsTutorial, HelperDragonList);
};

class SubPlayerData_DailyBoss : public BossStore {
public:
    std::string WorldId;
    FIELDS(SubPlayerData_DailyBoss, WorldId);
};

/// The boss against whom the damage dealt is ranked.
class SubPlayerData_DealBoss : public BossStore {
public:
    /// Null when the tables lack it.
    const SubTableItem_StageData* SubTableItem_Stage() const;
    /// No season is running.
    bool IsSeasonReadyTime() const;
    /// Negative while one runs, zero when none is to come.
    TimeSpan GetRemindSeasonOpenTime() const;

    /// As the server has just told it.
    void SetBestScore(int64_t score);
    /// Of the season that runs now.
    int64_t BestScore() const;

private:
    int64_t _bestScore = 0;
    std::string _seasonOfBest;
    FIELDS(SubPlayerData_DealBoss, _bestScore, _seasonOfBest);
};
