/*
 * Gives tests of playables a matcher for positions and a fixture that remembers the scene it built
 * last.
 */
#pragma once

#include "engine/math/VectorMath.h"
#include "tests/support/WorldTest.h"

MATCHER_P(LiesAt, expected, "") {
    *result_listener << "which is " << arg.x << ", " << arg.y << ", " << arg.z;
    // Compares the distance as a whole, not axis by axis.
    return Distance(arg, expected) < 1e-3f;
}
inline auto LiesAt(float x, float y, float z) { return LiesAt(Vector3{x, y, z}); }

class PlayableTest : public WorldTest {
protected:
    /// Builds a text, and gives the first such component in it.
    template <class T> Ref<T> Build(const std::string& text) {
        scene = BuildObject(text);
        return scene->GetComponentInChildren<T>(Search::AlsoInactive);
    }
    // Build has to come first and the name must exist, because both pointers are followed
    // unchecked.
    GameObject& At(std::string_view name) const { return *scene->FindBelow(name); }

    Ref<GameObject> scene;
};
