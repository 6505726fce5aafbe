/*
 * Registers the abstract base for description values with the component system.
 */
#include "client/battle/conditions/DescParam.h"

#include "client/battle/conditions/ConditionObject.h"

COMPONENT(DescParam);
