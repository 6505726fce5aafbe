#pragma once

#include "engine/objects/ComponentClass.h"
#include "engine/templates/Outline.h"
#include "engine/templates/Texts.h"

namespace detail::templates {

/// Gathers the classes of one object. Each lays its text under the object's outline, and that may name more of them.
class Classes {
public:
    struct Entry {
        const ComponentClass* one;
        const Where* where;
        bool isOff = false;
    };

    /// Begins with those that the outline's lines name.
    Classes(GameObject& object, Outline& outline, Texts& texts, Uses& uses);

    void AddText(const Line& top);
    /// Unless it has this class or a subclass already. It comes first, so its fields are the first to be found.
    void Require(const ComponentClass& required, const Where& where);
    bool HasEvents() const;
    std::span<const Entry> All() const { return _entries; }

private:
    const Line* FindPiece(std::string_view name) const;
    void AddPiecesOf(const Line& line);
    void AddNamedBy(const Line& line);
    void Add(const Entry& entry);

    GameObject& _object;
    Outline& _outline;
    Texts& _texts;
    Uses& _uses;
    std::vector<Entry> _entries;
};

/// What an object without events becomes when it is to be clicked. It lies in a later layer, so only its name is known.
const ComponentClass& ButtonClass(const Where& where);

}  // namespace detail::templates
