#pragma once

#include "engine/base/Fields.h"

class DataEvolutionSet;

/// A dragon of another player.
struct NetDataCharacter {
    std::string characterId;  // of its line
    int32_t level = 1;
    int32_t evolutionLevel = 0;  // the star count of its stage
    int32_t wasAttackCount = 0, cx = 0, cz = 0, awaken = 0;
    std::vector<int32_t> skillLV;
    std::vector<double> stats;  // in the order of StatType
    int64_t lastAttackerUid = 0;
    int32_t treasureLV = 0, treasureUpgradeAddProbability = 0;

    /// What the tables make of it. Null until it is first needed; copies share it.
    std::shared_ptr<DataEvolutionSet> dataEvoSet;

    /// Of its stage, else of its line's first. Empty when the tables lack the line.
    std::string_view GetCharacterID() const;
    // The best that the steps of its treasure give, at least 0.
    int32_t GetTreasureExtraSkillLevel() const;
    int32_t GetTreasureSynergyLevel() const;

    const DataEvolutionSet* GetDataEvoSet(bool refresh);
    /// Builds `dataEvoSet` when it is missing, and takes `stats` from it.
    void ApplyStat();

    FIELDS(NetDataCharacter, characterId, level, evolutionLevel, wasAttackCount, cx, cz, awaken, skillLV, stats,
           lastAttackerUid, treasureLV, treasureUpgradeAddProbability);
};
