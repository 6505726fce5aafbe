#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Sends commands to the game's server.
class JGameServer : public JCoreSingleton<JGameServer> {
public:
    /// It is working off requests for which the player has to wait.
    bool IsWait() const;

    FIELDS(JGameServer);
};
