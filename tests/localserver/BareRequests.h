#pragma once

#include "client/net/commands/LoginCommands.h"
#include "engine/network/Http.h"

class LocalServer;

// What any program can say to a running server if it knows the signing key.

HttpRequest Signed(const LocalServer& server, std::string_view command, std::string body, std::string sessionKey);
/// The proof of the publisher's player.
std::string TokenOf(int64_t playerId);
HttpRequest Login(const LocalServer& server, int64_t playerId, std::string token);
ResLogin LogIn(const LocalServer& server, int64_t playerId = 1);
