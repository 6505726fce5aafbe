#pragma once

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "tests/OnlineTest.h"

/// Players and rivals among each other.
class PeopleTest : public OnlineTest {
protected:
    using enum PacketEnum;

    PeopleTest() {
        OpenContent(ContentId::Clan);
        OpenContent(ContentId::DragonLeague);
        QuickStart();
    }

    /// Logs that player of the publisher in, and answers his uid.
    int64_t Become(int64_t playerId) { return Ask<Login>(LoginOf(playerId))->user->uid; }
    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    /// Logs that player in, whom a link has brought.
    void ComeBy(std::string inviter, int64_t playerId, bool isInvited = true) {
        ReqLogin login = LoginOf(playerId);
        login.inviterPlayerId = std::move(inviter);
        login.isInvited = isInvited;
        EXPECT_TRUE(Ask<Login>(login));
        OpenContent(ContentId::Social);  // for all who are here
        EXPECT_TRUE(Ask<FrendInfo>());
    }
    /// Logs that player in, who is a friend of the present one.
    int64_t BecomeFriend(int64_t playerId) {
        OpenContent(ContentId::Social);
        const int64_t first = MyPlayerData().uid, second = Become(playerId);
        EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
        LogInAgain();
        EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
        Become(playerId);
        OpenContent(ContentId::Social);  // or nobody could avenge himself on him
        return second;
    }
};
