#pragma once

#include <string>
#include <vector>

#include "client/net/JGameServer.h"
#include "client/net/records/DragonInfo.h"
#include "engine/objects/Routine.h"
#include "engine/values/OrderedMap.h"

/// Dragons that the player has already, while a spin, an egg or a merge is still about to show them. If the game ends
/// or he leaves the field before, his return does.
struct UnseenDragons {
    /// Asks for dragons as a screen's `Ask`. If the game ends without an answer, its next start shows those that he has
    /// got.
    template <PacketEnum kPacket, class Request> [[nodiscard]] static auto Ask(Request request) {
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
