/*
 * Shows one block of the puzzle and turns touches into requests. The board hands over a copy of
 * its data, which picks the picture, and starts motions that write position, scale or alpha as
 * their share runs from 0 to 1. A tap or a swipe only raises an event with the block itself;
 * nothing here moves it in answer.
 */
#include "client/reserve/screens/CompUIPuzzleBlock.h"

#include <cmath>

#include "engine/Motion.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompUIPuzzleBlock);

namespace {

constexpr float kSwipe = 15;  // units

float On(CurveType curve, float share) { return JCurve::Instance()->Get_EvaluatedValue(curve, share); }

Vector3 WayOf(DataPuzzle::MoveDirectionType direction) {
    using enum DataPuzzle::MoveDirectionType;
    switch (direction) {
        case UP: return {0, 1, 0};
        case DOWN: return {0, -1, 0};
        case LEFT: return {-1, 0, 0};
        case RIGHT: return {1, 0, 0};
    }
    return {};
}

}  // namespace

// A type without a picture leaves the former one in place. The alpha isn't touched, so a block
// that has disappeared stays unseen until Transparent raises it.
void CompUIPuzzleBlock::Set_DataPuzzleBlockClone(const DataPuzzleBlock& block) {
    _block = block.Clone();
    const auto type = size_t(block.blockType);
    if (type < blockType_List.size() && !blockType_List[type].specialBlock_Array.empty()) {
        image->picture = blockType_List[type].specialBlock_Array.front();
    }
}

void CompUIPuzzleBlock::Disapear_DataPuzzleBlock() {
    _block.reset();
    canvasGroup->alpha = 0;
}

void CompUIPuzzleBlock::RefreshDebugText() {
    text->text = _block ? Format("Uid:{0}\nBlockType:{1}\nPositionIndex:{2}",
                                 {_block->uid, _block->blockType, _block->positionIndex})
                        : "null";
}

// Motion

void CompUIPuzzleBlock::Restart(Playing& motion, std::function<void(float)> set, float duration) {
    motion.Stop();
    motion = Tween({this, std::move(set)}, duration, {.ease = Ease::Linear, .pace = Pace::Game});
    // Finishing at once applies share 1, so the end values are in place before the caller goes on.
    if (duration <= 0) motion.Finish();
}

void CompUIPuzzleBlock::Move(Vector3 start, Vector3 end, float duration, CurveType curve) {
    // A shake writes the local position too, and would fight with the move.
    if (duration > 0) _shaking.Stop();
    const auto put = [this, start, end, curve](float share) {
        // The clamp keeps the block between both ends: from 0 to 100, a curve value of 1.2 gives
        // 100, not 120. The last step ignores the curve and lands exactly on the end.
        Object().SetLocalPosition(share < 1 ? start + (end - start) * std::clamp(On(curve, share), 0.f, 1.f) : end);
    };
    Restart(_moving, put, duration);
}

void CompUIPuzzleBlock::Transparent(float start, float end, float duration) {
    Restart(_fading, [this, start, end](float share) { canvasGroup->alpha = std::lerp(start, end, share); }, duration);
}

void CompUIPuzzleBlock::ScaleShake(float multiplier, float duration, CurveType curve) {
    const auto scale = [this, multiplier, curve](float share) {
        // With a multiplier of 1.2, a curve value of 0.5 gives a scale of 1.1. It ends at exactly
        // 1.
        Object().SetLocalScale(Vector3::kOne * (share < 1 ? On(curve, share) * (multiplier - 1) + 1 : 1));
    };
    Restart(_scaling, scale, duration);
}

void CompUIPuzzleBlock::DirectionShake(Vector3 base, float delta, Direction direction, float duration,
                                       CurveType curve) {
    const auto put = [this, base, way = WayOf(direction) * delta, curve](float share) {
        Object().SetLocalPosition(share < 1 ? base + way * On(curve, share) : base);
    };
    Restart(_shaking, put, duration);
}

// The finger

void CompUIPuzzleBlock::OnPointerClick(const Pointer&) { OnTriedToClick.Raise(this); }

void CompUIPuzzleBlock::OnDragBegin(const Pointer& pointer) {
    _isDragging = true;
    // A quick swipe may be long enough already when the drag begins.
    OnDrag(pointer);
}

/// One swipe asks once. What goes as far up as aside counts as up.
void CompUIPuzzleBlock::OnDrag(const Pointer& pointer) {
    const Vector2 way = pointer.place - pointer.start;
    const bool isAside = std::abs(way.x) > std::abs(way.y);
    const float length = isAside ? way.x : way.y;
    if (!_isDragging || std::abs(length) <= kSwipe) return;
    // Cleared before the event, so further movement of the same drag asks nothing until
    // OnDragBegin sets it again.
    _isDragging = false;
    using enum Direction;
    OnTriedToMove.Raise(this, isAside ? (length > 0 ? RIGHT : LEFT) : (length > 0 ? UP : DOWN));
}
