#pragma once

#include "engine/motion/Playing.h"
#include "engine/view/Visual.h"

// The effects of fx/effects.txt. Their event is "first", when the first particle has ended or reached the goal; their
// end comes with the last. One that nobody has made takes 0.3 seconds, and tells both.

struct EffectLook {
    float scale = 1, speed = 1;
    Ref<GameObject> goal;  // of particles that gather; it may lie on a canvas while the effect is in the world
    Vector3 offset;        // from the object: metres in the world, units on a canvas
    int32_t order = 20;
};

/// Needs no object and no pool of yours. It stays where `at` is now, on its layer or over its canvas, and plays to its
/// end whatever becomes of that.
Playing ShowEffect(std::string_view effect, Ref<GameObject> at, EffectLook look = {});

/// An effect that belongs to an object: it moves and grows with that, and ends when that is hidden.
class Effect : public Component, public Visual {
public:
    Effect() { order = EffectLook().order; }

    std::string effect;
    bool playsOnEnable = true;
    bool repeats = false;  // until it is stopped
    float speed = 1;
    float lengthScale = 1;  // stretches each particle along its own width: for beams
    Pace pace = Pace::ByPlace;
    Ref<GameObject> goal;

    /// From its beginning. Empty while it does not run.
    Playing Play();
    Playing Now() const { return _now; }
    /// Where the particle is that arrives first, for an icon that rides on it: a place as Object().Position() is one.
    Vector3 Rider() const;
    /// The places of the particles that live now, likewise.
    void ReadParticles(std::vector<Vector3>& places) const;
    /// Puts those that were just read elsewhere. They go on from there with their own motion.
    void MoveParticles(std::span<const Vector3> places);

    void OnEnable() override;
    void OnDisable() override { _now.Stop(); }
    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

private:
    struct Plane;

    /// Empty unless particles of this round have been moved.
    std::span<const Vector3> Shifts() const;

    Playing _now;
    std::vector<Vector3> _shifts;  // of each particle from where it would be, in the world
    float _shiftedAt = 0;          // second of the round

    FIELDS(Effect, effect, playsOnEnable, repeats, speed, lengthScale, pace, goal, order, color);
};
