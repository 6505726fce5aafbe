#pragma once

#include "engine/Component.h"

/// Tells its object from others.
class JIdentity : public Component {
public:
    std::string id;

    FIELDS(JIdentity, id);
};
