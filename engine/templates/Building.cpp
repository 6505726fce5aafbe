/*
 * Gives the objects of a plan their values and joins their events to actions. CarryOut goes
 * through the plan's statements in order and finds the places of each; Assignment writes the value
 * lines, and Wiring turns the others into ActionWires. Clicks are wired after all statements,
 * because a click may depend on a Ref that a statement sets. Wires that fail their check within
 * the template are collected on the way and returned, so that they can be checked again below a
 * parent.
 */
#include "engine/templates/Building.h"

#include <algorithm>

#include "engine/templates/Library.h"
#include "engine/templates/Places.h"
#include "engine/templates/Quotes.h"

namespace detail::templates {

namespace {

using Kind = Type::Kind;

/// One line's values on their way into its places.
class Assignment {
public:
    Assignment(const Plan& plan, const Statement& statement)
        : _plan(plan), _line(*statement.mention.line), _top(plan.NodeOf(*statement.mention.use->top)) {
        // Messages name the last step that is not a number, so a place that ends in size.2 is
        // called size.
        for (const Step& step : _line.place) {
            if (_reader.name.empty() || !step.Number()) _reader.name = step.name;
        }
    }

    void To(std::span<const Place> places) const {
        for (size_t i = 0; i < places.size(); ++i) {
            const Place& place = places[i];
            // FindObjects searches from here, so this must be set before the reader runs.
            _holder = place.node;
            if (place.ownValue) {
                place.ownValue->read(place.node->object, ShareOf(_line, _line.values, i, places.size()), _reader);
            } else if (place.action || (place.type && place.type->event)) {
                Silence(place);
            } else if (!place.type) {
                _line.where.Fail("{0} is an object, not a field: write {0}.field = value", _reader.name);
            } else {
                ToField(*place.type, place.value, i, places.size());
                for (const auto& component : place.node->object.OwnedComponents()) component->MarkGiven(place.value);
            }
        }
    }

    /// One value is for all places; of several, each place has its own.
    template <class T>
    static const T& ShareOf(const Line& line, const std::vector<T>& values, size_t index, size_t places) {
        // Three values suit three places, one each; for two places they fail. The result refers
        // into `values`, so it must be copied before they go.
        if (values.size() == 1) return values[0];
        if (values.size() == places) return values[index];
        line.where.Fail("{} values for {}: write {}", values.size(),
                        places == 1 ? "one place" : fmt::format("{} places", places),
                        places == 1 ? "one, and a text with | in quotes" : "one for all, or one for each");
    }

private:
    bool IsNone() const { return _line.values.size() == 1 && _line.values[0] == kNone; }

    void Silence(const Place& place) const {
        if (!IsNone()) _line.where.Fail("{0} takes no value: wire it with an arrow, or write {0} = none", _reader.name);
        if (place.type) static_cast<AnyEvent*>(place.value)->Clear();
    }

    void ToField(const Type& type, void* value, size_t index, size_t places) const {
        if (type.kind == Kind::Reference) {
            *static_cast<AnyRef*>(value) = ShareOf(_line, FindRefs(*type.target, _line.values), index, places);
        } else if (IsList(type)) {
            // The whole line fills the list of each place; its values are not shared out among the
            // places.
            ToList(type, value);
        } else if (!IsNone() || type.IsLeaf() || !HoldsRefs(type)) {
            _reader.Read(type, value, ShareOf(_line, _line.values, index, places));
        }
    }

    void ToList(const Type& type, void* list) const {
        if (IsNone()) return type.resize(list, 0);
        if (const RefTarget* target = type.element->target) {
            // The Refs come first, as their number sets the size: two values, one of them naming
            // three objects, make a list of four.
            const std::vector<AnyRef> refs = FindRefs(*target, _line.values);
            _reader.Resize(type, list, refs.size());
            for (size_t i = 0; i < refs.size(); ++i) *static_cast<AnyRef*>(type.at(list, i)) = refs[i];
        } else {
            _reader.Resize(type, list, _line.values.size());
            for (size_t i = 0; i < _line.values.size(); ++i)
                _reader.Read(*type.element, type.at(list, i), _line.values[i]);
        }
    }

    /// A value that names several objects counts as so many values.
    std::vector<AnyRef> FindRefs(const RefTarget& target, std::span<const std::string> values) const {
        std::vector<AnyRef> refs;
        for (const std::string& value : values) {
            // An empty Ref keeps its share: with A | none | B for three places, the middle one
            // points at nothing.
            if (value == kNone) {
                refs.emplace_back();
            } else if (value.starts_with('@')) {
                // May build that template here and now, which runs CarryOut again inside this one.
                refs.push_back(
                    RefTo(target, Library::Present().Original(Unquote(value.substr(1)), &_line.where), nullptr));
            } else {
                for (const Place& place : ObjectsAt(_plan, _top, value, _line.where)) {
                    refs.push_back(RefTo(target, place.node->object, place.component));
                }
            }
        }
        return refs;
    }

    // A target that is an object takes the object itself. Otherwise the component that the place
    // meant is tried first, then the object's own that fits. The Ref takes the life of what it
    // points to, so a component's Ref does not carry the object's.
    AnyRef RefTo(const RefTarget& target, GameObject& object, Component* meant) const {
        if (target.IsObject()) return {&object, object.PresentLife()};
        if (void* cast = meant ? target.Cast(*meant, meant->Class()) : nullptr) return {cast, meant->PresentLife()};
        if (const auto [cast, component] = object.FindOwn(target); cast) return {cast, component->PresentLife()};
        _line.where.Fail("{0} is no {1}: write {0} : {1} in its line", object.name, TypeName(*target.identity));
    }

    AnyRef FindOneRef(const RefTarget& target, std::string_view word) const {
        // Returned by value, since the found Refs are gone after this line.
        return ShareOf(_line, FindRefs(target, std::array{std::string(word)}), 0, 1);
    }

    std::vector<Ref<GameObject>> FindObjects(std::string_view word) const {
        std::vector<Ref<GameObject>> objects;
        if (word == kNone) return objects;
        for (const Place& place : ObjectsNear(_plan, *_holder, _top, word, _line.where)) {
            objects.push_back(place.node->object);
        }
        return objects;
    }

    const Plan& _plan;
    const Line& _line;
    Node& _top;
    mutable Node* _holder = nullptr;  // of the value that is being read
    // Its callbacks hold `this`, so an Assignment must not be moved or copied. It also uses _line,
    // which must therefore be declared before it.
    ValueReader _reader{_line.where,
                        {},
                        std::bind_front(&Assignment::FindOneRef, this),
                        std::bind_front(&Assignment::FindObjects, this)};
};

class Wiring {
public:
    explicit Wiring(const Plan& plan) : _plan(plan) {}

    void Add(const Statement& statement, std::span<const Place> places) {
        const auto [line, use] = statement.mention;
        for (size_t i = 0; i < places.size(); ++i) {
            // An arrow in an object's own line belongs to that object's main event; any other
            // place must be an event itself.
            const Place event =
                statement.kind == Line::Kind::Object ? PlaceOf(MainEventOf(*places[i].node, line->where)) : places[i];
            if (!event.type || !event.type->event) {
                line->where.Fail("{0} is no event: write {0}.event -> {1}, or the arrow in the object's own line",
                                 line->Name(), line->action);
            }
            DropInnerWires(*static_cast<AnyEvent*>(event.value), use->depth);
            Connect(event, line->where, line->action, Assignment::ShareOf(*line, line->values, i, places.size()),
                    use->depth);
        }
    }

    void Add(const Click& click) {
        const Where& where = click.owner->node.where;
        std::vector<Node*> buttons = click.buttons;
        // The Ref is read only now, when the statements have been carried out; if it leads to no
        // node, the loop skips it.
        if (click.field) buttons = {_plan.TargetOf(*static_cast<AnyRef*>(click.field.Value())).node};
        for (const Node* button : buttons) {
            if (!button) continue;
            const Slot event =
                click.action->name == "OnClick" ? OwnClickOf(*click.owner) : MainEventOf(*button, button->where);
            // Does not go through DropInnerWires, so a click adds to the arrows that the event
            // already has.
            Connect(PlaceOf(event), where, click.action->name, "", 0);
        }
    }

    std::vector<OpenWire> open;

private:
    static Place PlaceOf(Slot slot) { return {&slot.holder->node, {}, slot.field->type, slot.Value()}; }

    /// Arrows of one text add up; one that is said further out takes their place.
    static void DropInnerWires(AnyEvent& event, int depth) {
        // With wires of depth 2 present, an arrow of depth 1 clears the event, and a second one of
        // depth 1 adds to the first. Clear is called for the whole event, though handlers without
        // a wire never cause it by themselves.
        const auto isInner = [&](const AnyCallback& handler) {
            const auto* wire = static_cast<const ActionWire*>(AnyEvent::WireOf(handler));
            return wire && wire->Depth() > depth;
        };
        if (std::ranges::any_of(event.Handlers(), isInner)) event.Clear();
    }

    void Connect(const Place& event, const Where& where, std::string_view action, const std::string& values,
                 int depth) {
        const EventShape& shape = *event.type->event;
        const auto wire = std::make_shared<ActionWire>(where, std::string(action), values, shape, depth);
        GameObject& source = event.node->object;
        // The event and `open` share the wire, so CarryOut can tell by its use count when a later
        // Clear has taken it from the event.
        if (!wire->CheckWithin(source)) open.push_back({&source, wire});
        static_cast<AnyEvent*>(event.value)->AddWire(shape, source, wire);
    }

    const Plan& _plan;
};

}  // namespace

std::vector<OpenWire> CarryOut(const Plan& plan) {
    Wiring wiring(plan);
    for (const auto& [order, statement] : plan.Statements()) {
        const std::vector<Place> places = PlacesOf(plan, statement);
        if (statement.kind == Line::Kind::Value) {
            Assignment(plan, statement).To(places);
        } else {
            wiring.Add(statement, places);
        }
    }
    for (const Click& click : plan.Clicks()) wiring.Add(click);
    std::erase_if(wiring.open, [](const OpenWire& one) { return one.wire.use_count() == 1; });  // replaced meanwhile
    // A plain return would copy a member, so the move must be spelled out.
    return std::move(wiring.open);
}

}  // namespace detail::templates
