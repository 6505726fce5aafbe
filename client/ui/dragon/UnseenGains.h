#pragma once

#include <string>
#include <vector>

#include "client/net/JGameServer.h"
#include "client/net/records/DragonInfo.h"
#include "engine/objects/Routine.h"
#include "engine/values/OrderedMap.h"

/// What the player has already, while what he has paid for is still about to show it. If the game ends or he leaves the
/// field before, his return does.
struct UnseenGains {
    /// Asks for dragons, treasures or runes as a screen's `Ask`. If the game ends without an answer, its next start
    /// shows what he has got.
    template <PacketEnum kPacket, class Request = JGameServer::RequestOf<kPacket>>
    [[nodiscard]] static auto Ask(Request request = {}) {
        Expect();
        return JGameServer::Instance()->Send<kPacket>(std::move(request), &Forget);
    }

    static void Keep(std::vector<DragonGachaResult> dragons, OrderedMap<std::string, int32_t> awakenStones);
    /// He has seen them.
    static void Forget();
    /// Goes on when he has closed them, or at once if there are none.
    static Routine CR_Show();

private:
    static void Expect();
};
