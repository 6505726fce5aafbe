#pragma once

#include "engine/view/Textured.h"
#include "engine/view/Visual.h"

/// One picture that stands in the world. It leans as its object is seen to.
class Sprite : public Component, public Visual, public Textured {
public:
    std::string picture;
    float height = 100;     // units
    float turn = 0;         // degrees, clockwise
    Vector2 foot{0.5f, 0};  // the point of it that is at its object, from its left bottom

    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override;

    FIELDS(Sprite, picture, height, turn, foot, textureScale, textureOffset, order, color);
};
