/*
 * Picks one value out of a topping and makes it text for a description. Numbers go through
 * FormatValue, shares first through Percent, and enumerators become their own names or a localised
 * word. Three classes read no value themselves: they pass the linked condition or topping to
 * another describer, whose answer they return unchanged.
 */
#include "client/reserve/battle/ToppingDescParams.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/battle/conditions/DescParam.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "engine/values/Strings.h"

COMPONENT(TimeDescParam);
COMPONENT(TimeDelayDescParam);
COMPONENT(TimeIntervalDescParam);
COMPONENT(TimeCountDescParam);
COMPONENT(ChanceDescParam);
COMPONENT(HpRatioDescParam);
COMPONENT(AddStackDescParam);
COMPONENT(ConditionDescParam);
COMPONENT(BattleToppingDescParam);
COMPONENT(StateTypeDescParam);
COMPONENT(AllyTypeDescParam);
COMPONENT(AttributeIdListDescParam);
COMPONENT(TargetCountDescParam);
COMPONENT(OverlapTypeDescParam);
COMPONENT(ActorToppingDescParam);

// A share of 0.125 becomes 12.5, with at most two decimals. The format has no percent sign, so the
// text around it must bring one.
static std::string Percent(float share) { return FormatValue(share * 100, "#,0.##"); }

// These three differ only in the field they read; the number comes without a unit.
std::string TimeDelayDescParam::Describe(const TimeOption& time) const { return FormatValue(time.delay); }
std::string TimeIntervalDescParam::Describe(const TimeOption& time) const { return FormatValue(time.interval); }
std::string TimeCountDescParam::Describe(const TimeOption& time) const { return FormatValue(time.count); }

// The same for both kinds of toppings, so a change to one overload belongs in the other.
std::string ChanceDescParam::GetParamStr(const ActorToppingObject& topping) const {
    return Percent(topping.chanceOption.chance);
}
std::string ChanceDescParam::GetParamStr(const BattleToppingObject& topping) const {
    return Percent(topping.chanceOption.chance);
}

std::string HpRatioDescParam::GetParamStr(const ActorToppingObject& topping) const {
    return Percent(topping.hpRatioOption.hpRatio);
}

std::string AddStackDescParam::GetParamStr(const ActorToppingObject& topping) const {
    return FormatValue(topping.addStack);
}

std::string ConditionDescParam::GetParamStr(const ActorToppingObject& topping) const {
    // Needs both the describer and the topping's condition to be set, as neither is checked.
    return descParam->GetParamStr(*topping.conditionObject);
}

std::string BattleToppingDescParam::GetParamStr(const ActorToppingObject& topping) const {
    // Crosses from an actor's topping to a battle's, so the describer must be one for battle
    // toppings. Both links must be set.
    return descParam->GetParamStr(*topping.battleToppingObject);
}

std::string StateTypeDescParam::GetParamStr(const BattleToppingObject& topping) const {
    // The name as written in the code, not a localised word.
    return std::string(NameOf(topping.stateType));
}

std::string AllyTypeDescParam::GetParamStr(const BattleToppingObject& topping) const {
    // Two relations have localised words; any other falls back to its enumerator's name, so the
    // text isn't left blank.
    switch (topping.allyRelationType) {
        case AllyRelationType::Enemy: return Text(StringId::Str_Word_Enemy);
        case AllyRelationType::Our: return Text(StringId::Str_Word_MySide);
        default: return std::string(NameOf(topping.allyRelationType));
    }
}

std::string AttributeIdListDescParam::GetParamStr(const BattleToppingObject& topping) const {
    // Keeps the order of the ids and any duplicates; two ids give two names with a comma between,
    // no ids an empty text.
    std::vector<std::string> names;
    for (const std::string& id : topping.attributeOption.attributeIdList)
        names.push_back(AttributeId::ToLocalString(id, Tables()));
    return Join(names, ", ");
}

std::string TargetCountDescParam::GetParamStr(const BattleToppingObject& topping) const {
    return FormatValue(topping.targetCountOption.targetCount);
}

std::string OverlapTypeDescParam::GetParamStr(const BattleToppingObject& topping) const {
    return std::string(NameOf(topping.overlapType));
}

std::string ActorToppingDescParam::GetParamStr(const BattleToppingObject& topping) const {
    // The way back from a battle's topping to an actor's; here too both links must be set.
    return descParam->GetParamStr(*topping.actorToppingObject);
}
