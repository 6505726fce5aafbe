#pragma once

#include "engine/draw/Surfaces.h"
#include "engine/draw/TextStyle.h"

/// What a widget draws with: units, x right and y down from the left upper corner of its rectangle. Pictures are made
/// for the size at which the object rests; its scale and turn only stretch them.
class Pen {
public:
    /// Ends a Clip.
    class [[nodiscard]] Clipping {
    public:
        explicit Clipping(Rect pixels);
        Clipping(const Clipping&) = delete;
        ~Clipping();
    };

    /// Where the rectangle lies on the screen, in pixels with y down.
    struct Frame {
        Vector2 corner;
        Vector2 right, down;  // the way of one unit
    };

    Pen(Vector2 rectangleSize, const Frame& frame, float pixelsPerUnit, float alpha);

    Vector2 size;
    bool isInteractable = true;  // as the groups above say

    Rect Whole() const { return {0, 0, size.x, size.y}; }

    /// Of ui.txt, its borders unstretched.
    void Surface(std::string_view name, Rect place, Color color = {}) const;
    /// A surface whose width changes all the time.
    void Bar(std::string_view name, Rect place, Color color = {}) const;
    /// "gold" is icon/gold. As large as fits.
    void Icon(std::string_view name, Rect place, Color color = {}) const;
    /// Any picture by its whole name: as large as fits, or stretched over the place.
    void Art(std::string_view name, Rect place, Color color = {}, bool keepsForm = true) const;
    void Copy(const Picture& picture, Rect place, Color color = {}) const;
    void Fill(Rect place, Color color) const;
    void Text(std::string_view text, const TextStyle& style, Rect place, Align align = Align::Center,
              Fit fit = Fit::Button, Color color = {}) const;
    /// As long as the result lives. For a turned object it is the upright rectangle around the place.
    Clipping Clip(Rect place) const;

    /// A pen that draws all larger about the middle, elsewhere, or fainter.
    Pen Scaled(float factor) const;
    Pen Moved(Vector2 way) const;
    Pen Faded(float share) const;

    bool IsTurned() const { return _pose == Pose::Turned; }  // or mirrored
    /// The upright rectangle around a place, in pixels with y down.
    Rect OnScreen(Rect place) const;
    /// The largest rectangle of this form in the middle of the place.
    static Rect Fitted(Vector2 form, Rect place);

private:
    enum class Pose : uint8_t { Resting, Stretched, Turned };

    Vector2 PixelOf(Vector2 point) const { return _frame.corner + _frame.right * point.x + _frame.down * point.y; }
    int32_t Pixels(float units) const;
    Rgba Tint(Color color) const;
    /// `part` is in the pixels of a resting object, from `corner`.
    void Put(const Picture& picture, Vector2 corner, Rect part, Rgba tint) const;
    void Stretch(const Picture& picture, Rect place, Rgba tint) const;

    Frame _frame;
    float _pixelsPerUnit, _alpha;
    Pose _pose;
};
