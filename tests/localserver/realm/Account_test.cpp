/*
 * Checks what time brings to an account: tickets that charge by themselves, and gold for the time
 * away. The tests move the clock and then send either a plain command or a new login, and it
 * matters which comes first, as a plain command ends an absence that the next login still has to
 * tell of.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/net/commands/LoginCommands.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using AssetId::Asset_DailyBossTicket;
using AssetId::Asset_Gold;
using AssetId::Asset_SlotTicket;

TEST_F(ServerCommands, EnergiesChargeAsTheClientHasForeseen) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        ASSERT_TRUE(account.Pay(Asset_SlotTicket, 10) && account.Pay(Asset_DailyBossTicket, 2));
    });
    Ask<PacketEnum::MailInfo>();
    // The seconds of each step, then the spins and keys after it. Paying has left 40 and 1. A spin
    // takes 180 seconds and the rest carries over: 179 seconds bring none, 379 bring two, 540
    // bring three. A day fills both up, to 50 and 3.
    const std::tuple<double, int64_t, int64_t> steps[] = {{179, 40, 1}, {200, 42, 1}, {161, 43, 1}, {86400, 50, 3}};
    for (const auto& [seconds, spins, keys] : steps) {
        device.clock.Advance(seconds);
        world.PassRealTime(seconds);
        Step();
        // This is the client's own forecast, before it asks. The same check after the next answer
        // shows that the server agrees.
        EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_DailyBossTicket)), std::pair(spins, keys));
        Ask<PacketEnum::MailInfo>();
        EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_DailyBossTicket)), std::pair(spins, keys));
    }
}

TEST_F(ServerCommands, WhoReturnsHasEarnedWhileAwayUpToTheLimit) {
    const int64_t uid = MyPlayerData().uid;
    Order("advance 600");
    const auto back = Ask<Login>(LoginOf());
    EXPECT_FALSE(back->isNew);
    EXPECT_EQ(MyPlayerData().uid, uid);
    EXPECT_EQ(back->offlineRewards, (std::vector<ItemInfo>{{AssetItemId::Gold, 6000}}));

    Order("advance 1200");
    Ask<PacketEnum::MailInfo>();  // a client that wakes up asks before it logs in anew
    Order("advance 20");
    const auto awake = Ask<Login>(LoginOf());
    EXPECT_EQ(awake->offlineRewards, (std::vector<ItemInfo>{{AssetItemId::Gold, 12000}}));
    EXPECT_EQ(awake->lastRewardGapTime, 1200);

    Order("advance 1000000");
    LogInAgain();
    // The 12200 stand for 1220 seconds at 10 each, 20 seconds more than the login told of. The
    // last absence is cut to the limit, which is in minutes.
    EXPECT_EQ(Has(Asset_Gold),
              2000 + 6000 + 12200 + 10 * 60 * Tables().Get_ConfigInt(ConfigId::OfflineRewardTimeLimit));

    Order("stage 50");  // for 117.5 a second: halves, which a float holds to the coin
    Order("advance 18000");
    EXPECT_THAT(Ask<Login>(LoginOf())->offlineRewards, testing::Contains(ItemInfo{AssetItemId::Gold, 2'115'000}));

    EXPECT_TRUE(Ask<Login>(LoginOf(1002))->isNew);
    EXPECT_NE(MyPlayerData().uid, uid);
    EXPECT_EQ(Has(Asset_Gold), 2000);
}

/// He ends it before he logs in, and asks for this and that meanwhile.
TEST_F(ServerCommands, WhoHasSleptInAFightIsToldOnce) {
    constexpr int32_t kBetween = 70;  // seconds
    // An absence of 180 seconds or more is remembered through the later, shorter gaps. At 179 it
    // isn't, so the login tells only of the 70 seconds since the last command.
    for (const auto& [away, told] : {std::pair(18'000, 18'000), {180, 180}, {179, kBetween}}) {
        Order(fmt::format("advance {}", away));
        for (int32_t command = 0; command < 3; ++command) {
            Ask<PacketEnum::MailInfo>();
            Order(fmt::format("advance {}", kBetween));
        }
        const auto back = Ask<Login>(LoginOf());
        EXPECT_EQ(back->lastRewardGapTime, told);
        EXPECT_EQ(back->offlineRewards, (std::vector<ItemInfo>{{AssetItemId::Gold, 10 * told}}));
        EXPECT_EQ(Ask<Login>(LoginOf())->lastRewardGapTime, 0);
    }
}

}  // namespace
