#pragma once

namespace detail {

struct Clocks {
    double game = 0, unscaled = 0, real = 1;
    float delta = 0, unscaledDelta = 0;
    float speed = 1;
    int frame = 0;

    void BeginFrame(double seconds) {
        game += seconds * speed;
        unscaled += seconds;
        real += seconds;
        delta = float(seconds * speed);
        unscaledDelta = float(seconds);
        ++frame;
    }
};

inline constinit Clocks clocks;

}  // namespace detail

/// In seconds. All stand still within a frame.
struct Time {
    static double Game() { return detail::clocks.game; }  // at game speed, which may be 0
    static double Unscaled() { return detail::clocks.unscaled; }
    /// Time in the background included. Starts at 1, so 0 can mean "never".
    static double Real() { return detail::clocks.real; }
    static float Delta() { return detail::clocks.delta; }
    static float UnscaledDelta() { return detail::clocks.unscaledDelta; }
    static int Frame() { return detail::clocks.frame; }

    static float Speed() { return detail::clocks.speed; }
    /// Counts from the next frame on. Time never runs backwards.
    static void SetSpeed(float speed) { detail::clocks.speed = speed > 0 ? speed : 0; }
};
