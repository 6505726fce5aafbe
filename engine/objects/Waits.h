#pragma once

#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"

/// Ends one wait of one routine: what a new kind of wait keeps in its await_suspend. It does nothing once that wait is
/// over or the routine has ended.
class Waker {
public:
    explicit Waker(detail::RoutineFrame waiting);

    explicit operator bool() const;
    /// The routine goes on before this returns.
    void WakeNow() const;
    /// It goes on when the present pass of the frame is over: for callers that are still at work.
    void WakeSoon() const;

private:
    friend struct detail::RoutineRun;

    detail::RoutineRun* _run;
    uint64_t _wait;
};

namespace detail {

struct PlainWait {
    bool await_ready() const noexcept { return false; }
    void await_resume() const noexcept {}
};

struct [[nodiscard]] NextFrameWait : PlainWait {
    void await_suspend(RoutineFrame waiting) const;
};

struct [[nodiscard]] EndOfFrameWait : PlainWait {
    void await_suspend(RoutineFrame waiting) const;
};

struct [[nodiscard]] TimedWait : PlainWait {
    double seconds;
    bool isReal;
    void await_suspend(RoutineFrame waiting) const;
};

struct PolledWait {
    bool (*ask)(PolledWait& wait);
    std::exception_ptr error;  // of a question that was asked between the routine's steps
    void await_suspend(RoutineFrame waiting);
};

template <class Predicate, class Result> struct [[nodiscard]] UntilWait : PolledWait {
    Predicate isDone;
    Result result;

    static bool Ask(PolledWait& wait) { return static_cast<UntilWait&>(wait).await_ready(); }
    bool await_ready() { return bool(isDone()); }
    auto await_resume() {
        if (error) std::rethrow_exception(error);
        return result();
    }
};

}  // namespace detail

/// Ends in the next frame, wherever it began, also at speed 0.
inline auto NextFrame() { return detail::NextFrameWait(); }
/// 0 is NextFrame.
inline auto Seconds(double gameTime) { return detail::TimedWait{{}, gameTime, false}; }
inline auto RealSeconds(double realTime) { return detail::TimedWait{{}, realTime, true}; }
/// After layout and drawing, before what Destroy has named goes.
inline auto EndOfFrame() { return detail::EndOfFrameWait(); }

/// Asks at once, then once a frame. co_await gives `result()`. Both may capture the routine's locals by reference.
template <class Predicate, class Result> auto Until(Predicate isDone, Result result) {
    using Wait = detail::UntilWait<Predicate, Result>;
    return Wait{{Wait::Ask}, std::move(isDone), std::move(result)};
}

template <class Predicate> auto Until(Predicate isDone) {
    return Until(std::move(isDone), [] {});
}

/// co_await gives false when that much real time has passed first.
template <class Predicate> auto UntilOrTimeOut(Predicate isDone, double realSeconds) {
    struct Wait : detail::PolledWait {
        Predicate isDone;
        double end;
        bool wasDone = false;

        static bool Ask(PolledWait& wait) { return static_cast<Wait&>(wait).await_ready(); }
        bool await_ready() { return (wasDone = bool(isDone())) || Time::Real() >= end; }
        bool await_resume() const {
            if (error) std::rethrow_exception(error);
            return wasDone;
        }
    };
    return Wait{{Wait::Ask}, std::move(isDone), Time::Real() + realSeconds};
}

/// `co_await request;` for a download, a task or any other operation with `bool IsDone()`.
template <class Operation>
    requires requires(Operation& operation) { operation.IsDone(); }
auto operator co_await(Operation&& operation) {
    return Until([&operation] { return operation.IsDone(); });
}
