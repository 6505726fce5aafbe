#pragma once

#include "client/net/push/Packets.h"

/// A line of the chat, as it is kept and shown.
struct MessageData {
    bool isLocal = false, isMine = false;
    bool isSystem = false;    // made by the client: only its text counts
    float cachedHeight = -1;  // of its row; -1: not measured
    Network::Socket::ChatMessage content;
};
