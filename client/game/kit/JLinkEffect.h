#pragma once

#include "engine/Component.h"

class Cord;

/// A line that grows from one object to another, and then keeps them joined.
class JLinkEffect : public Component {
public:
    Ref<Cord> lineRenderer;
    float duration = 0.3f;  // seconds of game time until it has arrived

    void Set(Ref<GameObject> begin, Ref<GameObject> target);

    void OnFrame() override;

private:
    Ref<GameObject> beginLink, endLink;
    float time = 0;

    FIELDS(JLinkEffect, lineRenderer, duration);
};
