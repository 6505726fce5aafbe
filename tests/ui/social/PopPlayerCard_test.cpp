/*
 * Opens the player card popup with a ready-made card and checks what its buttons say and send. The
 * fixture's Open shows the card and lets time pass, so that the taps which follow find it in
 * place. The last test needs no popup: it calls LastOnlineText directly under a fixed server time.
 */
#include "client/ui/social/PopPlayerCard.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "tests/ScreenTest.h"

namespace {

struct PopPlayerCardTest : ScreenTest {
    static PlayerCardData Wren() {
        return {.uid = 4711,
                .state = eProfileState::Default,
                .nick = "Wren",
                .rankStr = "[RANK 3]",
                .rank = 3,
                .starRoad = 155};
    }
    void Open(const PlayerCardData& card) {
        ShowPopup<PopPlayerCard>()->Show(card);
        Advance(1);
    }
};

TEST_F(PopPlayerCardTest, AsksForFriendshipOnce) {
    Open(Wren());
    Tap("friendButton");
    EXPECT_EQ(server.Sent<PacketEnum::RequestFriend>().targetUid, 4711);
    server.Answer();
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsgFriend_Request));
    Advance(4);
    Tap("friendButton");
    // The client itself turns down the second request: the toast names the player, and nothing is
    // waiting for the server.
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_UI_Friend_AlreadyRequest, "Wren"));
    EXPECT_FALSE(JGameServer::Instance()->IsWait());
}

TEST_F(PopPlayerCardTest, HisOwnHasNothingToAskAndARankingShowsTheDeckAlready) {
    PlayerCardData own = Wren();
    own.uid = MyPlayerData().uid;
    own.state = eProfileState::Mine;
    Open(own);
    EXPECT_FALSE(IsShown("friendButton"));
    EXPECT_FALSE(IsShown("messageInputField"));
    Tap("detailButton");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsg_MyInfo));
    JPop::Instance()->ClosePopupAll();
    PlayerCardData ranked = Wren();
    ranked.isRanking = true;
    Open(ranked);
    Tap("detailButton");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsg_AlreadyRankingUI));
}

TEST_F(PopPlayerCardTest, SaysWhenHeWasLastOnline) {
    ServerTime("2025-01-15 12:00:00");
    // Less than an hour, and even a time ahead of the server's clock, reads as 1h. Days are whole
    // days, so 167 hours (6.96 days) give 6d, while 168 hours, exactly seven days, are over a
    // week.
    const std::pair<double, const char*> cases[] = {
        {-1, "1h ago"}, {0.5, "1h ago"}, {25, "1d ago"}, {167, "6d ago"}, {168, "Over a week ago"}};
    for (const auto& [hours, text] : cases)
        EXPECT_EQ(LastOnlineText(Utc("2025-01-15 12:00:00").AddHours(-hours).UnixMilliseconds()), text) << hours;
    EXPECT_EQ(LastOnlineText(0), "Over a week ago");
}

}  // namespace
