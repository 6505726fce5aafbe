#pragma once

#include <string_view>

#include "client/data/player/PlayerData.h"

/// A node of the tree of red dots.
class DataNoti {
public:
    bool IsRedDot() const;  // it is lit, or one below it
};

class SubPlayerData_Noti : public SubPlayerData {
public:
    const DataNoti* Get(std::string_view notiId) const;
};
