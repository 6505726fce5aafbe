/*
 * Turns a line and the texts it draws on into real game objects, and keeps what was said of them
 * as statements. The constructor starts at the top; Furnish gives an object its components, hands
 * it to a field above that takes it, then AddBelow notes the other lines and makes the children
 * through AddWritten, which calls Furnish again. Holders tell where fields lie in memory, and
 * _targets leads from a reference back to its node. Nodes, holders and uses are kept by address,
 * so their containers must not move them.
 */
#include "engine/templates/Plan.h"

#include <algorithm>

#include "engine/templates/ShortForm.h"

namespace detail::templates {

namespace {

using Kind = Type::Kind;

bool HoldsRefs(const Type& type, std::vector<const Type*>& seen) {
    if (IsList(type)) return HoldsRefs(*type.element, seen);
    if (type.kind != Kind::Record) return type.kind == Kind::Reference;
    // A type seen before adds nothing: if it held a reference, the search would already have
    // ended. This also stops types that contain themselves.
    if (ShortForm::ReaderOf(type) || std::ranges::count(seen, &type) > 0) return false;
    seen.push_back(&type);
    return std::ranges::any_of(type.record().fields, [&](const Field& field) { return HoldsRefs(*field.type, seen); });
}

/// The nearest field above that has the object's name, within the text that the object comes from.
Slot FindTaker(const Node& node) {
    for (const Node* above = node.parent; above; above = above->parent) {
        for (Holder* holder : above->holders) {
            const Field* field = holder->record.Find(node.object.name);
            if (field && TakenAs(*field->type)) return {holder, field};
        }
        if (&above->object == node.keeper) break;
    }
    return {};
}

/// A name like `onChange` is an event even where there is none, so that a slip is an error and no button.
bool IsEventOf(const Node& node, const Outline& outline) {
    const auto mayBeEvent = [](const Mention& mention) { return mention.line->MayBeEvent(); };
    if (!std::ranges::all_of(outline.mentions, mayBeEvent)) return false;
    const std::string& name = outline.name;
    if (const Slot slot = node.FindField(name)) return slot.field->type->kind == Kind::Event;
    return name.size() > 2 && name.starts_with("on") && name[2] >= 'A' && name[2] <= 'Z';
}

AnyRef RefTo(const Node& node, const RefTarget& target) {
    if (target.IsObject()) return {&node.object, node.object.PresentLife()};
    // The life is the component's own, because TargetOf finds nodes by its place.
    if (const auto [cast, component] = node.object.FindOwn(target); cast) return {cast, component->PresentLife()};
    node.where.Fail("{0} is no {1}: write {0} : Class, with a class that is one", node.object.name,
                    TypeName(*target.identity));
}

}  // namespace

bool IsList(const Type& type) { return type.kind == Kind::List || type.kind == Kind::Optional; }

bool HoldsRefs(const Type& type) {
    std::vector<const Type*> seen;
    return HoldsRefs(type, seen);
}

// A list gives its element type and another type itself; a list of lists, or a type without
// references, gives null.
const Type* TakenAs(const Type& type) {
    const Type& one = IsList(type) ? *type.element : type;
    return !IsList(one) && HoldsRefs(one) ? &one : nullptr;
}

void* Slot::Value() const { return field->In(holder->Memory()); }

void* Slot::Value(size_t index) const { return IsList(*field->type) ? field->type->at(Value(), index) : Value(); }

// Works the address out anew each time, since a list that grows may move its elements. With index
// 2 and a count of 2 there is no such struct, and the result is null.
void* Holder::Memory() const {
    if (component) return component;
    const Type& type = *structIn.field->type;
    const bool isThere = structIn.holder->Memory() && (!IsList(type) || structIndex < type.count(structIn.Value()));
    return isThere ? structIn.Value(structIndex) : nullptr;
}

Slot Node::FindField(std::string_view name) const {
    for (Holder* holder : holders) {
        if (const Field* field = holder->record.Find(name); field && holder->Memory()) return {holder, field};
    }
    return {};
}

std::vector<Slot> Node::Events() const {
    std::vector<Slot> events;
    for (Holder* holder : holders) {
        for (const Field& field : holder->record.fields) {
            if (field.type->kind == Kind::Event && holder->Memory()) events.push_back({holder, &field});
        }
    }
    return events;
}

Plan::Plan(Texts& texts, GameObject& top, const Line& topLine, const Line* ownText) : _texts(texts) {
    Outline outline = Outline::Of(topLine, _uses.Add(top));
    Node& node = NewNode(top, nullptr, topLine.where);
    Classes classes(top, outline, _texts, _uses);
    if (ownText) classes.AddText(*ownText);
    Furnish(node, outline, classes, {});
    // By now the whole written tree exists, as Furnish returns only after all below it is made.
    AddMissing();
}

Plan::Target Plan::TargetOf(const AnyRef& ref) const {
    const auto found = _targets.find(ref.life.place);
    return ref.life.GoesOn() && found != _targets.end() ? found->second : Target();
}

Node* Plan::NodeOfStruct(const Record& record, const void* memory) const {
    for (const Holder& holder : _holders) {
        // The address alone would not do: a struct and its first field can share one.
        if (&holder.record == &record && holder.Memory() == memory) return &holder.node;
    }
    return nullptr;
}

Node& Plan::NewNode(GameObject& object, Node* parent, const Where& where) {
    size_t depth = 0;
    for (const Node* above = parent; above; above = above->parent) ++depth;
    // The top has depth 0, so 100 levels below it are allowed. This ends a text that contains
    // itself.
    if (depth > kMostDepth) where.Fail("{} lies within itself without end: refer to its text by @Name", object.name);
    if (_nodes.size() == kMostObjects) where.Fail("a template has at most {} objects", kMostObjects);

    Node& node = _nodes.emplace_back(Node{.object = object, .parent = parent, .where = where, .keeper = &object});
    _targets[object.PresentLife().place] = {&node};
    return node;
}

void Plan::AddWritten(Outline outline, Node& parent) {
    const auto [line, use] = outline.mentions.front();
    Node& node = NewNode(*GameObject::Create(outline.name, parent.object), &parent, line->where);
    // Has to be set before FindTaker, which searches no higher than the keeper.
    node.keeper = use->top;
    Classes classes(node.object, outline, _texts, _uses);
    Furnish(node, outline, classes, FindTaker(node));
}

void Plan::Furnish(Node& node, Outline& outline, Classes& classes, Slot taker) {
    const RefTarget* wanted = taker ? TakenAs(*taker.field->type)->target : nullptr;
    // The class that the field wants comes before the test for events, so a button is required
    // only if that class brings none either.
    if (wanted && wanted->Class() && !wanted->Class()->IsAbstract()) classes.Require(*wanted->Class(), node.where);
    const auto hasArrow = [](const Mention& mention) { return !mention.line->action.empty(); };
    if (std::ranges::any_of(outline.mentions, hasArrow) && !classes.HasEvents()) {
        classes.Require(ButtonClass(node.where), node.where);
    }
    for (const auto& [one, where, isOff] : classes.All()) {
        if (one->IsAbstract()) where->Fail("{} is abstract: write one of its subclasses", one->Name());
        AddComponent(node, *one, !isOff);
    }
    // After the components, as RefTo looks for one of them, and before AddBelow, as the children
    // may be taken by fields of a struct given here.
    if (taker) Give(node, taker);

    // What it lacks is blamed on the text of its class, if it has one.
    if (!outline.mentions.empty() && outline.mentions[0].line->where.file != kNamesFile) {
        node.where = outline.mentions[0].line->where;
        node.unwrittenPlace.clear();
    }
    AddBelow(node, outline);
}

void Plan::AddComponent(Node& node, const ComponentClass& componentClass, bool isEnabled) {
    Component& component = *node.object.AddComponent(componentClass);
    component.SetEnabled(isEnabled);
    node.holders.push_back(&_holders.emplace_back(Holder{node, componentClass.Fields(), &component}));
    _targets[component.PresentLife().place] = {&node, &component};
}

void Plan::Give(Node& node, Slot taker) {
    // Structs can lie within structs; the climb ends at the component that holds them all.
    const Holder* owner = taker.holder;
    while (!owner->component) owner = owner->structIn.holder;
    node.keeper = &owner->node.object;

    const Type& type = *taker.field->type;
    std::vector<Node*>& taken = taker.holder->taken[taker.field];
    // The third object for a field gets index 2. A list of 2 then grows to 3, while a longer one
    // keeps its length and has its element 2 used.
    const size_t index = taken.size();
    taken.push_back(&node);
    if (IsList(type) && index == type.count(taker.Value())) type.resize(taker.Value(), index + 1);
    if (index >= (IsList(type) ? type.count(taker.Value()) : 1)) return;  // an error, unless a line says which it holds

    const Type& one = *TakenAs(type);
    if (one.kind == Kind::Reference) {
        *static_cast<AnyRef*>(taker.Value(index)) = RefTo(node, *one.target);
    } else {
        // In front, so that FindField meets the struct's fields before those of the components.
        node.holders.insert(node.holders.begin(), &_holders.emplace_back(Holder{node, one.record(), {}, taker, index}));
    }
}

void Plan::AddBelow(Node& node, Outline& outline) {
    for (const auto& [line, use] : outline.mentions) {
        // Mentions run from the innermost out, so the outermost that says it is set last and
        // counts.
        if (line->isShown) node.object.SetActive(*line->isShown);
        if (!line->action.empty()) Note({line, use}, Line::Kind::Object, node);
        for (const Line& below : line->below) {
            if (below.kind != Line::Kind::Object) Note({&below, use}, below.kind, node);
        }
    }
    for (Outline& child : outline.children) {
        if (IsEventOf(node, child)) {
            for (const Mention& mention : child.mentions) Note(mention, Line::Kind::Event, node);
        } else {
            AddWritten(std::move(child), node);
        }
    }
}

void Plan::Note(Mention mention, Line::Kind kind, Node& origin) {
    const std::pair order(-mention.use->depth, mention.line->where.line);
    // A line that speaks of several objects stays one statement and collects them as origins.
    std::vector<Node*>& origins = _statements.try_emplace(order, Statement{mention, kind}).first->second.origins;
    if (origins.empty() || origins.back() != &origin) origins.push_back(&origin);
}

}  // namespace detail::templates
