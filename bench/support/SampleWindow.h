#pragma once

#include "bench/Bench.h"
#include "engine/Widgets.h"

class World;

inline constexpr Rect kListPlace{34, 66, 1132, 464};  // in the window

/// The text of a window that arranges itself: with its close button, 303 objects.
inline std::string CrowdedWindowText(std::string_view name) {
    return std::string(name) + R"( : AutoLayout
  hasMotion = false
  wares : ScrollView
    ware x50
      giftIcon : Image
      titleText : Label
        text = A gift for the morning
      descText : Label
        text = Thank you for looking in on your dragons today.
      timeText : Label
        text = 6d 04h
      buyButton : Button
)";
}

/// And of what lies behind it.
inline constexpr char kFieldText[] = R"(screen : Canvas
  layer = 5
  field : Image
    picture = bg/valley_far
    keepsForm = false
    anchors = 0 0 1 1
)";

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
