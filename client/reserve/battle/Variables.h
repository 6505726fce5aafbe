/*
 * Two settings whose type picks the member that Value reads. A random kind reads its stored value,
 * which is 0 by default, so Init or UpdateRandom must run before the first Value that counts.
 */
#pragma once

#include "engine/math/Curve.h"

// Numbers that are fixed, or keep what was drawn until UpdateRandom draws again.

struct FloatVariable {
    enum class Kind { Const, Random, CurveRandom };

    struct RandomValue {
        float min = 0, max = 1, value = 0;
        FIELDS(RandomValue, min, max, value);
    };

    /// The curve at a time that is drawn from 0 to 1.
    struct CurveRandomValue {
        float multiply = 1;
        Curve curve = Curve::Linear(0, 1, 1, 1);
        float value = 0;
        FIELDS(CurveRandomValue, multiply, curve, value);
    };

    // Leaves type at its default, Const, so Value gives this number and later draws don't alter
    // it.
    static FloatVariable CreateConst(float value) { return {.constValue = value}; }
    float Value() const;
    void Init() { UpdateRandom(); }
    void UpdateRandom();

    Kind type = Kind::Const;
    float constValue = 0;
    RandomValue randomValue;
    CurveRandomValue curveRandomValue;

    FIELDS(FloatVariable, type, constValue, randomValue, curveRandomValue);
};

NAMES(FloatVariable::Kind, Const, Random, CurveRandom);

struct IntVariable {
    enum class Kind { Const, Random };

    struct RandomValue {
        // With the defaults, 1 and 1, a draw gives 1.
        int32_t min = 1, max = 1;  // both may come
        int32_t value = 0;
        FIELDS(RandomValue, min, max, value);
    };

    static IntVariable CreateConst(int32_t value) { return {.constValue = value}; }
    int32_t Value() const;
    void Init() { UpdateRandom(); }
    void UpdateRandom();

    // Changing it draws nothing: Value then reads what the other member last held.
    Kind type = Kind::Const;
    int32_t constValue = 0;
    RandomValue randomValue;

    FIELDS(IntVariable, type, constValue, randomValue);
};

NAMES(IntVariable::Kind, Const, Random);
