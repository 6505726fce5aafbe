/*
 * Looks up a condition's state and its name; stacks count from 1, so stack 2 reads `stateList[1]`.
 */
#include "client/battle/conditions/ConditionObject.h"

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/DOduradira/Text.h"

COMPONENT(ConditionObject);

const ConditionObject::State* ConditionObject::GetState(int32_t stack) const {
    return stack >= 1 && stack <= MaxStack() ? &stateList[stack - 1] : nullptr;
}

std::string ConditionObject::GetName() const { return nameStrId.empty() ? "" : Text(nameStrId); }
