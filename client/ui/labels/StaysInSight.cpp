#include "engine/canvas/Canvas.h"
#include "engine/input/Screen.h"

namespace {

/// For what a label that follows somebody over the field has to say: it stays whole on the screen, and below the
/// banners of the HUD, which hang in front of it.
class StaysInSight : public Component {
public:
    Vector2 banners;  // their room at the upper left corner

    void OnAwake() override { _home = Object().GetLayout().offset; }

    void OnLateFrame() override {
        Layout layout = Object().GetLayout();
        const Rect now = Canvas::RectOf(Object());
        const Vector2 home = now.Corner() - (layout.offset - _home), room = Screen::Size() - now.Size();
        const float x = std::clamp(home.x, 0.f, std::max(room.x, 0.f));
        const float y = std::clamp(home.y, 0.f, std::max(room.y - (x < banners.x ? banners.y : 0), 0.f));
        const Vector2 place = _home + Vector2{x, y} - home;
        if ((place - layout.offset).Length() < 0.1f) return;
        layout.offset = place;
        Object().SetLayout(layout);
    }

private:
    Vector2 _home;

    FIELDS(StaysInSight, banners);
};
COMPONENT(StaysInSight, 1001);  // when the label has followed

}  // namespace
