#pragma once

#include "engine/canvas/Staging.h"
#include "engine/widgets/ScrollView.h"

/// The part of a window that scrolls or turns like a page. Its members are not its children: they stay where their
/// template has put them, and it moves and clips them from outside.
class LayoutPane : public ScrollView {
public:
    /// Begins anew, without members.
    void Clear(float contentHeight);
    /// Where it lies now is where it lies when the pane is at its top.
    void Add(GameObject& member);
    /// Its members slide in and appear.
    void TurnPage();
    /// The nearest that moves this object.
    static Ref<LayoutPane> Carrying(const GameObject& object);

    std::optional<Rect> ClipOfChildren() const override;

    FIELDS(LayoutPane);

protected:
    double ContentLength(int axis) const override { return axis == 1 ? _contentHeight : 0; }
    void ShowPosition() override;
    bool Carries(const GameObject& object) const override { return Carrying(object).Get() == this; }

private:
    struct Member {
        Ref<Staging> staging;
        Vector2 offset;
    };

    void Show(const Member& member) const;
    void SetTurned(float share);
    Vector2 Shift() const;

    std::vector<Member> _members;
    float _contentHeight = 0, _turned = 1;
};

/// On the object above panes and their members: hands a drag that begins on a member to its pane.
class LayoutPaneDrags : public Component {
public:
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

    FIELDS(LayoutPaneDrags);

private:
    Ref<LayoutPane> _dragged;
};
