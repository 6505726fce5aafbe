#pragma once

#include "engine/World.h"
#include "localserver/LocalServer.h"
#include "tests/support/TestDevice.h"

/// The whole program from its first frame on, for a player who owns everything. His server is another thread. Frames
/// are laid out and listed, but no pixel is filled.
class RichGame {
public:
    RichGame();

    /// Presses whatever leads on from the title. Gives the seconds of the main thread's own work.
    double Frame();
    /// The longest frame of so many, and of all until the server has answered.
    double LongestFrame(int32_t count);
    /// Plays on until a fight is under way and nothing lies over it.
    void EnterBattle();

private:
    const TestDevice _device;
    const LocalServer _server;
    World _world;
};
