#pragma once

#include "client/net/push/Packets.h"

/// What the chat's tabs show. The values are also the places of their buttons.
enum class ChatTab { None = -1, Global, Local, Clan, Whisper, Length };

/// A line of the chat, as it is kept and shown.
struct MessageData {
    bool isLocal = false, isMine = false;
    bool isSystem = false;    // made by the client: only its text counts
    float cachedHeight = -1;  // of its row; -1: not measured
    float cachedWidth = -1;   // of the list for which it is that high
    Network::Socket::ChatMessage content;
};
