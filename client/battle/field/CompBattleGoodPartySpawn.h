#pragma once

#include "engine/Component.h"

/// Puts the player's party on the field.
class CompBattleGoodPartySpawn : public Component {
public:
    static constexpr int32_t kWholeArea = -1;

    /// A point on the ground of this group's area.
    static Vector3 GetRandomPos(int32_t group);

    FIELDS(CompBattleGoodPartySpawn);
};
