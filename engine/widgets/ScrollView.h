#pragma once

#include "engine/canvas/Widget.h"

/// Shifts its children itself, and clips them: there is no content object. It goes as far as they reach.
class ScrollView : public Widget {
public:
    Event<> onMove;
    bool isHorizontal = false, isVertical = true;
    float padding = 0;  // beyond its last children; a Stack beside it and a CellList keep it on all sides
    std::string look;   // a surface below the children, such as "panel"
    bool hasThumb = true;
    float thumbAlpha = 1;
    bool hasInertia = true;
    bool isDraggable = true;  // without it only code moves it

    /// How far from its left upper corner. It is beyond the ends while the player pulls it there.
    Vector2 Position() const { return {float(_axes[0].position), float(_axes[1].position)}; }
    Vector2 End() const { return {float(EndOf(0)), float(EndOf(1))}; }
    /// Within the ends, and it stands still.
    void SetPosition(Vector2 position) { JumpTo(position.x, position.y); }
    /// Position from 0 to 1, where (0, 1) is the left upper corner.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 shares);
    /// As little as it takes to show something that lies below it.
    void Reveal(const GameObject& object);

    Vector2 Velocity() const { return {float(_axes[0].speed), float(_axes[1].speed)}; }  // of Position, each second
    void Stop();
    bool IsDragged() const { return _finger.has_value(); }

    /// What its children keep free: the padding, and room for the thumb.
    Borders Margins() const;

    void Draw(const Pen& pen) override;
    void DrawOver(const Pen& pen) override;
    std::optional<Rect> ClipOfChildren() const override;
    void OnLateFrame() override;
    void OnDisable() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

    FIELDS(ScrollView, onMove, isHorizontal, isVertical, padding, look, hasThumb, thumbAlpha, hasInertia, isDraggable);

protected:
    // An axis is 0 for x and 1 for y. Floats would lose whole units in a long list.

    /// With the padding.
    virtual double ContentLength(int axis) const;
    /// It has neither beginning nor end along its axes, and no thumb.
    virtual bool IsEndless() const { return false; }
    /// Moves the children to where the position says.
    virtual void ShowPosition();
    /// Whether the wheel over this object is meant for it.
    virtual bool Carries(const GameObject& object) const;
    double PositionOf(int axis) const { return _axes[axis].position; }
    double EndOf(int axis) const;
    double Within(double position, int axis) const;
    void JumpTo(double x, double y);

private:
    struct Axis {
        double position = 0, speed = 0;
        double pulled = 0;  // where the finger would have it without the rubber band
        double before = 0;  // the position in the last frame
    };

    bool Scrolls(int axis) const { return axis == 0 ? isHorizontal : isVertical; }
    void MoveTo(double x, double y);
    double Glide(int axis, double seconds);
    void FollowWheel();
    void DrawThumb(const Pen& pen, int axis) const;

    Axis _axes[2];
    std::optional<int32_t> _finger;
    Ref<ScrollView> _outer;  // takes the present drag, which goes across this one
};
