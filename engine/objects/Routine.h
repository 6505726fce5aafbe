#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <string_view>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/objects/Blocks.h"

class Routine;

namespace detail {

struct RoutineRun;
struct RoutinePromise;
/// One call of a routine function, as an awaiter's await_suspend gets it.
using RoutineFrame = std::coroutine_handle<RoutinePromise>;

struct RoutinePromise {
    RoutinePromise() = default;
    /// Clang shows a promise the object of a method as its first parameter.
    template <class Object, class... Rest>
        requires std::is_base_of_v<Tracked, Object>
    explicit RoutinePromise(Object& self, Rest&...) : object(self.PresentLife()) {}

    Routine get_return_object(const char* function = __builtin_FUNCTION());
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept;
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    static void* operator new(size_t size) { return Blocks::Take(size); }
    static void operator delete(void* block, size_t size) { Blocks::Give(block, size); }

    RoutineRun* run = nullptr;
    RoutinePromise* outer = nullptr;  // the one that awaits this
    Life object = Life::Endless();    // whose method this is
    const char* name = "";
    std::exception_ptr error;
};

template <class T>
inline constexpr bool kIsView = requires(T view) { view.remove_prefix(1); } || requires(T view) { view.subspan(1); };
template <class T>
inline constexpr bool kOutlivesCaller = !std::is_reference_v<T> && !std::is_pointer_v<T> && !kIsView<T>;

/// The first parameter may be the object of a method, which no container, text or Ref is.
template <class T> inline constexpr bool kMayBeObject = false;
template <class T>
inline constexpr bool kMayBeObject<T&> =
    std::is_class_v<T> && !requires { typename T::value_type; } && !requires(T& ref) { ref.BoundLife(); };

}  // namespace detail

/// Work that spans frames. It belongs to the component that it is started on, and ends when that stops running.
/// After a wait `this`, fields, Refs and values are good, but no pointer or reference to another object.
class [[nodiscard]] Routine {
public:
    using promise_type = detail::RoutinePromise;

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    ~Routine() {
        if (_frame) _frame.destroy();
    }

    /// `co_await CR_Other()` is a part of the awaiting routine: same owner, no frame lost, and errors arrive there.
    bool await_ready() const noexcept { return false; }
    void await_suspend(detail::RoutineFrame outer) const;
    void await_resume() const;

private:
    friend struct detail::RoutinePromise;
    friend class RoutineList;
    explicit Routine(detail::RoutineFrame frame) : _frame(frame) {}

    detail::RoutineFrame _frame;
};

template <class First, class... Rest> struct std::coroutine_traits<Routine, First, Rest...> {
    static_assert((detail::kMayBeObject<First> || detail::kOutlivesCaller<First>) &&
                      (detail::kOutlivesCaller<Rest> && ...),
                  "a routine outlives its caller: it takes values, text as std::string and objects as Ref");
    using promise_type = detail::RoutinePromise;
};

inline Routine detail::RoutinePromise::get_return_object(const char* function) {
    name = function;
    return Routine(RoutineFrame::from_promise(*this));
}

/// Names a started routine. It may outlive the routine and its component.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(detail::RoutineRun& run);

    explicit operator bool() const;  // still running
    /// One that is at work right now goes on to its next wait, and ends there.
    void Stop() const;

    /// `co_await handle` goes on in the frame in which that routine ends, for whatever reason.
    bool await_ready() const { return !*this; }
    void await_suspend(detail::RoutineFrame waiting) const;
    void await_resume() const {}

private:
    detail::RoutineRun* _run = nullptr;
    uint64_t _serial = 0;
};

/// The routines of one owner.
class RoutineList {
public:
    struct Owner {
        std::string_view className;
        detail::Life life;
    };

    RoutineList() = default;
    RoutineList(const RoutineList&) = delete;

    /// Runs it up to its first wait. `lambda` holds the captures of one that is a lambda.
    RoutineHandle Start(Routine routine, const Owner& owner, std::shared_ptr<void> lambda);
    void Stop(std::string_view name);
    void StopAll() {
        while (_first) RoutineHandle(*_first).Stop();
    }

    static std::string_view NameOf(const Routine& routine) { return routine._frame.promise().name; }

private:
    detail::RoutineRun* _first = nullptr;
};
