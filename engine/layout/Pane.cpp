/*
 * Scrolls and turns objects that are not the pane's children, by writing their layout offsets and
 * alpha. Clear comes first, then Add for each member, and ShowPosition moves them all from then
 * on. LayoutPaneDrags passes on drags that begin on a member, finding its pane with Carrying.
 */
#include "engine/layout/Pane.h"

#include "engine/device/Application.h"
#include "engine/motion/Tween.h"

COMPONENT(LayoutPane, 1000);
COMPONENT(LayoutPaneDrags);

namespace {

constexpr float kTurnSeconds = 0.16f, kTurnWay = 24;
constexpr float kOverhang = 10;  // of marks and glows, to both sides

}  // namespace

void LayoutPane::Clear(float contentHeight) {
    _members.clear();
    _contentHeight = contentHeight;
    isDraggable = End().y > 0;
    // The position is kept unless the new content ends above it: at 300 with a new end of 200, it
    // goes to 200. A drag under way is left alone.
    if (Position().y > End().y && !IsDragged()) SetPosition(End());
}

void LayoutPane::Add(GameObject& member) {
    // The offset is read before Show adds the shift. A member added again while shifted by 40
    // would have that 40 counted twice.
    Show(_members.emplace_back(Staging::Of(member), member.GetLayout().offset));
}

void LayoutPane::TurnPage() {
    SetPosition({});
    // Hidden at once, so that the new page is not seen standing open before the tween begins.
    SetTurned(0);
    Tween({this, &LayoutPane::SetTurned}, kTurnSeconds);
}

void LayoutPane::SetTurned(float share) {
    _turned = share;
    Staging::Of(Object()).alpha = share;
    ShowPosition();
}

Vector2 LayoutPane::Shift() const {
    // At a share of 0.25 it is 24 * 0.75 = 18 to the side, and at 1 nothing. Where only fades are
    // wanted, the alpha alone shows the turn.
    return {Application::Settings().OnlyFades() ? 0 : kTurnWay * (1 - _turned), Position().y};
}

void LayoutPane::ShowPosition() {
    Object().SetChildShift(Shift());
    for (const Member& member : _members) Show(member);
}

void LayoutPane::Show(const Member& member) const {
    if (!member.staging) return;
    member.staging->alpha = _turned;
    Layout layout = member.staging->Object().GetLayout();
    // Reckoned from the kept offset and not from the present one, so that repeated calls do not
    // add up.
    layout.offset = member.offset + Shift();
    member.staging->Object().SetLayout(layout);
}

std::optional<Rect> LayoutPane::ClipOfChildren() const {
    if (End().y <= 0) return std::nullopt;
    return Rect{-kOverhang, 0, Object().Size().x + 2 * kOverhang, Object().Size().y};
}

Ref<LayoutPane> LayoutPane::Carrying(const GameObject& object) {
    for (const GameObject* above = &object; above; above = above->Parent().Get()) {
        // The nearest ScrollView ends the search even if it is no pane, so a list inside a pane
        // keeps its own drags.
        if (const Ref<ScrollView> view = above->GetComponent<ScrollView>()) return view.As<LayoutPane>();
        const Ref<Staging> staging = above->GetComponent<Staging>();
        if (staging && staging->clippedBy) return staging->clippedBy.As<LayoutPane>();
    }
    return {};
}

void LayoutPaneDrags::OnDragBegin(const Pointer& pointer) {
    // A second drag does not take over while the first still moves its pane.
    if (_dragged && _dragged->IsDragged()) return;
    _dragged = pointer.pressed ? LayoutPane::Carrying(*pointer.pressed) : nullptr;
    if (_dragged) _dragged->OnDragBegin(pointer);
}

void LayoutPaneDrags::OnDrag(const Pointer& pointer) {
    if (_dragged) _dragged->OnDrag(pointer);
}

void LayoutPaneDrags::OnDragEnd(const Pointer& pointer) {
    if (_dragged) _dragged->OnDragEnd(pointer);
}
