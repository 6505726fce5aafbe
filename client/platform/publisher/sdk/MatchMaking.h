/*
 * Describes the calls for finding opponents and the records their answers fill. Each call returns
 * nothing itself; what comes of it reaches the listener. A lone player's calls bring
 * MatchMakingData, a group's bring MatchMakingGroupData, and those that only end something bring a
 * bare result. Nearly all of them name the match by its matchId, so a caller keeps that number
 * from the request through to its deletion.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"

/// Finds opponents by their points, for one player or for a group that is ready.
struct MatchMaking {
    // Serves in two places: directly in the flat list of a player's match, and inside each team.
    struct MatchingResultPlayerInfo {
        int64_t playerId = 0;
        int32_t point = 0;
        std::string extraData;

        FIELDS(MatchingResultPlayerInfo, playerId, point, extraData);
    };

    struct MatchingResultTeamInfo {
        // Starts at -1, so a record that nobody has filled can't be mistaken for team 0.
        int32_t teamIndex = -1;
        std::vector<MatchingResultPlayerInfo> playerInfos;

        FIELDS(MatchingResultTeamInfo, teamIndex, playerInfos);
    };

    // A member of a group before the match is found, hence the ready flag that the result's
    // players lack.
    struct MatchingMemberInfo {
        int64_t playerId = 0;
        bool ready = false;
        int32_t point = 0;
        std::string extraData;

        FIELDS(MatchingMemberInfo, playerId, ready, point, extraData);
    };

    // Holds the request and its outcome side by side. Look at both lists when reading the outcome,
    // since a match is told either as players or as teams.
    struct MatchMakingData {
        int64_t requestPlayerId = 0;
        int32_t requestGameIndex = 0, requestMatchId = 0;
        std::string requestStatus, requestTimeUtc;
        int32_t requestPoint = 0;
        // Only matchingType starts with a word; the other texts start empty, so a test for
        // emptiness doesn't work on it.
        std::string requestExtraData, matchingStatus, matchingId, matchingType = "unknown";
        std::vector<MatchingResultPlayerInfo> matchingPlayerInfoList;
        std::vector<MatchingResultTeamInfo> matchingTeamInfoList;

        /// One that names the list of players, be it an empty one, has no teams.
        static MatchMakingData From(const JsonTree& json);

        FIELDS(MatchMakingData, requestPlayerId, requestGameIndex, requestMatchId, requestStatus, requestTimeUtc,
               requestPoint, requestExtraData, matchingStatus, matchingId, matchingType, matchingPlayerInfoList,
               matchingTeamInfoList);
    };

    // Has no points of its own and no flat list of players: points stand with each member, and the
    // outcome is told in teams alone.
    struct MatchMakingGroupData {
        std::string groupCode;
        int64_t ownerPlayerId = 0;
        std::vector<MatchingMemberInfo> memberInfoList;
        int32_t requestGameIndex = 0, requestMatchId = 0;
        std::string requestStatus, requestTimeUtc, matchingStatus, matchingId, matchingType = "unknown";
        std::vector<MatchingResultTeamInfo> matchingTeamInfoList;

        FIELDS(MatchMakingGroupData, groupCode, ownerPlayerId, memberInfoList, requestGameIndex, requestMatchId,
               requestStatus, requestTimeUtc, matchingStatus, matchingId, matchingType, matchingTeamInfoList);
    };

    using onMatchMakingData = SdkListener<MatchMakingData>;
    using onMatchMakingGroupData = SdkListener<MatchMakingGroupData>;

    static void requestMatchMaking(int32_t matchId, int32_t point, std::string_view extraData,
                                   onMatchMakingData listener);
    static void getRequestingStatus(int32_t matchId, onMatchMakingData listener);
    static void deleteRequesting(int32_t matchId, SdkListener<> listener);

    static void createGroup(int32_t matchId, int32_t point, std::string_view extraData,
                            onMatchMakingGroupData listener);
    static void joinGroup(int32_t matchId, std::string_view groupCode, int32_t point, std::string_view extraData,
                          onMatchMakingGroupData listener);
    // Brings no group data, unlike kickGroupUser, whose caller still has a group to show.
    static void leaveGroup(int32_t matchId, SdkListener<> listener);
    static void kickGroupUser(int32_t matchId, int64_t targetPlayerId, onMatchMakingGroupData listener);
    static void getGroupInfoByUser(int32_t matchId, onMatchMakingGroupData listener);
    // The code alone names the group here, so no matchId is needed.
    static void getGroupInfoByGroupCode(std::string_view groupCode, onMatchMakingGroupData listener);
    static void updateGroupUser(int32_t matchId, bool ready, int32_t point, std::string_view extraData,
                                onMatchMakingGroupData listener);
    static void requestGroupMatching(int32_t matchId, onMatchMakingGroupData listener);
    // Brings the group back, whereas deleteRequesting for a lone player brings only the result.
    static void deleteGroupMatching(int32_t matchId, onMatchMakingGroupData listener);
};
