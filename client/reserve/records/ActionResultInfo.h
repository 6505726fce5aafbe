#pragma once

#include "client/data/player/actions/ActionItem.h"

/// How an action has ended, and for whom.
struct ActionResultInfo {
    ActionResultInfo(Ref<PlayerData> player, ActionResultType result) : type(result), playerData(player) {}

    ActionResultType type;
    Ref<PlayerData> playerData;
};

struct GlobalStringMap {};
