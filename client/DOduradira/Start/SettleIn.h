#pragma once

struct ResLogin;

/// What a login changes beside the player's data: the settings on his device, and what the chat begins with.
void SettleIn(const ResLogin& answer);
