#pragma once

#include "engine/Component.h"

class ConditionObject;

/// One value for the place in a description that is about a condition.
class DescParam : public Component {
public:
    virtual std::string GetParamStr(const ConditionObject& condition) const = 0;

    FIELDS(DescParam);
};
