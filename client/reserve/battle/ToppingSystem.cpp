/*
 * Resolves a relation to a side: for Evil, Our gives Evil and Enemy gives Good.
 */
#include "client/reserve/battle/ToppingSystem.h"

AllyFlagsType ToppingSystem::GetAllyType(AllyFlagsType side, AllyRelationType relation) {
    if (relation == AllyRelationType::Our) return side;
    const bool isFoeOfGood = relation == AllyRelationType::Enemy && side == AllyFlagsType::Good;
    return isFoeOfGood ? AllyFlagsType::Evil : AllyFlagsType::Good;
}
