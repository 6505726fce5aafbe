/*
 * An ActionWire connects an event to an action that it finds by name, from the source object
 * upwards. CheckWithin and CheckBelow rehearse the action to find errors in the template early,
 * and Call runs it with the values the event carries. Both ways go through the same Arguments
 * class, which supplies the parameters from written words, from the event or from the objects
 * above. A rehearsal therefore applies the same rules of matching as the real call.
 */
#include "engine/templates/Wires.h"

#include <algorithm>
#include <forward_list>

#include "engine/base/CopyValue.h"
#include "engine/templates/Quotes.h"
#include "engine/templates/Values.h"
#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

// A name appears once for each class that has such an action, so it can be repeated.
std::vector<std::string_view> AllActions() {
    std::vector<std::string_view> names;
    for (const ComponentClass* one : ComponentClass::All()) {
        for (const ComponentAction& action : one->OwnActions()) names.push_back(action.name);
    }
    return names;
}

}  // namespace

/// Gives an action its parameters. Without `carried` it only finds out whether it could.
class ActionWire::Arguments final : public ComponentAction::Arguments {
public:
    // `_words` is this object's own copy of the span. Taking words from it leaves the wire
    // unchanged, so each call starts with all of them.
    Arguments(const ActionWire& wire, GameObject& source, const GameObject* parent, const Carried* carried = nullptr)
        : _wire(wire), _source(source), _parent(parent), _carried(carried), _words(wire._words) {}

    // Written words go before event values: with `3` written and an event that carries a text, an
    // action taking a number and a text gets 3 and the event's text. References never use up a
    // word.
    void Fill(const Type& type, void* value) override {
        if (type.kind == Type::Kind::Reference) {
            // A reference comes from the event only if the next carried value has exactly its
            // type. Otherwise it is looked for above the source, and the carried value remains for
            // a later parameter.
            if (!type.target->IsObject() && IsCarriedNext(type)) return FillFromEvent(type, value);
            return FillRef(*type.target, *static_cast<AnyRef*>(value));
        }
        if (_words.empty()) return FillFromEvent(type, value);
        if (type.kind != Type::Kind::TextView)
            return ValueReader{_wire._where, _wire._action}.ReadFirstOf(type, value, _words);
        *static_cast<std::string_view*>(value) = _texts.emplace_front(Unquote(_words[0]));
        _words = _words.subspan(1);
    }

    // Makes sense only after a rehearsal, when the parameters have taken their words. Event values
    // that nobody took are no error.
    void ExpectAllTaken() const {
        if (!_words.empty()) _wire._where.Fail("{} takes fewer values: leave out {}", _wire._action, Join(_words, " "));
    }

    // With the first one set, a missing reference is noted in the second instead of throwing.
    bool mayLackRefs = false, lacksRefs = false;

private:
    bool IsCarriedNext(const Type& type) const {
        const auto carries = _wire._shape.carries;
        return _carriedTaken < carries.size() && *carries[_carriedTaken] == *type.identity;
    }

    void FillRef(const RefTarget& target, AnyRef& ref) {
        // A parameter for an object gets the source itself, without a search.
        GameObject::Found found{&_source, &_source};
        if (!target.IsObject()) found = _source.FindUpwards(target, Search::AlsoInactive);
        // During CheckBelow the source may not hang below the parent yet, so the search goes on
        // from there.
        if (!found.target && _parent) found = _parent->FindUpwards(target, Search::AlsoInactive);
        if (found.target) {
            ref = {found.target, found.component->PresentLife()};
        } else if (mayLackRefs) {
            lacksRefs = true;
        } else {
            _wire._where.Fail("{} takes the {} that {} lies in: put it below one", _wire._action,
                              TypeName(*target.identity), _source.name);
        }
    }

    void FillFromEvent(const Type& type, void* value) {
        const auto carries = _wire._shape.carries;
        // Each request moves on by one, so event values are handed out in order and none twice.
        const size_t index = _carriedTaken++;
        if (index >= carries.size())
            _wire._where.Fail("{} takes one more {}: write it behind {}", _wire._action, type.Name(), _wire.ToString());
        // The one conversion allowed: a carried string_view may fill a string parameter, which
        // copies the characters. Other types must be identical.
        const bool isViewForText = type.kind == Type::Kind::Text && *carries[index] == *kIdentity<std::string_view>;
        if (*carries[index] != *type.identity && !isViewForText) {
            _wire._where.Fail("{} takes {}, but the event carries {}: write a value behind {}", _wire._action,
                              type.Name(), TypeName(*carries[index]), _wire.ToString());
        }
        // A rehearsal ends here, with the types checked and the value untouched.
        if (!_carried) return;
        if (isViewForText) {
            *static_cast<std::string*>(value) = *static_cast<const std::string_view*>(_carried[index].value);
        } else {
            CopyValue(type, value, _carried[index].value);
        }
    }

    const ActionWire& _wire;
    GameObject& _source;
    const GameObject* _parent;
    const Carried* _carried;
    size_t _carriedTaken = 0;
    ValueReader::Words _words;
    std::forward_list<std::string> _texts;  // that string_view parameters point into
};

// Within one object, the first component whose class knows the action wins. Without any, both
// pointers are null.
Callee FindCallee(const GameObject& source, std::string_view action) {
    for (const GameObject* object = &source; object; object = object->Parent().Get()) {
        for (const auto& component : object->OwnedComponents()) {
            if (const ComponentAction* found = component->Class().FindAction(action)) return {component.get(), found};
        }
    }
    return {};
}

// `_words` points into `_values`, so `_values` must be declared before it and never change. The
// shape is kept by reference and must outlive the wire.
ActionWire::ActionWire(Where where, std::string action, std::string values, const EventShape& shape, int depth)
    : _where(std::move(where)),
      _action(std::move(action)),
      _values(std::move(values)),
      _words(WordsOf(_values)),
      _shape(shape),
      _depth(depth) {}

void ActionWire::Call(Tracked& source, std::span<const Carried> carried) const {
    // The source must be a GameObject, since the cast doesn't check it.
    GameObject& object = static_cast<GameObject&>(source);
    const Callee callee = Find(object, nullptr);
    Arguments arguments(*this, object, nullptr, carried.data());
    callee.action->call(*callee.component, arguments);
}

bool ActionWire::CheckWithin(GameObject& source) const {
    const Callee callee = FindCallee(source, _action);
    if (!callee.action) {
        const std::vector<std::string_view> known = AllActions();
        // Some class has the action, so a parent may yet supply it. If no class does, no place
        // would help, and this throws at once.
        if (std::ranges::count(known, _action) > 0) return false;
        _where.Fail("no class has the action {}{}", _action, Suggest(_action, known, ": name it in an ACTIONS line"));
    }
    Arguments arguments(*this, source, nullptr);
    // References may also be found above the template later, so a missing one only turns the
    // result to false. Wrong values still throw.
    arguments.mayLackRefs = true;
    callee.action->rehearse(arguments);
    arguments.ExpectAllTaken();
    return !arguments.lacksRefs;
}

// Here everything must be found, in the source's own line or the parent's: `mayLackRefs` stays
// false, so a missing reference throws.
void ActionWire::CheckBelow(GameObject& source, const GameObject* parent) const {
    Arguments arguments(*this, source, parent);
    Find(source, parent).action->rehearse(arguments);
    arguments.ExpectAllTaken();
}

Callee ActionWire::Find(const GameObject& source, const GameObject* parent) const {
    Callee callee = FindCallee(source, _action);
    // The source's own line goes first, so an action inside the template hides one of the same
    // name above it.
    if (!callee.action && parent) callee = FindCallee(*parent, _action);
    if (!callee.action)
        _where.Fail("nothing above {} has the action {}: put it below a class that has", source.name, _action);
    return callee;
}

}  // namespace detail::templates
