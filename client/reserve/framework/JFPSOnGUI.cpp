/*
 * Measures the frame rate and draws it in a window that can be dragged. OnFrame adds up the rates
 * of single frames, and CR_Average turns the sum into text and colour at intervals, which Draw
 * then uses.
 */
#include "client/reserve/framework/JFPSOnGUI.h"

#include "engine/canvas/Arranger.h"
#include "engine/math/VectorMath.h"
#include "engine/objects/Time.h"
#include "engine/values/Format.h"

COMPONENT(JFPSOnGUI);

namespace {

constexpr Color kGreen{0, 1, 0}, kRed{1, 0, 0}, kYellow = Color::Hex(0xffeb04);

}  // namespace

void JFPSOnGUI::OnAwake() {
    SetPlaceInParent(Object(), i_StartRect);
    Object().isPlacedByHand = true;
}

void JFPSOnGUI::OnFrame() {
    // A frame without elapsed time has no rate, and would divide by zero.
    if (Time::UnscaledDelta() <= 0) return;
    _sum += 1 / Time::UnscaledDelta();
    ++_frames;
}

Routine JFPSOnGUI::CR_Average() {
    for (;;) {
        co_await Seconds(i_Frequency);
        if (_frames == 0) continue;
        // Both totals start again from zero for the next interval. Frames of 0.01 and 0.04 seconds
        // give (100 + 25) / 2 = 62.5.
        const float rate = std::exchange(_sum, 0) / float(std::exchange(_frames, 0));
        _text = Format("{0:F1} FPS", {rate});
        // As designed: red for the middle, yellow for the worst.
        _color = rate >= 30 ? kGreen : rate > 10 ? kRed : kYellow;
    }
}

void JFPSOnGUI::OnDrag(const Pointer& pointer) {
    if (i_AllowDrag) Object().SetPosition(Object().Position() + WithZ(pointer.moved, 0));
}

void JFPSOnGUI::Draw(const Pen& pen) {
    pen.Surface("chip_light", pen.Whole(), WindowColor());
    pen.Text(_text, {.face = Face::Display, .size = 16, .color = {}, .edge = 2}, pen.Whole());
}
