#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

class Label;

/// The colours of the places in a ranking, from the first one down.
struct RankColor {
    static constexpr Color PINK = Color::Hex(0xff42d1), RED = Color::Hex(0xff4252), YELLOW = Color::Hex(0xffda42),
                           ORANGE = Color::Hex(0xffa542), DARK_PURPLE = Color::Hex(0x9042ff),
                           BLUE = Color::Hex(0x4271ff), GREEN = Color::Hex(0x12b000), WHITE = Color::Hex(0xcfcfcf),
                           GRAY = Color::Hex(0x8c8c8c);

    /// 0 or less is unranked.
    static Color Get(int32_t rank);
    /// Paper swallows it, as night does with all others.
    static bool IsPale(int32_t rank);
    /// For a label on paper, where pale colours get an outline. Nothing happens without a label.
    static void Apply(Ref<Label> label, int32_t rank);
    /// "[RANK 4]", as it stands behind a name.
    static std::string Words(int32_t rank);
};
