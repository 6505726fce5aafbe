/*
 * Records for rankings in campaigns, deal bosses and event dungeons, for general ranking requests,
 * for halls of fame and for bingo dungeon matches. The ranker responses hold zero-based indexes
 * together with helpers that add one for display, and return their rows as Base64Text.
 * RankingResponse returns typed RankingUserInfo rows instead. Enum members start at their first
 * enumerator, which decides what an untouched record says.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/EventTypes.h"
#include "client/net/records/Base64Text.h"
#include "client/net/records/RankingUserInfo.h"
#include "engine/values/DateTime.h"

struct GetCampaignRankerRequest {
    /* GetDealBossRankerRequest declares a ChannelType with the same two names, but the two are
       unrelated types and do not convert to each other. */
    enum class ChannelType { Total, Normal };
    std::string worldId;
    int32_t startIndex = 0, endIndex = 0;
    ChannelType channelType = {};
    FIELDS(GetCampaignRankerRequest, worldId, startIndex, endIndex, channelType);
};
NAMES(GetCampaignRankerRequest::ChannelType, Total, Normal);

struct GetCampaignRankerResponse {
    /* Both indexes start at 0, so an unfilled response already reads as rank 1 and stage 1 through
       the helpers below. */
    int32_t myRankIndex = 0, myBestStageIndex = 0, totalUserCount = 0;
    std::string worldId;
    int32_t startIndex = 0;
    std::vector<Base64Text> campaignRankerXmlString_List;

    int32_t MyRankNum() const { return myRankIndex + 1; }
    /* Stage index 9 gives stage number 10. Add the one here only, or the shown stage will be one
       too high. */
    int32_t MyBestStageNum() const { return myBestStageIndex + 1; }

    FIELDS(GetCampaignRankerResponse, myRankIndex, myBestStageIndex, totalUserCount, worldId, startIndex,
           campaignRankerXmlString_List);
};

struct GetDealBossRankerRequest {
    enum class ChannelType { Total, Normal };
    std::string worldId;
    int32_t startIndex = 0, endIndex = 0;
    ChannelType channelType = {};
    FIELDS(GetDealBossRankerRequest, worldId, startIndex, endIndex, channelType);
};
NAMES(GetDealBossRankerRequest::ChannelType, Total, Normal);

struct GetDealBossRankerResponse {
    int32_t myRankIndex = 0;
    /* An amount, not an index, so it has no helper that adds one. It is 64-bit, unlike the indexes
       around it. */
    int64_t myBestDealAmount = 0;
    int32_t totalUserCount = 0;
    std::string worldId;
    int32_t startIndex = 0;
    std::vector<Base64Text> dealBossRankerXmlString_List;

    int32_t MyRankNum() const { return myRankIndex + 1; }

    FIELDS(GetDealBossRankerResponse, myRankIndex, myBestDealAmount, totalUserCount, worldId, startIndex,
           dealBossRankerXmlString_List);
};

struct GetEventDungeonRankerRequest {
    /* The player's own rank type and the one he asks for are separate, so he can view a ranking
       other than his own. */
    EventDungeonRankType myEventDungeonRankType = {}, eventDungeonRankType = {};
    int32_t startIndex = 0, endIndex = 0;
    FIELDS(GetEventDungeonRankerRequest, myEventDungeonRankType, eventDungeonRankType, startIndex, endIndex);
};

struct GetEventDungeonRankerResponse {
    /* One response type serves all rank types, so the stage, clear time and deal amount are
       present together whichever type was asked for. */
    int32_t myRankIndex = 0, totalUserCount = 0, myBestStageIndex = 0, myBestClearTimeX100 = 0;
    int64_t myBestDealAmount = 0;
    EventDungeonRankType eventDungeonRankType = {};
    int32_t startIndex = 0;
    std::vector<Base64Text> rankerXmlString_List;

    int32_t MyRankNum() const { return myRankIndex + 1; }
    int32_t MyBestStageNum() const { return myBestStageIndex + 1; }

    FIELDS(GetEventDungeonRankerResponse, myRankIndex, totalUserCount, myBestStageIndex, myBestClearTimeX100,
           myBestDealAmount, eventDungeonRankType, startIndex, rankerXmlString_List);
};

/* Several names also occur in RankingPVPRequestType, but with other values: CheckEnter is 3 here
   and 4 there. Convert between the two by name, not by number. */
enum class RankingRequestType { None, CurrentSeasonList, PrevSeasonList, CheckEnter, CanReward, SetScore, FriendList };
NAMES(RankingRequestType, None, CurrentSeasonList, PrevSeasonList, CheckEnter, CanReward, SetScore, FriendList);

struct RankingRequest {
    RankingRequestType rankingRequestType = {};
    std::string teamPresetId;
    /* All six numbers are there for each request type, and 0 is also the default, so let the type
       decide which of them to read. */
    int64_t playerUid = 0, targetUid = 0, start = 0, end = 0, score = 0;
    FIELDS(RankingRequest, rankingRequestType, teamPresetId, playerUid, targetUid, start, end, score);
};

enum class GetRankingResponseType { Success, NoData, Fail };
NAMES(GetRankingResponseType, Success, NoData, Fail);

struct RankingResponse {
    /* NoData is separate from Fail, so an empty ranking need not be treated as an error. */
    GetRankingResponseType getRankingResponseType = {};
    std::vector<RankingUserInfo> rankingList;
    RankingUserInfo myRankingInfo;
    std::string rewardAssetId;
    FIELDS(RankingResponse, getRankingResponseType, rankingList, myRankingInfo, rewardAssetId);
};

struct RefreshActionRequest {
    bool isRefreshCampaignRank = false;
    std::string campaignWorldId;
    FIELDS(RefreshActionRequest, isRefreshCampaignRank, campaignWorldId);
};

struct RefreshActionResponse {
    /* The flag and world id come back from the request, so the answer can be matched to what was
       asked. */
    bool isRefreshCampaignRank = false;
    std::string campaignWorldId;
    /* A 64-bit index with no helper beside it, whereas myRankIndex in the ranker responses is
       int32_t and has MyRankNum. */
    int64_t campaignRankIndex = 0;
    FIELDS(RefreshActionResponse, isRefreshCampaignRank, campaignWorldId, campaignRankIndex);
};

struct HallOfFameInfo {
    int64_t uid = 0;
    int32_t level = 0;
    std::string nickname, seasonId;
    int64_t count = 0;
    FIELDS(HallOfFameInfo, uid, level, nickname, seasonId, count);
};

struct GetHallOfFameRequest {
    FIELDS(GetHallOfFameRequest);
};

struct GetHallOfFameResponse {
    /* Nothing in the type ties the two lists to one length, so compare their sizes before pairing
       entries by position. */
    std::vector<HallOfFameInfo> hallOfFameInfoList;
    std::vector<Base64Text> netDataPVPDeckList;
    FIELDS(GetHallOfFameResponse, hallOfFameInfoList, netDataPVPDeckList);
};

/* Repeats the fields of HallOfFameInfo and adds createdTime. It does not derive from it, so a
   field added to one does not reach the other. */
struct HallOfFameRookieInfo {
    int64_t uid = 0;
    int32_t level = 0;
    std::string nickname, seasonId;
    int64_t count = 0;
    DateTime createdTime;
    FIELDS(HallOfFameRookieInfo, uid, level, nickname, seasonId, count, createdTime);
};

struct GetHallOfFameRookieRequest {
    FIELDS(GetHallOfFameRookieRequest);
};

struct GetHallOfFameRookieResponse {
    /* Has the same name as the list in GetHallOfFameResponse but another element type, so code for
       one does not fit the other without a template. */
    std::vector<HallOfFameRookieInfo> hallOfFameInfoList;
    std::vector<Base64Text> netDataPVPDeckList;
    FIELDS(GetHallOfFameRookieResponse, hallOfFameInfoList, netDataPVPDeckList);
};

struct BingoDungeonMatchRequest {
    FIELDS(BingoDungeonMatchRequest);
};

struct BingoDungeonMatchResponse {
    /* Length is last and so equals the number of real values before it, 5. Add new values ahead of
       it, and to NAMES as well. */
    enum class FailType {
        Success,
        Fail_MyRankIndex,
        Fail_ShortageOfParticipants_Count,
        Fail_ShortageOfParticipants_Random,
        Fail_ShortageOfParticipants_GetRankerSummary,
        Length
    };
    /* The outcome is told twice, and the defaults differ: success starts false while failType
       starts as Success. Set both when filling in a response. */
    bool success = false;
    FailType failType = {};
    std::vector<Base64Text> binList_NetDataUserDealBossRankSummary;
    FIELDS(BingoDungeonMatchResponse, success, failType, binList_NetDataUserDealBossRankSummary);
};
NAMES(BingoDungeonMatchResponse::FailType, Success, Fail_MyRankIndex, Fail_ShortageOfParticipants_Count,
      Fail_ShortageOfParticipants_Random, Fail_ShortageOfParticipants_GetRankerSummary, Length);
