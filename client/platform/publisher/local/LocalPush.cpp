// Notifications are agreed to and scheduled as on a telephone, but this machine shows none.

#include "client/platform/publisher/local/LocalSdk.h"
#include "engine/device/Clock.h"

namespace {

void GetRemotePush(LocalCall& call) {
    const JsonTree agreed = call.Kept("remotePush");
    const JsonTree atFirst = JsonTree::Object({{"isAgreeNotice", true}, {"isAgreeNight", true}});
    call.Answer({{"remotePush", agreed.IsNull() ? atFirst : agreed}});
}

void SetRemotePush(LocalCall& call) {
    call.Keep("remotePush", call["remotePush"]);
    GetRemotePush(call);
}

void GetForegroundPush(LocalCall& call) { call.Answer({{"pushSetting", call.Kept("pushSetting")}}); }

void SetForegroundPush(LocalCall& call) {
    call.Keep("pushSetting", call["pushSetting"]);
    GetForegroundPush(call);
}

/// "scheduled" holds the notifications by their ids, until their time has come.
void Register(LocalCall& call) {
    const JsonTree push = call["localPush"], before = call.Kept("scheduled");
    const int64_t now = Clock::UtcNow().UnixMilliseconds();
    JsonTree scheduled = JsonTree::Object();
    for (const auto& [id, earlier] : before.Members()) {
        if (earlier["time"].AsInt64() > now) scheduled.Set(id, earlier);
    }
    const int64_t time = now + push["after"].AsInt64() * 1000;
    call.Keep("scheduled", scheduled.Set(push["noticeID"].Flattened(), JsonTree(push).Set("time", time)));
    call.Answer({{"localPush", JsonTree(push).Set("noticeId", push["noticeID"])}});
}

void Unregister(LocalCall& call, const std::vector<JsonTree>& ids) {
    const JsonTree before = call.Kept("scheduled");
    OrderedMap<std::string, JsonTree> left = before.Members();
    for (const JsonTree& id : ids) left.Remove(id.Flattened());
    if (left.size() != before.Members().size()) call.Keep("scheduled", JsonTree::From(left));
}

constexpr LocalService::Operation kOperations[] = {
    {"getRemotePush", GetRemotePush},
    {"setRemotePush", SetRemotePush},
    {"getForegroundPush", GetForegroundPush},
    {"setForegroundPush", SetForegroundPush},
    {"registerLocalPush", Register},
    {"unregisterLocalPush", [](LocalCall& call) { Unregister(call, {call["noticeID"]}); }},
    {"unregisterLocalPushes", [](LocalCall& call) { Unregister(call, call["noticeIDs"].Items()); }},
    {"unregisterAllLocalPushes", [](LocalCall& call) { call.Keep("scheduled", JsonTree::Object()); }},
    {"requestPushPermission"},
};
const LocalService kService("Push", kOperations);

}  // namespace
