#include "engine/objects/Hooks.h"

#include <algorithm>

#include "engine/objects/ObjectTree.h"

namespace {

/// The running components of one class. Who stops leaves a gap, so a pass can go on whatever its hooks do.
struct Roster {
    std::vector<Component*> components;
    size_t gaps = 0;
    bool isKnown = false;
};

struct Running {
    std::vector<Roster> rosters;                 // by class index
    std::vector<const ComponentClass*> classes;  // that ever had somebody in their roster, in the order of their hooks
    std::vector<Ref<Component>> newcomers, starting;
};

[[clang::no_destroy]] constinit Running running;

/// Components that keep waking others are left to the next frame.
constexpr int kMostRounds = 16;

/// Every so manieth place must be a gap: who moves up is looked at, and mostly far away.
constexpr size_t kGapsWorthClosing = 8;

bool NeedsRoster(const ComponentClass& componentClass) {
    return componentClass.Has(Hook::Frame) || componentClass.Has(Hook::LateFrame) || componentClass.Has(Hook::Resize);
}

void MakeKnown(const ComponentClass& newClass) {
    running.rosters.resize(ComponentClass::All().size());
    running.rosters[newClass.Index()].isKnown = true;
    running.classes.clear();
    for (const ComponentClass* one : ComponentClass::All()) {
        if (running.rosters[one->Index()].isKnown) running.classes.push_back(one);
    }
}

}  // namespace

inline void Hooks::Welcome(Component& component) {
    const bool awaitsStart = !component._hasStarted && component.Class().Has(Hook::Start);
    if (!awaitsStart && !NeedsRoster(component.Class())) return;
    if (!std::exchange(component._isNewcomer, true)) running.newcomers.emplace_back(component);
}

inline void Hooks::Dismiss(Component& component) {
    if (component._slot == Component::kNoSlot) return;
    Roster& roster = running.rosters[component.Class().Index()];
    roster.components[std::exchange(component._slot, Component::kNoSlot)] = nullptr;
    ++roster.gaps;
}

// It stands here to have Welcome and Dismiss inlined: showing or hiding an object is little else than this.
// Every call that leaves this function may change the flags and come back here, so each step asks them anew.
void Component::Settle() {
    if (_stage == Stage::Asleep && !_isDying && _object->IsActiveInHierarchy()) {
        _stage = Stage::Waking;
        Hooks::Call(*this, "OnAwake", &Component::OnAwake);
        if (_stage == Stage::Waking) _stage = Stage::Awake;
    }
    if (!IsRunning()) _routines.StopAll();
    if (_stage != Stage::Awake || _wasToldToRun == IsRunning()) return;

    _wasToldToRun = !_wasToldToRun;
    if (_wasToldToRun) {
        Hooks::Welcome(*this);
        Hooks::Call(*this, "OnEnable", &Component::OnEnable);
    } else {
        Hooks::Dismiss(*this);
        _runningLife.reset();
        Hooks::Call(*this, "OnDisable", &Component::OnDisable);
    }
}

void Hooks::Enlist(Component& component) {
    const uint32_t index = component.Class().Index();
    if (index >= running.rosters.size() || !running.rosters[index].isKnown) MakeKnown(component.Class());
    std::vector<Component*>& components = running.rosters[index].components;
    component._slot = uint32_t(components.size());
    components.push_back(&component);
}

void Hooks::StartNewcomers(bool withLateFrame) {
    for (int round = 0; round < kMostRounds && !running.newcomers.empty(); ++round) {
        running.starting.swap(running.newcomers);
        for (const Ref<Component>& newcomer : running.starting) {
            if (!newcomer) continue;
            Component& component = *newcomer;
            component._isNewcomer = false;
            if (!component._wasToldToRun) continue;
            if (!std::exchange(component._hasStarted, true)) Call(component, "OnStart", &Component::OnStart);
            if (!component._wasToldToRun || component._isNewcomer || !NeedsRoster(component.Class())) continue;
            Enlist(component);
            if (withLateFrame) Call(component, "OnLateFrame", &Component::OnLateFrame);
        }
        running.starting.clear();
    }
}

void Hooks::CloseGaps(std::vector<Component*>& components) {
    const auto firstGap = std::ranges::find(components, nullptr);
    auto slot = uint32_t(firstGap - components.begin());
    for (auto next = firstGap; next != components.end(); ++next) {
        if (!*next) continue;
        (*next)->_slot = slot;
        components[slot++] = *next;
    }
    components.resize(slot);
}

// Rosters only grow between these passes, so the loops can keep their spans.
void Hooks::RunLoops(ComponentClass::Loop ComponentClass::* loop, const char* name) {
    for (const ComponentClass* componentClass : running.classes) {
        Roster& roster = running.rosters[componentClass->Index()];
        if (roster.gaps * kGapsWorthClosing > roster.components.size()) {
            CloseGaps(roster.components);
            roster.gaps = 0;
        }
        if (!(componentClass->*loop)) continue;
        for (size_t position = 0; position < roster.components.size(); ++position) {
            try {
                (componentClass->*loop)(roster.components, position);
                break;
            } catch (...) {
                Log::Caught(componentClass->Name(), name);
            }
        }
    }
}

void Hooks::Start() { StartNewcomers(false); }

void Hooks::Frame() { RunLoops(&ComponentClass::_frameLoop, "OnFrame"); }

void Hooks::LateFrame() {
    RunLoops(&ComponentClass::_lateFrameLoop, "OnLateFrame");
    StartNewcomers(true);
}

void Hooks::Resize() {
    for (const ComponentClass* componentClass : running.classes) {
        if (!componentClass->Has(Hook::Resize)) continue;
        for (Component* component : running.rosters[componentClass->Index()].components) {
            if (!component || component->_toldSize == component->Object().Size()) continue;
            component->_toldSize = component->Object().Size();
            Call(*component, "OnResize", &Component::OnResize);
        }
    }
    StartNewcomers(true);
}

void Hooks::Pause(bool isPaused) {
    for (const Ref<Component>& component : ObjectTree::Top().GetComponentsInChildren<Component>()) {
        if (component && component->_wasToldToRun) Call(*component, "OnPause", &Component::OnPause, isPaused);
    }
}
