#pragma once

#include <chrono>
#include <map>

/// So much at once for each of them, and then one more after each pause. In real time.
template <class Who> class Pace {
public:
    Pace(int32_t atOnce, std::chrono::milliseconds pause) : _atOnce(atOnce), _pause(pause) {}

    bool Allows(const Who& who) {
        const auto now = std::chrono::steady_clock::now();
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
    std::map<Who, std::chrono::steady_clock::time_point> _paidUntil;
};
