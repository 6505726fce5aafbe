/*
 * Runs two appearances as routines spread over frames. The popup waits, fades its CanvasGroup and
 * switches its object off, while the activator switches on one group per frame and hides them all
 * when disabled.
 */
#include "client/reserve/framework/Appearances.h"

#include "client/ui/framework/Show.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/Scalars.h"

COMPONENT(CompUIToastPopup);
COMPONENT(CompInorderActivator);

void CompUIToastPopup::OnAwake() {
    _canvasGroup = GetComponent<CanvasGroup>();
    if (!_canvasGroup) Log::Error("[CompUIToastPopup] a CanvasGroup must be attached to " + Object().Path());
}

void CompUIToastPopup::OnEnable() {
    if (!_canvasGroup) return;
    _canvasGroup->alpha = 1;
    // A fade still running from before would work on the same alpha as the new one.
    StopAllRoutines();
    StartRoutine(CR_FadeOut());
}

Routine CompUIToastPopup::CR_FadeOut() {
    co_await Seconds(showDuration);
    for (float elapsed = 0; elapsed < fadeOutDuration;) {
        elapsed += Time::Delta();
        // With 0.5 s to fade, 0.1 s gives alpha 0.8; the clamp catches the overshoot of the last
        // frame.
        _canvasGroup->alpha = 1 - Clamp01(elapsed / fadeOutDuration);
        co_await NextFrame();
    }
    _canvasGroup->alpha = 1;
    Object().SetActive(false);
}

void CompInorderActivator::InorderItem::SetActive(bool isActive) const { Show(inorderObjectList, isActive); }

Routine CompInorderActivator::CR_Activate() {
    for (const InorderItem& group : inorderItemList) {
        group.SetActive(true);
        co_await NextFrame();
    }
}

void CompInorderActivator::OnDisable() {
    for (const InorderItem& group : inorderItemList) group.SetActive(false);
}
