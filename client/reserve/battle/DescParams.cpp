/*
 * Turns parts of a condition into the strings that fill its description. Some read the condition
 * as a whole or give a fixed text; those for stats and shields first look up the state at their
 * stack count through DescribeState.
 */
#include "client/reserve/battle/DescParams.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/DOduradira/Text.h"
#include "client/battle/conditions/ConditionObject.h"
#include "client/battle/conditions/DescParam.h"

COMPONENT(ConditionStateDescParam);
COMPONENT(NameDescParam);
COMPONENT(DurationDescParam);
COMPONENT(MaxStackDescParam);
COMPONENT(StopWeaponDescParam);
COMPONENT(StatDescParam);
COMPONENT(ShieldRatioDescParam);
COMPONENT(ShieldConstDescParam);
COMPONENT(ImmortalDescParam);
COMPONENT(ImmuneDamageDescParam);
COMPONENT(ImmuneDescParam);

namespace {

// Shared by the params that depend on a stack count. A count without a state yields the visible
// text "[Error]" instead of a call on null, so describe can rely on having a state.
template <class F> std::string DescribeState(const ConditionObject& condition, int32_t stack, F describe) {
    const ConditionObject::State* state = condition.GetState(stack);
    return state ? describe(*state) : "[Error]";
}

}  // namespace

std::string NameDescParam::GetParamStr(const ConditionObject& condition) const { return condition.GetName(); }

std::string DurationDescParam::GetParamStr(const ConditionObject& condition) const {
    return FormatValue(condition.duration);
}

std::string MaxStackDescParam::GetParamStr(const ConditionObject& condition) const {
    return FormatValue(condition.MaxStack());
}

std::string StopWeaponDescParam::GetParamStr(const ConditionObject&) const {
    return Text(StringId::Str_Stat_StopWeapon);
}

std::string StatDescParam::GetParamStr(const ConditionObject& condition) const {
    return DescribeState(condition, stack, [this](const ConditionObject::State& state) {
        // statType counts only when showAll is off.
        return showAll ? state.statOption.GetStatAllStr() : state.statOption.GetStatStr(statType);
    });
}

std::string ShieldRatioDescParam::GetParamStr(const ConditionObject& condition) const {
    return DescribeState(condition, stack, [](const ConditionObject::State& state) {
        // A ratio is shown in percent with at most two decimals: 0.125 becomes 12.5. The pattern
        // has no percent sign, so the surrounding text has to bring it.
        return FormatValue(state.shieldOption.addRatio * 100, "#,0.##");
    });
}

std::string ShieldConstDescParam::GetParamStr(const ConditionObject& condition) const {
    // A fixed amount, so it is not multiplied by 100 as the ratio is.
    return DescribeState(condition, stack,
                         [](const ConditionObject::State& state) { return FormatValue(state.shieldOption.addConst); });
}

// A literal word, not looked up by a StringId as in the two below.
std::string ImmortalDescParam::GetParamStr(const ConditionObject&) const { return "Immortal"; }

std::string ImmuneDamageDescParam::GetParamStr(const ConditionObject&) const {
    return Text(StringId::Str_Stat_ImmuneDamage);
}

std::string ImmuneDescParam::GetParamStr(const ConditionObject&) const { return Text(StringId::Str_Stat_Immune); }
