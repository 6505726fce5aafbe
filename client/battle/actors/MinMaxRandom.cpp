#include "client/battle/actors/MinMaxRandom.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"

float MinMaxRandom::Value() const {
    if (mode != Mode::Random) return constant;
    return min == max ? min : QVCommon::Rand(min, max);
}
