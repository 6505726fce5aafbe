/*
 * Passes requests for animation, speed and colour on to the bound animator, and does nothing, or
 * answers with false or an empty name, while there is none. OnAwake binds one by itself; Binding
 * can exchange it later.
 */
#include "client/battle/field/QVCompAnimation.h"

#include "engine/view/Visual.h"

COMPONENT(QVCompAnimation);

void QVCompAnimation::OnAwake() {
    // One that is already set is kept; otherwise a child serves, even an inactive one.
    if (!animator) animator = Object().GetComponentInChildren<QVSpineAnimationBasic>(Search::AlsoInactive);
    Binding(animator);
}

void QVCompAnimation::Binding(Ref<QVSpineAnimationBasic> animation) {
    animator = animation;
    // This object becomes the listener for the animator's events at each binding.
    if (animator) animator->SetEventListener({*this, *this});
}

void QVCompAnimation::Play(std::string_view stateName, float speed, float blendTime, float normailzeTime) {
    if (animator) animator->Play(stateName, speed, blendTime, normailzeTime);
}

bool QVCompAnimation::IsPlayingState(std::string_view stateName) const {
    return animator && animator->IsPlayingState(stateName);
}

std::string_view QVCompAnimation::GetCurrentStateName() const {
    return animator ? std::string_view(animator->CurrentPlayStateName()) : "";
}

void QVCompAnimation::SetAnimationSpeed(float speed) {
    if (animator) animator->SetAnimationSpeed(speed);
}

void QVCompAnimation::SetAlpha(float alpha) {
    if (animator) animator->SetAlpha(alpha);
}

void QVCompAnimation::SetColor(Color color) {
    if (animator) animator->SetColor(color);
}

void QVCompAnimation::SetOrder(int32_t order) {
    // Only the one Visual that the search returns gets the order.
    const auto model = animator ? animator->Object().GetComponentInChildren<Visual>() : nullptr;
    if (model) model->order = order;
}
