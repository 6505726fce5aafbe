#pragma once

#include "client/data/player/dragons/DataAbility.h"

class DataEvolutionSet;
struct SubTableItem_HoldEffect;

/// A bonus for all dragons, which acts while its stage is the best of an owned line. Its level is always 1.
class DataHoldEffect : public Tracked {
public:
    explicit DataHoldEffect(const SubTableItem_HoldEffect& row);

    std::string Get_StrDesc() const;
    /// From which star on its dragon has it; 0 for an unknown step.
    int32_t Star() const;
    void Renew(const SubTableItem_HoldEffect& row);

    std::string_view holdEffectId;
    const SubTableItem_HoldEffect* subTableItem = nullptr;
    DataAbility_BuffStat dataAbility;
    const DataEvolutionSet* ownerDataCharacter = nullptr;  // the line of its stage
};
