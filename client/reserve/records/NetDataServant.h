/*
 * Plain records for one servant and one weapon.
 */
#pragma once

#include "client/data/tables/dragons/Stat.h"
#include "engine/base/Fields.h"

struct NetDataServant {
    std::string characterId;
    int32_t level = 0;
    // Begins as a fresh Stat, not null, so a default-made servant's stat can be read at once.
    std::shared_ptr<Stat> stat = std::make_shared<Stat>();

    /// The two share their `stat`.
    NetDataServant Clone() const { return *this; }

    FIELDS(NetDataServant, characterId, level, stat);
};

struct NetDataWeapon {
    std::string weaponId;
    bool active = false;
    int32_t level = 0;
    FIELDS(NetDataWeapon, weaponId, active, level);
};
