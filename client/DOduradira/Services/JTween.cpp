#include "client/DOduradira/Services/JTween.h"

#include "client/DOduradira/Util/EventUtil.h"
#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/math/Scalars.h"

COMPONENT(JTween);

namespace {

double ClockOf(const JTweenOptions& tween) { return tween.unscaledTime ? Time::Real() : Time::Game(); }

void Apply(const JTweenInfo& tween, double clock) {
    if (!tween.transform) return;
    const float share = JCurve::Instance()->Get_EvaluatedValue(tween.curveType, tween.startTime, tween.endTime, clock);
    const Vector3 position = tween.startPostion + (tween.endPostion - tween.startPostion) * Clamp01(share);
    switch (tween.coordType) {
        case CoordType::LocalPosition: return tween.transform->SetLocalPosition(position);
        case CoordType::WorldPosition: return tween.transform->SetPosition(position);
        case CoordType::AnchoredPosition:
            tween.transform->SetLocalPosition(position);  // of which its z stays
            return SetAnchoredPosition(tween.transform, position.XY());
    }
}

void Advance(JTweenInfo& tween) {
    const double clock = ClockOf(tween);
    if (!tween.transform || tween.status == TweenStatus::Complete || clock < tween.startTime) return;
    tween.status = clock < tween.endTime ? TweenStatus::Playing : TweenStatus::Complete;
    if (tween.status == TweenStatus::Complete) {
        Event<> completion;
        completion.Add(tween.onComplete);
        EventUtil::TryInvoke(completion);
    }
    Apply(tween, clock);
}

}  // namespace

std::shared_ptr<const JTweenInfo> JTween::Move(Ref<GameObject> transform, Vector3 startPosition, Vector3 endPosition,
                                               CurveType curveType, float duration, JTweenOptions options) {
    const double start = ClockOf(options) + options.delay;
    const auto tween = std::make_shared<JTweenInfo>(std::move(options), _createdCount++, TweenStatus::Ready, transform,
                                                    start, start + duration, curveType, startPosition, endPosition);
    _tweens.push_back(tween);
    if (tween->delay == 0) Apply(*tween, 0);
    return tween;
}

void JTween::OnLateFrame() {
    AdvanceAll(true);
    std::erase_if(_tweens,
                  [](const auto& tween) { return !tween->transform || tween->status == TweenStatus::Complete; });
}

// Callbacks may start and stop tweens; those that they start wait for the next pass.
void JTween::AdvanceAll(bool lateOnes) {
    const int64_t firstNewId = _createdCount;
    for (size_t i = 0; i < _tweens.size() && _tweens[i]->id < firstNewId; ++i) {
        const std::shared_ptr<JTweenInfo> tween = _tweens[i];
        if (tween->lateUpdate == lateOnes) Advance(*tween);
    }
}
