#pragma once

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/battle/conditions/ConditionObject.h"

class CompActor;
class CompBeHittable;
class TamerCondition;

enum class eLuckyChanceTiming { Before, After };
NAMES(eLuckyChanceTiming, Before, After);

/// What a success gives: the skill once more, or a condition.
enum class eLuckyChanceEffect { RefeatSkill, AddEffect };
NAMES(eLuckyChanceEffect, RefeatSkill, AddEffect);

/// Which coins count: those before the first other face, or all.
enum class eLuckyChangeResultType { Direct, Sum };
NAMES(eLuckyChangeResultType, Direct, Sum);

enum class eCheckValueCondition { Less, LessEqule, Equle, More, MoreEqule };
NAMES(eCheckValueCondition, Less, LessEqule, Equle, More, MoreEqule);

/// Either coins or dice.
struct LuckyChanceResult {
    std::vector<eLuckyCoinCondition> coins;
    std::vector<int32_t> dices;  // 1 to 6
};

/// A throw on which a skill's bonus depends. A template of its own.
class QVDragonLuckyChance : public Component {
public:
    int32_t drowCount = 1;  // coins or dice; at least one is thrown
    eLuckyChanceEffect effect = eLuckyChanceEffect::RefeatSkill;
    Ref<ConditionObject> buffData;            // that AddEffect gives
    Ref<TamerCondition> tamerCondition;       // nothing applies it
    bool usingMulipleEffectByResult = false;  // the result is a factor on the condition's effect

    int32_t DrowCount() const { return drowCount > 1 ? drowCount : 1; }

    virtual eLuckyChanceType Type() const = 0;
    virtual int32_t GetResult(const LuckyChanceResult& result) const = 0;
    virtual bool IsConditionOK(const LuckyChanceResult& result) const = 0;
    /// 0 when it gives no condition.
    float GetBuffMultiple(const LuckyChanceResult& result) const;

    void Apply(CompActor& master, CompActor& target, const LuckyChanceResult& result) const;
    /// Does nothing.
    void Apply(CompActor&, const std::vector<Ref<CompBeHittable>>&, const LuckyChanceResult&) const {}

    FIELDS(QVDragonLuckyChance, drowCount, effect, buffData, tamerCondition, usingMulipleEffectByResult);
};

class QVDragonLuckyChanceCoin : public QVDragonLuckyChance {
public:
    eLuckyCoinCondition condition = eLuckyCoinCondition::Front;  // the face that counts
    eLuckyChangeResultType resultType = eLuckyChangeResultType::Direct;
    int32_t conditionValue = 1;  // how often it must come

    eLuckyChanceType Type() const override { return eLuckyChanceType::Coin; }
    int32_t GetResult(const LuckyChanceResult& result) const override;
    bool IsConditionOK(const LuckyChanceResult& result) const override { return GetResult(result) >= conditionValue; }

    FIELDS(QVDragonLuckyChanceCoin, condition, resultType, conditionValue);
};

class QVDragonLuckyChanceDice : public QVDragonLuckyChance {
public:
    eCheckValueCondition condition = eCheckValueCondition::Less;  // of the sum to this:
    int32_t conditionValue = 0;

    eLuckyChanceType Type() const override { return eLuckyChanceType::Dice; }
    int32_t GetResult(const LuckyChanceResult& result) const override;
    bool IsConditionOK(const LuckyChanceResult& result) const override;

    FIELDS(QVDragonLuckyChanceDice, condition, conditionValue);
};

/// What a throw could do for the player's tamer. Nothing applies it.
class TamerCondition : public Component {
public:
    struct ManaOption : Option {
        int32_t immediateAddMp = 0;  // at once
        int32_t accelerationMp = 0;  // more with time

        FIELDS(ManaOption, immediateAddMp, accelerationMp);
    };

    struct State {
        ManaOption manOption;

        FIELDS(State, manOption);
    };

    bool useDuration = true;
    float duration = 5;  // seconds
    bool isDebuff = false;
    std::string nameStrId;
    std::vector<State> stateList;  // for one stack, for two …

    FIELDS(TamerCondition, useDuration, duration, isDebuff, nameStrId, stateList);
};
