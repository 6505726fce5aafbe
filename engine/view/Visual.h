#pragma once

#include <memory>

#include "engine/draw/Drawable.h"
#include "engine/objects/Component.h"
#include "engine/view/Sight.h"

class Camera;
class Overlay;

/// What several visuals share: who changes it changes them all.
struct Material {
    Color color;  // multiplied with their own
};

/// Derive a component from it, too, and cameras show it; below a canvas, the canvas does. It faces whoever sees it, and
/// `pixelsPerUnit` is negative once its object turns the camera's right around, by a half turn or a negative scale.
class Visual : public Drawable {
public:
    Visual();
    Visual(const Visual&) = delete;
    ~Visual() override;

    int32_t order = 0;                         // later ones over earlier ones; equal ones by their distance
    Color color;                               // is part of the tint that it is drawn with
    std::shared_ptr<const Material> material;  // none: its own colour alone

    /// Below all of the same order.
    virtual void OnDrawGround(Vector2 /*origin*/, float /*pixelsPerUnit*/, Rgba /*tint*/) {}

    /// For a canvas: one of its objects, with ground and colour.
    void DrawFlat(Vector2 origin, float pixelsPerUnit, Rgba tint);
    /// For a canvas: those that stand on it without being one of its objects.
    static void DrawGuestsOf(const Overlay& overlay);

    /// Pictures are made at sizes that differ by a fifth: the first such that is no smaller.
    static float SizeStep(float size);

protected:
    struct Stand {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale = Vector3::kOne;
        int32_t layer = 0;
        const Overlay* host = nullptr;  // of a guest

        static Stand Of(const GameObject& object);
        float Size() const { return std::abs(scale.y); }
        bool IsMirroredFor(const Sight& sight) const;
        float PixelsPerUnitFor(const Sight& sight) const;
    };

    /// None while no camera shall show it. For what is no component.
    virtual std::optional<Stand> Stands();
    /// Among those of the same order, further ones are drawn first. None: it is out of this camera's range.
    virtual std::optional<float> Depth(float distance, const Camera& camera) const;
    /// While it is drawn: by whom.
    Sight Seen();

private:
    friend class Camera;
    struct Shown;
    struct Ranked;
    struct Standing;

    static void DrawAllFor(const Camera& camera);
    static void DrawShown(const Sight& sight);
    Rgba Tint() const { return Rgba::Of(material ? color * material->color : color); }
    void Note(const Stand& stand, const Sight& sight, float depth);
    Component& Self();

    Component* _self = nullptr;
    uint32_t _slot;
    uint64_t _serial;
};
