#pragma once

#include <gmock/gmock.h>

#include "engine/Component.h"
#include "engine/World.h"

/// For tests that need objects and frames.
class WorldTest : public testing::Test {
protected:
    static constexpr double kFrame = 0.02;  // seconds

    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) world.Step(kFrame);
    }
    void Advance(double seconds) { Step(int(std::lround(seconds / kFrame))); }

    /// A new object with this component.
    template <class T> static Ref<T> Make(std::string name = "object", Ref<GameObject> parent = {}) {
        return GameObject::Create(std::move(name), parent)->AddComponent<T>();
    }

    World world;
};
