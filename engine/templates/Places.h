#pragma once

#include "engine/templates/Plan.h"
#include "engine/templates/Values.h"

namespace detail::templates {

/// What the steps of a line lead to: an object, or one of the things that it has.
struct Place {
    Node* node;
    Component* component = nullptr;  // the object is meant as this one
    const Type* type = nullptr;      // a field, or a part of one
    void* value = nullptr;
    const OwnValue* ownValue = nullptr;
    const ComponentAction* action = nullptr;  // of `component`
};

/// All that a statement speaks of. A number just beyond the end of a list makes the list longer.
std::vector<Place> PlacesOf(const Plan& plan, const Statement& statement);
/// PlacesOf while objects are still missing: nothing is changed, and what leads nowhere is left out.
std::vector<Place> PlacesSoFar(const Plan& plan, const Statement& statement);
/// The objects that the value of a Ref names.
std::vector<Place> ObjectsAt(const Plan& plan, Node& top, std::string_view place, const Where& where);
/// The objects that a name in a ShortForm means: those nearest to `node`, which has the value.
std::vector<Place> ObjectsNear(const Plan& plan, Node& node, Node& top, std::string_view place, const Where& where);

/// What the arrow behind an object means.
Slot MainEventOf(const Node& node, const Where& where);
/// The event that calls the plain OnClick of this component; empty when its object has none.
Slot OwnClickOf(const Holder& holder);

}  // namespace detail::templates
