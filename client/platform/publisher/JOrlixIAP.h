#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Purchases in the store.
class JOrlixIAP : public JCoreSingleton<JOrlixIAP> {
public:
    /// Calls back when it is connected, or has given up.
    void OrlixMarketConnect(bool force, Callback<> onConnected);

    FIELDS(JOrlixIAP);
};
