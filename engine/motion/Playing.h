#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/objects/Waits.h"

inline constexpr int32_t kForever = -1;  // times

/// Which clock something follows. By its place: real time on a canvas, game time in the world.
enum class Pace { ByPlace, Game, Real };
NAMES(Pace, ByPlace, Game, Real);

namespace detail {
class Motion;
class MotionWait;
}  // namespace detail

/// A clip, a change of a value or an effect that was started. Its end is always told: drawn or not, at any game speed,
/// however large the steps. Copies mean the same one, and may outlive it.
class Playing {
public:
    Playing() = default;
    explicit Playing(detail::Motion& motion);
    Playing(const Playing& other);
    Playing(Playing&& other) noexcept : _motion(std::exchange(other._motion, nullptr)) {}
    Playing& operator=(Playing other) noexcept { return std::swap(_motion, other._motion), *this; }
    ~Playing();

    /// Under way, or still to come.
    explicit operator bool() const;
    bool operator==(const Playing&) const = default;

    /// Seconds of one round, at speed 1.
    float Time() const;
    float Length() const;
    /// The events that lie between are not told.
    void SetTime(float second) const;
    /// 0 holds it.
    void SetSpeed(float speed) const;

    /// Where it is.
    void Stop() const;
    /// At its end, now. The events before that are not told.
    void Finish() const;

    /// Gives true if it came to its own end. What the routine starts next begins at that very moment, also within a
    /// frame. A wait on an empty one gives false at once.
    detail::MotionWait operator co_await() const;
    /// Gives true when the event comes, or has come; false if it ends before.
    detail::MotionWait Until(std::string event) const;

    /// For the engine's own kinds of motion.
    detail::Motion* Record() const { return _motion; }

private:
    detail::Motion* _motion = nullptr;
};

namespace detail {

/// Lies in the frame of the routine that waits, and is a link in its motion's list of those.
class [[nodiscard]] MotionWait {
public:
    MotionWait(Playing playing, std::optional<std::string> event);
    MotionWait(const MotionWait&) = delete;
    ~MotionWait() { Unlink(); }

    bool await_ready() const { return !_playing || await_resume(); }
    void await_suspend(RoutineFrame waiting);
    bool await_resume() const;

private:
    friend class Motion;

    void Unlink();

    Playing _playing;
    std::optional<std::string> _event;  // none: it waits for the end
    std::optional<Waker> _waker;        // while it is in the list
    MotionWait* _next = nullptr;
};

}  // namespace detail
