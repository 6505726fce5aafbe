#pragma once

#include "client/DOduradira/Util/Scene/QVCommon.h"

/// An authored number that is fixed, or drawn anew each time that it is read.
struct MinMaxRandom {
    enum class Mode { Constant, Random };

    Mode mode = Mode::Constant;
    float constant = 0, min = 0, max = 1;

    float Value() const { return mode == Mode::Constant ? constant : min == max ? min : QVCommon::Rand(min, max); }

    FIELDS(MinMaxRandom, mode, constant, min, max);
};
NAMES(MinMaxRandom::Mode, Constant, Random);
