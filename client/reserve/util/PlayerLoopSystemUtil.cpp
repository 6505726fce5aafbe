/*
 * Searches a tree of loop systems by type, and changes it in place, prints it or reports where a
 * system was found. The inserting methods stop at the first match, so they change one place and
 * return true, or return false and leave the tree as it was.
 */
#include "client/reserve/util/PlayerLoopSystemUtil.h"

#include <algorithm>

namespace {

bool InsertBeside(PlayerLoopSystem& origin, const PlayerLoopSystem& newSystem, const std::type_info& target,
                  int32_t offset) {
    auto& systems = origin.subSystemList;
    // Direct children are tried before deeper levels. The root itself is not matched, as it has no
    // list to insert beside it.
    const auto match = std::ranges::find_if(systems, [&](const auto& system) { return system.Is(target); });
    if (match == systems.end())
        return std::ranges::any_of(systems,
                                   [&](auto& system) { return InsertBeside(system, newSystem, target, offset); });
    // Offset 1 on the last child gives end(), which is a valid place to insert.
    systems.insert(match + offset, newSystem);
    return true;
}

}  // namespace

bool PlayerLoopSystemUtil::InsertBefore(PlayerLoopSystem& origin, const PlayerLoopSystem& newSystem,
                                        const std::type_info& target) {
    return InsertBeside(origin, newSystem, target, 0);
}

bool PlayerLoopSystemUtil::InsertAfter(PlayerLoopSystem& origin, const PlayerLoopSystem& newSystem,
                                       const std::type_info& target) {
    return InsertBeside(origin, newSystem, target, 1);
}

bool PlayerLoopSystemUtil::AddToPlayerLoop(const Callback<>& function, const std::type_info& ownerType,
                                           PlayerLoopSystem& playerLoop, const std::type_info& playerLoopSystemType,
                                           AddMode addMode) {
    auto& systems = playerLoop.subSystemList;
    if (playerLoop.Is(playerLoopSystemType)) {
        // The new system goes inside the matched one, as its last or first child, not beside it.
        systems.insert(addMode == AddMode::End ? systems.end() : systems.begin(),
                       {.type = &ownerType, .updateDelegate = function});
        return true;
    }
    return std::ranges::any_of(systems, [&](PlayerLoopSystem& system) {
        return AddToPlayerLoop(function, ownerType, system, playerLoopSystemType, addMode);
    });
}

void PlayerLoopSystemUtil::RecursivePlayerLoopPrint(const PlayerLoopSystem& system, std::string& text, int32_t depth) {
    if (depth == 0) {
        text += "ROOT NODE\n";
    } else if (system.type) {
        // A system without a type prints no line, but its children still do, at their own depth.
        text.append(depth, '\t').append(TypeName(*system.type)).push_back('\n');
    }
    for (const PlayerLoopSystem& below : system.subSystemList) RecursivePlayerLoopPrint(below, text, depth + 1);
}

PlayerLoopSystemUtil::Found PlayerLoopSystemUtil::Find(const PlayerLoopSystem& system, const std::type_info& type) {
    if (system.Is(type)) return {&system};
    for (int32_t i = 0; i < std::ssize(system.subSystemList); ++i) {
        const PlayerLoopSystem& below = system.subSystemList[i];
        // Each level on the way up replaces the second and third values, so they end as the child
        // of the searched root that leads to the match, and its index. With A at index 2 and B
        // inside A, finding B gives B, A and 2.
        if (const Found found = Find(below, type)) return {found.system, &below, i};
    }
    return {};
}
