#pragma once

#include <optional>

#include "client/net/push/Packets.h"

class Realm;

/// The one clan that there is takes the player in, or expels him. Answers the news for him, unless nothing has changed.
std::optional<Network::Socket::ClanEvent> SetClanMember(Realm& realm, int64_t uid, bool isMember);
