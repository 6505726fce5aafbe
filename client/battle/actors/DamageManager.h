#pragma once

/// Computes what a hit does.
struct DamageManager {
    /// Reads its authored values.
    static void Create();
};
