/*
 * Places one object at another, and lets a drag move the lower edge of a panel while its upper
 * edge stays. The drag is reckoned from the edge and pointer kept at its beginning, so rounding
 * and limits don't add up from event to event. Labels given to JTouchInput hold for the drag, and
 * afterwards for as long as the panel hangs low.
 */
#include "client/ui/framework/widgets/LayoutHelpers.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/input/Pointer.h"

COMPONENT(CompGUIFollow, 1000);  // when its target has moved
COMPONENT(CompGUIResizeByDrag);

namespace {

constexpr std::string_view kWhileDragged = "ChatOnDrag", kWhileLow = "ChatDragable";

float BottomOf(const Layout& layout) { return layout.offset.y - layout.size.y * layout.pivot.y; }

}  // namespace

void CompGUIFollow::Set() {
    if (followTarget) Object().SetPosition(followTarget->Position());
}

void CompGUIResizeByDrag::OnDragBegin(const Pointer& pointer) {
    _startBottom = BottomOf(targetRt->GetLayout());
    _startPointerY = pointer.place.y;
    _isDragged = true;
    JTouchInput::Instance()->Add_DisallowRayInputLabel(kWhileDragged);
}

void CompGUIResizeByDrag::OnDrag(const Pointer& pointer) {
    Layout layout = targetRt->GetLayout();
    const float bottom = std::min(std::max(_startBottom + (pointer.place.y - _startPointerY), minY), maxY);
    // The height gives up what the edge rises, so the top stays: with the bottom at 100 and a
    // height of 300, a drag up by 50 gives 150 and 250, and the top remains 400.
    layout.size.y -= bottom - BottomOf(layout);
    layout.offset.y = bottom + layout.size.y * layout.pivot.y;
    targetRt->SetLayout(layout);
}

void CompGUIResizeByDrag::EndDrag() {
    // Both the end of a drag and disabling come here; the flag lets just the first of them act,
    // and neither when no drag was begun.
    if (!std::exchange(_isDragged, false) || JTouchInput::IsNull()) return;
    JTouchInput& input = *JTouchInput::Instance();
    input.Remove_DisallowRayInputLabel(kWhileDragged);
    const bool isLow = targetRt && BottomOf(targetRt->GetLayout()) <= touchableY;
    isLow ? input.Add_DisallowRayInputLabel(kWhileLow) : input.Remove_DisallowRayInputLabel(kWhileLow);
}
