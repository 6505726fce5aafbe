#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/Callback.h"

/// One step of a frame, with the steps that it consists of.
struct PlayerLoopSystem {
    const std::type_info* type = nullptr;  // names it; the root has none
    std::vector<PlayerLoopSystem> subSystemList;
    Callback<> updateDelegate;

    bool Is(const std::type_info& other) const { return type && *type == other; }
};

/// Edits and prints trees of such steps. It is held ready but idle: the engine's frame runs no such tree.
struct PlayerLoopSystemUtil {
    enum class AddMode { Beginning, End };

    /// Points into the tree that was searched.
    struct Found {
        const PlayerLoopSystem* system = nullptr;
        const PlayerLoopSystem* parent = nullptr;  // the direct sub-system that is the match or holds it
        int32_t index = -1;                        // of that one; -1 when the root is the match

        explicit operator bool() const { return system; }
    };

    static inline Callback<> postUILayoutUpdateAction;

    // Places in the start and in the frame.
    static void Init() {}
    static void PostUILayoutUpdate() { postUILayoutUpdateAction(); }
    static void PreFixedUpdate() {}
    static void PostFixedUpdate() {}

    // Beside the first of that type, where direct sub-systems come before deeper ones. False when there is none.
    static bool InsertBefore(PlayerLoopSystem& origin, const PlayerLoopSystem& newSystem, const std::type_info& target);
    static bool InsertAfter(PlayerLoopSystem& origin, const PlayerLoopSystem& newSystem, const std::type_info& target);
    /// Below the first of that type, depth first. False when there is none.
    static bool AddToPlayerLoop(const Callback<>& function, const std::type_info& ownerType,
                                PlayerLoopSystem& playerLoop, const std::type_info& playerLoopSystemType,
                                AddMode addMode);

    /// Appends a line for each system, indented by its depth.
    static void RecursivePlayerLoopPrint(const PlayerLoopSystem& system, std::string& text, int32_t depth);

    /// Depth first.
    static Found Find(const PlayerLoopSystem& system, const std::type_info& type);
    template <class T> static Found Find(const PlayerLoopSystem& system) { return Find(system, typeid(T)); }
};
