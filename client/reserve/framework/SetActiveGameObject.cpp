/*
 * Runs a timed sequence that switches objects on or off. Play copies the chosen entries and deals
 * with those at the front that need no wait, and OnFrame takes the rest, at most one entry a
 * frame. Trigger makes the first switch of an entry, and GoOn passes to the next. Delay and
 * duration share _waitingSince, and _isTriggered tells which of them is running.
 */
#include "client/reserve/framework/SetActiveGameObject.h"

#include <algorithm>

#include "engine/objects/Time.h"

COMPONENT(SetActiveGameObject);

namespace {

void Switch(Ref<GameObject> object, bool isActive) {
    if (object) object->SetActive(isActive);
}

}  // namespace

double SetActiveGameObject::CurrentTime() const { return ignoreTimeScale ? Time::Real() : Time::Game(); }

void SetActiveGameObject::SetActive_All(bool isActive) const {
    for (const SetActiveGameObjectInfo& info : i_SetActiveObjectInfo_List) Switch(info.go, isActive);
}

void SetActiveGameObject::OnAwake() {
    // With auto play this is left to Play, which OnEnable calls.
    if (!isAutoPlay && deactiveAll_OnPlay) SetActive_All(false);
}

void SetActiveGameObject::OnEnable() {
    if (!isAutoPlay) return;
    for (SetActiveGameObjectInfo& info : i_SetActiveObjectInfo_List) info.useThis = true;
    Play();
}

void SetActiveGameObject::PlayOnly(std::span<const int32_t> useElements) {
    int32_t index = 0;
    // The choice is written into the list itself, so a later Play repeats it until OnEnable
    // selects all again under auto play.
    for (auto& info : i_SetActiveObjectInfo_List) info.useThis = std::ranges::count(useElements, index++) > 0;
    Play();
}

void SetActiveGameObject::Play() {
    if (deactiveAll_OnPlay) SetActive_All(false);
    _entries = i_SetActiveObjectInfo_List;
    std::erase_if(_entries, [](const SetActiveGameObjectInfo& info) { return !info.useThis; });
    _isPlaying = !_entries.empty();
    _isTriggered = false;
    _currentIndex = 0;
    _waitingSince = CurrentTime();
    // With delays of 0 and durations of 0, 0 and 2, the first two entries are finished here. The
    // third is only triggered, and OnFrame ends it.
    while (_currentIndex < _entries.size() && _entries[_currentIndex].delay == 0) {
        const bool lasts = _entries[_currentIndex].duration != 0;
        Trigger();
        if (lasts) break;
        GoOn();
    }
}

void SetActiveGameObject::OnFrame() {
    if (!_isPlaying) return;
    if (_currentIndex >= _entries.size()) {
        Stop();
        if (deactiveAll_OnFinish) SetActive_All(false);
        return;
    }
    // GoOn moves the index before the second switch, which still needs this entry.
    const SetActiveGameObjectInfo entry = _entries[_currentIndex];
    if (!_isTriggered && CurrentTime() >= _waitingSince + entry.delay) Trigger();
    if (!_isTriggered || CurrentTime() < _waitingSince + entry.duration) return;
    // This comes before the switch: if switching the object started a new play, a later GoOn would
    // skip that play's first entry.
    GoOn();
    Switch(entry.go, entry.setActiveTrueOrFalseOnDurationDone);
}

void SetActiveGameObject::Trigger() {
    _isTriggered = true;
    // The duration counts from the actual switch, so a late frame doesn't shorten it.
    _waitingSince = CurrentTime();
    Switch(_entries[_currentIndex].go, _entries[_currentIndex].setActiveTrueOrFalse);
}

void SetActiveGameObject::GoOn() {
    _isTriggered = false;
    _waitingSince = CurrentTime();
    ++_currentIndex;
}
