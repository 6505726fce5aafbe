/*
 * Finds shown objects by path, reads their fields as text and prints the tree. Paths are split at
 * slashes and matched from the last step upwards, so they may begin at any depth. Siblings of one
 * name are told apart by a number, as in "row[1]". Where exactly one object or value is needed,
 * anything else throws a DriveError.
 */
#include "engine/drive/Shown.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/drive/Drive.h"
#include "engine/objects/ObjectTree.h"
#include "engine/values/Strings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/HasRows.h"

namespace {

GameObject& Above(const GameObject& object) { return object.Parent() ? *object.Parent() : ObjectTree::Top(); }

/// How many of its name come before it.
ptrdiff_t NumberOf(const GameObject& object) {
    const auto siblings = Above(object).OwnedChildren();
    const Ref<HasRows> list = Above(object).GetComponent<HasRows>();
    const int32_t item = list ? list->IndexOf(object) : -1;
    // Negative without a list and for what is no row of it: then the order among siblings counts.
    // Rows are counted by item instead, since their order in the tree may differ: with items 4, 2
    // and 3 of one name, item 3 is number 1.
    if (item < 0)
        return std::ranges::count(siblings.first(size_t(object.SiblingIndex())), object.name, &GameObject::name);
    return std::ranges::count_if(siblings, [&](const auto& row) {
        const int32_t its = list->IndexOf(*row);
        return row->name == object.name && its >= 0 && its < item;
    });
}

// A bare name fits all siblings of that name; with a number, counted from 0, only one.
bool IsCalled(const GameObject& object, std::string_view step) {
    if (!step.starts_with(object.name)) return false;
    if (step.size() == object.name.size()) return true;
    return step.substr(object.name.size()) == fmt::format("[{}]", NumberOf(object));
}

// Climbs one parent for each step, so "Shop/buy" fits "Canvas/Shop/buy". Running out of parents
// before steps is a miss.
bool EndsWith(const GameObject* object, std::span<const std::string_view> steps) {
    if (steps.empty()) return true;
    return object && IsCalled(*object, steps.back()) && EndsWith(object->Parent().Get(), steps.first(steps.size() - 1));
}

void Collect(const GameObject& parent, std::span<const std::string_view> steps, std::vector<Ref<GameObject>>& found) {
    for (const auto& child : parent.OwnedChildren()) {
        if (!child->IsActiveInHierarchy()) continue;
        if (EndsWith(child.get(), steps)) found.emplace_back(*child);
        Collect(*child, steps, found);
    }
}

// For "style.size" it finds the field style, then calls itself with "size" and the address of that
// inner record. A path that stops at a record, or goes on past a plain value, gives nothing.
std::optional<std::string> Printed(const Record& record, const void* holder, std::string_view path) {
    const std::string_view name = path.substr(0, path.find('.'));
    const Field* field = record.Find(name);
    if (!field) return std::nullopt;
    if (name == path)
        return field->type->IsLeaf() ? std::optional(PrintValue(*field->type, field->In(holder))) : std::nullopt;
    if (field->type->kind != Type::Kind::Record) return std::nullopt;
    return Printed(field->type->record(), field->In(holder), path.substr(name.size() + 1));
}

// The first component that has the field wins.
std::optional<std::string> FindValue(const GameObject& object, std::string_view field) {
    for (const auto& component : object.OwnedComponents()) {
        if (auto value = Printed(component->Class().Fields(), component.get(), field)) return value;
    }
    return std::nullopt;
}

void AppendTree(const GameObject& parent, size_t depth, std::string& tree);

void AppendLine(const GameObject& object, size_t depth, std::string& tree) {
    tree.append(2 * depth, ' ').append(object.name);
    for (std::string_view before = " : "; const auto& component : object.OwnedComponents()) {
        tree.append(std::exchange(before, ", ")).append(component->Class().Name());
    }
    const Ref<Button> button = object.GetComponent<Button>();
    // Line breaks are written as \n, which keeps each object on one line.
    for (const std::string& words : {FindValue(object, "text").value_or(""), button ? button->ShownCaption() : ""}) {
        if (!words.empty()) tree += fmt::format(" \"{}\"", ReplaceAll(words, "\n", "\\n"));
    }
    // A hidden object is listed, but nothing below it.
    tree += object.IsActive() ? "\n" : " hidden\n";
    if (object.IsActive()) AppendTree(object, depth + 1, tree);
}

void AppendTree(const GameObject& parent, size_t depth, std::string& tree) {
    for (const auto& child : parent.OwnedChildren()) AppendLine(*child, depth, tree);
}

}  // namespace

std::vector<Ref<GameObject>> AllShownAt(std::string_view path) {
    std::vector<Ref<GameObject>> found;
    Collect(ObjectTree::Top(), Split(path, "/"), found);
    return found;
}

// Several matches throw as well, so a script can't act on the wrong one by chance.
Ref<GameObject> ShownAt(std::string_view path) {
    const std::vector<Ref<GameObject>> found = AllShownAt(path);
    if (found.empty()) throw DriveError(fmt::format("{} is not shown", path));
    if (found.size() == 1) return found[0];
    throw DriveError(
        fmt::format("{} means {} objects, such as {} and {}", path, found.size(), found[0]->Path(), found[1]->Path()));
}

std::string ValueOf(const GameObject& object, std::string_view field) {
    if (auto value = FindValue(object, field)) return *value;
    throw DriveError(fmt::format("{} has no value {}", object.Path(), field));
}

// The top gets no line of its own: its children begin at depth 0.
std::string TreeOf(const GameObject& object) {
    std::string tree;
    &object == &ObjectTree::Top() ? AppendTree(object, 0, tree) : AppendLine(object, 0, tree);
    return tree;
}
