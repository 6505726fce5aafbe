#pragma once

#include <functional>

#include "client/DOduradira/Services/JCurve.h"
#include "client/data/player/events/DataPuzzle.h"
#include "engine/Component.h"
#include "engine/motion/Playing.h"

class CanvasGroup;
class Image;
class Label;

/// A block of the puzzle's board. A swipe asks to move it, and a tap to choose it; the board decides.
class CompUIPuzzleBlock : public Component {
public:
    using Direction = DataPuzzle::MoveDirectionType;

    Event<Ref<CompUIPuzzleBlock>, Direction> OnTriedToMove;
    Event<Ref<CompUIPuzzleBlock>> OnTriedToClick;

    void Set_DataPuzzleBlockClone(const DataPuzzleBlock& block);
    void Disapear_DataPuzzleBlock();
    const std::optional<DataPuzzleBlock>& DataPuzzleBlockCloned() const { return _block; }
    void RefreshDebugText();

    // Each in game seconds; none applies the end at once. Places are local.
    void Move(Vector3 start, Vector3 end, float duration, CurveType curve);
    void Transparent(float start, float end, float duration);
    void ScaleShake(float multiplier, float duration, CurveType curve);
    void DirectionShake(Vector3 base, float delta, Direction direction, float duration, CurveType curve);

    void OnPointerClick(const Pointer& pointer) override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer&) override { _isDragging = false; }

private:
    struct SpecialBlockInfo {
        std::vector<std::string> specialBlock_Array;  // pictures, of which the first is shown
        FIELDS(SpecialBlockInfo, specialBlock_Array);
    };

    /// Each motion takes the place of the one of its kind.
    void Restart(Playing& motion, std::function<void(float)> set, float duration);

    std::vector<SpecialBlockInfo> blockType_List;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> image;
    Ref<Label> text;  // for who looks for a fault

    std::optional<DataPuzzleBlock> _block;
    Playing _moving, _fading, _scaling, _shaking;
    bool _isDragging = false;

    FIELDS(CompUIPuzzleBlock, OnTriedToMove, OnTriedToClick, blockType_List, canvasGroup, image, text);
};
