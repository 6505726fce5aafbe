#pragma once

#include <string>

#include "client/DOduradira/Pop/PopLocks.h"

/// Keeps the player's fingers off the game as long as it lives: a local of the routine that shows him something.
class FingersOff {
public:
    explicit FingersOff(std::string label) : _label(std::move(label)) {
        PopLocks{.blocksWorld = true, .blocksUI = true}.Set(_label);
    }
    FingersOff(const FingersOff&) = delete;
    ~FingersOff() { PopLocks::Release(_label); }

private:
    std::string _label;
};
