/*
 * A counted handle on a motion, and the awaitable with which a routine waits for its end or for an
 * event. A bound handle holds its motion once and releases it once, and an empty one does nothing.
 * A wait that suspends keeps such a handle and hangs in the motion's list until it is unlinked.
 */
#include "engine/motion/Playing.h"

#include "engine/motion/Motion.h"

using detail::MotionWait;

Playing::Playing(detail::Motion& motion) : _motion(&motion) { motion.Hold(); }

Playing::Playing(const Playing& other) : _motion(other._motion) {
    if (_motion) _motion->Hold();
}

Playing::~Playing() {
    if (_motion) _motion->Release();
}

Playing::operator bool() const { return _motion && !_motion->IsOver() && !_motion->HasLostSubject(); }

float Playing::Time() const { return _motion ? _motion->Time() : 0; }

float Playing::Length() const { return _motion ? _motion->Length() : 0; }

void Playing::SetTime(float second) const {
    if (*this) _motion->SetTime(second);
}

void Playing::SetSpeed(float speed) const {
    if (*this) _motion->SetSpeed(speed);
}

void Playing::Stop() const {
    if (_motion) _motion->Stop();
}

void Playing::Finish() const {
    if (*this) _motion->Finish();
}

MotionWait Playing::operator co_await() const { return {*this, std::nullopt}; }

MotionWait Playing::Until(std::string event) const { return {*this, std::move(event)}; }

MotionWait::MotionWait(Playing playing, std::optional<std::string> event)
    : _playing(std::move(playing)), _event(std::move(event)) {}

void MotionWait::await_suspend(RoutineFrame waiting) {
    _waker.emplace(waiting);
    // Added at the tail, so the list keeps the order in which the waits came.
    MotionWait** end = &_playing.Record()->_waits;
    while (*end) end = &(*end)->_next;
    *end = this;
}

bool MotionWait::await_resume() const {
    const Motion* motion = _playing.Record();
    return motion && (_event ? motion->HasTold(*_event) : motion->HasEnded());
}

void MotionWait::Unlink() {
    // The waker marks membership in the list. Taking it out first makes a second call harmless,
    // and the walk below needs this wait to be there.
    if (!std::exchange(_waker, std::nullopt)) return;
    MotionWait** link = &_playing.Record()->_waits;
    while (*link != this) link = &(*link)->_next;
    *link = std::exchange(_next, nullptr);
}
