/*
 * Builds signed requests for a server that is reached by its address, and logs players in over
 * HTTP. Signed is the base of them: Login wraps a player's id and token in it, and LogIn sends
 * that with a right token and waits for the answer.
 */
#include "tests/localserver/BareRequests.h"

#include <gtest/gtest.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/net/JGameServerWebAync.h"
#include "client/net/JsonInText.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"
#include "localserver/LocalServer.h"
#include "localserver/host/GameServer.h"
#include "tests/support/LoopbackServer.h"

HttpRequest Signed(const LocalServer& server, std::string_view command, std::string body, std::string sessionKey) {
    // The same path, prefix included, goes into the address and the signature; if they differed,
    // the signature would not fit the request.
    const std::string path = GameServer::kPrefix + std::string(command);
    // COMMAND_ID is drawn anew for each request: eight random bytes, written as sixteen hex
    // digits.
    return {.url = "http://" + server.Address() + path,
            .method = HttpMethod::Post,
            .headers = {{"HMAC", JGameServerWebAync::ComputeHmacSha1("POST\n" + path + "\n" + body)},
                        {"SESSION_KEY", std::move(sessionKey)},
                        {"COMMAND_ID", ToHex(SecureRandomBytes(8))}},
            .body = body};
}

std::string TokenOf(int64_t playerId) { return PlayerToken(DOduradiraConfig::OrlixCertKey(), playerId); }

HttpRequest Login(const LocalServer& server, int64_t playerId, std::string token) {
    // The session key is empty, since it is the answer to a login that brings one.
    return Signed(server, "user/login", ToJson(ReqLogin{.playerid = playerId, .token = std::move(token)}), "");
}

ResLogin LogIn(const LocalServer& server, int64_t playerId) {
    return ReadJsonInText<ResLogin>(Await(Http::Send(Login(server, playerId, TokenOf(playerId)))).body);
}
