#pragma once

#include <chrono>
#include <map>

#include "engine/device/Clock.h"
#include "engine/device/Outside.h"

/// So much at once for each of them, and then one more after each pause.
template <class Who> class Pace {
public:
    Pace(int32_t atOnce, std::chrono::milliseconds pause) : _atOnce(atOnce), _pause(pause) {}

    bool Allows(const Who& who) {
        const std::chrono::milliseconds now(int64_t(Outside<ClockSource>().SteadySeconds() * 1000));
        std::erase_if(_paidUntil, [=](const auto& one) { return one.second <= now; });
        const auto paidUntil = _paidUntil.try_emplace(who, now).first;
        if (paidUntil->second > now + (_atOnce - 1) * _pause) return false;
        paidUntil->second += _pause;
        return true;
    }
    /// What he was allowed has cost so many times more, which he pays for with his next pauses.
    void Charge(const Who& who, int64_t times) {
        if (const auto paidUntil = _paidUntil.find(who); paidUntil != _paidUntil.end())
            paidUntil->second += times * _pause;
    }

private:
    const int32_t _atOnce;
    const std::chrono::milliseconds _pause;
    std::map<Who, std::chrono::milliseconds> _paidUntil;  // by the clock, whatever date it shows
};
