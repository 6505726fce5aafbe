#pragma once

#include "engine/values/DateTime.h"

class Realm;
struct SubTableItem_BotData;

struct Progress {
    int32_t stage = 0, stars = 0;  // as in Person
    int32_t raids = 0;             // for his clan, since the realm's first day of raids
};

/// Rivals play on, too. On the realm's first day they stand where the tables put them, and from then on they climb:
/// each at his own pace, the more slowly the nearer he is to the best of them, and nobody beyond him.
Progress ProgressOf(const Realm& realm, const SubTableItem_BotData& rival, DateTime time);
/// Now.
Progress ProgressOf(const Realm& realm, const SubTableItem_BotData& rival);
