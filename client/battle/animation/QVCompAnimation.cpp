/*
 * Passes orders for a fighter's model on to the player of its states, and registers itself as that
 * player's listener so that events come back to the derived classes. Each call checks for a player
 * first, so a model without one is allowed.
 */
#include "client/battle/animation/QVCompAnimation.h"

#include "engine/view/Visual.h"

COMPONENT(QVCompAnimation);

void QVCompAnimation::OnAwake() {
    // A player bound before waking is kept; the search only fills a gap.
    if (!_animator) _animator = Object().GetComponentInChildren<QVSpineAnimationBasic>(Search::AlsoInactive);
    Binding(_animator);
}

void QVCompAnimation::Binding(Ref<QVSpineAnimationBasic> animation) {
    _animator = animation;
    // Both ways of getting a player end here, so its events reach this object either way.
    if (_animator) _animator->SetEventListener({*this, *this});
}

void QVCompAnimation::Play(std::string_view stateName, float speed, float blendTime, float normailzeTime) {
    if (_animator) _animator->Play(stateName, speed, blendTime, normailzeTime);
}

bool QVCompAnimation::IsPlayingState(std::string_view stateName) const {
    return _animator && _animator->IsPlayingState(stateName);
}

std::string_view QVCompAnimation::GetCurrentStateName() const {
    return _animator ? std::string_view(_animator->CurrentPlayStateName()) : "";
}

void QVCompAnimation::SetAnimationSpeed(float speed) {
    if (_animator) _animator->SetAnimationSpeed(speed);
}

void QVCompAnimation::SetAlpha(float alpha) {
    if (_animator) _animator->SetAlpha(alpha);
}

void QVCompAnimation::SetColor(Color color) {
    if (_animator) _animator->SetColor(color);
}

void QVCompAnimation::ChangeMaterial(std::string_view otherFigure) {
    if (_animator) _animator->ChangeMaterial(otherFigure);
}

void QVCompAnimation::ResetMaterial() {
    if (_animator) _animator->ResetMaterial();
}

void QVCompAnimation::SetOrder(int32_t order) {
    // Looked up at each call, because the model shown may change. Unlike the search in OnAwake,
    // this one does not ask for inactive objects.
    const auto model = _animator ? _animator->Object().GetComponentInChildren<Visual>() : nullptr;
    if (model) model->order = order;
}
