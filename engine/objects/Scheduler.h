#pragma once

#include <vector>

#include "engine/objects/Waits.h"

namespace detail {

/// One started routine. These are used again but never freed, so handles and wakers can always ask them.
struct RoutineRun {
    uint64_t serial = 0;  // of this use; 0 once it is stopped or has ended
    uint64_t wait = 0;    // rises when a wait is over
    RoutinePromise* innermost = nullptr;
    PolledWait* poll = nullptr;
    bool isAtWork = false;
    bool goesOn = false;     // another frame has become the innermost, which is no wait
    bool isWatched = false;  // it is within a method of another object, which may go at any time

    RoutinePromise* outermost = nullptr;
    RoutineRun* next = nullptr;   // of the same owner
    RoutineRun** link = nullptr;  // what points to this there
    RoutineList::Owner owner;
    std::shared_ptr<void> lambda;
    std::vector<Waker> awaiting;

    static RoutineRun& Take();
    static RoutineRun& Of(const Waker& waker) { return *waker._run; }

    void Enter(RoutinePromise& frame);
    void Work();
    void Stop();
    /// Leaves the frames whose object is gone, as if they had ended. False when there are none.
    bool LeaveOrphanedFrames();

private:
    void Unlink();
    void Finish();
};

/// What the World calls in each frame, in this order.
struct Scheduler {
    static void BeginFrame();
    static void ResumeDue();
    static void ResumeAtEndOfFrame();
    /// Those told by WakeSoon: after each pass.
    static void ResumeWoken();
    /// Forgets all waits, when no routine is left.
    static void Reset();

    static void Watch(RoutineRun& run);
};

}  // namespace detail
