#pragma once

#include <chrono>
#include <functional>

class World;

/// Ends the program as its player or the system does: at once in the background, where no frame would run.
void Close(const World& world);

/// Runs frames for a player: takes the window's events, keeps the pace, and pauses while the window is put away.
class PlayedFrames {
public:
    explicit PlayedFrames(World& world) : _world(world) {}
    void Next();

private:
    using Steady = std::chrono::steady_clock;

    World& _world;
    Steady::time_point _last = Steady::now();
};

/// Frames for a script: all of one length, with the device's clock moved along where that is a ManualClock. They take
/// their real time only where a window shows them.
struct ScriptedFrames {
    static constexpr double kSeconds = 1.0 / 60;
    static constexpr double kLongestWait = 60;  // seconds of the world

    static void Next(World& world, double seconds = kSeconds);
    /// As many as it takes, also while a server or another thread works. False when the time has run out.
    static bool Until(World& world, const std::function<bool()>& isTrue, double longest = kLongestWait);
    /// No frame runs meanwhile.
    static void PassInBackground(World& world, double seconds);
};
