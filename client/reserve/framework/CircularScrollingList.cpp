/*
 * Turns a ring of boxes by one number, _turn, the step in front. A drag moves _turn directly;
 * letting go, or a Refresh that names a content, sets _goal, and OnLateFrame eases _turn towards
 * it. ShowBoxes places the boxes and asks the bank only for those whose content id changed, unless
 * _mustAskBank is set. With no drag, goal or request pending, a frame does nothing.
 */
#include "client/reserve/framework/CircularScrollingList.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Pointer.h"
#include "engine/math/Scalars.h"

COMPONENT(ListBox);
COMPONENT(CircularScrollingList);

namespace {

constexpr float kFullTurn = 2 * kPi;
constexpr float kHoming = 10;           // e^(-this * seconds) of the way is left
constexpr float kSpeedMemory = 20;      // likewise of a finger's earlier speed
constexpr float kFlingSeconds = 0.12f;  // for which it would go on at the finger's speed
constexpr float kNearEnough = 0.002f;

// The remainder of a negative step is negative or 0, so count is added: step -1 of 5 gives 4. The
// count must be above 0.
int32_t Wrapped(int32_t step, int32_t count) { return (step % count + count) % count; }
int32_t Nearest(float turn) { return int32_t(std::lround(turn)); }

}  // namespace

void ListBox::OnPointerClick(const Pointer& pointer) {
    if (_list && !pointer.isDrag && _contentID != kNoContent) _list->onBoxClick.Raise(this);
}

void CircularScrollingList::OnEnable() {
    Object().keepsRevisions = true;
    _turn = 0;
    _goal = _focus = std::nullopt;
    _isDragged = false;
    _mustAskBank = true;
}

int32_t CircularScrollingList::ContentAt(int32_t step) const {
    const int32_t count = listBank->GetContentCount();
    return count > 0 ? Wrapped(step, count) : ListBox::kNoContent;
}

Ref<ListBox> CircularScrollingList::BoxAt(int32_t step) const {
    return listBoxes[size_t(Wrapped(step, int32_t(listBoxes.size())))];
}

void CircularScrollingList::Refresh(int32_t focusingContentID) {
    const int32_t count = listBank->GetContentCount(), front = Nearest(_turn);
    // With 10 contents, front 8 and id 1, Wrapped(1 - 8 + 5, 10) is 8, so the goal is 8 + 8 - 5 =
    // 11: three steps on rather than seven back. An id out of range sets no goal.
    if (focusingContentID >= 0 && focusingContentID < count)
        _goal = front + Wrapped(focusingContentID - front + count / 2, count) - count / 2;
    _mustAskBank = true;
    ShowBoxes();
}

void CircularScrollingList::OnDragBegin(const Pointer&) {
    _isDragged = true;
    _goal.reset();
    _dragSpeed = 0;
    _turnBefore = _turn;
}

// The box in front follows the finger.
void CircularScrollingList::OnDrag(const Pointer& pointer) {
    // A finger that travels the whole circumference turns the ring once.
    const float around = kFullTurn * radius.x * Object().Scale().x;
    if (around > 0) _turn -= pointer.moved.x / around * float(listBoxes.size());
}

void CircularScrollingList::OnDragEnd(const Pointer&) {
    _isDragged = false;
    // At 10 steps a second it aims 1.2 steps further, then rounds, so that it rests with a box in
    // front.
    _goal = Nearest(_turn + _dragSpeed * kFlingSeconds);
}

void CircularScrollingList::OnLateFrame() {
    const float seconds = Time::UnscaledDelta();
    if (!_isDragged && !_goal && !_mustAskBank) return;
    if (_isDragged && seconds > 0) {
        const float speed = (_turn - std::exchange(_turnBefore, _turn)) / seconds;
        // Weighted by time, so the smoothing hardly depends on the frame rate: after 0.05 s about
        // 37% of the earlier speed is left.
        _dragSpeed = Lerp(speed, _dragSpeed, std::exp(-kSpeedMemory * seconds));
    }
    if (_goal) _turn = Lerp(float(*_goal), _turn, std::exp(-kHoming * seconds));
    const bool hasArrived = _goal && std::abs(_turn - float(*_goal)) < kNearEnough;
    // Easing alone would only come ever closer, so the last bit is jumped and the goal cleared.
    if (hasArrived) _turn = float(*std::exchange(_goal, std::nullopt));
    ShowBoxes();
    if (hasArrived) onMovementEnd.Raise();
}

void CircularScrollingList::ShowBoxes() {
    if (listBoxes.empty()) return;
    const bool mustAsk = std::exchange(_mustAskBank, false);
    // With 5 boxes and _turn 0, first is ceil(-2.5) = -2, which gives steps -2 to 2, one for each
    // box.
    const int32_t count = int32_t(listBoxes.size()), first = int32_t(std::ceil(_turn - float(count) / 2));
    bool hasRebound = false;
    // From both ends towards the front, which is so drawn last.
    for (int32_t left = first, right = first + count - 1; left <= right;) {
        const int32_t step = _turn - float(left) > float(right) - _turn ? left++ : right--;
        ListBox& box = *BoxAt(step);
        if (!std::exchange(box._list, this)) box.OnInitialized();
        Place(box, float(step) - _turn);
        const int32_t content = ContentAt(step);
        if (std::exchange(box._contentID, content) == content && !mustAsk) continue;
        hasRebound = true;
        box.Object().SetActive(content != ListBox::kNoContent);
        if (content != ListBox::kNoContent) box.UpdateDisplayContent(listBank->GetListContent(content));
    }
    // A goal whose box still shows something else is told when it has come round.
    const int32_t focus = std::clamp(_goal.value_or(Nearest(_turn)), first, first + count - 1);
    if (std::exchange(_focus, focus) != focus || hasRebound) onFocusingBoxChanged.Raise(BoxAt(focus));
}

void CircularScrollingList::Place(ListBox& box, float stepsFromFront) const {
    const float angle = kFullTurn * stepsFromFront / float(listBoxes.size());
    box.Object().SetLocalPosition({radius.x * std::sin(angle), -radius.y * std::cos(angle), 0});
    // Size 1 in front, backScale behind; a quarter of the way round, 0.4 gives 0.7.
    box.Object().SetLocalScale(Vector3::kOne * Lerp(backScale, 1, (std::cos(angle) + 1) / 2));
    box.Object().SetSiblingIndex(INT32_MAX);
}
