#pragma once

#include <cstdint>

/// The order of a battle's frame: the numbers for the COMPONENT lines of its classes. Fingers are read before all of
/// them (-100). The clips of figures, with their events, go on after every OnFrame, so what they start acts in the next
/// frame. OnLateFrame runs in the same order.
struct BattleOrder {
    static constexpr int kMode = -90;  // the controller
    static constexpr int kActors = -80, kAttackLoops = -70;
    static constexpr int kShots = -60, kBullets = -59, kSatellites = -58;
    static constexpr int kSlots = -50, kWeapons = -49;  // shots that are born here do not move yet
    static constexpr int kHitTargets = -40, kCollision = -30;
    static constexpr int kSkills = -20;
    // The interface and everything else: 0
};

/// The order in which listeners hear the controller's events.
struct BattleEventOrder {
    static constexpr int32_t kController = -1000, kCamera = -10, kField = 0, kFieldHelpers = 100, kInterface = 1000,
                             kChat = 10'000, kMessages = 100'000, kLast = INT32_MAX;
};
