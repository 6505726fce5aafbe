/*
 * Draws the ornaments that belong to an object without being objects themselves, moved along with
 * its children and clipped to its scroll view if it has one.
 */
#include "engine/layout/Trimming.h"

#include "engine/widgets/ScrollView.h"

COMPONENT(LayoutTrimming);

namespace detail::layout {

namespace {

constexpr Vector2 kStageSize{880, 240};

/// It covers the place, and is cut by it: more of its sky than of its floor.
void DrawStage(const Pen& pen, Rect place) {
    // The larger ratio fills both directions. A place of 880 by 120 gives 1 and 0.5, so the
    // picture stays 880 by 240 and its corner moves by -120 * 0.7 = -84.
    const Vector2 size = kStageSize * std::max(place.width / kStageSize.x, place.height / kStageSize.y);
    const Vector2 corner = place.Corner() + (place.Size() - size) * Vector2{0.5f, 0.7f};
    const auto clipping = pen.Clip(Borders{2, 2, 2, 2}.Inside(place));
    pen.Art("bg/stage", {corner.x, corner.y, size.x, size.y});
}

}  // namespace

void Ornament::Draw(const Pen& pen) const {
    switch (kind) {
        case Kind::Surface: return pen.Surface(content, place, {.a = alpha});
        case Kind::Icon: return pen.Icon(content, place, {.a = alpha});
        case Kind::Text: return pen.Text(content, TextStyle::Of(look), place, align, Fit::Button, {.a = alpha});
        case Kind::Stage: return DrawStage(pen, place);
    }
}

}  // namespace detail::layout

LayoutTrimming& LayoutTrimming::Of(GameObject& object) {
    // Repeated calls return the same component, so an object gets no second one this way.
    const Ref<LayoutTrimming> own = object.GetComponent<LayoutTrimming>();
    return own ? *own : *object.AddComponent<LayoutTrimming>();
}

void LayoutTrimming::Draw(const Pen& pen) {
    if (ornaments.empty()) return;
    // Declared outside the if so that the clipping lasts until the ornaments are drawn.
    std::optional<Pen::Clipping> clipping;
    const Ref<ScrollView> view = GetComponent<ScrollView>();
    if (const std::optional<Rect> window = view ? view->ClipOfChildren() : std::nullopt)
        clipping.emplace(pen.OnScreen(*window));
    const Pen shifted = pen.Moved({Object().ChildShift().x, -Object().ChildShift().y});
    for (const detail::layout::Ornament& ornament : ornaments) ornament.Draw(shifted);
}
