#pragma once

#include <cstdint>
#include <set>

class Realm;

/// The clans that players have raided for in this season. Within a Change of the realm.
std::set<int64_t> ClansWhoseRaidCounts(const Realm& realm);
