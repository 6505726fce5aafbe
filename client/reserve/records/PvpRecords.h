/*
 * Records for ranked and friendly battles between players, and for plunder and raids. The ranker
 * requests ask for a range of places within a league and group, and their responses carry the
 * rankers as Base64Text; the later RankingPVP pair uses typed RankingUserInfo rows instead.
 * Positions called an index count from zero, and the MyRankNum helpers turn them into ranks that
 * count from one. Enum members start at their first enumerator, so a response that has one reads
 * as Success until something else is set.
 */
#pragma once

#include "client/net/records/Base64Text.h"
#include "client/net/records/PlunderLog.h"
#include "client/net/records/RankingUserInfo.h"
#include "engine/values/DateTime.h"

struct GetRankingPVPRankerRequest {
    std::string dailySeasonId, myLeagueId;
    // The player's own league and group are kept apart from the requested ones, so he can look at
    // a ranking he is not in.
    int32_t myGroupIndex = 0;
    std::string requestLeagueId;
    int32_t requestGroupIndex = 0, requestStartIndex = 0, requestEndIndex = 0;
    bool isNewSeason = false;
    FIELDS(GetRankingPVPRankerRequest, dailySeasonId, myLeagueId, myGroupIndex, requestLeagueId, requestGroupIndex,
           requestStartIndex, requestEndIndex, isNewSeason);
};

struct GetRankingPVPRankerResponse {
    // Three of the four values are named as successes, so comparing with Success alone would take
    // a missing previous season for an error. Only Error_Redis is named as a failure.
    enum class ResponseResultType {
        Success,
        Success_PrevSeasonIsNotExist,
        Success_PrevSeasonTopLeagueIsNotExist,
        Error_Redis
    };
    ResponseResultType responseResultType = {};
    // Zero both for the first place and for a response not yet filled in, so the value alone does
    // not tell the two apart.
    int32_t myRankIndex = 0, myTotalUserCount = 0;
    std::string requestLeagueId;
    int32_t requestGroupIndex = 0;
    bool isExistTopLeagueUser = false;
    // The rankers of the requested group; the previous season's top rankers have their own list
    // below, and either can be empty without the other.
    std::vector<Base64Text> rankerXmlString_List;
    bool isNewSeason = false;
    std::vector<Base64Text> list_PrevTopRankerBin;

    // Index 0 gives rank 1, and index 41 gives rank 42. Show this number to players, but use
    // myRankIndex when comparing with the start and end indexes of a request.
    int32_t MyRankNum() const { return myRankIndex + 1; }

    FIELDS(GetRankingPVPRankerResponse, responseResultType, myRankIndex, myTotalUserCount, requestLeagueId,
           requestGroupIndex, isExistTopLeagueUser, rankerXmlString_List, isNewSeason, list_PrevTopRankerBin);
};
// A nested enum must be named with its struct here, after the struct is complete. The list repeats
// the enumerators, so extend both together.
NAMES(GetRankingPVPRankerResponse::ResponseResultType, Success, Success_PrevSeasonIsNotExist,
      Success_PrevSeasonTopLeagueIsNotExist, Error_Redis);

// Asks by league, group and range only. The season is not part of the request; the response names
// it in dailySeasonId.
struct GetRankingPVPRankerPreviousRequest {
    std::string leagueId;
    int32_t groupIndex = 0, startIndex = 0, endIndex = 0;
    FIELDS(GetRankingPVPRankerPreviousRequest, leagueId, groupIndex, startIndex, endIndex);
};

struct GetRankingPVPRankerPreviousResponse {
    enum class ResponseResultType { Success, Fail_PreviouseSeasonIsNotExist };
    ResponseResultType responseResultType = {};
    std::string countryCode, dailySeasonId, leagueId;
    // The start of the range comes back but the end does not, so take the number of rankers from
    // the size of the list.
    int32_t groupIndex = 0, startIndex = 0;
    std::vector<Base64Text> rankerXmlString_List;
    FIELDS(GetRankingPVPRankerPreviousResponse, responseResultType, countryCode, dailySeasonId, leagueId, groupIndex,
           startIndex, rankerXmlString_List);
};
NAMES(GetRankingPVPRankerPreviousResponse::ResponseResultType, Success, Fail_PreviouseSeasonIsNotExist);

struct GetRankingPVPRookieRankerRequest {
    // Sent by the asking side, and starts false, so a rookie has to say so.
    bool amIRookie = false;
    std::string dailySeasonId;
    int32_t requestStartIndex = 0, requestEndIndex = 0;
    FIELDS(GetRankingPVPRookieRankerRequest, amIRookie, dailySeasonId, requestStartIndex, requestEndIndex);
};

struct GetRankingPVPRookieRankerResponse {
    // This response has no result enum, so an empty list comes without a reason.
    int32_t myRankIndex = 0, totalUserCount = 0;
    std::vector<Base64Text> rankerXmlString_List;

    // The same step from index to rank as in GetRankingPVPRankerResponse: 0 becomes 1.
    int32_t MyRankNum() const { return myRankIndex + 1; }

    FIELDS(GetRankingPVPRookieRankerResponse, myRankIndex, totalUserCount, rankerXmlString_List);
};

struct GetRankingPVPDeckOldRequest {
    std::string dailySeasonId, leagueId;
    int32_t groupIndex = 0;
    // The uids already fought travel with the request as a plain list; nothing in the type keeps
    // out duplicates.
    std::vector<int64_t> foughtUidList;
    FIELDS(GetRankingPVPDeckOldRequest, dailySeasonId, leagueId, groupIndex, foughtUidList);
};

struct GetRankingPVPDeckOldResponse {
    enum class GetRankingPVPDeckResponseType {
        Success,
        Fail_MyPVPDeckDoesNotExist,
        Fail_XmlNotExists,
        Fail_NoMatchedBattlePower
    };
    // Check this before reading the deck, since the other fields exist with default values after a
    // failure too.
    GetRankingPVPDeckResponseType getRankingPVPDeckResponseType = {};
    Base64Text netDataPVPDeckXml;
    std::string leagueId;
    int32_t groupIndex = 0, myRanking = 0, oppenentRanking = 0;
    std::vector<int64_t> fightableUidList, poolUidList;
    // Kept apart from the response type, so either flag can be set beside a Success as well as
    // beside a failure.
    bool middle_AlreadyFoughtAll = false, middle_NoMatched = false;
    FIELDS(GetRankingPVPDeckOldResponse, getRankingPVPDeckResponseType, netDataPVPDeckXml, leagueId, groupIndex,
           myRanking, oppenentRanking, fightableUidList, poolUidList, middle_AlreadyFoughtAll, middle_NoMatched);
};
NAMES(GetRankingPVPDeckOldResponse::GetRankingPVPDeckResponseType, Success, Fail_MyPVPDeckDoesNotExist,
      Fail_XmlNotExists, Fail_NoMatchedBattlePower);

struct GetFriendlyPVPDeckRequest {
    // Decides which field below counts: ByUID goes with friendUid and ByNickname with
    // friendNickname, while ByMyDeckBattlePower has no field of its own. ByNickname is the
    // default, so setting friendUid alone does not switch the search to the uid.
    enum class GetFriendlyPVPDeckConditionType { ByNickname, ByUID, ByMyDeckBattlePower };
    GetFriendlyPVPDeckConditionType getFriendlyPVPDeckConditionType = {};
    int64_t friendUid = 0;
    std::string friendNickname;
    FIELDS(GetFriendlyPVPDeckRequest, getFriendlyPVPDeckConditionType, friendUid, friendNickname);
};
NAMES(GetFriendlyPVPDeckRequest::GetFriendlyPVPDeckConditionType, ByNickname, ByUID, ByMyDeckBattlePower);

struct GetFriendlyPVPDeckResponse {
    // The three NoMatched values mirror the three conditions of the request, so a new condition
    // needs a failure of its own here.
    enum class GetFriendlyPVPDeckResponseType {
        Success,
        Fail_MyPVPDeckDoesNotExist,
        Fail_XmlNotExists,
        Fail_NoMatchedNickname,
        Fail_NoMatchedUid,
        Fail_NoMatchedBattlePower
    };
    GetFriendlyPVPDeckResponseType getFriendlyPVPDeckResponseType = {};
    Base64Text netDataPVPDeckXml;
    FIELDS(GetFriendlyPVPDeckResponse, getFriendlyPVPDeckResponseType, netDataPVPDeckXml);
};
NAMES(GetFriendlyPVPDeckResponse::GetFriendlyPVPDeckResponseType, Success, Fail_MyPVPDeckDoesNotExist,
      Fail_XmlNotExists, Fail_NoMatchedNickname, Fail_NoMatchedUid, Fail_NoMatchedBattlePower);

// Has no fields, so the type itself is the whole message.
struct FinishRankingPVPRequest {
    FIELDS(FinishRankingPVPRequest);
};

struct FinishRankingPVPResponse {
    FIELDS(FinishRankingPVPResponse);
};

// None comes first, so a request with no type chosen does not pass for a real one.
enum class RankingPVPRequestType {
    None,
    Result,
    CurrentSeasonList,
    PrevSeasonList,
    CheckEnter,
    CanReward,
    ForceSetScore
};
NAMES(RankingPVPRequestType, None, Result, CurrentSeasonList, PrevSeasonList, CheckEnter, CanReward, ForceSetScore);

enum class RankingPVPResultType { None, Win, Lose };
NAMES(RankingPVPResultType, None, Win, Lose);

struct RankingPVPRequest {
    // One record serves all request types, so many fields can be idle in a given request. An idle
    // field still holds its default, and a 0 in score or targetUid is no proof that someone set
    // it.
    RankingPVPRequestType rankingPVPRequestType = {};
    RankingPVPResultType rankingPVPResultType = {};
    std::string teamPresetId;
    // These bounds are 64-bit, while the ranker requests above use int32_t, so copying from here
    // to there can narrow the value.
    int64_t playerUid = 0, targetUid = 0, start = 0, end = 0;
    bool isBot = false;
    int64_t score = 0;
    FIELDS(RankingPVPRequest, rankingPVPRequestType, rankingPVPResultType, teamPresetId, playerUid, targetUid, start,
           end, isBot, score);
};

// Mixes the outcome of a query with the state of a season reward, so a value other than Success is
// not necessarily a failure.
enum class GetRankingPVPResponseType { Success, NoData, Fail, NoSeasonReward, CanSeasonReward, AchieveReward };
NAMES(GetRankingPVPResponseType, Success, NoData, Fail, NoSeasonReward, CanSeasonReward, AchieveReward);

struct RankingPVPResponse {
    GetRankingPVPResponseType getRankingPVPResponseType = {};
    std::vector<RankingUserInfo> rankingList;
    // Held by value, so it exists even when the answer is NoData; look at the response type before
    // showing it.
    RankingUserInfo myRankingInfo;
    std::string rewardAssetId;
    int64_t totalUser = 0;
    FIELDS(RankingPVPResponse, getRankingPVPResponseType, rankingList, myRankingInfo, rewardAssetId, totalUser);
};

// Plunder and raid

struct GetPlunderHistoryRequest {
    // Starts at the zero value of eReason, as there is no optional here to say that no filter was
    // set.
    eReason filter = {};
    int64_t playerUid = 0;
    DateTime startDateUtc, endDateUtc;
    FIELDS(GetPlunderHistoryRequest, filter, playerUid, startDateUtc, endDateUtc);
};

struct GetPlunderHistoryResponse {
    // No history has a value of its own, NoData, which keeps it apart from an unknown uid.
    enum class GetPlunderHistoryResponseType { Success, NoData, Fail_InvalidUid };
    GetPlunderHistoryResponseType getPlunderHistoryResponseType = {};
    std::vector<PlunderLog> plunderHistoryList;
    FIELDS(GetPlunderHistoryResponse, getPlunderHistoryResponseType, plunderHistoryList);
};
NAMES(GetPlunderHistoryResponse::GetPlunderHistoryResponseType, Success, NoData, Fail_InvalidUid);

struct GetRaidResultRequest {
    int32_t stageIdx = 0;
    int64_t targetUid = 0;
    // False and 0 are the defaults, so a revenge has to set both the flag and the id of the
    // history entry.
    bool revenge = false;
    int64_t plunderHistoryId = 0;
    FIELDS(GetRaidResultRequest, stageIdx, targetUid, revenge, plunderHistoryId);
};
