/*
 * Turns a throw into a number, judges it and gives the target a condition scaled by it. Coins and
 * dice each supply GetResult, on which both the check and the factor rest. Apply doesn't ask
 * IsConditionOK, so whoever calls it must do so first.
 */
#include "client/reserve/battle/QVDragonLuckyChance.h"

#include <algorithm>
#include <numeric>

#include "client/battle/actors/CompActor.h"

COMPONENT(QVDragonLuckyChance);
COMPONENT(QVDragonLuckyChanceCoin);
COMPONENT(QVDragonLuckyChanceDice);
COMPONENT(TamerCondition);

float QVDragonLuckyChance::GetBuffMultiple(const LuckyChanceResult& result) const {
    return effect == eLuckyChanceEffect::AddEffect ? float(GetResult(result)) : 0;
}

void QVDragonLuckyChance::Apply(CompActor& master, CompActor& target, const LuckyChanceResult& result) const {
    if (effect != eLuckyChanceEffect::AddEffect || !buffData) return;
    // With the flag set, a result of 3 gives factor 3; without it the factor is 1.
    target.AddCondition(master, *buffData, 1, usingMulipleEffectByResult ? GetBuffMultiple(result) : 1);
}

int32_t QVDragonLuckyChanceCoin::GetResult(const LuckyChanceResult& result) const {
    // For Front and the throw Front, Front, other, Front, Direct stops at the third coin and
    // counts 2, while Sum counts 3.
    const auto end = resultType == eLuckyChangeResultType::Direct
                         ? std::ranges::find_if(result.coins, [this](auto face) { return face != condition; })
                         : result.coins.end();
    return int32_t(std::count(result.coins.begin(), end, condition));
}

int32_t QVDragonLuckyChanceDice::GetResult(const LuckyChanceResult& result) const {
    return std::accumulate(result.dices.begin(), result.dices.end(), 0);
}

bool QVDragonLuckyChanceDice::IsConditionOK(const LuckyChanceResult& result) const {
    const int32_t sum = GetResult(result);
    // Dice of 3 and 4 make 7: against the value 7, Less fails but LessEqule holds.
    switch (condition) {
        case eCheckValueCondition::Less: return sum < conditionValue;
        case eCheckValueCondition::LessEqule: return sum <= conditionValue;
        case eCheckValueCondition::Equle: return sum == conditionValue;
        case eCheckValueCondition::More: return sum > conditionValue;
        case eCheckValueCondition::MoreEqule: return sum >= conditionValue;
    }
    return false;
}
