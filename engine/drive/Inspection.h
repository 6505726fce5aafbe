#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/canvas/Sightings.h"

enum class PictureFault;

/// Looks for what a player would call a fault: the kinds of `PictureFault`, from which `MeantSo` exempts. It replaces
/// nobody's eyes.
class Inspection {
public:
    /// From now on it sees each frame. One at a time.
    Inspection() { detail::Sightings::present = &_seen; }
    Inspection(const Inspection&) = delete;
    ~Inspection() { detail::Sightings::present = nullptr; }

    /// Of the last frame, a line for each: "Canvas/Shop/buyButton: toast lies on it". Of one kind, or of all.
    std::vector<std::string> Findings(std::optional<PictureFault> only = {}) const;

private:
    detail::Sightings _seen;
};
