/*
 * Derives the token as the hex form of an HMAC-SHA1 over the player's decimal id, with appKey as
 * the key.
 */
#include "client/platform/publisher/local/PlayerToken.h"

#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"

std::string PlayerToken(std::string_view appKey, int64_t playerId) {
    return ToHex(HmacSha1(appKey, std::to_string(playerId)));
}
