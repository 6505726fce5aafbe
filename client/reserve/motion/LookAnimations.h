#pragma once

#include "client/game/motion/JPlayableMono.h"

class Effect;
class Textured;

/// Scrolls the picture of a sprite or cord evenly, whatever its pause tags.
class JMaterial_UVAnimation : public JPlayableMono {
public:
    Ref<Textured> targetRenderer;              // without one: the first at its object or below
    float scrollXSpeed = 0, scrollYSpeed = 0;  // pictures a second
    float offsetX = 0, offsetY = 0;

    void OnStart() override;
    void OnFrame() override;

    FIELDS(JMaterial_UVAnimation, targetRenderer, scrollXSpeed, scrollYSpeed, offsetX, offsetY);
};

/// Pulls the particles of its object's effect, in game time. Arcs go about the world's origin.
class JParticleAttractor : public Component {
public:
    enum class MoveType {
        Linear,     // by `speed` times the way that is left, a second
        Move,       // evenly
        Self,       // each after the next, on an arc
        Spherical,  // as Linear, on an arc
    };

    Ref<GameObject> target;  // without one nothing is pulled
    float speed = 5;
    MoveType moveType = MoveType::Linear;

    void OnStart() override;
    void OnFrame() override;

private:
    Vector3 Pulled(size_t index, Vector3 goal, float step) const;

    Ref<Effect> _effect;
    std::vector<Vector3> _particles;

    FIELDS(JParticleAttractor, target, speed, moveType);
};
NAMES(JParticleAttractor::MoveType, Linear, Move, Self, Spherical);
