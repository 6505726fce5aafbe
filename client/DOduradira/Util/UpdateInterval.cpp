/*
 * Answers whether the next due time on a fixed grid has come.
 */
#include "client/DOduradira/Util/UpdateInterval.h"

#include <cmath>

bool UpdateInterval::IsOnTime(float time) {
    CurrentTime = time;
    if (time < NextTime) return false;
    float late = time - NextTime;
    // With interval 1, due at 5 and asked at 7.3, the lateness 2.3 shrinks to 0.3 and the next due
    // time is 8.
    if (late > interval) late = interval > 0 ? std::fmod(late, interval) : 0;
    NextTime = time + interval - late;
    PreviousOnTime = time;
    return true;
}
