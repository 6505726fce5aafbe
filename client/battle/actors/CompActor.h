#pragma once

/// The component of every combatant.
class CompActor {
public:
    /// The size of all actors in this battle.
    static float BASIC_SCALE();
};
