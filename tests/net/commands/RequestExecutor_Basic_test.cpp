/*
 * Covers the part of an answer that many commands share, applied to the player whichever command
 * brought it: user, dragons, assets, ranking, offers and clock. Answers come in through Receives,
 * or through Apply directly where there is to be no player. The tests fix the order in which
 * stores are patched, what a missing key means, and how much of a refused answer still counts.
 * Dragon stats are the exception to immediate effect: they catch up during the next frame, which
 * Step runs.
 */
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "tests/Game.h"

static DateTime Now() { return JTimer::Instance()->Get_UTCNow(true); }

TEST(RequestExecutor_Basic, PatchesTheRealStoresInTheirOrder) {
    const TestPlayer player(kRealTables);
    const auto& assets = player.Get<SubPlayerData_Asset>();
    Tracked screen;
    std::vector<std::string> heard;
    // The name is captured by copy because hear has returned long before the event is raised; the
    // list is shared by reference.
    const auto hear = [&](const Event<>& event, std::string name) {
        event.Add(&screen, [&heard, name] { heard.push_back(name); });
    };
    // Listeners are added, and the keys sent, in the reverse of the expected order. The result can
    // therefore only come from the order in which the stores are patched.
    hear(player.Get<SubPlayerData_GameInfo>().OnChangedUserInfo, "user");
    hear(player.Get<SubPlayerData_DragonTreasure>().OnChanged, "treasures");
    hear(player.Get<SubPlayerData_DragonEgg>().OnDragonEggChanged, "eggs");
    hear(assets.Find("Asset_SlotTicket")->OnApplied_CountChanged, "tickets");
    hear(assets.Find("Asset_Gold")->OnApplied_CountChanged, "gold");

    player.Receives<PacketEnum::RunSlot>(R"({
        "serverTime": 1740787200000,
        "user": {"gameInfo": {"dragonMasteryLevel": 2, "clearStagesInfo": {"Campaign": 12}}},
        "tamerList": [{"tamerId": 50000, "level": 15}],
        "treasureList": [{"itemId": 1, "cnt": 3}],
        "dragonEggList": [{"id": "a", "tableId": "dragon_egg_neutral_01", "count": 1}],
        "assetEnergyList": [{"name": "Asset_SlotTicket", "count": 2, "maxCount": 3}],
        "assetList": [{"name": "Asset_Gold", "count": 500}]})");

    EXPECT_THAT(heard, testing::ElementsAre("gold", "tickets", "eggs", "treasures", "user"));
    EXPECT_EQ(assets.GetAssetValue("Asset_Gold"), 500);
    // The egg was sent with just a tableId; data is set once its row has been found in the tables.
    EXPECT_TRUE(player.Get<SubPlayerData_DragonEgg>().eggList.At("a").data);
    EXPECT_EQ(player.Get<SubPlayerData_GameInfo>().CampaignId(), 12);
    EXPECT_EQ(player.Get<SubPlayerData_GameInfo>().TotalStat().Attack, 0.01f);
    EXPECT_GT(player.Get<SubPlayerData_GoddessCloth>().TotalStat().Attack, 0);
    EXPECT_EQ(Now(), Utc("2025-03-01 00:00:00"));
}

TEST(RequestExecutor_Basic, MasteryRunesAndOutfitsReachARealDragonByTheEndOfTheFrame) {
    TestPlayer player(kRealTables);
    JGameServer::Create();
    CompCharStatManager::Create();
    const DataEvolutionSet& dragon = *player.Get<SubPlayerData_Character>().Get_DataEvolutionSet("common_00");
    // Must be called after the answer was received. The old attack is read first and the frame run
    // next, so a gain also proves that the stats are refreshed in the frame and not while the
    // answer is applied.
    const auto attackGained = [&] {
        const double before = dragon.TotalStat.Attack;
        player.Step();
        return dragon.TotalStat.Attack - before;
    };

    player.Receives<PacketEnum::RunSlot>(R"({"dragonList":[{"evoSetId":"common_00","level":10,"count":1}]})");
    EXPECT_GT(attackGained(), 0);
    // Each answer from here on brings one new source of attack. The gain is measured from the
    // previous value, so a source that fails to reach the dragon gives 0 and is not covered up by
    // the earlier ones.
    player.Receives<PacketEnum::RunSlot>(R"({"user":{"gameInfo":{"dragonMasteryLevel":3}}})");
    EXPECT_GT(attackGained(), 0);
    player.Receives<PacketEnum::RuneMasteryInfo>(R"({"masteryInfo":{"sumLv":60}})");
    EXPECT_GT(attackGained(), 0);
    player.Receives<PacketEnum::TamerLevelUp>(R"({"tamerList":[{"tamerId":50000,"level":30}]})");
    EXPECT_GT(attackGained(), 0);
}

TEST(RequestExecutor_Basic, WhatAnAnswerLeavesOutStaysExceptTheRanking) {
    const TestPlayer player;
    const auto& info = player.Get<SubPlayerData_GameInfo>();
    player.Receives<PacketEnum::FrendInfo>(R"({"ranking":4,"symbolRank":5,"symbolScore":6,"redDotInfo":{"Mail":true},
        "profile":{"helperDragonId":"ember"},"timeLimitPackage":{"9":{}},"friendList":[{"uid":2}]})");
    EXPECT_EQ(info.GetRanking(), 4);

    // The ranking has no value for "not sent", so a missing one reads as 0 and is taken over. The
    // symbol values use -1 for that and stay at 5 and 6.
    player.Receives<PacketEnum::FrendInfo>("{}");
    EXPECT_EQ(info.GetRanking(), 0);
    EXPECT_EQ(std::pair(player->symbolRank, player->symbolScore), std::pair(5, 6));
    EXPECT_TRUE(info.IsRedDot("Mail"));
    EXPECT_EQ(player->profile.helperDragonId, "ember");
    EXPECT_EQ(player->timeLimitPackage->size(), 1u);
    EXPECT_EQ(info.FriendList().size(), 1u);

    // Now the keys are present: 0 is a real rank and replaces the 5, and empty maps and lists
    // clear what was there.
    player.Receives<PacketEnum::FrendInfo>(R"({"symbolRank":0,"redDotInfo":{},"timeLimitPackage":{},"friendList":[]})");
    EXPECT_EQ(player->symbolRank, 0);
    EXPECT_FALSE(info.IsRedDot("Mail"));
    EXPECT_TRUE(player->timeLimitPackage->empty());
    EXPECT_TRUE(info.FriendList().empty());
}

TEST(RequestExecutor_Basic, AJumpingPackagePopsUpUnlessAMergeBringsIt) {
    const TestPlayer player;
    constexpr std::string_view kOffer = R"({"jumpingPackage":{"9":{}},"jumpingPackageKey":3})";
    const auto flags = [&] { return std::pair(player->showJumpingPackage, player->showJumpingOpenEgg); };
    player.Receives<PacketEnum::RunSlot>(kOffer);
    EXPECT_EQ(flags(), std::pair(true, false));
    // The same offer from a merge takes the popup flag down again, although the package itself is
    // stored as usual.
    player.Receives<PacketEnum::DragonMerge>(kOffer);
    EXPECT_EQ(flags(), std::pair(false, false));
    player.Receives<PacketEnum::DragonEggOpen>(kOffer);
    // This merge brings no offer, so it must leave the flags as opening the egg set them.
    player.Receives<PacketEnum::DragonMerge>("{}");
    EXPECT_EQ(flags(), std::pair(true, true));
    EXPECT_TRUE(player->jumpingPackage->Contains(9));
    EXPECT_EQ(player->jumpingPackageKey, 3);
}

TEST(ContentsPacketUtil, AppliesARefusalOnlyInItsCommonPart) {
    const TestPlayer player;
    const auto& info = player.Get<SubPlayerData_GameInfo>();
    player.Receives<PacketEnum::RunSlot>(R"({"luckyChangeTicket":1,"luckyChangeTicketGauge":2})");
    // Status 7 is a refusal. The ranking belongs to the common part and is taken over, but the
    // tickets belong to the slot command and stay at 1 and 2.
    player.Receives<PacketEnum::RunSlot>(R"({"status":7,"ranking":4,"luckyChangeTicket":9})");
    EXPECT_EQ(info.GetRanking(), 4);
    EXPECT_EQ(std::pair(info.LuckySlotChargingCnt(), info.LuckySlotChargingGauge()), std::pair(1, 2));

    // The answer says nothing of the helper, so the new id is taken from the request. After a
    // refusal that must not happen, or frost would replace ember.
    player.Receives<PacketEnum::ChangeHelperDragon>("{}", {.evoSetId = "ember"});
    player.Receives<PacketEnum::ChangeHelperDragon>(R"({"status":7})", {.evoSetId = "frost"});
    EXPECT_EQ(player->profile.helperDragonId, "ember");
}

TEST(ContentsPacketUtil, SetsTheClockWithoutAPlayerButNotFromAPlainAnswer) {
    const TestPlayer player;
    ResDragonSummonInfo answer;
    // Both times get the same value, so the last check can compare the reset time with the clock.
    answer.serverTime = answer.nextResetAtMsUtc = Utc("2025-03-01 00:00:00").UnixMilliseconds();
    ContentsPacketUtil::Apply<PacketEnum::DragonSummonInfo>(nullptr, {}, answer);
    // A time of 5 would throw the clock back to 1970. This answer lacks the common part, so its
    // serverTime must be ignored.
    player.Receives<PacketEnum::PlunderList>(R"({"serverTime":5})");
    EXPECT_EQ(Now(), Utc("2025-03-01 00:00:00"));
    // The first Apply had no player to write to, so the reset time is still unset although the
    // clock already moved.
    EXPECT_EQ(player.Get<SubPlayerData_GameInfo>().SummonDragonResetTime(), DateTime::kMin);

    ContentsPacketUtil::Apply<PacketEnum::DragonSummonInfo>(&*player, {}, answer);
    EXPECT_EQ(player.Get<SubPlayerData_GameInfo>().SummonDragonResetTime(), Now());
}
