#pragma once

#include <optional>
#include <set>

#include "localserver/realm/Realm.h"

/// Holds the client's mirror of the player against the truth: what a login at this moment would bring. That login is
/// made from copies, so that nobody notices it.
class Mirror {
public:
    /// Looks once after each answer, and tells each field that has run apart once, by its path. What the next answer
    /// mends was only on its way, such as news of other players.
    std::vector<std::string> Look(Realm& realm);

private:
    /// The client asks for what a new day brings, and hears the rest with the next poll of an idle mode.
    bool IsPollAwaited();

    int64_t _lastAnswer = 0;  // the time of that after which he has looked
    int64_t _uid = 0, _day = 0;
    double _turned = 0;                  // game time, since nothing is asked in the background
    std::optional<double> _replaced;     // game time; who was logged in before
    std::set<std::string> _seen, _told;  // paths
};
