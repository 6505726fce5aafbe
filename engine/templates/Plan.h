#pragma once

#include <deque>
#include <unordered_map>

#include "engine/objects/Component.h"
#include "engine/templates/Classes.h"

namespace detail::templates {

struct Holder;
struct Node;

/// A field of one component or struct.
struct Slot {
    Holder* holder = nullptr;
    const Field* field = nullptr;

    explicit operator bool() const { return field; }
    void* Value() const;
    /// The element of a list, else the field itself.
    void* Value(size_t index) const;
};

/// What has fields on an object: one of its components, or the struct that the object stands for.
struct Holder {
    Node& node;
    const Record& record;
    Component* component = nullptr;
    Slot structIn;  // a struct is found anew each time, since its list moves while it grows
    size_t structIndex = 0;
    std::map<const Field*, std::vector<Node*>> taken;  // null for an element that a line sets

    /// Null for a struct that a line has taken out of its list.
    void* Memory() const;
};

/// What the plan knows of an object beyond what the object knows itself.
struct Node {
    GameObject& object;
    Node* parent;
    Where where;
    std::string unwrittenPlace;  // if no line speaks of it: "tabBar", as seen from the line `where`
    const GameObject* keeper;    // no field or click further up may have it
    const Field* madeFor = nullptr;
    std::vector<Holder*> holders;

    Slot FindField(std::string_view name) const;
    std::vector<Slot> Events() const;
};

/// A line that sets a value or wires an event, with all objects that it stands at.
struct Statement {
    Mention mention;
    Line::Kind kind;  // Object: the arrow behind one
    std::vector<Node*> origins;
};

/// An action called OnClick… that no line wires. Its buttons are objects, or what a line puts into a field.
struct Click {
    Holder* owner;
    const ComponentAction* action;
    std::vector<Node*> buttons;
    Slot field;
};

/// The tree of one template: which objects there are, which classes they have, and which field holds each. It makes
/// them as it goes, asleep, and collects the statements for later.
class Plan {
public:
    /// `top` is a new object without components. With `ownText`, the top line's name stands for that text.
    Plan(Texts& texts, GameObject& top, const Line& topLine, const Line* ownText);

    /// In the order in which they are carried out: the innermost text first, and each from top to bottom.
    const auto& Statements() const { return _statements; }
    std::span<const Click> Clicks() const { return _clicks; }

    Node& NodeOf(const GameObject& object) const { return *_targets.at(object.PresentLife().place).node; }
    struct Target {
        Node* node = nullptr;
        Component* component = nullptr;
    };
    /// Without a node for a Ref that is empty or leads out of the template.
    Target TargetOf(const AnyRef& ref) const;
    /// The object that stands for this struct, or null.
    Node* NodeOfStruct(const Record& record, const void* memory) const;

private:
    struct Said;

    // What is written (Plan.cpp)
    Node& NewNode(GameObject& object, Node* parent, const Where& where);
    void AddWritten(Outline outline, Node& parent);
    void Furnish(Node& node, Outline& outline, Classes& classes, Slot taker);
    void AddComponent(Node& node, const ComponentClass& componentClass, bool isEnabled);
    void Give(Node& node, Slot taker);
    void AddBelow(Node& node, Outline& outline);
    void Note(Mention mention, Line::Kind kind, Node& origin);

    // What is missing (Plan_Missing.cpp)
    void AddMissing();
    Said FindSaid() const;
    void CompleteField(Slot slot, const Said& said);
    void CompleteClicks(Holder& holder, const Said& said);
    Click PlanClick(Holder& holder, const ComponentAction& action, const Said& said);
    Node& AddUnwritten(std::string_view name, Node& parent, Slot taker);
    void MakeButton(Node& node);

    Texts& _texts;
    Uses _uses;
    std::deque<Node> _nodes;
    std::deque<Holder> _holders;
    std::unordered_map<uint32_t, Target> _targets;         // by the place of their life
    std::map<std::pair<int, int>, Statement> _statements;  // by the negative depth of their use, and their line
    std::vector<Click> _clicks;
};

bool IsList(const Type& type);
/// Whether a Ref lies in it, however deep. Those within a struct that has a ShortForm don't count.
bool HoldsRefs(const Type& type);
/// What one object is to a field of this type: a Ref, or a struct that holds Refs. Null if the field takes no objects.
const Type* TakenAs(const Type& type);

}  // namespace detail::templates
