#pragma once

#include "engine/canvas/Widget.h"

/// How a layout shows an object otherwise than the tree says, so that it never has to move or hide one. For the object
/// and all below it. A copy begins plain.
class Staging : public Component {
public:
    static constexpr int32_t kHighestLevel = 3;

    bool isFolded = false;       // neither seen nor touched, though active
    Ref<Widget> clippedBy;       // as if it were a child of that
    Ref<GameObject> liftedOver;  // an object above it: it is drawn after all children of that
    int32_t level = 0;           // among those that are lifted, higher ones are drawn later
    float alpha = 1;
    bool takesInput = true;

    /// The object's own, which is added if there is none.
    static Staging& Of(GameObject& object) {
        const Ref<Staging> own = object.GetComponent<Staging>();
        return own ? *own : *object.AddComponent<Staging>();
    }

    FIELDS(Staging);
};
