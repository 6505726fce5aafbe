#pragma once

#include <optional>

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/values/OrderedMap.h"

/// Texts by key that the platform keeps for each player.
struct DataStore {
    using Data = OrderedMap<std::string, std::string>;
    /// None where the platform has sent JSON that is no object.
    using onMyData = SdkListener<std::optional<Data>>;
    /// The key, and its values by player id. It is not called where these can't be read.
    using onUsersData = SdkListener<std::string, OrderedMap<int64_t, std::string>>;

    static void set(std::string_view key, std::string_view value, SdkListener<> listener);
    static void set(const Data& data, SdkListener<> listener);
    static void get(std::string_view key, SdkListener<std::string> listener);
    static void getMyData(onMyData listener);
    static void getUsersData(std::string_view key, onUsersData listener);
};
