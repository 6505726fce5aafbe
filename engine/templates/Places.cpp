/*
 * Follows the dotted steps of a line through the planned objects and gathers a Place for each end
 * it reaches. Walk does the work: Go looks at what kind of place it has and hands it to a list,
 * reference, struct or object step, and these call Go again with the steps that are left. A step
 * that fits several things follows them all. The Purpose decides whether lists may grow, whether a
 * dead end is an error, and whether a path has to end on an object. The functions after Walk
 * choose the start and the Purpose.
 */
#include "engine/templates/Places.h"

#include <algorithm>

#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

using Kind = Type::Kind;
using Steps = std::span<const Step>;

// Write and FindObjects report a dead end; Look and TryObjects drop it. Write alone makes lists
// longer. The two with Objects do not stop at a field or an action.
enum class Purpose { Look, Write, FindObjects, TryObjects };

Place PlaceOf(Node& node, const Field& field, void* record) { return {&node, {}, field.type, field.In(record)}; }

/// All of this name that lie equally near.
std::vector<Place> NearestBelow(const Plan& plan, const GameObject& top, std::string_view name) {
    std::vector<Place> found;
    for (std::vector<const GameObject*> level{&top}; found.empty() && !level.empty();) {
        for (const GameObject* parent : std::exchange(level, {})) {
            for (const auto& child : parent->OwnedChildren()) {
                if (child->name == name) found.push_back({&plan.NodeOf(*child)});
                level.push_back(child.get());
            }
        }
    }
    return found;
}

void AddNamesBelow(const GameObject& object, std::vector<std::string_view>& names) {
    for (const auto& child : object.OwnedChildren()) {
        names.push_back(child->name);
        AddNamesBelow(*child, names);
    }
}

// Gathers field names, own values and the names of objects at any depth below as candidates. The
// hint about a class goes along only for an object without holders.
std::string AdviseOnStep(const Node& node, std::string_view wrong) {
    std::vector<std::string_view> known;
    for (const Holder* holder : node.holders) {
        for (const Field& field : holder->record.fields) known.push_back(field.name);
    }
    for (const OwnValue& own : OwnValues()) known.push_back(own.name);
    AddNamesBelow(node.object, known);
    return Suggest(wrong, known, node.holders.empty() ? fmt::format(": write {} : Class", node.object.name) : "");
}

/// Follows steps from a place, into every branch.
class Walk {
public:
    Walk(const Plan& plan, Purpose purpose, const Where& where) : _plan(plan), _purpose(purpose), _where(where) {}

    /// `name` is the step that has led to `at`.
    void Go(const Place& at, std::string_view name, Steps steps) {
        // When objects are wanted, a path may end on a field; the walk then goes on without steps,
        // through list elements, a reference or a struct's own object, until it stands on an
        // object or component.
        if (steps.empty() && (!WantsObjects() || (!at.type && !at.action))) return found.push_back(at);
        if (at.type && IsList(*at.type)) return IntoList(at, name, steps);
        if (at.type && at.type->kind == Kind::Reference) return AlongRef(at, name, steps);
        if (at.type && at.type->kind == Kind::Record) return IntoStruct(at, name, steps);
        if (steps.empty()) return Fail("{} is no object", name);
        if (at.type || at.ownValue || at.action) return Fail("{} has no parts: leave out .{}", name, steps[0].name);
        IntoObject(at, steps);
    }

    std::vector<Place> found;

private:
    bool WantsObjects() const { return _purpose == Purpose::FindObjects || _purpose == Purpose::TryObjects; }
    bool MayFail() const { return _purpose == Purpose::Write || _purpose == Purpose::FindObjects; }

    void IntoList(const Place& list, std::string_view name, Steps steps) {
        const Type& type = *list.type;
        const auto element = [&](size_t index) {
            return Place{list.node, {}, type.element, type.at(list.value, index)};
        };
        const std::optional<size_t> number = steps.empty() ? std::nullopt : steps[0].Number();
        // A list of 3 with step 3 grows to 4, so that element 3 exists below; step 4 still fails
        // there.
        if (_purpose == Purpose::Write && number == type.count(list.value)) type.resize(list.value, *number + 1);
        const size_t count = type.count(list.value);
        if (count == 0) return Fail("{} is empty here", name);
        // An empty optional compares less than a number, so a missing number gets past this check.
        if (number >= count) return FailNumber(name, count);
        if (number) return Go(element(*number), name, steps.subspan(1));
        // Without a number the step belongs to the elements, so each gets all steps.
        for (size_t i = 0; i < count; ++i) Go(element(i), name, steps);
    }

    void AlongRef(const Place& ref, std::string_view name, Steps steps) {
        const AnyRef& value = *static_cast<AnyRef*>(ref.value);
        if (const auto [node, component] = _plan.TargetOf(value); node) return Go({node, component}, name, steps);
        if (value.life.GoesOn()) return Fail("{} is an original, which only its own text can speak of", name);
        Fail("{} is none here: say what it is in a line before this one", name);
    }

    void IntoStruct(const Place& at, std::string_view name, Steps steps) {
        const Record& record = at.type->record();
        if (const Field* field = steps.empty() || steps[0].isQuoted ? nullptr : record.Find(steps[0].name)) {
            // A struct that an object was given for has that object as its node; what follows then
            // belongs to it rather than to the object of the component.
            Node* own = _plan.NodeOfStruct(record, at.value);
            return Go(PlaceOf(own ? *own : *at.node, *field, at.value), field->name, steps.subspan(1));
        }
        // The step may name something below the struct's object instead of a field.
        if (Node* own = _plan.NodeOfStruct(record, at.value)) return Go({own}, name, steps);
        if (steps.empty()) return Fail("{} is no object", name);
        std::vector<std::string_view> known;
        for (const Field& field : record.fields) known.push_back(field.name);
        Fail("{} has no field {}: write one of {}", name, steps[0].name, Join(known, ", "));
    }

    void IntoObject(const Place& object, Steps steps) {
        const std::string& name = steps[0].name;
        std::vector<Place> next = steps[0].isQuoted ? std::vector<Place>() : PartsOf(object, name, steps.size() == 1);
        // Fields, own values, components and actions hide an object of the same name unless the
        // step is quoted.
        if (next.empty()) next = NearestBelow(_plan, object.node->object, name);
        if (next.empty() && MayFail()) {
            _where.Fail("{} has no field or object {}{}", object.node->object.name, name,
                        AdviseOnStep(*object.node, name));
        }
        steps = steps.subspan(1);
        // For `Row.1` with three objects Row, 1 picks the second. A field has a type and is left
        // alone here, as IntoList reads the number itself.
        const bool picks = !steps.empty() && steps[0].Number() && !next.empty() && !next[0].type;
        if (picks && steps[0].Number() >= next.size()) return FailNumber(name, next.size());
        if (picks) return Go(next[*steps[0].Number()], name, steps.subspan(1));
        for (const Place& place : next) Go(place, name, steps);
    }

    /// A field, else a value of the object itself, else its components of that class, else an action.
    std::vector<Place> PartsOf(const Place& object, std::string_view name, bool isLast) const {
        Node& node = *object.node;
        if (const Field* field = object.component ? object.component->Class().Fields().Find(name) : nullptr) {
            return {PlaceOf(node, *field, object.component)};
        }
        if (const Slot slot = node.FindField(name)) return {PlaceOf(node, *slot.field, slot.holder->Memory())};
        const auto own = std::ranges::find(OwnValues(), name, &OwnValue::name);
        // An own value must be the last step and is no object, so otherwise the name is free for a
        // component or an object below.
        if (own != OwnValues().end() && isLast && !WantsObjects()) return {{.node = &node, .ownValue = &*own}};

        std::vector<Place> parts;
        // One pass takes components and actions, so two components that both know the action give
        // two places.
        for (const auto& component : node.object.OwnedComponents()) {
            if (component->Class().Name() == name) parts.push_back({&node, component.get()});
            if (const ComponentAction* action = component->Class().FindAction(name)) {
                parts.push_back({.node = &node, .component = component.get(), .action = action});
            }
        }
        return parts;
    }

    // Callers rule out a count of 0, which would make count - 1 wrap around.
    void FailNumber(std::string_view name, size_t count) {
        Fail("there are {} of {}: write a number from 0 to {}", count, name, count - 1);
    }

    template <class... Args> void Fail(fmt::format_string<Args...> advice, Args&&... args) const {
        if (MayFail()) _where.Fail(advice, std::forward<Args>(args)...);
    }

    const Plan& _plan;
    Purpose _purpose;
    const Where& _where;
};

std::vector<Place> Find(const Plan& plan, const Statement& statement, Purpose purpose) {
    const Line& line = *statement.mention.line;
    Walk walk(plan, purpose, line.where);
    for (Node* origin : statement.origins) {
        // The origins of an object line are the objects themselves, so no step is followed from
        // them.
        walk.Go({origin}, origin->object.name, statement.kind == Line::Kind::Object ? Steps() : line.place);
    }
    return std::move(walk.found);
}

}  // namespace

// The first walk lets the lists grow, which may move what it has found before.
std::vector<Place> PlacesOf(const Plan& plan, const Statement& statement) {
    // Errors come up in this walk, hence the second can be a silent Look.
    Find(plan, statement, Purpose::Write);
    return Find(plan, statement, Purpose::Look);
}

std::vector<Place> PlacesSoFar(const Plan& plan, const Statement& statement) {
    return Find(plan, statement, Purpose::Look);
}

std::vector<Place> ObjectsAt(const Plan& plan, Node& top, std::string_view place, const Where& where) {
    if (place == ".") return {{&top}};
    Walk walk(plan, Purpose::FindObjects, where);
    walk.Go({&top}, top.object.name, ReadPlace(place, where));
    return std::move(walk.found);
}

std::vector<Place> ObjectsNear(const Plan& plan, Node& node, Node& top, std::string_view place, const Where& where) {
    if (place == ".") return {{&node}};
    const std::vector<Step> steps = ReadPlace(place, where);
    for (Node* from = &node; from && from != &top; from = from->parent) {
        Walk walk(plan, Purpose::TryObjects, where);
        // From an object called Row, `Row.Icon` is tried as `Icon`, and `Row` alone means that
        // object itself.
        const bool isItself = steps[0].name == from->object.name;
        walk.Go({from}, from->object.name, Steps(steps).subspan(isItself));
        if (!walk.found.empty()) return std::move(walk.found);
    }
    // Only this last try, from the top, reports a dead end.
    return ObjectsAt(plan, top, place, where);
}

Slot MainEventOf(const Node& node, const Where& where) {
    const std::vector<Slot> events = node.Events();
    std::vector<std::string_view> names;
    for (const Slot& event : events) {
        // onClick wins wherever it stands; otherwise the event must be the only one.
        if (event.field->name == "onClick" || events.size() == 1) return event;
        names.push_back(event.field->name);
    }
    if (events.empty()) where.Fail("{0} has no event: write {0} : Button", node.object.name);
    where.Fail("{0} has the events {1}: write {0}.{2} -> Action", node.object.name, Join(names, ", "), names[0]);
}

// An onClick of the component itself is what its OnClick raises, unless it is a button.
Slot OwnClickOf(const Holder& holder) {
    for (const Slot& event : holder.node.Events()) {
        if (event.field->name != "onClick") continue;
        if (event.holder != &holder || holder.component->Class().IsA(ButtonClass(holder.node.where))) return event;
    }
    return {};
}

}  // namespace detail::templates
