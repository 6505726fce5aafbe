#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/DateTime.h"

/// The server's clock, as the client knows it.
class JTimer : public JCoreSingleton<JTimer> {
public:
    DateTime Get_UTCNow(bool force = false);
};
