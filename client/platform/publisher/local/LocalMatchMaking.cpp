// Requests and groups last for one run. Nobody else plays here, so no search ends, and no group has a second member.

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/MatchMaking.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "engine/objects/PerWorld.h"

namespace {

using Request = MatchMaking::MatchMakingData;
using Group = MatchMaking::MatchMakingGroupData;

/// By match id.
PerWorld<OrderedMap<int32_t, Request>> requests;
PerWorld<OrderedMap<int32_t, Group>> groups;

int32_t MatchOf(const LocalCall& call) { return call["matchId"].AsInt(); }

void Refuse(LocalCall& call) {
    call.Fail(ResultAPI::ErrorCode::RESPONSE_FAIL, ResultAPI::Code::MatchMakingResponseError);
}

void SetSearching(auto& requestOrGroup, bool isSearching) {
    requestOrGroup.requestStatus = isSearching ? "requested" : "notRequested";
    requestOrGroup.matchingStatus = isSearching ? "matchingInProgress" : "";
}

void GetRequestingStatus(LocalCall& call) {
    Request request = requests->ValueOr(MatchOf(call));
    SetSearching(request, requests->Contains(MatchOf(call)));
    call.Answer({{"matchMakingData", ToSdk(request)}});
}

void RequestMatchMaking(LocalCall& call) {
    const Request request{.requestPlayerId = LocalSdk::PlayerId(),
                          .requestMatchId = MatchOf(call),
                          .requestPoint = call["point"].AsInt(),
                          .requestExtraData = call["extraData"].AsText()};
    requests->Add(MatchOf(call), request) ? GetRequestingStatus(call) : Refuse(call);
}

void Tell(LocalCall& call, const Group* group) {
    group ? call.Answer({{"matchMakingGroupData", ToSdk(*group)}}) : Refuse(call);
}

MatchMaking::MatchingMemberInfo MemberOf(const LocalCall& call) {
    return {LocalSdk::PlayerId(), call["ready"].AsFlag(), call["point"].AsInt(), call["extraData"].AsText()};
}

void CreateGroup(LocalCall& call) {
    Group group{.groupCode = "group" + std::to_string(MatchOf(call)),
                .ownerPlayerId = LocalSdk::PlayerId(),
                .memberInfoList = {MemberOf(call)},
                .requestMatchId = MatchOf(call)};
    SetSearching(group, false);
    Tell(call, groups->Add(MatchOf(call), group));
}

void GetGroupInfoByGroupCode(LocalCall& call) {
    for (const auto& [matchId, group] : *groups) {
        if (group.groupCode == call["groupCode"].AsText()) return Tell(call, &group);
    }
    Refuse(call);
}

void UpdateGroupUser(LocalCall& call) {
    Group* const group = groups->Find(MatchOf(call));
    if (group) group->memberInfoList = {MemberOf(call)};
    Tell(call, group);
}

template <bool kIsSearching> void SetGroupSearching(LocalCall& call) {
    Group* const group = groups->Find(MatchOf(call));
    if (group) SetSearching(*group, kIsSearching);
    Tell(call, group);
}

constexpr LocalService::Operation kOperations[] = {
    {"requestMatchMaking", RequestMatchMaking},
    {"getRequestingStatus", GetRequestingStatus},
    {"deleteRequesting", [](LocalCall& call) { requests->Remove(MatchOf(call)) ? call.Answer() : Refuse(call); }},
    {"createGroup", CreateGroup},
    {"joinGroup", Refuse},
    {"leaveGroup", [](LocalCall& call) { groups->Remove(MatchOf(call)) ? call.Answer() : Refuse(call); }},
    {"kickGroupUser", Refuse},
    {"getGroupInfoByUser", [](LocalCall& call) { Tell(call, groups->Find(MatchOf(call))); }},
    {"getGroupInfoByGroupCode", GetGroupInfoByGroupCode},
    {"updateGroupUser", UpdateGroupUser},
    {"requestGroupMatching", SetGroupSearching<true>},
    {"deleteGroupMatching", SetGroupSearching<false>},
};
const LocalService kService("MatchMaking", kOperations);

}  // namespace
