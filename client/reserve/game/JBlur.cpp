/*
 * Captures the screen while its own object is still transparent, then fades in over the blurred
 * result. The picture arrives through Keep, which owns it and frees it on replacement or when the
 * object is disabled.
 */
#include "client/reserve/game/JBlur.h"

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/control/InGameConfig.h"
#include "client/game/kit/JScreenCapture.h"
#include "engine/Motion.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Draw.h"
#include "engine/widgets/Image.h"

COMPONENT(JBlur);

void JBlur::OnEnable() {
    if (blurRawImage) StartRoutine(CR_Blur());
}

Routine JBlur::CR_Blur() {
    blurRawImage->SetEnabled(true);
    const Ref<CanvasGroup> group = AddComponentOnly<CanvasGroup>(Object());
    group->alpha = 0;
    JScreenCapture::Instance()->CaptureAndBlur({this, &JBlur::Keep});
    co_await NextFrame();
    // Runs on real time, so the fade goes on even while game time stands still.
    Tween(group, &CanvasGroup::alpha, 1, InGameConfig::Instance().popupBlurDuration,
          {.ease = Ease::Linear, .pace = Pace::Real});
}

void JBlur::Keep(Picture picture) {
    Draw::Free(std::exchange(_picture, picture));
    // A capture can finish after the object was disabled, when OnDisable has already cleaned up;
    // such a late picture is freed at once.
    if (!IsRunning()) Draw::Free(std::exchange(_picture, {}));
    if (blurRawImage) blurRawImage->picture = _picture;
}
