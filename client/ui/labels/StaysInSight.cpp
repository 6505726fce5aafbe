/*
 * Shifts a label so that it stays on the screen, and hides it while one with precedence overlaps
 * it. Enabled labels share a list per world, whose order settles ties; each late frame a label
 * computes its place and then compares it with the places the others last stored.
 */
#include "client/ui/labels/StaysInSight.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/math/RectMath.h"
#include "engine/objects/PerWorld.h"

COMPONENT(StaysInSight, 1001);  // when the label has followed

namespace {

constexpr float kToEdge = 24;

PerWorld<std::vector<const StaysInSight*>> shown;  // the earlier ones first

}  // namespace

void StaysInSight::OnAwake() {
    _home = Object().GetLayout().offset;
    _group = GetComponent<CanvasGroup>();
}

// Those without a CanvasGroup cannot hide, so they go to the front, where they win ties against
// those that can.
void StaysInSight::OnEnable() { shown->insert(_group ? shown->end() : shown->begin(), this); }
void StaysInSight::OnDisable() { std::erase(*shown, this); }

void StaysInSight::OnLateFrame() {
    Layout layout = Object().GetLayout();
    const Rect now = Canvas::RectOf(Object());
    // Takes out the shift applied earlier: with the corner at 120, offset 30 and _home 10, the
    // unshifted corner is 100. Without this the shifts would add up.
    const Vector2 home = now.Corner() - (layout.offset - _home), room = Screen::Size() - now.Size();
    // The inner max keeps the upper bound from falling below the lower one when the label is wider
    // than the room, as std::clamp requires.
    const float x = std::clamp(home.x, kToEdge, std::max(room.x - kToEdge, kToEdge));
    const float least = std::max(Screen::Size().y / 2 + lowest, 0.f);
    const float y = std::clamp(home.y, least, std::max(room.y - (x < banners.x ? banners.y : 0), least));
    _place = {x, y, now.width, now.height};
    // takesInput doubles as the mark of being seen, which IsFree of the other labels reads.
    if (_group) _group->alpha = (_group->takesInput = IsFree()) ? 1 : 0;
    const Vector2 offset = _home + _place.Corner() - home;
    if ((offset - layout.offset).Length() < 0.1f) return;
    layout.offset = offset;
    Object().SetLayout(layout);
}

bool StaysInSight::IsFree() const {
    bool isEarlier = true;
    for (const StaysInSight* other : *shown) {
        if (other == this) {
            isEarlier = false;
            continue;
        }
        // With equal canWait the earlier label wins; otherwise the one that can wait gives way.
        // Hidden labels block nobody.
        const bool goesFirst = other->canWait == canWait ? isEarlier : canWait;
        const bool isSeen = !other->_group || other->_group->takesInput;
        if (goesFirst && isSeen && Overlaps(other->_place, _place)) return false;
    }
    return true;
}
