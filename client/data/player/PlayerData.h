#pragma once

#include "engine/values/TimeSpan.h"

/// What the server knows of the player, in one store for each area.
class PlayerData {
public:
    template <class Store> const Store& Get() const;

    TimeSpan CreatedServerUtcOffset;  // of the server on which he was created; his days and weeks follow it
};
