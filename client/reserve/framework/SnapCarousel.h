#pragma once

#include "engine/layout/LayoutRole.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/objects/Component.h"

class Button;
class Canvas;
class Widget;

/// On each child of a carousel's content that may come to rest on the dock.
class CompGUISnapItem : public Component {
public:
    Ref<Canvas> canvas;                     // whose order a snapping scroll may set
    std::vector<Ref<Widget>> graphicArray;  // what the gradient tints; without any, all that is shown in it

    void SetGraphics();
    void Tint(Color color);

    FIELDS(CompGUISnapItem, canvas, graphicArray);
};

/// Items that the player pushes past a dock, and that always come to rest with one of them on it. A subclass says how
/// the content moves while it is free.
class SnapCarousel : public Component, public HasLayoutRole {
public:
    enum class SnapType { Lerp, Speed };
    using SnapEvent = Event<int32_t>;

    int32_t currentIndex = 0;  // nearest to the dock, or the target of the last snap

    /// The content stays where it is.
    void StopSnap() { _snap.Stop(), _isAdrift = false; }
    const std::vector<Ref<CompGUISnapItem>>& GetItemList(bool forceRefresh = false);
    /// Empty beyond the ends.
    Ref<CompGUISnapItem> GetItem(int32_t index) const;
    virtual void OnMoveButtonClicked(int32_t addIndex) { Snap(currentIndex + addIndex, true); }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnAwake() override;
    void OnStart() override { CollectItems(); }
    void OnLateFrame() override;
    void OnDisable() override { _isDragging = _isAdrift = false; }
    void OnDragBegin(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

protected:
    SnapCarousel(float usualSnapSpeed, float usualVelocityLowerLimit);

    // Of the content in its parent, y up.
    virtual Vector2 ContentPosition() const = 0;
    /// It stands still there.
    virtual void PutContent(Vector2 position) = 0;
    /// Of the free content; it snaps when this falls below the limit.
    virtual float Speed() const = 0;
    virtual void StopInertia() = 0;
    virtual const SnapEvent& Snapped() const = 0;
    virtual void OnItemsCollected() {}
    /// `distance` is a share of the range.
    virtual void ShowConvex(CompGUISnapItem& item, float distance, float scale);

    /// From the end of this frame on. While it does not run, it only notes the index.
    void Snap(int32_t index, bool tells);
    void CollectItems();
    /// Something else than a snap has moved the content.
    void SetAdrift() { _isAdrift = !_snap; }
    bool IsDragging() const { return _isDragging; }
    /// The content's position at which the item lies on the dock.
    Vector2 SnapPositionOf(const CompGUISnapItem& item) const;
    int32_t FindClosestItemIndex() const;

    Ref<GameObject> content, dock;
    std::vector<Ref<CompGUISnapItem>> _items;

private:
    Routine CR_Snap(int32_t index, bool tells);
    Routine CR_MoveContent(Vector2 end);
    float DistanceOf(const CompGUISnapItem& item) const;
    void UpdateConvex();

    Ref<Button> moveLeftButton, moveRightButton;
    bool useConvex = false;
    float convexRange = 1;  // the distance from the dock at which curve and gradient end
    Curve convexCurve = Curve::Linear(0, 1, 1, 0.5f);
    bool useConvexGradient = false;
    Gradient convexGradient;
    SnapType snapType = SnapType::Lerp;
    float snapDuration = 0.5f;  // real seconds
    Curve snapCurve = Curve::EaseInOut(0, 0, 1, 1);
    float snapSpeed, velocityLowerLimit;  // units a second

    RoutineHandle _snap;
    bool _isDragging = false, _isAdrift = false;

    FIELDS(SnapCarousel, content, dock, moveLeftButton, moveRightButton, currentIndex, useConvex, convexRange,
           convexCurve, useConvexGradient, convexGradient, snapType, snapDuration, snapCurve, snapSpeed,
           velocityLowerLimit);
};
NAMES(SnapCarousel::SnapType, Lerp, Speed);

/// A carousel on a ScrollView, which does the dragging and the inertia. It makes room at both ends, so that the first
/// item and the last reach the dock.
class CompGUISnapScroll : public SnapCarousel {
public:
    CompGUISnapScroll() : SnapCarousel(200, 200) {}

    SnapEvent onSnap;

    void PlaySnap(int32_t index, bool eventInvoke) { Snap(index, eventInvoke); }

    void AddItem(Ref<CompGUISnapItem> item) { AddItemList({item}); }
    void AddItemList(const std::vector<Ref<CompGUISnapItem>>& items);
    Ref<CompGUISnapItem> CreateAndAddItem(Ref<CompGUISnapItem> original);
    /// Destroys its object.
    void RemoveItem(Ref<CompGUISnapItem> item);

    void OnAwake() override;
    void OnEnable() override;
    void OnResize() override;
    void OnPointerClick(const Pointer& pointer) override;

private:
    Vector2 ContentPosition() const override;
    void PutContent(Vector2 position) override;
    float Speed() const override;
    void StopInertia() override;
    const SnapEvent& Snapped() const override { return onSnap; }
    void OnItemsCollected() override;
    void ShowConvex(CompGUISnapItem& item, float distance, float scale) override;

    bool playOnEnable = true;
    bool useConvexOrderInLayer = false;  // larger items are drawn over smaller ones
    int32_t convexOrderInLayerOrigin = 0, convexOrderInLayerMultiply = 10000;

    FIELDS(CompGUISnapScroll, onSnap, playOnEnable, useConvexOrderInLayer, convexOrderInLayerOrigin,
           convexOrderInLayerMultiply);
};

/// A carousel that moves its content itself, never beyond its first item or its last, and glides in game time.
class CompGUISnapSlider : public SnapCarousel {
public:
    enum class SlideType { Horizontal, Vertical };

    CompGUISnapSlider() : SnapCarousel(5, 1) {}

    SnapEvent snapEvent;

    void PlaySnap() { Snap(currentIndex, true); }
    void OnMoveButtonClicked(int32_t addIndex) override;

    void OnEnable() override { PlaySnap(); }
    void OnFrame() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

private:
    Vector2 ContentPosition() const override { return content->LocalPosition().XY(); }
    void PutContent(Vector2 position) override { content->SetLocalPosition({position.x, position.y, 0}); }
    float Speed() const override { return _velocity.Length(); }
    void StopInertia() override { _velocity = {}; }
    const SnapEvent& Snapped() const override { return snapEvent; }

    /// Since the finger went down, along the slide.
    Vector2 WayOf(const Pointer& pointer) const;
    Vector2 ClampContentPos(Vector2 position) const;

    SlideType slideType = SlideType::Horizontal;
    float drag = 2500;  // the speed that it loses each second

    Vector2 _velocity, _positionAtDragStart;
    double _dragStartTime = 0;

    FIELDS(CompGUISnapSlider, snapEvent, slideType, drag);
};
NAMES(CompGUISnapSlider::SlideType, Horizontal, Vertical);
