#pragma once

#include "engine/objects/ObjectTree.h"

/// A scene is a template text, scenes/NAME.txt in the content. One that can't be built is logged, and changes nothing.
struct Scene {
    /// At the end of this frame it takes the place of all objects that are not kept. The last call of a frame counts.
    static void Load(std::string name);
    /// Beside the present one, hidden; Destroy unloads it. Empty when it can't be built.
    static Ref<GameObject> Add(std::string_view name);
    /// Moves it to the top, where it survives Load.
    static void Keep(Ref<GameObject> object);

    /// Of the last one that Load has built; empty before the first.
    static const std::string& Name();

    /// "Window/title". The first step may be any object; the first match in hierarchy order counts.
    static Ref<GameObject> Find(std::string_view path, Search search = Search::ActiveOnly);
    template <class T> static Ref<T> FindComponent(Search search = Search::ActiveOnly) {
        return ObjectTree::Top().GetComponentInChildren<T>(search);
    }

private:
    friend class World;

    static void SwitchIfAsked();
    static void Reset();
};
