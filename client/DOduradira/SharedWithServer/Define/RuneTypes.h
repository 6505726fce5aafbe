/*
 * Names the slots, rarities and tiers of runes, each numbered from 0 by its position.
 */
#pragma once

#include "engine/base/Names.h"

enum class RuneSlotIndex { Slot1, Slot2, Slot3, Slot4 };
NAMES(RuneSlotIndex, Slot1, Slot2, Slot3, Slot4);

/// Lowest first.
enum class RuneRarity {
    // Three grades to a rank, so Hero2 is 3 * 3 + 1 = 10. Myth, at 15, has a single grade.
    Normal1,
    Normal2,
    Normal3,
    Advanced1,
    Advanced2,
    Advanced3,
    Rare1,
    Rare2,
    Rare3,
    Hero1,
    Hero2,
    Hero3,
    Legend1,
    Legend2,
    Legend3,
    Myth
};
NAMES(RuneRarity, Normal1, Normal2, Normal3, Advanced1, Advanced2, Advanced3, Rare1, Rare2, Rare3, Hero1, Hero2, Hero3,
      Legend1, Legend2, Legend3, Myth);

/// A rune's tier.
enum class RuneOrder { Low, Mid, High, Top };
NAMES(RuneOrder, Low, Mid, High, Top);
