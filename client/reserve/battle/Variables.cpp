/*
 * Value only reads what is stored, so repeated reads agree until UpdateRandom draws and stores
 * again.
 */
#include "client/reserve/battle/Variables.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "engine/values/Random.h"

float FloatVariable::Value() const {
    switch (type) {
        case Kind::Const: return constValue;
        case Kind::Random: return randomValue.value;
        case Kind::CurveRandom: return curveRandomValue.value;
    }
    return 0;
}

void FloatVariable::UpdateRandom() {
    if (type == Kind::Random) randomValue.value = QVCommon::Rand(randomValue.min, randomValue.max);
    if (type == Kind::CurveRandom) {
        // With multiply 2, a curve sample of 0.5 is stored as 1.
        curveRandomValue.value = curveRandomValue.curve.Evaluate(QVCommon::Rand(1.f)) * curveRandomValue.multiply;
    }
}

int32_t IntVariable::Value() const {
    switch (type) {
        case Kind::Const: return constValue;
        case Kind::Random: return randomValue.value;
    }
    return 0;
}

void IntVariable::UpdateRandom() {
    // The upper bound is one past max, so that max can come; widening first keeps INT32_MAX + 1
    // from overflowing.
    randomValue.value = int32_t(Random::Shared().NextInt64(randomValue.min, int64_t{randomValue.max} + 1));
}
