#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/input/Screen.h"
#include "engine/math/RectMath.h"
#include "engine/objects/PerWorld.h"

namespace {

class StaysInSight;
PerWorld<std::vector<const StaysInSight*>> shown;  // the earlier ones keep their places

/// For what a label that follows somebody over the field has to say: it stays whole on the screen, and below the
/// banners of the HUD, which hang in front of it. With a CanvasGroup it waits, unseen, while it would cover another.
class StaysInSight : public Component {
public:
    Vector2 banners;  // their room at the upper left corner

    void OnAwake() override {
        _home = Object().GetLayout().offset;
        _group = GetComponent<CanvasGroup>();
    }
    void OnEnable() override { shown->insert(_group ? shown->end() : shown->begin(), this); }
    void OnDisable() override { std::erase(*shown, this); }

    void OnLateFrame() override {
        Layout layout = Object().GetLayout();
        const Rect now = Canvas::RectOf(Object());
        const Vector2 home = now.Corner() - (layout.offset - _home), room = Screen::Size() - now.Size();
        const float x = std::clamp(home.x, 0.f, std::max(room.x, 0.f));
        const float y = std::clamp(home.y, 0.f, std::max(room.y - (x < banners.x ? banners.y : 0), 0.f));
        _place = {x, y, now.width, now.height};
        if (_group) _group->alpha = (_group->takesInput = IsFree()) ? 1 : 0;
        const Vector2 offset = _home + _place.Corner() - home;
        if ((offset - layout.offset).Length() < 0.1f) return;
        layout.offset = offset;
        Object().SetLayout(layout);
    }

private:
    bool IsFree() const {
        const auto isInTheWay = [this](const StaysInSight* other) {
            return (!other->_group || other->_group->takesInput) && Overlaps(other->_place, _place);
        };
        return std::none_of(shown->begin(), std::ranges::find(*shown, this), isInTheWay);
    }

    Vector2 _home;
    Rect _place;
    Ref<CanvasGroup> _group;

    FIELDS(StaysInSight, banners);
};
COMPONENT(StaysInSight, 1001);  // when the label has followed

}  // namespace
