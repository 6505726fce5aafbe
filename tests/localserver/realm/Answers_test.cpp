/*
 * Checks how the client copes with answers that are refused, lost or out of turn. Orders to the
 * server bring about each case, and the next queued answer must put the client's counts right.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using AssetId::Asset_ChristmasEventCoin;
using AssetId::Asset_Gem;
using AssetId::Asset_SlotTicket;

TEST_F(ServerCommands, WhatTheClientSendsUnaskedSucceedsAndWhatIsNotOpenIsRefusedWithAToast) {
    EXPECT_TRUE(Ask<Alive>() && Ask<PacketEnum::Log>() && Ask<UpdateDragonStat>() && Ask<PacketEnum::AttendanceInfo>());
    EXPECT_TRUE(Ask<ClanGetSkillInfo>() && Ask<CanBuyTimeLimitPackage>({.type = "no_gem"}));

    // Each command is now refused. The player is to see a passing message, not a window that he
    // has to close.
    Order("refuse any NotOpen");
    EXPECT_FALSE(Ask<PacketEnum::EventInfo>());
    Do("wait message.text = This is not open yet.");
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(ServerCommands, WhatALostAnswerHeldComesWithTheNextOne) {
    Order("garble shop/buy_product 3");
    EXPECT_FALSE(Ask<BuyProduct>({.product_id = kSpinsFor60Gems}));
    // The client has heard nothing of the purchase, though the server has made it: the answer to
    // MailInfo below brings the 30 spins and takes the 60 gems.
    EXPECT_EQ(Has(Asset_SlotTicket), 50);

    EXPECT_TRUE(Ask<SetAlarm>({.isOn = true, .type = 2}));  // whose answer has no room for it
    Ask<PacketEnum::MailInfo>();
    EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_Gem)), std::pair(int64_t{80}, int64_t{40}));
    EXPECT_TRUE(Kept().alarms.ValueOr(2));
}

/// Whatever answers beside the queue have said of it.
TEST_F(ServerCommands, ACountThatComesAndGoesBetweenTwoQueuedCommandsIsRight) {
    constexpr const char* kCoin = Asset_ChristmasEventCoin;
    Ask<PacketEnum::MailInfo>();
    Order("open RACE\ngive 10028 500");
    const auto beside = JGameServer::Instance()->SendAtOnce<EventRaceHorseInfo>({});
    StepUntil([&] { return beside.await_ready(); });
    // The coins are gone again before the next queued command, so between two queued answers the
    // count is 0 both times. Only the answer beside the queue has spoken of 500.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { EXPECT_TRUE(account.Pay(kCoin, 500)); });
    Ask<PacketEnum::MailInfo>();
    EXPECT_EQ(Has(kCoin), 0);
}

}  // namespace
