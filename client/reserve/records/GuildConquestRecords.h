/*
 * Carries the four guild conquest calls: the end of a battle, the ranking, the match and the
 * salutation. Each response starts with a result type of its own, and those for ranking and match
 * add the conquest data by value. The requests for these two are empty, while the other two name
 * the season they are meant for. Enumerators are repeated in NAMES in the same order, so both
 * lists have to change together.
 */
#pragma once

#include "client/net/records/GuildTypes.h"
#include "client/net/records/NetDataGuildConquest.h"

struct GuildConquest_BattleEnd_Request {
    /* Sent along so that the season of the battle is stated by the request and not left to the
       time at which it arrives. */
    std::string seasonId;
    int32_t difficalty = 0, step = 0;
    int64_t playerUid_Target = 0;
    BattleEndType battleEndType = {};
    FIELDS(GuildConquest_BattleEnd_Request, seasonId, difficalty, step, playerUid_Target, battleEndType);
};

struct GuildConquest_BattleEnd_Response {
    /* The values count up from 0, so Length is 11, the number of results before it, and no result
       itself. A new one belongs above Length; put in the middle, it shifts the numbers of those
       after it. */
    enum class ResultType {
        None,
        Success,
        Error_Redis,
        Fail_Request_CheckValue,
        Fail_Request_InvalidValue_Difficalty,
        Fail_Request_InvalidValue_Step,
        Fail_Request_InvalidValue_PlayerUid,
        Fail_GetNetDataGuildConquest,
        Fail_Redis_GetSeasonId_Curr,
        Fail_Redis_CheckSeasonId,
        Fail_SetClearCountAsync,
        Length
    };
    /* Zero is None, which keeps an unfilled response apart from Success. */
    ResultType resultType = {};
    FIELDS(GuildConquest_BattleEnd_Response, resultType);
};
NAMES(GuildConquest_BattleEnd_Response::ResultType, None, Success, Error_Redis, Fail_Request_CheckValue,
      Fail_Request_InvalidValue_Difficalty, Fail_Request_InvalidValue_Step, Fail_Request_InvalidValue_PlayerUid,
      Fail_GetNetDataGuildConquest, Fail_Redis_GetSeasonId_Curr, Fail_Redis_CheckSeasonId, Fail_SetClearCountAsync,
      Length);

struct GuildConquest_GetRanker_Request {
    FIELDS(GuildConquest_GetRanker_Request);
};

struct GuildConquest_GetRanker_Response {
    /* Length is 6 here. The numbers differ from the battle's list: 3 is Fail_Request_CheckValue
       there, but the failed summary list here. */
    enum class ResultType {
        None,
        Success,
        Fail_GetNetDataGuildConquest,
        Fail_GetNetDataUserGuildConquestRankSummaryList_Top100,
        Fail_GetSeasonId_Curr,
        Fail_GetGuildConquestRankAsync,
        Length
    };
    ResultType resultType = {};
    NetDataGuildConquest netDataGuildConquest;
    std::vector<NetDataUserGuildConquestRankSummary> list_NetDataUserGuildConquestRankSummary;
    /* Both start at 0, so check resultType first: an unfilled response looks the same as an index
       of 0. */
    int64_t myRankIndex = 0, totalRankCount = 0;
    FIELDS(GuildConquest_GetRanker_Response, resultType, netDataGuildConquest, list_NetDataUserGuildConquestRankSummary,
           myRankIndex, totalRankCount);
};
NAMES(GuildConquest_GetRanker_Response::ResultType, None, Success, Fail_GetNetDataGuildConquest,
      Fail_GetNetDataUserGuildConquestRankSummaryList_Top100, Fail_GetSeasonId_Curr, Fail_GetGuildConquestRankAsync,
      Length);

struct GuildConquest_Match_Request {
    FIELDS(GuildConquest_Match_Request);
};

struct GuildConquest_Match_Response {
    /* The shortest of the four lists, with Length at 4. */
    enum class ResultType {
        None,
        Success,
        Fail_GetNetDataGuildConquest,
        Fail_ServerActionItem_GuildConquest_Match,
        Length
    };
    ResultType resultType = {};
    /* A value, not a pointer, so it is there even after a failure and then may hold nothing but
       its defaults. */
    NetDataGuildConquest netDataGuildConquest;
    FIELDS(GuildConquest_Match_Response, resultType, netDataGuildConquest);
};
NAMES(GuildConquest_Match_Response::ResultType, None, Success, Fail_GetNetDataGuildConquest,
      Fail_ServerActionItem_GuildConquest_Match, Length);

struct GuildConquest_SetSalutation_Request {
    std::string seasonId;
    NetDataGuildMemberSalutation netDataGuildMemberSalutation;
    FIELDS(GuildConquest_SetSalutation_Request, seasonId, netDataGuildMemberSalutation);
};

struct GuildConquest_SetSalutation_Response {
    /* Has the same names and numbers as the battle's results, but is a type of its own, so the two
       can't be compared without a cast. A change to one list doesn't reach the other. */
    enum class ResultType {
        None,
        Success,
        Error_Redis,
        Fail_Request_CheckValue,
        Fail_Request_InvalidValue_Difficalty,
        Fail_Request_InvalidValue_Step,
        Fail_Request_InvalidValue_PlayerUid,
        Fail_GetNetDataGuildConquest,
        Fail_Redis_GetSeasonId_Curr,
        Fail_Redis_CheckSeasonId,
        Fail_SetClearCountAsync,
        Length
    };
    ResultType resultType = {};
    FIELDS(GuildConquest_SetSalutation_Response, resultType);
};
NAMES(GuildConquest_SetSalutation_Response::ResultType, None, Success, Error_Redis, Fail_Request_CheckValue,
      Fail_Request_InvalidValue_Difficalty, Fail_Request_InvalidValue_Step, Fail_Request_InvalidValue_PlayerUid,
      Fail_GetNetDataGuildConquest, Fail_Redis_GetSeasonId_Curr, Fail_Redis_CheckSeasonId, Fail_SetClearCountAsync,
      Length);
