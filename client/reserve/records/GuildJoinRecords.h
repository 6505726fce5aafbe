/*
 * Carries the calls of a player who looks for a guild: founding one, listing, joining, cancelling
 * a wait and searching. Each call has its own request and response, and each response its own
 * result type, so the same failure can have a different number in another call. Guild data comes
 * back as Base64Text, which the reader has to unpack. Apart from the two readers of the search
 * value, the structs hold no logic.
 */
#pragma once

#include "client/net/records/Base64Text.h"
#include "client/net/records/GuildTypes.h"
#include "engine/base/Fields.h"
#include "engine/values/Numbers.h"

struct GuildJoinCreateRequest {
    std::string name;
    GuildJoinType joinType = {};
    std::string introduction;
    FIELDS(GuildJoinCreateRequest, name, joinType, introduction);
};

struct GuildJoinCreateResponse {
    // Length is 6, the count of the results above it. Fail_AlreadyJoined is 4 here but 3 in
    // GuildJoinJoinResponse, so compare by name and never by number across calls.
    enum class ResultType {
        None,
        Success,
        Fail_CheckReq,
        Fail_Cost_IsNotEnough,
        Fail_AlreadyJoined,
        Fail_AlreadyExistsName,
        Length
    };
    ResultType resultType = {};
    FIELDS(GuildJoinCreateResponse, resultType);
};
NAMES(GuildJoinCreateResponse::ResultType, None, Success, Fail_CheckReq, Fail_Cost_IsNotEnough, Fail_AlreadyJoined,
      Fail_AlreadyExistsName, Length);

struct GuildJoinGetGuildListRequest {
    FIELDS(GuildJoinGetGuildListRequest);
};

struct GuildJoinGetGuildListResponse {
    // The failures tell which of the lists couldn't be had; waiting guilds have two, for 8 results
    // before Length.
    enum class ResultType {
        None,
        Success,
        Error,
        Fail_CheckReq,
        Fail_GetGuildList_Recommanded,
        Fail_GetGuildList_Open,
        Fail_GetGuildList_JoinWait_1,
        Fail_GetGuildList_JoinWait_2,
        Length
    };
    ResultType resultType = {};
    // Three separate lists, with one text for each entry. An empty one is no sign of failure by
    // itself; resultType tells that.
    std::vector<Base64Text> list_Bin_NetDataGuild_Recommanded, list_Bin_NetDataGuild_Open;
    std::vector<Base64Text> list_Bin_NetDataGuild_JoinWait;
    FIELDS(GuildJoinGetGuildListResponse, resultType, list_Bin_NetDataGuild_Recommanded, list_Bin_NetDataGuild_Open,
           list_Bin_NetDataGuild_JoinWait);
};
NAMES(GuildJoinGetGuildListResponse::ResultType, None, Success, Error, Fail_CheckReq, Fail_GetGuildList_Recommanded,
      Fail_GetGuildList_Open, Fail_GetGuildList_JoinWait_1, Fail_GetGuildList_JoinWait_2, Length);

struct GuildJoinJoinRequest {
    int64_t guildUid = 0;
    FIELDS(GuildJoinJoinRequest, guildUid);
};

struct GuildJoinJoinResponse {
    // Nine results stand before Length. Fail_AlreadyWait and Fail_AlreadyJoined are kept apart, so
    // a caller can tell a pending wish to join from a membership.
    enum class ResultType {
        None,
        Success,
        Fail_CheckReq,
        Fail_AlreadyJoined,
        Fail_NotExistsGuild,
        Fail_GuildState,
        Fail_MemberCountIsFull,
        Fail_AlreadyWait,
        Fail_JoinTypeIsLock,
        Length
    };
    ResultType resultType = {};
    FIELDS(GuildJoinJoinResponse, resultType);
};
NAMES(GuildJoinJoinResponse::ResultType, None, Success, Fail_CheckReq, Fail_AlreadyJoined, Fail_NotExistsGuild,
      Fail_GuildState, Fail_MemberCountIsFull, Fail_AlreadyWait, Fail_JoinTypeIsLock, Length);

struct GuildJoinWaitCancelRequest {
    // Both ids are of one type, so an initializer by position compiles even when they are swapped;
    // the player comes first.
    int64_t playerUid = 0, guildUid = 0;
    FIELDS(GuildJoinWaitCancelRequest, playerUid, guildUid);
};

struct GuildJoinWaitCancelResponse {
    enum class ResultType { None, Success, Fail_CheckReq, Fail_IsNotExists, Length };
    ResultType resultType = {};
    FIELDS(GuildJoinWaitCancelResponse, resultType);
};
NAMES(GuildJoinWaitCancelResponse::ResultType, None, Success, Fail_CheckReq, Fail_IsNotExists, Length);

struct GuildSearchRequest {
    enum class SearchType { None, GuildUid, GuildName, Length };
    SearchType searchType = {};
    // One text serves both kinds of search. GuildName() looks at searchType, but GuildUid()
    // doesn't: a search for the name "77" also gives 77 as a uid, so check searchType before using
    // it.
    std::string searchValue;

    /// -1 when the value is no number.
    int32_t GuildUid() const { return ParseNumber<int32_t>(searchValue).value_or(-1); }
    /// Empty unless a name is searched for.
    std::string GuildName() const { return searchType == SearchType::GuildName ? searchValue : ""; }

    FIELDS(GuildSearchRequest, searchType, searchValue);
};
NAMES(GuildSearchRequest::SearchType, None, GuildUid, GuildName, Length);

struct GuildSearchResponse {
    // An empty list can come with Success as far as this record goes, so tell a failed search by
    // the result and not by the list.
    enum class ResultType { None, Success, Fail_CheckReq, Fail_GetGuildDataList, Length };
    ResultType resultType = {};
    std::vector<Base64Text> list_Bin_NetDataGuild;
    FIELDS(GuildSearchResponse, resultType, list_Bin_NetDataGuild);
};
NAMES(GuildSearchResponse::ResultType, None, Success, Fail_CheckReq, Fail_GetGuildDataList, Length);
