#pragma once

#include <chrono>
#include <map>
#include <string>

#include "engine/device/Clock.h"
#include "engine/device/Outside.h"

/// So much at once in each channel, and then one more after each pause.
class Pace {
public:
    Pace(int32_t atOnce, std::chrono::milliseconds pause) : _atOnce(atOnce), _pause(pause) {}

    bool Allows(const std::string& channel) {
        const std::chrono::milliseconds now(int64_t(Outside<ClockSource>().SteadySeconds() * 1000));
        std::erase_if(_paidUntil, [=](const auto& one) { return one.second <= now; });
        const auto paidUntil = _paidUntil.try_emplace(channel, now).first;
        if (paidUntil->second > now + (_atOnce - 1) * _pause) return false;
        paidUntil->second += _pause;
        return true;
    }

private:
    const int32_t _atOnce;
    const std::chrono::milliseconds _pause;
    std::map<std::string, std::chrono::milliseconds> _paidUntil;  // by the clock, whatever date it shows
};
