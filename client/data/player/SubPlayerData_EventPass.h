/*
 * Declares the store that takes in red dots of event passes.
 */
#pragma once

#include "client/data/player/PlayerData.h"

struct MultiEventPassRedDotInfoDtoEx;

class SubPlayerData_EventPass : public SubPlayerData {
public:
    void Apply_MultiPassRedDotInfo(const MultiEventPassRedDotInfoDtoEx& redDots);
};
