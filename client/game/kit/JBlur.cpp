#include "client/game/kit/JBlur.h"

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/control/InGameConfig.h"
#include "client/game/kit/JScreenCapture.h"
#include "engine/Motion.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Draw.h"
#include "engine/widgets/Image.h"

COMPONENT(JBlur);

void JBlur::OnEnable() { StartRoutine(CR_FadeIn()); }

Routine JBlur::CR_FadeIn() {
    const Ref<CanvasGroup> group = AddComponentOnly<CanvasGroup>(Object());
    group->alpha = 0;
    co_await NextFrame();  // what closes as this opens is gone by then
    Tween(group, &CanvasGroup::alpha, 1, InGameConfig::Instance().popupBlurDuration,
          {.ease = Ease::Linear, .pace = Pace::Real});
}

void JBlur::OnDisable() { Draw::Free(std::exchange(_picture, {})); }

void JBlur::Draw(const Pen&) {
    if (_picture || !blurRawImage) return;
    // The usual size is for an upright screen; on this one it would smear sideways.
    blurRawImage->picture = _picture = JScreenCapture::CaptureBehind({.resizeWidth = 200, .resizeHeight = 100});
}
