/*
 * Declares the ranking messages: the general board, the board of player battles and the decks of
 * two opponents. ResRankingPVPBasic extends ResRankingBasic, so code that reads the general board
 * also works with the battle board.
 */
#pragma once

#include "client/data/player/battles/DataBattleRecord.h"
#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/RankingUserInfo.h"

struct ReqRanking : ReqCommon {
    // The score has a declared range from 0 up, so a negative one lies outside it; start and end
    // have no declared range.
    static constexpr Limit kLimits[] = {{"score", 0, INT64_MAX}};
    std::string mode, rankRangeId;
    int64_t start = 0, end = 0, score = 0;
    bool isTutorial = false;
    FIELDS(ReqRanking, mode, rankRangeId, start, end, score, isTutorial);
};

struct ResRankingBasic : ResUpdateBasic {
    std::vector<RankingUserInfo> rankingList;
    std::optional<RankingUserInfo> myRankingInfo;
    std::string prevSeasonID;
    // Separate from myRankingInfo, and either can be missing: a player may have one without the
    // other.
    std::optional<RankingUserInfo> myPrevRankingInfo;
    int64_t prevTotalUser = 0;
    std::vector<ItemInfo> rewardAssets;
    int64_t totalUser = 0;
    FIELDS(ResRankingBasic, rankingList, myRankingInfo, prevSeasonID, myPrevRankingInfo, prevTotalUser, rewardAssets,
           totalUser);
};

struct ReqRankingPVP : ReqCommon {
    // The limit names the field by text, so renaming rankingScore means changing this string too.
    static constexpr Limit kLimits[] = {{"rankingScore", 0, INT64_MAX}};
    std::string teamPresetId;
    int64_t playerUid = 0, targetUid = 0, start = 0, end = 0;
    bool isBot = false;
    int64_t rankingScore = 0;
    std::string resultType;
    bool isTutorial = false;
    FIELDS(ReqRankingPVP, teamPresetId, playerUid, targetUid, start, end, isBot, rankingScore, resultType, isTutorial);
};

struct ResRankingPVPBasic : ResRankingBasic {
    bool isAchieveReward = false;
    std::vector<DataBattleRecord> battleRecords;  // the player's latest, the newest first
    // Lists only the two fields added here; those of the ranking itself stand in the FIELDS of
    // ResRankingBasic.
    FIELDS(ResRankingPVPBasic, isAchieveReward, battleRecords);
};

struct ReqRankingPVPDeck : ReqCommon {
    std::string teamPresetId;
    int64_t playerUid = 0, targetUid = 0;
    bool isBot = false, isFriendMatch = false;
    FIELDS(ReqRankingPVPDeck, teamPresetId, playerUid, targetUid, isBot, isFriendMatch);
};

struct ResRankingPVPDeck : ResUpdateBasic {
    // Each deck may be missing on its own, so check both before setting up a battle.
    std::optional<NetDataPVPDeck> playerNetDeck, targetNetDeck;
    FIELDS(ResRankingPVPDeck, playerNetDeck, targetNetDeck);
};
