#include "engine/drive/Frames.h"

#include <algorithm>
#include <thread>

#include "engine/World.h"
#include "engine/device/Application.h"
#include "engine/device/ManualClock.h"
#include "engine/device/Outside.h"
#include "engine/device/Preferences.h"
#include "engine/device/ThreadPool.h"
#include "engine/input/Input.h"
#include "engine/network/HttpTransport.h"

namespace {

using Duration = std::chrono::duration<double>;

/// After a hitch the game goes on where it was, rather than jump.
constexpr double kLongestFrame = 1.0 / 3;

/// The system may end a game in the background without a word.
void Pause(World& world) {
    world.SetPaused(true);
    Preferences::Save();
}

void TakeWindowEvents(World& world) {
    while (const auto event = Window::NextEvent()) {
        switch (event->kind) {
            case WindowEvent::Kind::Closed: Close(world); break;
            case WindowEvent::Kind::Minimised: Pause(world); break;
            case WindowEvent::Kind::Restored: world.SetPaused(false); break;
            default: Input::Feed(*event);
        }
    }
}

/// Between the frames of a wait, since it is often for a server, which can't be hurried. Where a test answers in its
/// place, only the client's own threads are waited for.
void Breathe() {
    constexpr double kBreath = 0.002;  // seconds
    if (Outside<HttpTransport>().IsScripted()) {
        ThreadPool::WaitUntilIdle(kBreath);
    } else {
        std::this_thread::sleep_for(Duration(kBreath));
    }
}

void MoveManualClock(double seconds) {
    if (auto* clock = dynamic_cast<ManualClock*>(&Outside<ClockSource>())) clock->Advance(seconds);
}

}  // namespace

void Close(const World& world) { world.IsPaused() ? Application::Quit() : Application::Close(); }

void PlayedFrames::Next() {
    // Waking a little early leaves the rest of the wait to the display, where that keeps the pace.
    const double frame = 1.0 / std::max(Application::Settings().targetFrameRate, 1);
    std::this_thread::sleep_until(_last + Duration(Window::KeepsPace() ? frame - 0.004 : frame));
    const Steady::time_point now = Steady::now();
    const double passed = Duration(now - std::exchange(_last, now)).count();

    const double played = _world.IsPaused() ? 0 : std::min(passed, kLongestFrame);
    _world.PassRealTime(passed - played);
    TakeWindowEvents(_world);
    _world.IsPaused() ? _world.PassRealTime(played) : _world.Step(played);
}

void ScriptedFrames::Next(World& world, double seconds) {
    if (Window::IsOpen() && !Window::KeepsPace()) std::this_thread::sleep_for(Duration(seconds));
    TakeWindowEvents(world);
    MoveManualClock(seconds);
    world.Step(seconds);
}

bool ScriptedFrames::Until(World& world, const std::function<bool()>& isTrue, double longest) {
    for (double waited = 0; !isTrue(); waited += kSeconds) {
        if (waited >= longest) return false;
        Breathe();
        Next(world);
    }
    return true;
}

void ScriptedFrames::PassInBackground(World& world, double seconds) {
    Pause(world);
    MoveManualClock(seconds);
    world.PassRealTime(seconds);
    world.SetPaused(false);
}
