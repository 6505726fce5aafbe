#pragma once

#include "engine/Component.h"

/// A circle on the ground, by which things touch.
class CompCollider : public Component {
public:
    Ref<GameObject> targetTransform;  // the point that it stands for
    float radius = 0;
    float convertedRadius = 0;  // metres in the world
    float innerRadius = 0.5f;   // the share of the radius at which a hit is shown

    /// Whether it can be touched where it is.
    virtual bool IsInValidArea() const { return true; }
    /// Takes its radius and place at once.
    virtual void ManualUpdate() {}

    FIELDS(CompCollider, targetTransform, radius, convertedRadius, innerRadius);
};

/// Moves with its target, grows with its object, and can be touched only within the view of the battle's camera.
class CompCollider_CameraPlane : public CompCollider {
public:
    bool IsInValidArea() const override { return _isInCamera; }
    void ManualUpdate() override;

    void OnEnable() override { _isInCamera = false; }
    void OnFrame() override { ManualUpdate(); }
    void OnDisable() override { _isInCamera = false; }

private:
    bool _isInCamera = false;

    FIELDS(CompCollider_CameraPlane);
};
