#include "client/reserve/motion/CompTransformer.h"

#include <algorithm>
#include <cmath>

#include "engine/Component.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompTransformer);

namespace {

using Transformer = CompTransformer;

/// The other way to write the same turn.
Vector3 RevisionEuler(Vector3 angles) {
    if (std::max(angles.y, angles.z) < 180) return angles;
    return {180 - angles.x, angles.y - 180, angles.z - 180};
}

float WayAround(float degrees, bool isFarthest) {
    if (degrees > 180) return isFarthest ? degrees : degrees - 360;
    if (degrees <= -180) return isFarthest ? degrees : degrees + 360;
    if (!isFarthest || degrees == 0) return degrees;
    return degrees > 0 ? degrees - 360 : degrees + 360;
}

float Shaped(const Transformer::PositionProgressOption& option, float progress) {
    return option.enabled ? option.curve.Evaluate(progress) : progress;
}

Vector3 PositionOf(const Transformer::Item& item, float progress) {
    const Vector3 place = Lerp(item.startTransform->Position(), item.endTransform->Position(), progress);
    const Transformer::PositionOffsetOption& offset = item.positionOffsetOption;
    if (!offset.enabled) return place;
    return place + Vector3(offset.curveX.Evaluate(progress) * offset.multiply.x,
                           offset.curveY.Evaluate(progress) * offset.multiply.y,
                           offset.curveZ.Evaluate(progress) * offset.multiply.z);
}

Quaternion RotationOf(const Transformer::Item& item, float progress) {
    const Quaternion start = item.startTransform->Rotation();
    Vector3 way = Transformer::GetEulerDistance(
        start, item.endTransform->Rotation(), {item.isfarthestRotateX, item.isfarthestRotateY, item.isfarthestRotateZ});
    const Transformer::RotationSpinOption& spin = item.rotationSpinOption;
    if (spin.enabled) way += spin.spin * (360.f * float(spin.multiply));
    return Quaternion::Euler(start.EulerAngles() + way * std::clamp(progress, 0.f, 1.f));
}

}  // namespace

Vector3 Transformer::GetEulerDistance(Quaternion start, Quaternion end, std::array<bool, 3> farthest) {
    const Vector3 way = RevisionEuler(RevisionEuler(end.EulerAngles()) - RevisionEuler(start.EulerAngles()));
    return {WayAround(way.x, farthest[0]), WayAround(way.y, farthest[1]), WayAround(way.z, farthest[2])};
}

Transformer::LoopMode Transformer::GetLoopMode() const {
    switch (progressCurveByTime.postWrap) {
        case CurveWrap::Loop: return LoopMode::Loop;
        case CurveWrap::PingPong: return LoopMode::Pinpong;
        default: return LoopMode::Clamp;
    }
}

void Transformer::SetLoopMode(LoopMode mode) {
    constexpr CurveWrap kWraps[] = {CurveWrap::Clamp, CurveWrap::Loop, CurveWrap::PingPong};
    progressCurveByTime.postWrap = kWraps[size_t(mode)];
}

void Transformer::Refresh() const {
    for (const Item& item : itemArray) {
        if (!item.moverTransform || !item.startTransform || !item.endTransform) continue;
        item.moverTransform->SetPosition(PositionOf(item, Shaped(item.positionProgressOption, progress)));
        item.moverTransform->SetRotation(RotationOf(item, Shaped(item.rotationProgressOption, progress)));
    }
}

void Transformer::Play() {
    Stop();
    _playCoroutine = StartRoutine(CR_Play());
}

Routine Transformer::CR_Play() {
    float elapsed = 0, passes = 0;
    while (true) {
        if (duration > 0) progress = progressCurveByTime.Evaluate(elapsed / duration);
        Refresh();
        const float present = duration > 0 ? std::floor(elapsed / duration) : 0;
        if (present > passes) {
            passes = present;
            onEnd.Raise();
            if (!isLoop) co_return;
        }
        co_await NextFrame();
        elapsed += isUnscaledTime ? Time::UnscaledDelta() : Time::Delta();
    }
}
