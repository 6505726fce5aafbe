#pragma once

#include "engine/view/Textured.h"
#include "engine/view/Visual.h"

/// A line through points, or between two objects.
class Cord : public Component, public Visual, public Textured {
public:
    std::vector<Vector3> points;  // seen from its object
    Ref<GameObject> from, to;     // while both are there, they count in place of the points
    float gap = 0;                // metres that it leaves free at each of these
    float width = 6;              // units
    float dash = 0;               // metres of each dash, and of the room behind it; 0: it is whole
    float way = 0;                // metres that the dashes have moved along it
    std::string picture;          // is laid along the whole of one without dashes; "": it is plain

    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

private:
    /// Its own object may be anywhere.
    std::optional<float> Depth(float distance, const Camera&) const override { return distance; }
    void DrawPictured(const Sight& sight, Rgba tint) const;
    void DrawStretch(const Sight& sight, Vector3 start, Vector3 end, float before, Rgba tint) const;

    std::vector<Vector3> _places;  // in the world, while it is drawn

    FIELDS(Cord, points, from, to, gap, width, dash, way, picture, textureScale, textureOffset, order, color);
};

/// Shows where its object has just been, narrower and fainter towards its end.
class Trail : public Component, public Visual {
public:
    float seconds = 0.3f;  // of game time; on a canvas of real time
    float width = 12;      // units, at its head

    /// After a leap that shall leave no trace.
    void Clear() { _marks.clear(); }

    void OnEnable() override { OnParentChanged(); }
    void OnParentChanged() override;
    void OnDisable() override { Clear(); }
    void OnLateFrame() override;
    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

private:
    struct Mark {
        Vector3 place;
        float age = 0;
    };

    std::vector<Mark> _marks;  // the oldest first
    bool _isOnCanvas = false;

    FIELDS(Trail, seconds, width, order, color);
};
