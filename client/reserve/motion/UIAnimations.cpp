/*
 * Turns a run's time, or the distance between two objects, into colours, fills and alphas. The
 * timed animations get their time through DoUpdate_Main and pass it through a curve; the distance
 * ones walk their lists in DoUpdate and blend start into end by the share that ShareFor returns.
 */
#include "client/reserve/motion/UIAnimations.h"

#include "client/ui/framework/states/GUIStateItems.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"
#include "engine/widgets/Image.h"

COMPONENT(JUI_ColorAnimation);
COMPONENT(JUI_FillAmountAnimation);
COMPONENT(JUI_CanvasGroupAlphaByDistance);
COMPONENT(JUI_GraphicColorByDistance);

namespace {

void Paint(Ref<Widget> graphic, Color color) { GraphicGUIStateItem{.graphic = graphic, .color = color}.Apply(); }

}  // namespace

void JUI_ColorAnimation::Stop() {
    JTransNormalTime::Stop();
    // Time 0 goes through the curve too, so this shows the start colour only while the curve gives
    // 0 there.
    DoUpdate_Main(0);
}

void JUI_ColorAnimation::OnEnable() {
    JTransNormalTime::OnEnable();
    DoUpdate_Main(0);
}

void JUI_ColorAnimation::DoUpdate_Main(float t) {
    if (!graphic) graphic = GetComponent<Widget>();
    Paint(graphic, Lerp(start, end, curve.Evaluate(t)));
}

void JUI_FillAmountAnimation::DoUpdate_Main(float t) {
    if (!image) image = GetComponent<Image>();
    image->fill = fillAmountCurve.Evaluate(t) * multiply;
}

float DistanceRange::ShareFor(const GameObject& object) const {
    // The target is used unchecked, so both DoUpdate loops test it before they call.
    const float distance = Distance(target->Position(), object.Position());
    // With a range of 2 to 6, a distance of 1 gives 0, 4 gives 0.5 and 7 gives 1. With 6 and 2,
    // anything below 6 gives 0 and the rest gives 1.
    if (distance < startDistance) return 0;
    return distance > endDistance ? 1 : InverseLerp(startDistance, endDistance, distance);
}

void JUI_CanvasGroupAlphaByDistance::DoUpdate() {
    for (const CanvasGroupInfo& info : canvasGroupInfo_List) {
        if (info.ui && info.target) info.ui->alpha = Lerp(info.startAlpha, info.endAlpha, info.ShareFor(Object()));
    }
}

void JUI_GraphicColorByDistance::DoUpdate() {
    for (const GraphicInfo& info : graphicInfo_List) {
        if (info.target) Paint(info.ui, Lerp(info.startColor, info.endColor, info.ShareFor(Object())));
    }
}
