/*
 * Keeps the registry of component classes, by name and in the order in which their hooks run, and
 * answers questions that follow the chain of bases. Classes register during static initialisation,
 * in no fixed order between sources, so bases and the merged field list are looked up only when
 * asked for.
 */
#include "engine/objects/ComponentClass.h"

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

#include <fmt/core.h>

#include "engine/base/Log.h"

namespace {

struct Classes {
    std::vector<const ComponentClass*> inOrder;
    std::unordered_map<std::string_view, const ComponentClass*> byName;
};

// A local static is made at the first call, so it is ready for whichever class registers first.
Classes& TheClasses() {
    [[clang::no_destroy]] static Classes classes;
    return classes;
}

/// What templates can say of every object. A field of such a name would hide it.
constexpr std::string_view kObjectValues[] = {"position", "rotation", "scale",  "layer", "tag",  "at",
                                              "middle",   "anchors",  "offset", "size",  "pivot"};

/// Classes register before main, where nobody could catch an error.
[[noreturn]] void Refuse(std::string_view className, std::string_view why) {
    Log::Write(LogType::Assert, fmt::format("COMPONENT({}): {}", className, why));
    std::abort();
}

}  // namespace

void ComponentClass::Register() {
    for (const std::string_view name : kObjectValues) {
        if (_own.Find(name)) Refuse(Name(), fmt::format("the field {} would hide the object's own {}", name, name));
    }
    auto& [inOrder, byName] = TheClasses();
    if (!byName.emplace(Name(), this).second) Refuse(Name(), "there is another class of this name");
    // Counts in order of registration and stays as it is, unlike the position in `inOrder`, which
    // later insertions shift.
    _index = uint32_t(inOrder.size());
    // Equal orders go by name, so that a frame is the same however the program was linked.
    const auto rank = [](const ComponentClass* one) { return std::pair(one->_order, one->Name()); };
    // With (0, A), (0, C) and (5, B) present, a new (0, B) lands between A and C.
    inOrder.insert(std::ranges::upper_bound(inOrder, rank(this), {}, rank), this);
}

const ComponentClass& ComponentClass::Registered(const ComponentClass* registered, const std::type_info& identity) {
    if (!registered) throw std::logic_error(TypeName(identity) + " has no COMPONENT line");
    return *registered;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const auto found = TheClasses().byName.find(name);
    return found == TheClasses().byName.end() ? nullptr : found->second;
}

std::span<const ComponentClass* const> ComponentClass::All() { return TheClasses().inOrder; }

// `_base` points to the slot that the base's constructor fills; while that is empty, Registered
// throws.
const ComponentClass* ComponentClass::Base() const { return _base ? &Registered(*_base, *_baseIdentity) : nullptr; }

bool ComponentClass::IsA(const ComponentClass& other) const { return this == &other || (Base() && Base()->IsA(other)); }

const Record& ComponentClass::Fields() const {
    // Built once and then kept. If a base has not registered, Base() throws before anything is
    // stored, so a later call can still succeed.
    if (!_all) {
        Record all{.name = Name()};
        if (Base()) all.Add(Base()->Fields().fields, 0);
        all.Add(_own.fields, 0);
        _all = std::move(all);
    }
    return *_all;
}

const ComponentAction* ComponentClass::FindAction(std::string_view name) const {
    // Its own actions come first, so one here hides a base's action of the same name.
    const auto found = std::ranges::find(_actions, name, &ComponentAction::name);
    if (found != _actions.end()) return &*found;
    return Base() ? Base()->FindAction(name) : nullptr;
}
