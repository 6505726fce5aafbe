/*
 * Sends requests for matches to the SDK, for a single player or for a group, and hands the answers
 * to listeners. A single player's request is made, looked up and withdrawn by matchId. A group is
 * first created or joined, its members update their readiness, and then matching is requested for
 * the whole group. No state is kept here, so the current status is whatever the latest answer
 * says.
 */
#include "client/platform/publisher/sdk/MatchMaking.h"

#include "client/platform/publisher/sdk/SdkCall.h"

using Call = CallOf<"MatchMaking">;

// The keys under which answers hold their record. A call must use the one that fits its listener's
// type: kData for single requests, kGroup for groups.
constexpr char kData[] = "matchMakingData", kGroup[] = "matchMakingGroupData";

MatchMaking::MatchMakingData MatchMaking::MatchMakingData::From(const JsonTree& json) {
    auto data = ReadFields<MatchMakingData>(json);
    // Players and teams are alternatives, and the player list wins: if the JSON has both keys, the
    // teams just read are dropped. This has to follow ReadFields, which fills them.
    if (json.Has("matchingPlayerInfoList")) data.matchingTeamInfoList.clear();
    return data;
}

void MatchMaking::requestMatchMaking(int32_t matchId, int32_t point, std::string_view extraData,
                                     onMatchMakingData listener) {
    Call("requestMatchMaking", {{"matchId", matchId}, {"point", point}, {"extraData", extraData}})
        .Send(listener, kData);
}

void MatchMaking::getRequestingStatus(int32_t matchId, onMatchMakingData listener) {
    Call("getRequestingStatus", {{"matchId", matchId}}).Send(listener, kData);
}

// Tells the result alone, while deleteGroupMatching below also gives the group's record.
void MatchMaking::deleteRequesting(int32_t matchId, SdkListener<> listener) {
    Call("deleteRequesting", {{"matchId", matchId}}).Send(listener);
}

void MatchMaking::createGroup(int32_t matchId, int32_t point, std::string_view extraData,
                              onMatchMakingGroupData listener) {
    Call("createGroup", {{"matchId", matchId}, {"point", point}, {"extraData", extraData}}).Send(listener, kGroup);
}

// Takes the matchId as well as the code, and the joining player brings a point and extraData of
// his own.
void MatchMaking::joinGroup(int32_t matchId, std::string_view groupCode, int32_t point, std::string_view extraData,
                            onMatchMakingGroupData listener) {
    Call("joinGroup", {{"matchId", matchId}, {"groupCode", groupCode}, {"point", point}, {"extraData", extraData}})
        .Send(listener, kGroup);
}

void MatchMaking::leaveGroup(int32_t matchId, SdkListener<> listener) {
    Call("leaveGroup", {{"matchId", matchId}}).Send(listener);
}

void MatchMaking::kickGroupUser(int32_t matchId, int64_t targetPlayerId, onMatchMakingGroupData listener) {
    Call("kickGroupUser", {{"matchId", matchId}, {"targetPlayerId", targetPlayerId}}).Send(listener, kGroup);
}

void MatchMaking::getGroupInfoByUser(int32_t matchId, onMatchMakingGroupData listener) {
    Call("getGroupInfoByUser", {{"matchId", matchId}}).Send(listener, kGroup);
}

// The one lookup without a matchId: the code alone names the group.
void MatchMaking::getGroupInfoByGroupCode(std::string_view groupCode, onMatchMakingGroupData listener) {
    Call("getGroupInfoByGroupCode", {{"groupCode", groupCode}}).Send(listener, kGroup);
}

// Sends all three values each time, so a caller who changes just `ready` has to pass the present
// point and extraData again.
void MatchMaking::updateGroupUser(int32_t matchId, bool ready, int32_t point, std::string_view extraData,
                                  onMatchMakingGroupData listener) {
    Call("updateGroupUser", {{"matchId", matchId}, {"ready", ready}, {"point", point}, {"extraData", extraData}})
        .Send(listener, kGroup);
}

void MatchMaking::requestGroupMatching(int32_t matchId, onMatchMakingGroupData listener) {
    Call("requestGroupMatching", {{"matchId", matchId}}).Send(listener, kGroup);
}

void MatchMaking::deleteGroupMatching(int32_t matchId, onMatchMakingGroupData listener) {
    Call("deleteGroupMatching", {{"matchId", matchId}}).Send(listener, kGroup);
}
