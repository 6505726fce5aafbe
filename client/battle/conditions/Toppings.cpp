/*
 * Resets a topping's running state when it is enabled, and builds a battle topping's description
 * by turning each parameter into text and filling these into a custom or table format.
 */
#include "client/battle/conditions/Toppings.h"

#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/battle/conditions/ConditionObject.h"

COMPONENT(ActorToppingObject);
COMPONENT(BattleToppingObject);

void ActorToppingObject::OnEnable() {
    isInit = hpRatioOption.invoked = false;
    timeOption.Begin();
}

std::string BattleToppingObject::GetDesc() const {
    std::vector<std::string> texts;
    for (const Ref<DescParam>& param : descParamList) texts.push_back(param->GetParamStr(*this));
    const std::vector<FormatArgument> arguments(texts.begin(), texts.end());
    const std::string& stringId = tableStringFormatter.stringId;
    // A custom format has no string id, so the object's name is passed in its place.
    if (stringFormatType == StringFormatType::Custom)
        return FormatTranslation(Object().name, customStringFormatter.format, arguments);
    return stringId.empty() ? "" : FormatTranslation(stringId, Text(stringId), arguments);
}
