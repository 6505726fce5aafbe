#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Has the device remind the player while the game is closed.
class JLocalNotification : public JCoreSingleton<JLocalNotification> {
    FIELDS(JLocalNotification);
};
