#include "engine/objects/Scheduler.h"

#include <algorithm>

using detail::RoutineRun;

namespace {

/// Routines that wait for a time, in a heap: they cost nothing until they are due.
class Alarms {
public:
    void Add(double due, Waker waker) {
        if (_heap.size() == _heap.capacity()) ForgetStopped();
        _heap.push_back({due, ++_added, waker});
        std::ranges::push_heap(_heap, IsLater);
    }

    void Ring(double now) {
        while (!_heap.empty() && _heap.front().due <= now) {
            std::ranges::pop_heap(_heap, IsLater);
            const Waker waker = _heap.back().waker;
            _heap.pop_back();
            waker.WakeNow();
        }
    }

private:
    struct Alarm {
        double due;
        uint64_t number;
        Waker waker;
    };

    static bool IsLater(const Alarm& a, const Alarm& b) { return a.due != b.due ? a.due > b.due : a.number > b.number; }

    void ForgetStopped() {
        std::erase_if(_heap, [](const Alarm& alarm) { return !alarm.waker; });
        std::ranges::make_heap(_heap, IsLater);
        _heap.reserve(2 * _heap.size());
    }

    std::vector<Alarm> _heap;
    uint64_t _added = 0;
};

struct Watched {
    RoutineHandle handle;
    RoutineRun* run;
};

struct Waiting {
    std::vector<Waker> thisFrame, nextFrame, endOfFrame, woken;
    std::vector<Waker> inTurn;  // the one of the last two that is being walked
    Alarms gameAlarms, realAlarms;
    std::vector<Watched> watched;
};

[[clang::no_destroy]] constinit Waiting waiting;

/// Sums of frame times and seconds given as float miss by a little; that must not cost a frame.
constexpr double kSlack = 1e-6;

/// Routines that end each other's waits for ever must not keep the frame from ending.
constexpr int kMostResumeRounds = 1000;

/// The question may do anything, so the routine counts as being at work.
bool IsWaitOver(RoutineRun& run) {
    bool isOver = true;
    run.isAtWork = true;
    try {
        isOver = run.poll->ask(*run.poll);
    } catch (...) {
        run.poll->error = std::current_exception();
    }
    run.isAtWork = false;
    return isOver;
}

void ResumeOrWaitOn(const Waker& waker) {
    RoutineRun& run = RoutineRun::Of(waker);
    if ((run.isWatched && run.LeaveOrphanedFrames()) || !run.poll) return run.Work();
    const bool isOver = IsWaitOver(run);
    if (run.serial == 0) return run.Stop();
    isOver ? run.Work() : waiting.nextFrame.push_back(waker);
}

void WakeAll(std::vector<Waker>& wakers) {
    waiting.inTurn.swap(wakers);
    for (const Waker& waker : waiting.inTurn) waker.WakeNow();
    waiting.inTurn.clear();
}

void ResumeOrphaned() {
    std::erase_if(waiting.watched, [](const Watched& one) { return !one.handle; });
    for (size_t i = 0, count = waiting.watched.size(); i < count; ++i) {
        const auto [handle, run] = waiting.watched[i];
        if (handle && run->LeaveOrphanedFrames()) run->Work();
    }
}

}  // namespace

Waker::Waker(detail::RoutineFrame frame) : _run(frame.promise().run), _wait(_run->wait) {}

Waker::operator bool() const { return _run->wait == _wait; }

void Waker::WakeNow() const {
    if (!*this) return;
    if (_run->isAtWork) return WakeSoon();  // it is still about to wait
    if (_run->isWatched) _run->LeaveOrphanedFrames();
    _run->Work();
}

void Waker::WakeSoon() const { waiting.woken.push_back(*this); }

namespace detail {

void NextFrameWait::await_suspend(RoutineFrame frame) const { waiting.nextFrame.emplace_back(frame); }

void EndOfFrameWait::await_suspend(RoutineFrame frame) const { waiting.endOfFrame.emplace_back(frame); }

void TimedWait::await_suspend(RoutineFrame frame) const {
    const double now = isReal ? Time::Real() : Time::Game();
    const double due = now + seconds * (1 - kSlack);
    if (!(due > now)) return NextFrame().await_suspend(frame);
    (isReal ? waiting.realAlarms : waiting.gameAlarms).Add(due, Waker(frame));
}

void PolledWait::await_suspend(RoutineFrame frame) {
    frame.promise().run->poll = this;
    waiting.nextFrame.emplace_back(frame);
}

void Scheduler::BeginFrame() { waiting.thisFrame.swap(waiting.nextFrame); }

void Scheduler::ResumeDue() {
    ResumeOrphaned();
    for (const Waker& waker : waiting.thisFrame) {
        if (waker) ResumeOrWaitOn(waker);
    }
    waiting.thisFrame.clear();
    waiting.gameAlarms.Ring(Time::Game());
    waiting.realAlarms.Ring(Time::Real());
    ResumeWoken();
}

void Scheduler::ResumeAtEndOfFrame() {
    WakeAll(waiting.endOfFrame);
    ResumeWoken();
}

void Scheduler::ResumeWoken() {
    for (int round = 0; round < kMostResumeRounds && !waiting.woken.empty(); ++round) WakeAll(waiting.woken);
}

void Scheduler::Reset() { waiting = {}; }

void Scheduler::Watch(RoutineRun& run) {
    run.isWatched = true;
    waiting.watched.push_back({RoutineHandle(run), &run});
}

}  // namespace detail
