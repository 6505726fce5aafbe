#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

class ScrollView;

/// Scrolls a view to a point of its content, from the end of this frame on, when all is arranged. A new call takes the
/// place of a motion under way.
class CompScrollSlider : public Component {
public:
    /// Where in the view the point comes to lie.
    enum class eAlignType { Front, Middle, End };

    Ref<GameObject> targetRt;  // its pivot is the point
    eAlignType alignType = eAlignType::Front;

    void MoveToTarget() { Start(targetRt, {}, duration); }
    void ImmediateMoveToTarget() { Start(targetRt, {}, 0); }
    /// From the content's left upper corner, y up: what GetItemPos of a list gives.
    void MoveToTarget(Vector2 position, float seconds) { Start({}, position, seconds); }
    void ImmediateMoveToTarget(Vector2 position) { Start({}, position, 0); }

private:
    void Start(Ref<GameObject> target, std::optional<Vector2> position, float seconds);
    Routine CR_Move(Ref<GameObject> target, std::optional<Vector2> position, eAlignType align, float seconds);
    Vector2 PositionInContent(const GameObject& target) const;
    Vector2 ScrollPositionFor(Vector2 point, eAlignType align) const;

    Ref<ScrollView> scrollRect;
    Vector2 targetOffset;  // added to the point for Front, taken from it for End
    Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    float duration = 0.5f;  // game seconds

    FIELDS(CompScrollSlider, scrollRect, targetRt, targetOffset, curve, duration, alignType);
};
NAMES(CompScrollSlider::eAlignType, Front, Middle, End);
