#pragma once

#include "engine/objects/Component.h"

/// While it is enabled, its object and all below it are drawn without colours.
class GreyGroup : public Component {
    FIELDS(GreyGroup);
};
