#pragma once

#include <vector>

#include "engine/values/BigInt.h"

class DataEvolutionSet;

/// The rich player's great dragons. Each exhibit puts some of them into its own situations.
std::vector<DataEvolutionSet*> GreatLines();

/// While it lives, dragons could grow beyond what their grade allows, so one at that limit is not fully grown.
class HighCeiling {
public:
    HighCeiling();
    HighCeiling(const HighCeiling&) = delete;
    ~HighCeiling();

private:
    BigInt _usual;
};
