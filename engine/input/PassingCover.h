#pragma once

#include <string>

/// A component that, with all below its object, keeps touches off for a moment. A script's finger waits for the end of
/// that, as a player's does.
struct PassingCover {
    virtual ~PassingCover() = default;
    /// Tells a script that has waited in vain who keeps it there; empty if nobody is known.
    virtual std::string HeldBy() const { return ""; }
};
