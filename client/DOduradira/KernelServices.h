#pragma once

/// The services that are there from start-up on, in the order of their making and of their end.
struct KernelServices {
    /// Those that exist stay as they are.
    static void Create();
    /// All but JAction, JLocalNotification and JScreenCapture, which outlast a reset, and JGameServer, which goes
    /// earlier.
    static void Clear();
};
