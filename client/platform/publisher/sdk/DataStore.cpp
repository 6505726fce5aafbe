/*
 * Sends a player's texts to the platform and reads them back. Single values go straight to the
 * listener, while whole sets arrive as JSON inside a text and are parsed here first.
 */
#include "client/platform/publisher/sdk/DataStore.h"

#include "client/platform/publisher/sdk/SdkCall.h"

namespace {

using Call = CallOf<"DataStore">;

void TellMyData(const DataStore::onMyData& tell, const JsonTree& answer) {
    JsonTree data;
    // "[1]" parses but is no object, so it gives none. Text that does not parse still gives a
    // Data.
    const bool isOther = JsonTree::Parse(answer["myData"].AsText(), data) && !data.IsObject();
    tell(ResultOf(answer), isOther ? std::nullopt : std::optional(TextsOf(data)));
}

void TellUsersData(const DataStore::onUsersData& tell, const JsonTree& answer) {
    const JsonTree data = JsonTree::Parse(answer["usersData"].AsText());
    if (!data.IsObject()) return;
    OrderedMap<int64_t, std::string> values;
    for (const auto& [key, value] : TextsOf(data)) {
        int64_t playerId = 0;
        // One bad key drops the whole answer: with "12" and "x" as keys, the value for 12 is not
        // told either.
        if (!ParseValue(key, playerId)) return;
        values[playerId] = value;
    }
    tell(ResultOf(answer), answer["key"].AsText(), values);
}

}  // namespace

void DataStore::set(std::string_view key, std::string_view value, SdkListener<> listener) {
    Call("set", {{"key", key}, {"value", value}}).Send(listener);
}

void DataStore::set(const Data& data, SdkListener<> listener) {
    // The map travels as one text of JSON, not as a nested object.
    Call("set", {{"data", JsonTree::From(data).ToString()}}).Send(listener);
}

void DataStore::get(std::string_view key, SdkListener<std::string> listener) {
    Call("get", {{"key", key}}).Send(listener, "data");
}

void DataStore::getMyData(onMyData listener) { Call("getMyData").SendReading(listener, TellMyData); }

void DataStore::getUsersData(std::string_view key, onUsersData listener) {
    Call("getUsersData", {{"key", key}}).SendReading(listener, TellUsersData);
}
