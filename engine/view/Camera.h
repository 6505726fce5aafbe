#pragma once

#include "engine/draw/Picture.h"
#include "engine/math/Ray.h"
#include "engine/objects/Component.h"
#include "engine/view/Sight.h"

/// Shows the visuals of the world. It looks along its object's z axis.
class Camera : public Component {
public:
    float fieldOfView = 60;      // degrees, from bottom to top
    float orthographicSize = 0;  // half the height that it sees; 0: it sees in perspective
    float nearest = 0.3f, furthest = 1000;
    Rect viewport{0, 0, 1, 1};     // its part of the screen, from the left bottom
    int32_t order = 0;             // later ones draw over earlier ones
    uint32_t layers = ~0u;         // a bit for each layer that it shows
    Color background{0, 0, 0, 0};  // fills its viewport first
    float resolution = 1;          // its share of the screen's pixels: with less it is quicker, and less sharp
    Vector2 pictureSize;           // pixels; with them it draws into Drawn() and not on the screen

    /// In their order. Good until a camera begins or stops to run.
    static std::span<Camera* const> Running();
    /// The first that shows this layer on the screen; empty when there is none.
    static Ref<Camera> Showing(int32_t layer);
    /// The first whose object has the tag "MainCamera".
    static Ref<Camera> Main();

    bool Shows(int32_t layer) const { return layers >> (layer & 31) & 1; }
    bool DrawsIntoPicture() const { return pictureSize.x >= 1 && pictureSize.y >= 1; }
    /// What it has drawn last, if it has a `pictureSize`. Ask anew in each frame.
    Picture Drawn() const { return _drawn; }

    // In all of these z is the distance ahead. The viewport goes from 0 to 1; the screen, or its picture, is counted in
    // pixels. Both begin at the left bottom.
    Vector3 ToViewport(Vector3 world) const;
    Vector3 FromViewport(Vector3 point) const;
    Vector3 ToScreen(Vector3 world) const;
    Vector3 FromScreen(Vector3 point) const;
    /// From the nearest that it sees.
    Ray ToRay(Vector2 viewportPoint) const;
    Ray ScreenToRay(Vector2 screenPoint) const;

    Rect ScreenArea() const;
    Sight Sees() const;

    /// Draws what it sees. The frame does so for all that run, in one order with the canvases.
    void Show();
    /// The first of these, and with it those that follow with the same lower resolution: they share one picture.
    /// Answers how many that were.
    static size_t ShowNext(std::span<Camera* const> next);

    void OnEnable() override;
    void OnDisable() override;

private:
    Vector2 TargetSize() const;
    void DrawArea() const;

    Picture _drawn;

    FIELDS(Camera, fieldOfView, orthographicSize, nearest, furthest, viewport, order, layers, background, resolution,
           pictureSize);
};
