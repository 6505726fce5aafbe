#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Runs what the client may do to the player's data without asking the server.
class JAction : public JCoreSingleton<JAction> {
    FIELDS(JAction);
};
