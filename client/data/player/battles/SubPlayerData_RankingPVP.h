#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/battles/DataBattleRecord.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/RankingUserInfo.h"

/// How the player has done in one season of the league.
struct DataRankingPVPSeason {
    int32_t ChallengeCount() const { return winCount + loseCount; }
    bool IsEnterSeason() const { return ChallengeCount() > 0; }

    std::string seasonId, leagueId;
    int32_t groupIndex = 0, winPoint = 0, winCount = 0, loseCount = 0;
    bool isRookie = false;
    DateTime createdUtcTime;
    int64_t rankIndex = 0, totalRankerCount = 0;
    FIELDS(DataRankingPVPSeason, seasonId, leagueId, groupIndex, winPoint, winCount, loseCount, isRookie,
           createdUtcTime, rankIndex, totalRankerCount);
};

/// The player's state in the league, and what its screens hand to the next battle.
class SubPlayerData_RankingPVP : public SubPlayerData {
public:
    /// No season is running.
    bool IsSeasonReadyTime() const;
    /// Negative while one runs, zero when none is to come.
    TimeSpan GetRemindSeasonOpenTime() const;

    int32_t DailySeasonResetKorTime() const;
    int32_t DailySeasonMaxChallengeCount() const { return 0; }
    int32_t DailySeasonRemainChallengeCount() const;
    int32_t TotalBattleCount() const { return totalWinCount + totalLoseCount; }
    bool IsEnoughTeamPresetCount() const { return false; }

    std::optional<DataBattleRecord> Get_DataBattleRecord(int32_t index) const;
    std::vector<int64_t> Get_BattledOpponentUid_List(std::string_view dailySeasonId) const;
    /// An empty one for a season without a result.
    DataRankingPVPSeason GetDataRankResult(std::string_view seasonId) const;

    int32_t prevDailySeasonRankIndex = 0, prevDailySeasonRookieRankIndex = 0;
    DataRankingPVPSeason prevDailySeason, currDailySeason;
    bool isNewDailySeason = false, isNewEnter = false, isNewDailySeasonChanged = false;
    int32_t totalWinCount = 0, totalLoseCount = 0;
    bool copiedTeamPreset = false;
    std::vector<DataBattleRecord> dataBattleRecord_List;
    std::vector<DataRankingPVPSeason> dataRankResultList;

    /// A match between these two is about to begin.
    void Begin(NetDataPVPDeck good, NetDataPVPDeck evil, std::optional<RankingUserInfo> standing,
               bool ofTutorial = false);
    /// What he had before the match. A season that has begun since has taken part of it.
    int64_t ScoreBefore() const;

    // For the battle. The good side is the player's.
    int32_t battleCount = 0;  // started since the login
    bool isBattle = false, isTutorial = false;
    std::optional<RankingUserInfo> myRankingInfo;
    std::string seasonOfMatch;
    std::optional<NetDataPVPDeck> goodNetDataPVPDeck, evilNetDataPVPDeck;
    int32_t goodRankIndex = 0, evilRankIndex = 0;

    // The search for an opponent
    std::vector<int64_t> foughtUidArray, fightableUidArray, poolUidArray;
    bool middle_AlreadyFoughtAll = false, middle_NoMatched = false;

    FIELDS(SubPlayerData_RankingPVP, prevDailySeasonRankIndex, prevDailySeasonRookieRankIndex, prevDailySeason,
           currDailySeason, isNewDailySeason, isNewEnter, totalWinCount, totalLoseCount, battleCount, copiedTeamPreset,
           isBattle, isTutorial, myRankingInfo, seasonOfMatch, goodNetDataPVPDeck, evilNetDataPVPDeck, goodRankIndex,
           evilRankIndex, dataBattleRecord_List, foughtUidArray, fightableUidArray, poolUidArray,
           middle_AlreadyFoughtAll, middle_NoMatched, isNewDailySeasonChanged, dataRankResultList);
};
