#pragma once

#include "client/ui/framework/CompGUIPop.h"

struct PlayerCardData;

/// The card of a player.
class PopPlayerCard : public CompGUIPop {
public:
    using InitData = PlayerCardData;

    void Show(const InitData& data);
};
