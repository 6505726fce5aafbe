#pragma once

#include "engine/canvas/Pen.h"
#include "engine/input/Pointer.h"

/// Whatever draws itself on a canvas. Its fields are plain values, and each frame shows what they say.
class Widget : public Component {
public:
    bool catchesTouch = false;  // keeps touches from what lies behind, also without a pointer hook

    /// Below its children. Drawing changes nothing in the tree.
    virtual void Draw(const Pen& pen) = 0;
    /// Over its children.
    virtual void DrawOver(const Pen&) {}
    /// The part of its rectangle outside of which its children are neither seen nor touched.
    virtual std::optional<Rect> ClipOfChildren() const { return std::nullopt; }
    /// Where it is touched, if that is not its rectangle.
    virtual std::optional<Rect> TouchedPart() const { return std::nullopt; }
    /// It is drawn before the other components of its object, whichever came first.
    virtual bool IsDrawnFirst() const { return false; }
    /// The room that it would like at this width, or at any for 0. Zero when it has no wish.
    virtual Vector2 WantedSize(float /*width*/ = 0) const { return {}; }
    /// Its content decides its size, so a Stack asks WantedSize each time and not only while it has no size.
    virtual bool IsSizedByContent() const { return false; }

    /// In its own rectangle, as its Pen counts.
    Vector2 PlaceOf(const Pointer& pointer) const;

    FIELDS(Widget, catchesTouch);
};

/// Draws nothing and catches touches.
class TouchArea : public Widget {
public:
    TouchArea() { catchesTouch = true; }
    void Draw(const Pen&) override {}

    FIELDS(TouchArea);
};

/// Its children are seen and touched only within its rectangle.
class Mask : public Widget {
public:
    void Draw(const Pen&) override {}
    std::optional<Rect> ClipOfChildren() const override;

    FIELDS(Mask);
};

/// A widget that the player works. However small it is, a finger finds 48 x 48 units of it.
class Control : public Widget {
public:
    bool interactable = true;

    std::optional<Rect> TouchedPart() const override;

    /// Its own flag, and those of the groups above.
    bool IsInteractable() const;

    FIELDS(Control, interactable);

protected:
    /// IsInteractable at no cost, while it is drawn.
    bool LooksInteractable(const Pen& pen) const { return interactable && pen.isInteractable; }
};

/// `Suggest(button, &Button::look, "button_honey")` sets a field that neither a template nor code has set, and only
/// once. True if it did.
template <class Class, class T>
bool Suggest(std::type_identity_t<Class>& widget, T Class::* field, std::type_identity_t<T> value) {
    if (widget.IsGiven(&(widget.*field))) return false;
    widget.MarkGiven(&(widget.*field));
    if (widget.*field != Class().*field) return false;
    widget.*field = std::move(value);
    return true;
}
