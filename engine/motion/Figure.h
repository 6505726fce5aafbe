#pragma once

#include "engine/motion/Animator.h"
#include "engine/view/Visual.h"

namespace detail {
class Rig;
}

/// A dragon, foe or boss, in the world or on a canvas. Its object is the ground between its feet. Its clips move its
/// parts, and cost nothing more while nobody sees it.
class Figure : public Animator, public Visual {
public:
    Figure();

    std::string figure;  // a folder of figures/ in the content; "" is none
    bool hasShadow = true;
    float flash = 0;  // from 0 to 1: how white it is

    /// Goes on with what it plays.
    void Show(std::string_view otherFigure);
    /// Turns white for a moment, as on a hit.
    Playing Flash();
    /// Units, at scale 1.
    float Height() const;
    /// An object below this one that moves with a part, such as "head" or "prop": put there what it wears. It moves
    /// with the whole figure while there is no such part.
    Ref<GameObject> Part(std::string_view name);

    void OnDisable() override;
    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;
    void OnDrawGround(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

private:
    Extras OwnExtras() const override;
    void ShowPose() override;
    /// Null for none.
    const detail::Rig* FindRig() const;

    mutable std::shared_ptr<const detail::Rig> _rig;
    mutable std::string _nameOfRig;
    std::vector<Ref<GameObject>> _parts;

    FIELDS(Figure, figure, hasShadow, flash, order, color);
};
