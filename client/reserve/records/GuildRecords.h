/*
 * Carries guild calls that are grouped by topic: membership and management, joining, ranking and
 * the boss. Unlike records with one struct for each call, a request here names its action in an
 * enum and shares its other members among all actions of the topic. The response doesn't repeat
 * the action, so the caller must remember what it asked for. Guilds and members come back mostly
 * as Base64Text, the ranks as plain records.
 */
#pragma once

#include "client/data/player/account/DataGuild.h"
#include "client/net/records/Base64Text.h"
#include "client/net/records/NetDataGuild.h"

struct GuildActionRequest {
    /* SelectDataGuild is 0 and therefore what an unset request asks for. Keep a harmless action in
       first place, as the others include leaving and dissolving the guild. */
    enum class ActionType {
        SelectDataGuild,
        MemberLeave,
        GuildDissolution,
        DelegateOwner,
        ReleaseMember,
        SelectJoinWaitList,
        JoinAccept,
        JoinRefuse,
        JoinTypeModify,
        IntroductionModify,
        NoticeModify,
        NameModify,
        EmblemModify
    };
    ActionType actionType = {};
    DataGuild dataGuild;
    /* A list, so one request can name several players; it starts empty and the record doesn't tie
       it to any action. */
    std::vector<int64_t> playerUids;
    int32_t marathonRewardLevel = 0;
    FIELDS(GuildActionRequest, actionType, dataGuild, playerUids, marathonRewardLevel);
};
NAMES(GuildActionRequest::ActionType, SelectDataGuild, MemberLeave, GuildDissolution, DelegateOwner, ReleaseMember,
      SelectJoinWaitList, JoinAccept, JoinRefuse, JoinTypeModify, IntroductionModify, NoticeModify, NameModify,
      EmblemModify);

struct GuildActionResponse {
    /* There is no Length at the end, so nothing here gives the number of results; code that walks
       them needs another bound. */
    enum class ResultType {
        None,
        Success,
        Error,
        Fail_STOP_GUILD,
        Fail_Parameter_IsNull,
        Fail_Parameter_IsWrong,
        Fail_Result_IsNotExists,
        Fail_AlreadyExists,
        Fail_AlreadyJoined,
        Fail_AlreadyWait,
        Fail_IsNotAlone,
        Fail_IsNotOwner,
        Fail_AlreadyOwner,
        Fail_JoinTypeIsLock,
        Fail_MemberCountIsFull,
        Fail_GuildState,
        Fail_CountryIsoCodeIsWrong,
        Fail_Cost_IsNotEnough
    };
    ResultType resultType = {};
    /* netDataGuildMemberListBin is a single text, whereas netDataGuildMemberBinaryList below has
       one text for each entry. They aren't interchangeable. */
    Base64Text dataGuildBinary, netDataGuildBinary, netDataGuildMemberListBin;
    std::vector<Base64Text> netDataGuildMemberBinaryList, recommandNetDataGuildBinaryList;
    std::vector<Base64Text> openNetDataGuildBinaryList, waitNetDataGuildBinaryList;
    int64_t activityScore = 0, guildActivityRank = 0;
    FIELDS(GuildActionResponse, resultType, dataGuildBinary, netDataGuildBinary, netDataGuildMemberListBin,
           netDataGuildMemberBinaryList, recommandNetDataGuildBinaryList, openNetDataGuildBinaryList,
           waitNetDataGuildBinaryList, activityScore, guildActivityRank);
};
NAMES(GuildActionResponse::ResultType, None, Success, Error, Fail_STOP_GUILD, Fail_Parameter_IsNull,
      Fail_Parameter_IsWrong, Fail_Result_IsNotExists, Fail_AlreadyExists, Fail_AlreadyJoined, Fail_AlreadyWait,
      Fail_IsNotAlone, Fail_IsNotOwner, Fail_AlreadyOwner, Fail_JoinTypeIsLock, Fail_MemberCountIsFull, Fail_GuildState,
      Fail_CountryIsoCodeIsWrong, Fail_Cost_IsNotEnough);

struct GuildJoinRequest {
    /* Zero is SelectNetDataGuildByName, so an unset request looks up a guild and doesn't found or
       join one. */
    enum class ActionType {
        SelectNetDataGuildByName,
        SelectNetDataGuildList,
        GuildFounding,
        GuildJoin,
        JoinWaitCancel
    };
    ActionType actionType = {};
    /* The only payload, whatever the action: a name to look up or a guild to found has to travel
       inside it. */
    DataGuild dataGuild;
    FIELDS(GuildJoinRequest, actionType, dataGuild);
};
NAMES(GuildJoinRequest::ActionType, SelectNetDataGuildByName, SelectNetDataGuildList, GuildFounding, GuildJoin,
      JoinWaitCancel);

struct GuildJoinResponse {
    /* Has no None: Success is 0, so a response that was never filled reads as a success. The
       numbers also differ from GuildActionResponse, where Error is 2 and Fail_AlreadyJoined 8;
       here they are 1 and 5. */
    enum class ResultType {
        Success,
        Error,
        Fail_Parameter_IsNull,
        Fail_Result_IsNotExists,
        Fail_AlreadyExists,
        Fail_AlreadyJoined,
        Fail_AlreadyWait,
        Fail_JoinTypeIsLock,
        Fail_MemberCountIsFull,
        Fail_GuildState,
        Fail_Cost_IsNotEnough
    };
    ResultType resultType = {};
    Base64Text netDataGuildBinary;
    std::vector<Base64Text> recommandNetDataGuildBinaryList, openNetDataGuildBinaryList, waitNetDataGuildBinaryList;
    FIELDS(GuildJoinResponse, resultType, netDataGuildBinary, recommandNetDataGuildBinaryList,
           openNetDataGuildBinaryList, waitNetDataGuildBinaryList);
};
NAMES(GuildJoinResponse::ResultType, Success, Error, Fail_Parameter_IsNull, Fail_Result_IsNotExists, Fail_AlreadyExists,
      Fail_AlreadyJoined, Fail_AlreadyWait, Fail_JoinTypeIsLock, Fail_MemberCountIsFull, Fail_GuildState,
      Fail_Cost_IsNotEnough);

struct GuildRankRequest {
    /* An unset request asks for the activity rank. */
    enum class ActionType { GetActivityRank, GetBingoPrevSeasonRank };
    ActionType actionType = {};
    FIELDS(GuildRankRequest, actionType);
};
NAMES(GuildRankRequest::ActionType, GetActivityRank, GetBingoPrevSeasonRank);

struct GuildRankResponse {
    enum class ResultType { None, Success, Error };
    ResultType resultType = {};
    /* Both ranks are there whichever was asked for, and nothing marks the one that was filled.
       Read the one that matches the request's action. */
    NetDataGuildRank netDataGuildRank_Act, netDataGuildRank_BingoPrevSeason;
    FIELDS(GuildRankResponse, resultType, netDataGuildRank_Act, netDataGuildRank_BingoPrevSeason);
};
NAMES(GuildRankResponse::ResultType, None, Success, Error);

struct GuildBossRequest {
    enum class ActionType { GetBossBingo, BossBattleStart, BossBattleEnd };
    ActionType actionType = {};
    /* Shared by all three actions and 0 by default, so a reader can't tell an index that was left
       out from a choice of 0. */
    int32_t targetIndex = 0, clearPhase = 0;
    FIELDS(GuildBossRequest, actionType, targetIndex, clearPhase);
};
NAMES(GuildBossRequest::ActionType, GetBossBingo, BossBattleStart, BossBattleEnd);

struct GuildBossResponse {
    /* The failures keep apart who stands in the way: another player's use of the cell, the
       player's own use of a different one, and a cell that is already cleared. */
    enum class ResultType {
        None,
        Success,
        Error,
        Fail_IsNotJoin,
        Fail_AlreadyUsedRedisLock,
        Fail_IsAlreadyUsedCellByAnother,
        Fail_IsNotYours,
        Fail_YouAlreadyUsedAnotherCell,
        Fail_ThisCellIsAlreadyClearCell,
        Fail_YouDidNotStart,
        Fail_AlreadyClear
    };
    ResultType resultType = {};
    /* Two texts of the same type, so only the member name tells the current bingo from the
       previous one. */
    Base64Text bingoBinary_Curr, bingoBinary_Prev;
    int32_t bossRank = 0;
    FIELDS(GuildBossResponse, resultType, bingoBinary_Curr, bingoBinary_Prev, bossRank);
};
NAMES(GuildBossResponse::ResultType, None, Success, Error, Fail_IsNotJoin, Fail_AlreadyUsedRedisLock,
      Fail_IsAlreadyUsedCellByAnother, Fail_IsNotYours, Fail_YouAlreadyUsedAnotherCell, Fail_ThisCellIsAlreadyClearCell,
      Fail_YouDidNotStart, Fail_AlreadyClear);
