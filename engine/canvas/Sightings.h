#pragma once

#include "engine/canvas/Pen.h"
#include "engine/objects/Component.h"

namespace detail {

/// What the last frame has shown on canvases, while somebody looks. All places are in pixels with y down.
struct Sightings {
    static inline Sightings* present = nullptr;  // null: nobody looks

    /// A widget or a figure that has drawn itself.
    struct Sight {
        Ref<Component> component;  // gone when the frame has ended its scene
        Rect place, clip;
        bool isClipped = false;  // by more than the screen
        bool isTurned = false;
        size_t firstCommand = 0, endCommand = 0;  // of CommandsOfFrame
    };
    struct Words {
        size_t sight;  // who shows them
        std::string text;
        TextStyle style;
        Vector2 box, size;  // units
        Fit fit;
        Rect ink;
        size_t command;  // of CommandsOfFrame, if it could be seen
    };

    std::vector<Sight> sights;
    std::vector<Words> words;
    std::vector<std::pair<size_t, std::string>> missingPictures;  // by sight

    /// Of what is drawn next.
    Rect clip;
    bool isClipped = false;

    void Clear() { sights.clear(), words.clear(), missingPictures.clear(); }
    void Begin(Component& component, const Pen& pen);
    void End();
};

}  // namespace detail
