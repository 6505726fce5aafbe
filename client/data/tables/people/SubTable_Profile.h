#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/tables/Table.h"

/// A picture or a frame for the player's profile.
struct SubTableItem_Profile {
    int32_t id = 0;    // also its item number
    int32_t type = 0;  // 0 is a picture, 1 a frame
    std::string_view icon;
    int32_t limmit = 0;
    DateTime openTime = DateTime::kUnixEpoch;
    ProfileRarity rarity = ProfileRarity::None;
    FIELDS(SubTableItem_Profile, id, type, icon, limmit, openTime);
};

class SubTable_Profile : public KeyedTable<&SubTableItem_Profile::id> {};
