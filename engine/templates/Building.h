#pragma once

#include "engine/templates/Plan.h"
#include "engine/templates/Wires.h"

namespace detail::templates {

/// A wire whose action, or one of whose Refs, must be found above the template.
struct OpenWire {
    GameObject* source;
    std::shared_ptr<const ActionWire> wire;
};

/// Gives the objects of a plan their values and wires.
std::vector<OpenWire> CarryOut(const Plan& plan);

}  // namespace detail::templates
