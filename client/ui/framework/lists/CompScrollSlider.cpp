#include "client/ui/framework/lists/CompScrollSlider.h"

#include <algorithm>

#include "engine/math/VectorMath.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(CompScrollSlider);

void CompScrollSlider::Start(Ref<GameObject> target, std::optional<Vector2> position, float seconds) {
    if (!scrollRect || !(target || position)) return;
    StopAllRoutines();
    StartRoutine(CR_Move(target, position, alignType, seconds));
}

Routine CompScrollSlider::CR_Move(Ref<GameObject> target, std::optional<Vector2> position, eAlignType align,
                                  float seconds) {
    co_await EndOfFrame();
    if (!target && !position) co_return;
    const Vector2 start = scrollRect->Position();
    const Vector2 end = ScrollPositionFor(position ? *position : PositionInContent(*target), align);
    for (float time = 0; time < seconds; time += Time::Delta()) {
        scrollRect->SetPosition(Lerp(start, end, curve.Evaluate(time / seconds)));
        co_await NextFrame();
    }
    scrollRect->SetPosition(end);
}

Vector2 CompScrollSlider::PositionInContent(const GameObject& target) const {
    const GameObject& view = scrollRect->Object();
    const Vector2 corner = (Vector2{0, 1} - view.GetLayout().pivot) * view.Size();
    const Vector2 scrolled = scrollRect->Position() * Vector2{1, -1};
    return view.ToLocal(target.Position()).XY() - corner + scrolled;
}

Vector2 CompScrollSlider::ScrollPositionFor(Vector2 point, eAlignType align) const {
    if (align == eAlignType::Front) point += targetOffset;
    if (align == eAlignType::End) point -= targetOffset;
    const float shareOfView = align == eAlignType::Front ? 0 : align == eAlignType::Middle ? 0.5f : 1;
    const Vector2 wanted = Vector2{point.x, -point.y} - scrollRect->Object().Size() * shareOfView;
    const Vector2 end = scrollRect->End();
    return {std::clamp(wanted.x, 0.f, end.x), std::clamp(wanted.y, 0.f, end.y)};
}
