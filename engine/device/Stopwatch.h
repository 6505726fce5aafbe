#pragma once

/// Real time since its making, which unlike the frame's clocks runs within a frame: for work with a time budget.
class Stopwatch {
public:
    Stopwatch() { Restart(); }
    void Restart();
    double ElapsedSeconds() const;
    double ElapsedMilliseconds() const { return ElapsedSeconds() * 1000; }

private:
    double _start;
};
