#include <algorithm>
#include <cctype>
#include <set>

#include "engine/base/Log.h"
#include "engine/templates/Places.h"
#include "engine/templates/Plan.h"
#include "engine/templates/Wires.h"

namespace detail::templates {

/// What lines have spoken of, so that nothing is guessed for it.
struct Plan::Said {
    std::set<std::pair<const void*, const Type*>> values;
    std::set<std::pair<const Component*, const ComponentAction*>> actions;

    bool Has(Slot slot) const { return values.contains({slot.Value(), slot.field->type}); }
    bool HasElement(Slot slot, size_t index) const {
        return values.contains({slot.Value(index), slot.field->type->element});
    }
};

namespace {

constexpr std::string_view kClick = "OnClick", kButton = "Button";

bool IsSmall(unsigned char letter) { return std::islower(letter); }

bool IsClick(std::string_view action) {
    return action.starts_with(kClick) && (action == kClick || !IsSmall(action[kClick.size()]));
}

/// OnLeaveButtonClicked and the like are clicks as well, but nobody can tell of which button.
bool SoundsLikeClick(std::string_view action) { return !IsClick(action) && action.find("Click") != action.npos; }

/// OnClickLeave and OnClick_LeaveButton: leaveButton. OnClickPVPInfo: pvpInfoButton.
std::string ButtonNameOf(std::string_view action) {
    std::string name(action.substr(kClick.size()));
    if (name.starts_with('_')) name.erase(0, 1);
    if (!name.ends_with(kButton)) name += kButton;
    for (size_t i = 0; i == 0 || (!IsSmall(name[i]) && !IsSmall(name[i + 1])); ++i) {
        name[i] = char(std::tolower(static_cast<unsigned char>(name[i])));
    }
    return name;
}

template <class... Args>
[[noreturn]] void FailAt(const Node& node, fmt::format_string<Args...> advice, Args&&... args) {
    const std::string within = node.unwrittenPlace.empty() ? "" : "below " + node.unwrittenPlace + ", ";
    node.where.Fail("{}{}", within, fmt::format(advice, std::forward<Args>(args)...));
}

void CheckCanBeGuessed(Slot slot) {
    const Node& node = slot.holder->node;
    const std::string_view name = slot.field->name;
    const Type* one = TakenAs(*slot.field->type);
    if (!one) FailAt(node, "{0} is a list of lists: write {0} = a b | c d, or {0} = none", name);
    const RefTarget* target = one->target;
    if (target && !target->IsObject() && (!target->Class() || target->Class()->IsAbstract())) {
        FailAt(node, "the class of {0}, {1}, is {2}: write {0} : Class, or {0} = none", name,
               TypeName(*target->identity), target->Class() ? "abstract" : "an interface");
    }
    for (const Node* above = &node; above; above = above->parent) {
        if (above->madeFor != slot.field) continue;
        FailAt(*above->parent, "each {0} would have another {0} within it: write {0} = place, or {0} = none", name);
    }
}

/// The objects of this name that are the owner's to wire: no other class keeps them, and none nearer has the action.
void FindButtons(const Plan& plan, const GameObject& above, std::string_view name, Click& click) {
    for (const auto& child : above.OwnedChildren()) {
        Node& node = plan.NodeOf(*child);
        if (child->name == name && click.owner->node.object.IsWithin(*node.keeper) &&
            FindCallee(*child, click.action->name).component == click.owner->component) {
            click.buttons.push_back(&node);
        }
        FindButtons(plan, *child, name, click);
    }
}

}  // namespace

// In rounds, since a line may speak of a field of an object that is itself still missing.
void Plan::AddMissing() {
    size_t withFields = 0, withClicks = 0;
    while (withClicks < _holders.size()) {
        const Said said = FindSaid();
        const bool areFieldsDone = withFields == _holders.size();
        size_t& next = areFieldsDone ? withClicks : withFields;
        for (const size_t end = _holders.size(); next < end; ++next) {
            Holder& holder = _holders[next];
            if (areFieldsDone) {
                CompleteClicks(holder, said);
            } else {
                for (const Field& field : holder.record.fields) CompleteField({&holder, &field}, said);
            }
        }
    }
}

Plan::Said Plan::FindSaid() const {
    Said said;
    const auto noteCallee = [&](const Node& source, std::string_view action) {
        const Callee callee = FindCallee(source.object, action);
        said.actions.insert({callee.component, callee.action});
    };
    for (const auto& [order, statement] : _statements) {
        const Line& line = *statement.mention.line;
        const std::vector<Place> places = PlacesSoFar(*this, statement);
        for (const Place& place : places) {
            if (statement.kind != Line::Kind::Value) {
                noteCallee(*place.node, line.action);
            } else if (place.action) {
                said.actions.insert({place.component, place.action});
            } else {
                said.values.insert({place.value, place.type});
            }
        }
        if (!places.empty() || line.action.empty()) continue;
        for (const Node* origin : statement.origins) noteCallee(*origin, line.action);
    }
    return said;
}

void Plan::CompleteField(Slot slot, const Said& said) {
    const std::string_view name = slot.field->name;
    const Type* type = slot.field->type;
    Node& node = slot.holder->node;
    if (!HoldsRefs(*type) || slot.field->isHidden || said.Has(slot)) return;

    const std::vector<Node*>& taken = slot.holder->taken[slot.field];
    size_t count = IsList(*type) ? type->count(slot.Value()) : 1;
    if (taken.size() > count) {
        taken[count]->where.Fail(
            "{} objects are called {}, but the field holds {}: rename the others, or write {} = place", taken.size(),
            name, count, name);
    }
    if (count == 0) {
        for (const Line* line : _texts.BeginningsOf(name)) count = line->count.value_or(count);
        if (count == 0 && TakenAs(*type))
            FailAt(node, "{0} is a list without objects: write {0} x3, or {0} = none", name);
        CheckCanBeGuessed(slot);
    }
    while (taken.size() < count) {
        const bool isThere = IsList(*type) && taken.size() < type->count(slot.Value());
        if (isThere && said.HasElement(slot, taken.size())) {
            slot.holder->taken[slot.field].push_back(nullptr);
        } else {
            CheckCanBeGuessed(slot);
            AddUnwritten(name, node, slot);
        }
    }
}

void Plan::CompleteClicks(Holder& holder, const Said& said) {
    if (!holder.component) return;
    for (const ComponentClass* one = &holder.component->Class(); one; one = one->Base()) {
        for (const ComponentAction& action : one->OwnActions()) {
            if (said.actions.contains({holder.component, &action})) continue;
            if (FindCallee(holder.node.object, action.name) != Callee{holder.component, &action}) continue;
            if (SoundsLikeClick(action.name)) {
                const Where& where = holder.node.where;
                Log::Error(fmt::format("{}:{}: nothing calls {}: write name -> {}, or {} = none", where.file,
                                       where.line, action.name, action.name, action.name));
            }
            if (!IsClick(action.name)) continue;
            if (!action.parameters.empty()) {
                FailAt(holder.node,
                       "{0} has parameters, so a line must wire it: write name -> {0} values, or {0} = none",
                       action.name);
            }
            _clicks.push_back(PlanClick(holder, action, said));
        }
    }
}

Click Plan::PlanClick(Holder& holder, const ComponentAction& action, const Said& said) {
    Node& node = holder.node;
    Click click{&holder, &action};
    if (action.name == kClick) {
        click.buttons = {&node};
        if (!OwnClickOf(holder)) MakeButton(node);
        return click;
    }
    const std::string name = ButtonNameOf(action.name);
    if (const Slot slot{&holder, holder.record.Find(name)}; slot && slot.field->type->target && said.Has(slot)) {
        click.field = slot;
        return click;
    }
    FindButtons(*this, node.object, name, click);
    if (click.buttons.empty()) click.buttons = {&AddUnwritten(name, node, {})};
    for (Node* button : click.buttons) {
        if (button->Events().empty()) MakeButton(*button);
    }
    return click;
}

Node& Plan::AddUnwritten(std::string_view name, Node& parent, Slot taker) {
    Node& node = NewNode(*GameObject::Create(std::string(name), parent.object), &parent, parent.where);
    node.unwrittenPlace = parent.unwrittenPlace + (parent.unwrittenPlace.empty() ? "" : ".") + node.object.name;
    node.keeper = &parent.object;
    node.madeFor = taker.field;

    Outline outline{node.object.name};
    const std::vector<const Line*> beginnings = _texts.BeginningsOf(name);
    for (auto line = beginnings.rbegin(); line != beginnings.rend(); ++line) {
        outline.BeginAs(**line, _uses.Add(node.object));
    }
    Classes classes(node.object, outline, _texts, _uses);
    if (!taker && !classes.HasEvents()) classes.Require(ButtonClass(node.where), node.where);
    Furnish(node, outline, classes, taker);
    return node;
}

void Plan::MakeButton(Node& node) { AddComponent(node, ButtonClass(node.where), true); }

}  // namespace detail::templates
