/*
 * Gives motion tests a scene built from text, whose objects they then find by name.
 */
#pragma once

#include "tests/engine/math/Near.h"
#include "tests/support/WorldTest.h"

inline auto LiesAt(float x, float y, float z) { return IsAbout(x, y, z); }
inline auto LiesAt(Vector3 place) { return IsAbout(place.x, place.y, place.z); }

class PlayableTest : public WorldTest {
protected:
    /// Builds a text, and gives the first such component in it.
    template <class T> Ref<T> Build(const std::string& text) {
        scene = BuildObject(text);
        return scene->GetComponentInChildren<T>(Search::AlsoInactive);
    }
    // The name must exist below the scene built last, since the result is dereferenced unchecked.
    GameObject& At(std::string_view name) const { return *scene->FindBelow(name); }

    Ref<GameObject> scene;
};
