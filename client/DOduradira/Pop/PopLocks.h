#pragma once

#include <string_view>

/// What a popup asks of JTouchInput under its label.
struct PopLocks {
    bool blocksWorld = false;
    bool blocksUI = false;
    bool forcesUI = false;  // it can be used whoever else blocks

    /// In place of all that the label held before. Nothing while there is no input service.
    void Set(std::string_view label) const;
    static void Release(std::string_view label) { PopLocks().Set(label); }
};
