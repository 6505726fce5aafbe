#pragma once

#include "engine/math/Vector.h"

class DataCharacter;

/// Asks the battle to bring one of the player's dragons onto the field.
struct InsertDraonEnterInfo {
    /// Somewhere on the player's side, at once and with its popups.
    static InsertDraonEnterInfo AtRandomPlace(const DataCharacter* dragon, bool isEnterBattle, bool isNewChar);

    const DataCharacter* dataCharacter = nullptr;
    Vector3 spawnPosition;
    bool isEnterBattle = false;  // it joins the party, and does not go straight to the inventory
    bool isNewChar = false;
    bool showPopAlwaysForUncommon = false, showPopupIfPossible = false;
    float setAliveDelay = 0;  // seconds
};
