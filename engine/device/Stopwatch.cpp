#include "engine/device/Stopwatch.h"

#include "engine/device/Clock.h"
#include "engine/device/Outside.h"

void Stopwatch::Restart() { _start = Outside<ClockSource>().SteadySeconds(); }
double Stopwatch::ElapsedSeconds() const { return Outside<ClockSource>().SteadySeconds() - _start; }
