#pragma once

#include <span>

#include "client/DOduradira/SharedWithServer/Define/EventTypes.h"
#include "engine/values/OrderedMap.h"

/// What playing a content has added to the stack bonuses and the passes.
struct ContentResult {
    struct ChangeInfo {
        int64_t prev = 0, add = 0;
    };
    struct StackBonus {
        OrderedMap<std::string, ChangeInfo> changeInfoDic;
    };
    struct Pass {
        OrderedMap<PassType, ChangeInfo> changeInfoDic;
    };

    /// Those that have succeeded, as one: the earliest value before, and the sum of what was added. Always a success.
    static ContentResult Merge(std::span<const ContentResult> results);

    bool isSuccess = false;
    StackBonus stackBonus;
    Pass pass;
};
