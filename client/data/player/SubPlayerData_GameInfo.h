/*
 * Declares the store that answers for the game speed-up and the review popup.
 */
#pragma once

#include <cstdint>

#include "client/data/player/PlayerData.h"

class SubPlayerData_GameInfo : public SubPlayerData {
public:
    bool IsActiveGameSpeedUp() const;
    bool IsOpenEnableReviewPopup() const;

    int32_t ActiveSpeedTicketIdx = 0;  // an item id
};
