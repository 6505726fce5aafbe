#pragma once

/// All objects, routines and clocks, and the frame that moves them. There is one at a time; its end destroys
/// everything.
class World {
public:
    World();
    World(const World&) = delete;
    ~World();

    /// One frame, in the game and in a test.
    void Step(double seconds);

    /// The game goes to the background, or comes back.
    void SetPaused(bool isPaused);
    bool IsPaused() const { return _isPaused; }
    /// Real time in which no frame runs: in the background, or beyond the longest frame.
    void PassRealTime(double seconds);

private:
    bool _isPaused = false;
    bool _isInFrame = false;
};
