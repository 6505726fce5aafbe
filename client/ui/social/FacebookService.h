#pragma once

#include "engine/base/Callback.h"

/// The client's link to the social network.
class FacebookService {
public:
    /// Tells whether the network's SDK has started.
    static Routine InitializeOnlyCoroutine(Callback<bool> onCompleted = {});
    /// Begins to load the player's own.
    static void SetFacebookProfile();
};
