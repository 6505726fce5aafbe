/*
 * Toggles a sliding panel by tap or swipe. A press records whether it began in a scroll view;
 * release and click then call ToggleSheet only if it didn't, so scrolling leaves the panel alone.
 */
#include "client/ui/chat/BottomSheetController.h"

#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(BottomSheetController);

void BottomSheetController::OnStart() {
    _isOpen = false;
    SetCollapsed();
    ShowIcons();
}

void BottomSheetController::ShowIcons() const {
    Show(iconUp, !_isOpen);
    Show(iconDown, _isOpen);
}

void BottomSheetController::SetViewportHeight(float height) const {
    if (!scrollViewport) return;
    Layout layout = scrollViewport->GetLayout();
    layout.size.y = height;
    scrollViewport->SetLayout(layout);
}

void BottomSheetController::ToggleSheet() {
    // Leaves before anything changes, so state, icons and clip stay in step. It also drops the
    // second toggle if one gesture raises both a release and a click.
    if (Time::Game() < _readyAt) return;
    _readyAt = Time::Game() + animationCooldown;
    _isOpen = !_isOpen;
    ShowIcons();
    if (animator) animator->Play(_isOpen ? "SlideUp" : "SlideDown");
}

void BottomSheetController::OnPointerDown(const Pointer& pointer) {
    _isDraggingScroll = pointer.pressed && pointer.pressed->GetComponentInParent<ScrollView>();
}

void BottomSheetController::OnPointerClick(const Pointer&) {
    if (!_isDraggingScroll) ToggleSheet();
}

void BottomSheetController::OnPointerUp(const Pointer& pointer) {
    const float way = pointer.place.y - pointer.start.y;
    // With a threshold of 100, a closed panel opens at 101 upwards but not at exactly 100; an open
    // one closes at -101.
    const bool isMeant = _isOpen ? way < -dragThreshold : way > dragThreshold;
    if (!_isDraggingScroll && isMeant) ToggleSheet();
}
