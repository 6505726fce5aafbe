#pragma once

#include "engine/base/Names.h"

/// Which dragons a list shows. Length is their count.
enum class EvolSetFilterType {
    All,
    OnlyTeam,
    WithoutTeam,
    Neutral,
    Fire,
    Water,
    Tree,
    Attacker,
    Tanker,
    Healer,
    Length
};
NAMES(EvolSetFilterType, All, OnlyTeam, WithoutTeam, Neutral, Fire, Water, Tree, Attacker, Tanker, Healer, Length);
