/*
 * Registers the synergy definition as a component and looks up its label, empty without a string
 * id.
 */
#include "client/battle/conditions/SynergyConditionObject.h"

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/DOduradira/Text.h"
#include "client/battle/conditions/ConditionObject.h"

COMPONENT(SynergyConditionObject);

std::string SynergyConditionObject::Text() const { return text.empty() ? "" : ::Text(text); }
