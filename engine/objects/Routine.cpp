#include "engine/objects/Routine.h"

#include <deque>

#include "engine/base/Log.h"
#include "engine/objects/Scheduler.h"

using detail::RoutineFrame;
using detail::RoutinePromise;
using detail::RoutineRun;

namespace {

[[clang::no_destroy]] std::deque<RoutineRun> allRuns;
[[clang::no_destroy]] std::vector<RoutineRun*> freeRuns;
uint64_t lastSerial = 0;

void LogError(const RoutineRun& run) {
    try {
        std::rethrow_exception(run.outermost->error);
    } catch (...) {
        Log::Caught(run.owner.className, run.lambda ? "lambda" : run.outermost->name);
    }
}

}  // namespace

std::suspend_always RoutinePromise::final_suspend() noexcept {
    run->innermost = outer;
    run->goesOn = outer != nullptr;
    return {};
}

void Routine::await_suspend(RoutineFrame outer) const { outer.promise().run->Enter(_frame.promise()); }

void Routine::await_resume() const {
    if (_frame.promise().error) std::rethrow_exception(_frame.promise().error);
}

RoutineRun& RoutineRun::Take() {
    if (freeRuns.empty()) freeRuns.push_back(&allRuns.emplace_back());
    RoutineRun& run = *freeRuns.back();
    freeRuns.pop_back();
    run.serial = ++lastSerial;
    run.innermost = nullptr;
    run.isWatched = false;
    return run;
}

void RoutineRun::Enter(RoutinePromise& frame) {
    frame.run = this;
    frame.outer = std::exchange(innermost, &frame);
    goesOn = true;
    if (!isWatched && frame.object != owner.life && frame.object != Life::Endless()) Scheduler::Watch(*this);
}

// A loop in place of frames that resume each other, so that no number of them in a row grows the stack.
void RoutineRun::Work() {
    ++wait;
    poll = nullptr;
    isAtWork = true;
    for (goesOn = innermost != nullptr; std::exchange(goesOn, false);) RoutineFrame::from_promise(*innermost).resume();
    isAtWork = false;
    if (serial == 0 || !innermost) Finish();
}

void RoutineRun::Stop() { isAtWork ? Unlink() : Finish(); }

bool RoutineRun::LeaveOrphanedFrames() {
    const RoutinePromise* before = innermost;
    for (RoutinePromise* frame = innermost; frame; frame = frame->outer) {
        if (!frame->object.GoesOn()) innermost = frame->outer;
    }
    return innermost != before;
}

void RoutineRun::Unlink() {
    if (std::exchange(serial, 0) == 0) return;
    *link = next;
    if (next) next->link = link;
}

void RoutineRun::Finish() {
    Unlink();
    ++wait;
    for (const Waker& waker : awaiting) waker.WakeSoon();
    awaiting.clear();
    if (outermost->error) LogError(*this);
    RoutineFrame::from_promise(*outermost).destroy();
    lambda.reset();
    freeRuns.push_back(this);
}

RoutineHandle::RoutineHandle(RoutineRun& run) : _run(&run), _serial(run.serial) {}

RoutineHandle::operator bool() const { return _serial != 0 && _run->serial == _serial; }

void RoutineHandle::Stop() const {
    if (*this) _run->Stop();
}

void RoutineHandle::await_suspend(RoutineFrame waiting) const { _run->awaiting.emplace_back(waiting); }

RoutineHandle RoutineList::Start(Routine routine, const Owner& owner, std::shared_ptr<void> lambda) {
    if (!lambda && NameOf(routine) == "operator()") {
        throw std::logic_error("a called lambda would lose its captures: hand StartRoutine the lambda itself");
    }
    RoutineRun& run = RoutineRun::Take();
    run.owner = owner;
    run.lambda = std::move(lambda);
    run.link = &_first;
    run.next = std::exchange(_first, &run);
    if (run.next) run.next->link = &run.next;
    run.outermost = &std::exchange(routine._frame, nullptr).promise();
    run.Enter(*run.outermost);

    const RoutineHandle handle(run);
    run.Work();
    return handle;
}

void RoutineList::Stop(std::string_view name) {
    // From the start after each one, since the destructors of its locals may stop others.
    for (RoutineRun* run = _first; run;) {
        const bool isMeant = run->outermost->name == name;
        if (isMeant) run->Stop();
        run = isMeant ? _first : run->next;
    }
}
