#pragma once

#include "engine/Widgets.h"
#include "engine/draw/Draw.h"
#include "tests/support/WorldTest.h"

/// For tests that need a canvas and fingers. All places are units from the screen's left upper corner, as in a picture.
class CanvasTest : public WorldTest {
protected:
    /// A new object with this component, at a place in its parent; without one, on the canvas.
    template <class T> Ref<T> Put(std::string name, Rect place, Ref<GameObject> parent = {}) {
        const Ref<GameObject> object = GameObject::Create(std::move(name), parent ? parent : canvas);
        SetPlaceInParent(*object, place);
        return object->AddComponent<T>();
    }

    static Vector2 Pixel(Vector2 place) { return Screen::ToPixels({place.x, Screen::Size().y - place.y}); }
    static Rect Seen(const GameObject& object) {
        const Rect rect = Canvas::RectOf(object);
        return {rect.x, Screen::Size().y - rect.y - rect.height, rect.width, rect.height};
    }

    // Each takes the frames that it needs.
    void Press(Vector2 place, int32_t finger = 0) { Feed({finger, TouchPhase::Began, Pixel(place)}); }
    void MoveTo(Vector2 place, int32_t finger = 0) { Feed({finger, TouchPhase::Moved, Pixel(place)}); }
    void Lift(Vector2 place, int32_t finger = 0) { Feed({finger, TouchPhase::Ended, Pixel(place)}); }
    void Tap(Vector2 place) {
        Step();
        Press(place);
        Lift(place);
    }
    /// Presses and moves evenly; the finger stays down.
    void Pull(Vector2 from, Vector2 to, int frames = 5) {
        Step();
        Press(from);
        for (int frame = 1; frame <= frames; ++frame) MoveTo(from + (to - from) * (float(frame) / float(frames)));
    }
    void Type(std::string_view text) { Input::Feed(text), Step(); }
    void Hit(Key key) { Input::Feed(key), Step(); }

    Ref<GameObject> canvas = Make<Canvas>("Canvas")->Object();

private:
    void Feed(Touch touch) { Input::Feed(touch), Step(); }
};
