/*
 * Holds the parts of a component that need no template: switching it on and off, starting its
 * routines, and adding its listeners without duplicates. Routines and listeners are tied to a
 * life, and both are refused to a component that does not run.
 */
#include "engine/objects/Component.h"

#include <fmt/core.h>

#include "engine/objects/Hooks.h"

void Component::SetEnabled(bool enabled) {
    if (std::exchange(_isEnabled, enabled) != enabled) Settle();
}

void Component::TellDestroyed() {
    // Set before the hook runs, so that a second call, even from within OnDestroy, finds Destroyed
    // and does nothing.
    const Stage before = std::exchange(_stage, Stage::Destroyed);
    if (before == Stage::Waking || before == Stage::Awake) Hooks::Call(*this, "OnDestroy", &Component::OnDestroy);
}

RoutineHandle Component::Start(Routine routine, std::shared_ptr<void> lambda) {
    if (IsRunning()) return _routines.Start(std::move(routine), {_class->Name(), PresentLife()}, std::move(lambda));
    Log::Warning(fmt::format("{}.{} was not started: {} does not run", _class->Name(), RoutineList::NameOf(routine),
                             _object->name));
    return {};
}

const Tracked& Component::RunningLife() {
    if (!_wasToldToRun) throw std::logic_error("Listen belongs between OnEnable and OnDisable");
    return _runningLife ? *_runningLife : _runningLife.emplace();
}

void Component::AddOnce(const detail::AnyEvent& event, const detail::AnyCallback& handler) {
    for (const detail::AnyCallback& present : event.Handlers()) {
        // The same method under another life counts as another handler.
        if (present.owner.life == handler.owner.life && present == handler) return;
    }
    event.AddUntyped(handler);
}

uint64_t Component::BitOf(const void* field) const {
    const std::vector<Field>& fields = _class->Fields().fields;
    // A shift by 64 or more would be undefined, so fields from the 65th on get 0 and never count
    // as given.
    for (size_t i = 0; i < fields.size() && i < 64; ++i) {
        if (fields[i].In(this) == field) return uint64_t(1) << i;
    }
    return 0;
}
