#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Component.h"

/// Calls the hooks of components. For the engine's own systems.
class Hooks {
public:
    /// Calls one hook, and logs an error that leaves it.
    template <class Target, class... Parameters, class... Args>
    static void Call(Component& component, const char* name, void (Target::*hook)(Parameters...), Args&&... args) {
        try {
            (static_cast<Target&>(component).*hook)(std::forward<Args>(args)...);
        } catch (...) {
            Log::Caught(component.Class().Name(), name);
        }
    }

    // The passes of a frame

    /// OnStart of those that have begun to run. From here on the other passes know them.
    static void Start();
    static void Frame();
    /// Also starts those that begin to run meanwhile: nothing is drawn before it has started.
    static void LateFrame();
    static void Resize();

    static void Pause(bool isPaused);

private:
    friend class Component;

    static void Welcome(Component& component);
    static void Dismiss(Component& component);

    static void StartNewcomers(bool withLateFrame);
    static void Enlist(Component& component);
    static void RunLoops(ComponentClass::Loop ComponentClass::* loop, const char* name);
    static void CloseGaps(std::vector<Component*>& components);
};
