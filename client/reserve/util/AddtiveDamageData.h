#pragma once

#include <vector>

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"

/// More damage against one element.
struct AddtiveAttributeDamageData {
    DamageAttributeType attribute = {};
    float damageRate = 0;
};

/// More damage against one class.
struct AddtiveCharacterClassDamageData {
    eCharacterClass characterClass = {};
    float damageRate = 0;
};

/// The same bonuses, so many times as strong.
template <class Bonus> std::vector<Bonus> Multiple(std::vector<Bonus> bonuses, float multiple) {
    for (Bonus& bonus : bonuses) bonus.damageRate *= multiple;
    return bonuses;
}
