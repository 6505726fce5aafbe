/*
 * Turns screen measurements into layouts. One component stretches its object over the safe area by
 * anchors, the other gives its content the largest size of a fixed aspect that fits the canvas.
 * Both remember the sizes they last used, so unchanged ones cause no new layout. Refresh must
 * store the screen size before ApplySafeArea, which divides by it.
 */
#include "client/reserve/game/ScreenFit.h"

#include "engine/canvas/Canvas.h"
#include "engine/values/Format.h"

COMPONENT(JUI_CanvasSafeArea);
COMPONENT(LetterBoxGUI);

Ref<JUI_CanvasSafeArea> JUI_CanvasSafeArea::Create(Ref<GameObject> parent) {
    const Ref<GameObject> object = GameObject::Create("SafeArea", parent);
    object->SetLayout({.anchors{0, 0, 1, 1}});
    return object->AddComponent<JUI_CanvasSafeArea>();
}

float JUI_CanvasSafeArea::MarginTop() {
    const Rect area = Screen::SafeArea();
    return Screen::Size().y - area.height - area.y;
}
float JUI_CanvasSafeArea::MarginBottom() { return Screen::SafeArea().y; }

// Widens the area by the two offsets, but not past the right edge. On a screen 1000 wide, x 50 and
// width 900 with offsets 20 and 30 give x 30 and width 950. A negative x is cut off later, in
// ApplySafeArea.
Rect JUI_CanvasSafeArea::GetSafeArea() const {
    Rect area = Screen::SafeArea();
    area.x -= _xMinOffset;
    area.width = std::min(area.width + _xMinOffset + _xMaxOffset, Screen::Size().x - area.x);
    return area;
}

void JUI_CanvasSafeArea::Refresh() {
    const Rect area = GetSafeArea();
    if (area == _lastSafeArea && Screen::Size() == _lastScreenSize) return;
    _lastSafeArea = area;
    _lastScreenSize = Screen::Size();
    ApplySafeArea(area);
}

void JUI_CanvasSafeArea::ApplySafeArea(Rect area) {
    const Vector2 screen = _lastScreenSize;
    // An axis that doesn't conform covers the whole screen.
    if (!_conformX) area.x = 0, area.width = screen.x;
    if (!_conformY) area.y = 0, area.height = screen.y;
    const float left = std::max(0.f, area.x / screen.x), bottom = std::max(0.f, area.y / screen.y);
    const float right = std::min(1.f, (area.x + area.width) / screen.x);
    const float top = std::min(1.f, (area.y + area.height) / screen.y);
    if (right < 0 || top < 0) return;
    Layout place = Object().GetLayout();
    place.anchors = {left, bottom, right - left, top - bottom};
    Object().SetLayout(place);
    if (_logging) {
        Log::Info(Format("New safe area applied to {0}: x={1}, y={2}, w={3}, h={4} on full extents w={5}, h={6}",
                         {Object().name, area.x, area.y, area.width, area.height, screen.x, screen.y}));
    }
}

Vector2 LetterBoxGUI::GetCanvasSize() const {
    const Ref<Canvas> canvas = Object().GetComponentInParent<Canvas>();
    return canvas ? canvas->Object().Size() : Screen::Size();
}

void LetterBoxGUI::OnFrame() {
    if (GetCanvasSize() != _lastSize) ApplyLayout();
}

void LetterBoxGUI::ApplyLayout() {
    // Stored even without a contentRoot, so OnFrame doesn't call again until the size changes.
    _lastSize = GetCanvasSize();
    if (!contentRoot) return;
    // With an aspect of 1.5, a canvas of 2000 by 1000 gives 1500 by 1000, and one of 1200 by 1000
    // gives 1200 by 800. The least height of 1 avoids a division by zero.
    const bool isWider = targetAspect <= _lastSize.x / std::max(_lastSize.y, 1.f);
    contentRoot->SetLayout({.size = isWider ? Vector2{_lastSize.y * targetAspect, _lastSize.y}
                                            : Vector2{_lastSize.x, _lastSize.x / targetAspect}});
}
