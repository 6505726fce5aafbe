#pragma once

#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"

struct Account;

/// Of each line the 26 values that its dragon fights with, as the client has worked them out.
using DragonStats = OrderedMap<std::string, std::vector<double>>;

/// Passes over dragons that he has not, and what no dragon of that level can have.
void KeepStats(Account& account, const DragonStats& stats);
/// Those that others fight against.
const DragonStats& StatsOf(const Account& account);
