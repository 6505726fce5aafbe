#pragma once

/// How this build of the client is set up.
struct DOduradiraConfig {
    /// What a speed-up multiplies.
    static float GameSpeed() { return 1; }
};
