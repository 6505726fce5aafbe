#pragma once

#include "engine/base/Event.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Waits.h"

struct Pointer;

/// What gives an object its behaviour. Every subclass ends with a FIELDS line and has a COMPONENT line in its source.
/// Hooks are public; an error that leaves one is logged, and the frame goes on.
class Component : public Tracked, public detail::InBlocks {
public:
    Component() = default;
    Component(const Component&) = delete;
    virtual ~Component() = default;

    virtual void OnAwake() {}   // once, when its object is first active, even if the component is disabled
    virtual void OnEnable() {}  // each time it begins to run
    virtual void OnStart() {}   // once, before its first OnFrame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisable() {}  // each time it stops to run; always before OnDestroy
    virtual void OnDestroy() {}  // once, if it was ever awake

    // Only while it runs:
    virtual void OnPause(bool /*isPaused*/) {}  // the game goes to the background, or comes back
    virtual void OnResize() {}                  // before drawing, when its object's Size() is another
    virtual void OnParentChanged() {}

    // Who has one of these can be touched. Each is called on the nearest object upwards that has it.
    virtual void OnPointerDown(const Pointer&) {}
    virtual void OnPointerUp(const Pointer&) {}
    virtual void OnPointerClick(const Pointer&) {}
    virtual void OnPointerEnter(const Pointer&) {}
    virtual void OnPointerExit(const Pointer&) {}
    virtual void OnDragBegin(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}

    GameObject& Object() const { return *_object; }          // not yet there in the constructor
    const ComponentClass& Class() const { return *_class; }  // likewise
    template <class T> Ref<T> GetComponent() const { return _object->GetComponent<T>(); }
    /// This component as a class or interface, or null: a dynamic_cast at the price of a table lookup.
    template <class T> T* As() { return static_cast<T*>(detail::targetOf<T>.Cast(*this, *_class)); }

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return _isEnabled; }
    /// Enabled, and its object active in the hierarchy.
    bool IsRunning() const { return _isEnabled && !_isDying && _object->IsActiveInHierarchy(); }

    /// Whether its template has set this described field, be it to the default. Copies know it too.
    bool IsGiven(const void* field) const { return _givenFields & BitOf(field); }
    void MarkGiven(const void* field) { _givenFields |= BitOf(field); }  // nothing for one that is not its own

    /// Runs it up to its first wait. A component that does not run refuses, with a log line and an empty handle.
    RoutineHandle StartRoutine(Routine routine) { return Start(std::move(routine), nullptr); }
    /// `StartRoutine([this, id]() -> Routine { … })` keeps the captures as long as the routine.
    template <class Lambda, class... Args>
        requires std::is_invocable_v<Lambda&, Args...>
    RoutineHandle StartRoutine(Lambda lambda, Args&&... args) {
        const auto kept = std::make_shared<Lambda>(std::move(lambda));
        return Start((*kept)(std::forward<Args>(args)...), kept);
    }
    /// Those that were started by the method of this name.
    void StopRoutines(std::string_view name) { _routines.Stop(name); }
    void StopAllRoutines() { _routines.StopAll(); }

protected:
    /// Hears the event until OnDisable, and once, however often it is said. Before OnEnable it throws.
    template <class... Args, class Self, class Method> void Listen(const Event<Args...>& event, Method Self::* method) {
        const Ref<Self> whileRunning(static_cast<Self&>(*this), RunningLife());
        AddOnce(event, Callback<Args...>(whileRunning, method).Untyped());
    }

private:
    friend class GameObject;
    friend class Hooks;
    friend class ObjectTree;

    enum class Stage : uint8_t { Asleep, Waking, Awake, Destroyed };
    static constexpr uint32_t kNoSlot = UINT32_MAX;

    /// Compares its flags with what its hooks were last told, and calls what is missing.
    void Settle();
    void TellDestroyed();
    uint64_t BitOf(const void* field) const;  // 0 beyond the first 64 fields
    RoutineHandle Start(Routine routine, std::shared_ptr<void> lambda);
    const Tracked& RunningLife();
    static void AddOnce(const detail::AnyEvent& event, const detail::AnyCallback& handler);

    GameObject* _object = nullptr;
    const ComponentClass* _class = nullptr;
    uint32_t _slot = kNoSlot;  // in the list of its class that the frame walks
    Stage _stage = Stage::Asleep;
    bool _isEnabled = true, _isDying = false;
    bool _wasToldToRun = false, _hasStarted = false, _isNewcomer = false;
    RoutineList _routines;
    std::optional<Tracked> _runningLife;  // of what it listens to
    Vector2 _toldSize;
    uint64_t _givenFields = 0;
};
