#pragma once

/// A component that, with all below its object, keeps touches off for a moment. A script's finger waits for the end of
/// that, as a player's does.
struct PassingCover {
    virtual ~PassingCover() = default;
};
