#pragma once

#include "engine/objects/Component.h"

/// Puts shown copies of a template below its object.
class CompGUIPrefabInstantiator : public Component {
public:
    Ref<GameObject> prefab;
    Vector2 localAnchoredPosition;
    bool overrideSize = false;
    Vector2 copySize;

    Ref<GameObject> Instantiate();
    template <class T> Ref<T> Instantiate() { return Instantiate()->GetComponent<T>(); }

    FIELDS(CompGUIPrefabInstantiator, prefab, localAnchoredPosition, overrideSize, copySize);
};
