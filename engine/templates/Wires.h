#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Where.h"

namespace detail::templates {

struct Callee {
    Component* component = nullptr;
    const ComponentAction* action = nullptr;

    bool operator==(const Callee&) const = default;
};

/// The nearest component with this action, from the object itself upwards.
Callee FindCallee(const GameObject& source, std::string_view action);

/// An arrow of a template. It looks for its action each time, so it follows objects that are moved or copied.
class ActionWire final : public Wire {
public:
    ActionWire(Where where, std::string action, std::string values, const EventShape& shape, int depth);

    void Call(Tracked& source, std::span<const Carried> carried) const override;

    /// Throws for what is wrong wherever the template is put. False when the rest depends on what will lie above it.
    bool CheckWithin(GameObject& source) const;
    /// Throws unless it can be called once the source's template lies below `parent`, which may be null.
    void CheckBelow(GameObject& source, const GameObject* parent) const;

    /// "OnClickHelp 3"
    std::string ToString() const { return _values.empty() ? _action : _action + ' ' + _values; }
    /// Of the use of its text.
    int Depth() const { return _depth; }

private:
    class Arguments;

    Callee Find(const GameObject& source, const GameObject* parent) const;

    Where _where;
    std::string _action, _values;
    std::vector<std::string_view> _words;  // of the values
    const EventShape& _shape;
    int _depth;
};

}  // namespace detail::templates
