#pragma once

#include "engine/math/Rect.h"

/// How a camera or a canvas sees places at one moment. Pixels are those of `Draw`, with y down.
struct Sight {
    static constexpr float kUnitsPerMetre = 20;  // of a picture that stands in the world

    Rect area;  // of the screen, or of the camera's picture
    Vector3 eye;
    Vector3 right = Vector3::kRight, up = Vector3::kUp, ahead = Vector3::kForward;
    float zoom = 1;  // pixels for one step in the world, at a distance of 1
    bool isPerspective = false;
    float unit = 1 / kUnitsPerMetre;  // steps in the world for one unit of a picture

    float DistanceOf(Vector3 place) const { return Dot(place - eye, ahead); }
    /// Pixels for one step in the world. Negative behind the eye.
    float ZoomAt(float distance) const { return !isPerspective ? zoom : distance != 0 ? zoom / distance : 0; }

    Vector2 ToPixel(Vector3 place) const {
        const Vector3 way = place - eye;
        return area.Center() + Vector2{Dot(way, right), -Dot(way, up)} * ZoomAt(Dot(way, ahead));
    }
    Vector3 FromPixel(Vector2 pixel, float distance) const {
        const Vector2 aside = (pixel - area.Center()) * ((isPerspective ? distance : 1) / zoom);
        return eye + right * aside.x - up * aside.y + ahead * distance;
    }
};
