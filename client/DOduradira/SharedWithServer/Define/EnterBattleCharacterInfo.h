#pragma once

#include "engine/math/Vector.h"
#include "engine/values/DateTime.h"

class DataCharacter;

/// A dragon that was just obtained, and waits to be shown entering the battle field.
struct EnterBattleCharacterInfo {
    bool toBeEnteredIntoBattle = false;  // it joins the party when it enters
    const DataCharacter* dataCharacter = nullptr;
    bool isNewChar = false;
    DateTime dateTime;               // when it was obtained, by the server's clock
    DateTime enteredIntoBattleTime;  // DateTime::kMin: not yet
    bool showPopupIfPossible = true;
    Vector3 spawnPosition;  // zero: the spawner chooses
};
