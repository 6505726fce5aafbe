#pragma once

#include "engine/base/Fields.h"

class ShortForm;

/// A number that is fixed, or drawn anew each time it is asked. Templates write `3`, or `0.5..1.3`.
struct MinMaxRandom {
    enum class Mode { Constant, Random };

    MinMaxRandom() = default;
    explicit MinMaxRandom(float value) : constant(value), max(1) {}
    MinMaxRandom(float low, float high) : mode(Mode::Random), min(low), max(high) {}

    /// Both ends may come.
    float Value() const;
    float AverageValue() const { return mode == Mode::Random ? (min + max) * 0.5f : constant; }

    Mode mode = Mode::Constant;
    float constant = 0, min = 0, max = 0;

    void ReadShort(const ShortForm& written);
    FIELDS(MinMaxRandom, mode, constant, min, max);
};

NAMES(MinMaxRandom::Mode, Constant, Random);
