#pragma once

#include "engine/values/BigInt.h"

/// Writes large amounts shortly, as the player's language does: 1234567 becomes "1.23M". It cuts and never rounds up,
/// so nobody seems to have what he lacks.
struct CompGUINumberSimplyManager {
    /// There is a format for each count of digits up to this. Longer numbers share the last.
    static constexpr int32_t kMaxNumberDigit = 20;

    /// Takes the formats from the strings, in the language of this moment.
    static void Init();

    /// "0" for all that is not above 0. In full, with separators, when the player wants it so and before Init.
    static std::string ApplyNumberSimply(const BigInt& number);
    static std::string ApplyNumberSimply(double number);
    static std::string ApplyNumberSimply(std::integral auto number) { return ApplyNumberSimply(BigInt(number)); }
};

/// For widgets whose template chooses: "1.23M" or "1,234,567".
std::string CountText(const BigInt& count, bool isAbbreviated);
