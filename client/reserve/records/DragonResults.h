/*
 * Holds the outcome of checks and steps in a dragon's growth as plain values that other code fills
 * in and reads.
 */
#pragma once

#include "client/data/player/goods/Asset.h"
#include "engine/base/Event.h"

class DataCharacter;
class DataEvolutionSet;

// Plain records around the growth of a dragon.

struct DataExceed {
    std::string id;
    int32_t level = 0;
};

struct DataCharacterSet {
    // A plain number: writing it raises no event, so whoever changes it must raise OnLevelChanged.
    int32_t level = 0;
    Event<> OnLevelChanged;
};

struct EvolStepUpResult {
    bool isSuccess = false, isEvolUp = false;
    // Both pointers are borrowed and start null; the record neither frees the data nor keeps it
    // alive.
    const DataCharacter* oldDataChar = nullptr;
    const DataCharacter* newDataChar = nullptr;
};

struct CanEvolStepUpCheckResult {
    std::string evolSetId;
    const DataEvolutionSet* dataEvolSet = nullptr;
    const DataCharacter* bestDataChar = nullptr;
    int32_t costCharCount = 0;
    AssetList costAssetList;
    // The flags are stored separately and isSuccess isn't derived from the others, so the code
    // that fills them must keep them in agreement.
    bool isSuccess = false, isEndEvolution = false, isEnoughCount = false, isEnoughCostAsset = false,
         isEnoughCostChar = false;
};

struct CanAwakeningLevelUpCheckResult {
    std::string evolSetId;
    const DataEvolutionSet* dataEvolSet = nullptr;
    int32_t maxAwakeningLevel = 0;
    const DataCharacter* bestDataChar = nullptr;
    int32_t costCharCount = 0;
    AssetList costAssetList;
    bool isSuccess = false, isMaxAwakeningLevel = false, isVaildRarity = false, isEnoughStar = false,
         isEnoughCostChar = false, isEnoughCostAsset = false;
};
