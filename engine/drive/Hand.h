#pragma once

#include <span>

#include "engine/objects/GameObject.h"

class World;

/// A script's finger. What a player could not touch is a DriveError.
struct Hand {
    static constexpr double kClick = 0.1;  // seconds, as people press

    /// Neither covered nor out of sight.
    static bool Reaches(const GameObject& object);
    static void Hold(World& world, const GameObject& object, double seconds = kClick);
    /// By so many units, y up. It rests before it lets go, so nothing is flung.
    static void Drag(World& world, const GameObject& object, Vector2 way);
    /// At a place in units from the left bottom, whatever lies there: for what stands in the world.
    static void Tap(World& world, Vector2 place);
    struct Way {
        Vector2 from, to;
    };
    /// Each by a finger of its own, all at once.
    static void Swipe(World& world, std::span<const Way> ways);

    /// Runs frames until all that was fed has been seen.
    static void Settle(World& world);
};
