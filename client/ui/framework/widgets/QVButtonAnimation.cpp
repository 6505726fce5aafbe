/*
 * Plays the clips of a button figure by its present state: SetType loops the resting clip, and a
 * press or release queues its own clips. An index outside the list is ignored, so an empty list
 * plays nothing.
 */
#include "client/ui/framework/widgets/QVButtonAnimation.h"

COMPONENT(QVButtonAnimation);

void QVButtonAnimation::OnAwake() {
    QVAnimationUI::OnAwake();
    // State 0 is also the initial index, so without force its resting clip would never start here.
    SetType(0, true);
}

void QVButtonAnimation::SetType(int32_t index, bool isForce) {
    if (!HasType(index) || (index == _buttonTypeIndex && !isForce)) return;
    _buttonTypeIndex = index;
    Play(buttonEventTypes[size_t(index)].defaultAnim, {.loop = true});
}

void QVButtonAnimation::OnPressDownButton() {
    if (HasType(_buttonTypeIndex))
        PlayQueue(buttonEventTypes[size_t(_buttonTypeIndex)].onPressDownAnimation, {.loop = true});
}

void QVButtonAnimation::OnPressUpButton() {
    if (HasType(_buttonTypeIndex))
        PlayQueue(buttonEventTypes[size_t(_buttonTypeIndex)].onPressUpAnimation, {.loop = true});
}
