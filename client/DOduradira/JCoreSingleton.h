#pragma once

#include "engine/Component.h"
#include "engine/objects/PerWorld.h"

/// What all services have in common: each is a component on an object of its own, below one shared root.
class JCoreSingletonBase : public Component {
public:
    /// Of that root. The kernel makes it the name of its own object.
    static std::string& ParentName();

    virtual bool DontClearOnReset() const { return false; }
    /// Takes it out of service at once, and destroys its object at the end of the frame.
    virtual void Clear() = 0;

protected:
    /// The service's own set-up. It is the Instance already.
    virtual void OnCreated() {}

    /// From the template "<Class>_Prefab", or from the class alone where there is none. Throws TemplateError.
    static Ref<GameObject> Build(const ComponentClass& service);

    FIELDS(JCoreSingletonBase);
};

/// `class JTimer : public JCoreSingleton<JTimer>` is reached as `JTimer::Instance()->…`.
template <class T> class JCoreSingleton : public JCoreSingletonBase {
public:
    /// Empty before Create and after Clear; it makes nothing.
    static Ref<T> Instance() { return _state->instance; }
    static bool IsNull() { return !_state->instance; }

    /// Makes it once. One that was destroyed by other means than Clear or DestroyImmediate is not made again.
    static Ref<T> Create() {
        if (_state->isCreated) return Instance();
        _state->instance = nullptr;
        _state->instance = Build(ComponentClass::Of<T>())->template GetComponent<T>();
        static_cast<JCoreSingleton&>(*Instance()).OnCreated();
        _state->isCreated = true;
        return Instance();
    }

    static void DestroyImmediate() {
        _state->isCreated = false;
        if (Instance()) DestroyNow(Instance()->Object());
    }

    void Clear() override {
        if (DontClearOnReset()) return;
        if (Instance()) Instance()->SetEnabled(false);
        *_state = {};
        Destroy(Object());
    }

protected:
    static bool IsCreated() { return _state->isCreated; }

private:
    struct State {
        Ref<T> instance;
        bool isCreated;
    };
    static inline PerWorld<State> _state;
};
