/*
 * Reports a widget to the TutorialManager once it has been enabled for delayAddTime, and withdraws
 * it when it is disabled or its key changes. _isKnown records whether the manager has been told,
 * so that adding and removing stay in pairs. Copies and widgets without a key are never reported.
 */
#include "client/game/tutorial/CompTutorialGuideSetter.h"

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/Show.h"
#include "engine/canvas/Canvas.h"

COMPONENT(CompTutorialGuideSetter);

void CompTutorialGuideSetter::SetTutorialKey(std::string key) {
    if (key == tutorialKey) return;
    // Withdrawn while it still carries the old key; OnFrame reports it again under the new one.
    Renew();
    tutorialKey = std::move(key);
}

void CompTutorialGuideSetter::Renew() {
    if (std::exchange(_isKnown, false)) TutorialManager::RemoveGuideSetter(*this);
}

Vector3 CompTutorialGuideSetter::GetArrwowPos() const { return (arrowPos ? *arrowPos : Object()).Position(); }

void CompTutorialGuideSetter::SetClone(bool flag) {
    _isClone = flag;
    if (flag) Hide(hideChildObj);
}

void CompTutorialGuideSetter::SetAlpha(float alpha) {
    if (canvasAlpha) canvasAlpha->alpha = alpha;
}

void CompTutorialGuideSetter::OnAwake() { canvasAlpha = AddComponentOnly<CanvasGroup>(Object()); }

void CompTutorialGuideSetter::OnEnable() {
    _isKnown = false;
    _timeLeft = delayAddTime;
    SetAlpha(1);
}

void CompTutorialGuideSetter::OnFrame() {
    if (tutorialKey.empty() || _isKnown || _isClone || TutorialManager::IsNull()) return;
    _timeLeft -= Time::Delta();
    // With a delay of 0 the time is up at once, even in a halted game, so the speed is asked for
    // separately.
    if (_timeLeft > 0 || Time::Speed() == 0) return;
    _isKnown = true;
    TutorialManager::AddGuideSetter(*this);
}

void CompTutorialGuideSetter::OnDisable() {
    if (std::exchange(_isKnown, false)) TutorialManager::RemoveGuideSetter(*this);
    // The guide may have turned the widget invisible under its copy; it must not come back that
    // way.
    SetAlpha(1);
}
