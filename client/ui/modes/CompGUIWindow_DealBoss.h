#pragma once

#include "client/ui/framework/CompGUIWindow.h"

/// The giant of the season: how far the player has come, and the way into its fight.
class CompGUIWindow_DealBoss : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DealBoss;

    bool isOpenPopDeckInfo = false;  // it opens with the deck's popup

    FIELDS(CompGUIWindow_DealBoss);
};
