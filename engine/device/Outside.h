#pragma once

#include <atomic>

namespace detail {

template <class Source> inline std::atomic<Source*> substitute = nullptr;

}  // namespace detail

/// Who answers for a piece of the outside world now: the latest Replacement, else `Source::Real()`.
template <class Source> Source& Outside() {
    Source* const substitute = detail::substitute<Source>;
    return substitute ? *substitute : Source::Real();
}

/// Lets another answer while it lives: `Replacement<ClockSource> replacement(manualClock);`. Those of one source end in
/// the reverse order of their making, and when no other thread is within the substitute.
template <class Source> class Replacement {
public:
    explicit Replacement(Source& substitute) : _before(detail::substitute<Source>.exchange(&substitute)) {}
    Replacement(const Replacement&) = delete;
    Replacement& operator=(const Replacement&) = delete;
    ~Replacement() { detail::substitute<Source> = _before; }

private:
    Source* _before;
};
