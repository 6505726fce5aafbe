/*
 * Holds the plain settings that skills are described with: where they happen, which ground they
 * cover and what they give. QVSkillShape reads ShapeData to test for hits. The lists in NAMES and
 * FIELDS repeat the enumerators and fields, so a change to one belongs in the other.
 */
#pragma once

#include "client/battle/actors/AttackInfo.h"
#include "client/battle/conditions/ConditionObject.h"

// What skills describe themselves with.

enum class eSkillEffect { Attack, Buff, Heal };
NAMES(eSkillEffect, Attack, Buff, Heal);

enum class eSkillOccurType { Bone, Target };
NAMES(eSkillOccurType, Bone, Target);

// Of these, HpMin and HpMax are the ones that go with a conditionValue.
enum class eSkillFindTargetCondition {
    HpMin,
    HpMax,
    RangeMin,
    RangeMax,
    ClassAttacker,
    ClassTanker,
    ClassHealer,
    ClassSupporter
};
NAMES(eSkillFindTargetCondition, HpMin, HpMax, RangeMin, RangeMax, ClassAttacker, ClassTanker, ClassHealer,
      ClassSupporter);

// The kind decides which numbers of ShapeData count: radius for Circle, range and degree for
// Radial, width and range for Rectangle, radius and width for Cross. The others are ignored.
enum class eSkillShape { Circle, Radial, Rectangle, Cross };
NAMES(eSkillShape, Circle, Radial, Rectangle, Cross);

enum class eRelationType { Our, Enemy };
NAMES(eRelationType, Our, Enemy);

enum class eHealType { Hp, Mana };
NAMES(eHealType, Hp, Mana);

enum class eValueType { Constant, Precent };
NAMES(eValueType, Constant, Precent);

enum class eAttackMultypleCondition { None, Buff, Debuff };
NAMES(eAttackMultypleCondition, None, Buff, Debuff);

enum class eEtcEffectType { RemoveBuff, RemoveDebuff };
NAMES(eEtcEffectType, RemoveBuff, RemoveDebuff);

/// Where a skill happens.
struct SkillOccurData {
    eSkillOccurType occur = eSkillOccurType::Bone;
    eRelationType relationType = eRelationType::Our;
    eSkillFindTargetCondition findCondition = eSkillFindTargetCondition::HpMin;
    int32_t conditionValue = 0;
    std::string boneName;

    // Also true for a record left at its defaults, since findCondition starts as HpMin.
    bool IsUsingConditonValue() const {
        return findCondition == eSkillFindTargetCondition::HpMin || findCondition == eSkillFindTargetCondition::HpMax;
    }
    FIELDS(SkillOccurData, occur, relationType, findCondition, conditionValue, boneName);
};

/// On the ground, in metres and degrees.
struct ShapeData {
    // The default is a circle of radius 0, which still touches a collider that reaches over its
    // centre: at distance 0.5, a collider of radius 1 is hit.
    eSkillShape shape = eSkillShape::Circle;
    float width = 0;   // of a rectangle, or of a cross's arms
    float range = 0;   // ahead of the object: of a rectangle or sector
    // A cross's arm is measured from the middle, so 3 makes a bar 6 long.
    float radius = 0;  // of a circle, or the length of a cross's arms
    // The whole opening, half of it to each side of straight ahead.
    float degree = 0;  // of a sector

    FIELDS(ShapeData, shape, width, range, radius, degree);
};

struct SkillHealData {
    eHealType healType = eHealType::Hp;
    eValueType valueType = eValueType::Constant;
    float value = 0;
    Ref<JPoolObject> holdFx;

    FIELDS(SkillHealData, healType, valueType, value, holdFx);
};

struct SkillBuffData {
    // Empty until set, so a reader must allow for no condition.
    Ref<ConditionObject> buffData;

    FIELDS(SkillBuffData, buffData);
};

struct LuckyChanceEtcData {
    eEtcEffectType type = eEtcEffectType::RemoveBuff;
    int32_t value = 0;

    FIELDS(LuckyChanceEtcData, type, value);
};
