/*
 * Fades a canvas group between two alphas along a curve, and calls its own main step at t = 0 to
 * show the start outside a run.
 */
#include "client/game/motion/JUI_CanvasGroupAlphaAnimation.h"

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(JUI_CanvasGroupAlphaAnimation);

void JUI_CanvasGroupAlphaAnimation::Stop() {
    JTransNormalTime::Stop();
    DoUpdate_Main(0);
}

void JUI_CanvasGroupAlphaAnimation::OnEnable() {
    JTransNormalTime::OnEnable();
    if (initNormalizedTimeOnEnable) DoUpdate_Main(0);
}

void JUI_CanvasGroupAlphaAnimation::DoUpdate_Main(float t) {
    // OnEnable and Stop can get here before any run, so the group is supplied on first use.
    if (!canvasGroup) canvasGroup = AddComponentOnly<CanvasGroup>(Object());
    canvasGroup->alpha = Lerp(start, end, curve.Evaluate(t));
}
