// "players" holds an object of texts for each player, under his id.

#include "client/platform/publisher/local/LocalSdk.h"

namespace {

using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;

std::string Me() { return std::to_string(LocalSdk::PlayerId()); }

/// Fails the call where nobody is signed in.
bool IsSignedIn(LocalCall& call, LocalCall::Keys keysOfFailure = {}) {
    if (LocalSdk::PlayerId() == 0) call.Fail(ErrorCode::INVALID_SESSION, Code::DataStoreNeedSignIn, keysOfFailure);
    return LocalSdk::PlayerId() != 0;
}

void Set(LocalCall& call) {
    if (!IsSignedIn(call)) return;
    const JsonTree given = call["data"].IsNull() ? JsonTree::Object({{call["key"].AsText(), call["value"]}})
                                                 : JsonTree::Parse(call["data"].AsText());
    JsonTree players = call.Kept("players");
    JsonTree mine = players[Me()];
    for (const auto& [key, value] : given.Members()) mine.Set(key, value);
    call.Keep("players", players.Set(Me(), mine));
}

void Get(LocalCall& call) {
    if (!IsSignedIn(call)) return;
    const JsonTree value = call.Kept("players")[Me()][call["key"].AsText()];
    if (value.IsNull()) return call.Fail(ErrorCode::RESPONSE_FAIL, Code::DataStoreNotExistKey);
    call.Answer({{"data", value}});
}

void GetMyData(LocalCall& call) {
    if (IsSignedIn(call)) call.Answer({{"myData", call.Kept("players")[Me()].Flattened()}});
}

void GetUsersData(LocalCall& call) {
    if (!IsSignedIn(call, {{"usersData", "{}"}})) return;  // without which its listener would hear nothing
    const std::string key = call["key"].AsText();
    const JsonTree players = call.Kept("players");
    JsonTree values = JsonTree::Object();
    for (const auto& [playerId, data] : players.Members()) {
        if (data.Has(key)) values.Set(playerId, data[key]);
    }
    call.Answer({{"key", key}, {"usersData", values.ToString()}});
}

constexpr LocalService::Operation kOperations[] = {
    {"set", Set}, {"get", Get}, {"getMyData", GetMyData}, {"getUsersData", GetUsersData}};
const LocalService kService("DataStore", kOperations);

}  // namespace
