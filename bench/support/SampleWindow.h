#pragma once

#include "bench/Bench.h"
#include "engine/Widgets.h"

class World;

inline constexpr Rect kListPlace{34, 66, 1132, 464};  // in the window

template <class T> T& Put(Ref<GameObject> parent, const char* name, Rect place) {
    const Ref<GameObject> object = GameObject::Create(name, parent);
    SetPlaceInParent(*object, place);
    return *object->AddComponent<T>();
}

/// An empty window over a veiled field.
Ref<GameObject> MakeWindow();
/// Makes a mail's row of this object, with a label "title", and gives it back.
Ref<GameObject> MakeMail(Ref<GameObject> object);

/// A frame in which the list scrolls, against a software renderer's copies of that frame's pictures.
void CompareScrolling(const Comparison& comparison, World& world, CellList& list);
