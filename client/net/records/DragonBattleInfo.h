#pragma once

#include <string>

#include "engine/base/Fields.h"

/// How far a dragon line has grown.
struct DragonEvolutionInfo {
    std::string id;  // of the line
    int32_t level = 0, expStep = 0, evolutionStep = 0, wasAttackCount = 0;
    std::vector<int32_t> skillLV;
    FIELDS(DragonEvolutionInfo, id, level, expStep, evolutionStep, wasAttackCount, skillLV);
};

/// A dragon with its place on the field.
struct DragonBattleInfo : DragonEvolutionInfo {
    int32_t cx = 0, cz = 0;
    FIELDS(DragonBattleInfo, cx, cz);
};
