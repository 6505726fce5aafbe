#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Purchases in the store.
class JOrlixIAP : public JCoreSingleton<JOrlixIAP> {
    FIELDS(JOrlixIAP);
};
