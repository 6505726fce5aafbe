// What becomes of a player when the clock of the server's machine has been wrong for a while.

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "localserver/LocalServer.h"
#include "localserver/events/Events.h"
#include "localserver/events/PassBook.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Rivals.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TestDevice.h"

namespace {

using enum eStatus;

// The waits begin under a clock that is 400 days fast, which is then set right and moves on by 25
// hours. A wait kept as a moment of the wrong time would last for over a year.
TEST(ClockTest, NothingWaitsForATimeThatAFastClockHasShown) {
    constexpr int64_t kRival = 900'012;
    TestDevice device;
    BareServer server;
    BarePlayer player(server, 1), member(server, 2);
    for (const BarePlayer* one : {&player, &member}) {
        one->Change([](Account& account) {
            OpenAllContents(account);
            account.user.gameInfo.starRoadPoint = 100;
        });
    }
    const DateTime right = device.clock.UtcNow();
    device.clock.Set(right.AddDays(400));
    const std::string ask = fmt::format(R"("targetUid":{})", kRival), morningSpins = R"("product_id":1001)";
    EXPECT_EQ(member.Ask("clan/join", R"("id":8)"), Success);
    EXPECT_EQ(member.Ask("clan/leave", R"("id":8)"), Success);
    EXPECT_EQ(player.Ask("clan/join", R"("id":1)"), Success) << "its leader takes his time";
    EXPECT_EQ(player.Ask("friend/request", ask), Success);
    EXPECT_EQ(player.Ask("shop/buy_product", morningSpins), Success);
    // The egg given here is the only one left, so the check at the end can take the first of the
    // map. The energies are emptied, as a full count would hide that they no longer charge.
    player.Change([](Account& account) {
        account.eggs.clear();
        account.Give({40013, 1});
        for (const char* ticket : {AssetId::Asset_SlotTicket, AssetId::Asset_DailyBossTicket})
            account.energies[ticket].count = 0;
    });

    device.clock.Set(right);
    EXPECT_EQ(player.Ask("user/alive"), Success);
    // The product allows one purchase a day and was bought on a later date, so success shows that
    // the day also changes when the date goes backwards.
    EXPECT_EQ(player.Ask("shop/buy_product", morningSpins), Success);
    EXPECT_GT(player.Kept().energies.ValueOr(AssetId::Asset_DailyBossTicket).count, 0);
    // Read after the purchase, so that the spins it brought do not pass for charged ones an hour
    // later.
    const int64_t spins = player.Kept().energies.ValueOr(AssetId::Asset_SlotTicket).count;
    EXPECT_EQ(member.Ask("user/alive"), Success);
    device.clock.Advance(3600);
    EXPECT_EQ(player.Ask("user/alive"), Success);
    EXPECT_GT(player.Kept().energies.ValueOr(AssetId::Asset_SlotTicket).count, spins);
    EXPECT_EQ(player.Kept().profile.clanId, 1);
    EXPECT_THAT(FriendsOf(player.Kept()), testing::Contains(kRival));
    device.clock.Advance(86400);
    EXPECT_LE(player.Kept().eggs.begin()->second.completeTime, player.Kept().Now());
    EXPECT_EQ(member.Ask("clan/join", R"("id":8)"), Success);
}

TEST(ClockTest, AStartWithASlowClockEndsNoSeason) {
    TestDevice device;
    const std::string file = device.dataFolder / "state.db";
    const auto passOf = [](const Account& account) { return *PassView::Find(account, kDragonPass); };
    int64_t points = 0;
    size_t letters = 0;
    {
        // The block ends this server before a second one opens the same file.
        BareServer server(NewPlayer::Beginner, file);
        BarePlayer player(server, 1);
        player.Change([](Account& account) {
            OpenAllContents(account);
            account.Give({AssetItemId::GemFree, 10'000});
            account.Did(Deed::Spin, 250);
        });
        EXPECT_EQ(player.Ask("dragon_pass/unLock"), Success);
        points = passOf(player.Kept()).Points();
        letters = player.Kept().mails.size();
    }
    const DateTime right = device.clock.UtcNow();
    // The second server starts 2000 days back, and the clock is right again before the request
    // below. Neither jump may end the season, bring letters or make the player one who returns.
    device.clock.Set(right.AddDays(-2000));
    BareServer server(NewPlayer::Beginner, file);
    BarePlayer player(server, 1);
    device.clock.Set(right.AddSeconds(60));
    EXPECT_EQ(player.Ask("user/alive"), Success);
    // Equal points would prove nothing if there were none.
    EXPECT_GT(points, 0);
    EXPECT_EQ(passOf(player.Kept()).Points(), points);
    EXPECT_EQ(player.Kept().mails.size(), letters);
    EXPECT_FALSE(IsOpen(player.Kept(), eHotTime::ReturUserPackage));
}

TEST(ClockTest, ARightClockIsBelievedAlsoIfTheFirstOneWasFast) {
    TestDevice device;
    const DateTime right = device.clock.UtcNow();
    // Each call is a start of its own: the server is gone once its time has been read, and the
    // next one finds the state file.
    const auto startAt = [&](DateTime time) {
        device.clock.Set(time);
        return BareServer(NewPlayer::Beginner, device.dataFolder / "state.db").realm.Now();
    };
    EXPECT_EQ(startAt(right.AddDays(400)), right.AddDays(400));
    for (const double hours : {0, 3}) EXPECT_EQ(startAt(right.AddHours(hours)), right.AddHours(hours));
}

TEST(ClockTest, AStartWithASlowClockMakesNobodyOlder) {
    TestDevice device;
    const DateTime right = device.clock.UtcNow();
    // Opens the state file anew and reads the stars of the first bot in the tables, so each call
    // is a start under the clock of that moment.
    const auto rankedStars = [&] {
        const Realm realm(LocalServerSettings::MadeDownloads() + "/files/tables", device.dataFolder / "state.db");
        return ProgressOf(realm, realm.Tables().Get<SubTable_BotData>().Rows().front()).stars;
    };
    const int32_t stars = rankedStars();
    BareServer server;
    BarePlayer newcomer(server, 1);
    // First 2000 days back, then one day ahead. One more star is allowed for; a bot aged by the
    // whole jump would show it here.
    for (const DateTime time : {right.AddDays(-2000), right.AddDays(1)}) {
        device.clock.Set(time);
        EXPECT_LE(rankedStars(), stars + 1);
        EXPECT_EQ(newcomer.LogIn(), Success);
        EXPECT_TRUE(IsOpen(newcomer.Kept(), eHotTime::NewUserPackage));
    }
}

}  // namespace
