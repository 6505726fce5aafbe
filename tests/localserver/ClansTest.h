/*
 * Prepares a clan for tests in which several players act on it through the client. The constructor
 * fixes the clock, opens the clans to the accounts, logs the first player in and lets him found
 * the clan, whose id the helpers use from then on. Become and JoinAs change who the client is, so
 * what is asked afterwards comes from that player. Members reads the realm itself and therefore
 * does not depend on who is logged in.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "tests/OnlineTest.h"

/// What the members of one clan do to it, each with his own client. The first player leads it, and it is open to all.
class ClansTest : public OnlineTest {
protected:
    using enum PacketEnum;

    ClansTest() : OnlineTest(NewPlayer::Rich) {
        Order("clock 2025-02-05T12:00:00Z");
        server->GetRealm().ChangeAll(
            [](Account& account) { account.user.gameInfo.openContents.push_back(ContentId::Clan); });
        QuickStart();
        leader = MyPlayerData().uid;
        // Founding needs the login above, and autoJoin lets JoinAs succeed without the leader's
        // consent.
        clan = Ask<ClanCreate>({.name = "Toastwings", .autoJoin = true})->clan->clanId;
    }

    int64_t Become(int64_t playerId) { return Ask<Login>(LoginOf(playerId))->user->uid; }
    int64_t JoinAs(int64_t playerId) {
        const int64_t uid = Become(playerId);
        EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
        return uid;
    }
    std::vector<int64_t> Members() const {
        std::vector<int64_t> uids;
        server->GetRealm().Change([&] {
            for (const Person& member : MembersOf(server->GetRealm(), *FindClan(server->GetRealm(), clan)))
                uids.push_back(member.card.uid);
            // False, because this work has only read; work that changes the realm returns true.
            return false;
        });
        return uids;
    }

    int64_t leader = 0, clan = 0;
};
