// The real client against the real handlers. What is expected is read from the client, so it has also been told.

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/OnlineTest.h"
#include "tests/support/HeardLog.h"

namespace {

using enum PacketEnum;
using namespace AssetId;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int64_t kDailySpins = 1001, kSpinsFor60Gems = 1002, kHourOfGold = 1021, kRareTicket = 1030;
constexpr int64_t kLegendaryTicket = 1032, kLairKey = 9090200007;

// The count as the client holds it. Kept() gives the server's side of the same account, and
// several tests compare the two.
int64_t Has(std::string_view assetId) {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId).ToInt64();
}

// The product must be one that the client's shop knows, as the item found is used unchecked.
int32_t Bought(int64_t productId) { return MyPlayerData().Get<SubPlayerData_Shop>().GetItem(productId)->buyCount; }

const DataEvolutionSet& Dragon(std::string_view id) {
    return *MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
}

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

class ServerCommands : public OnlineTest {
protected:
    ServerCommands() { QuickStart(); }

    // Gives just the result and needs an answer to read it from. Where no answer is expected, or
    // more of it matters, the tests call Ask themselves.
    eStatus Buy(int64_t product, int32_t count = 1) {
        return Ask<BuyProduct>({.product_id = product, .count = count})->GetResult();
    }
    // The receipt tells one payment from another: the same text again is the same payment, and an
    // empty one is refused. The gems come as a letter, so the count of gems stays as it was until
    // that is received.
    eStatus PayForGems(std::string receipt) {
        return Ask<Iap>({.product_id = 1010, .market_pid = "embernest.gem.1010", .bypass = receipt})->GetResult();
    }
    // Takes an item's number and a count, parted by a space. The goods go through the mail, so
    // that the client hears of them by an ordinary answer. A failed assertion here leaves this
    // helper but not the test that called it.
    void Gets(const std::string& itemAndCount) {
        Order("mail " + itemAndCount);
        ASSERT_TRUE(Ask<MailReceive>({.isAll = true}));
    }
};

TEST_F(ServerCommands, ABeginnerCanFightInEveryWorld) {
    EXPECT_EQ(Has(Asset_Gold), 2000);
    EXPECT_EQ(Has(Asset_Gem), 100);
    EXPECT_EQ(Has(Asset_SlotTicket), 50);
    EXPECT_EQ(Has(Asset_RankingPVPTicket), 5);
    EXPECT_GT(Dragon("uncommon_000").TotalPower, 0);
    EXPECT_THAT(Kept().user.gameInfo.openContents, testing::ElementsAre("Mail", "Shop", "DragonEnchant"));
    for (const std::string_view world : WorldId::GetWorldList()) {
        EXPECT_TRUE(Kept().user.gameInfo.modeDeckInfo.Contains(world)) << world;
        EXPECT_TRUE(
            MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(world, 0)->Contains("uncommon_000"));
    }
}

// A beginner earns 10 gold a second, so 600 seconds away bring 6000.
TEST_F(ServerCommands, WhoReturnsHasEarnedWhileAwayUpToTheLimit) {
    const int64_t uid = MyPlayerData().uid;
    Order("advance 600");
    const auto back = Ask<Login>(LoginOf());
    EXPECT_FALSE(back->isNew);
    EXPECT_EQ(MyPlayerData().uid, uid);
    EXPECT_EQ(back->offlineRewards, (std::vector<ItemInfo>{{AssetItemId::Gold, 6000}}));

    Order("advance 1200");
    Ask<PacketEnum::MailInfo>();  // a client that wakes up asks before it logs in anew
    // The absence ended with the question about the mail, so the login reports 1200 seconds and
    // not 1220. The gold of the last 20 seconds is not lost: the sum below counts 12200 for this
    // round.
    Order("advance 20");
    const auto awake = Ask<Login>(LoginOf());
    EXPECT_EQ(awake->offlineRewards, (std::vector<ItemInfo>{{AssetItemId::Gold, 12000}}));
    EXPECT_EQ(awake->lastRewardGapTime, 1200);

    // Far longer than the limit, which the table gives in minutes; hence the factor of 60 beside
    // the 10 gold a second.
    Order("advance 1000000");
    LogInAgain();
    EXPECT_EQ(Has(Asset_Gold),
              2000 + 6000 + 12200 + 10 * 60 * Tables().Get_ConfigInt(ConfigId::OfflineRewardTimeLimit));

    Order("stage 50");  // for 117.5 a second: halves, which a float holds to the coin
    Order("advance 18000");
    EXPECT_THAT(Ask<Login>(LoginOf())->offlineRewards, testing::Contains(ItemInfo{AssetItemId::Gold, 2'115'000}));

    // Another account on the same client: it must begin with its own 2000 gold and keep nothing of
    // the first player's.
    EXPECT_TRUE(Ask<Login>(LoginOf(1002))->isNew);
    EXPECT_NE(MyPlayerData().uid, uid);
    EXPECT_EQ(Has(Asset_Gold), 2000);
}

/// He ends it before he logs in, and asks for this and that meanwhile.
TEST_F(ServerCommands, WhoHasSleptInAFightIsToldOnce) {
    constexpr int32_t kBetween = 70;  // seconds
    // An absence of 180 seconds or more is kept until the login tells of it, and the 70 seconds
    // after each command are not added. One of 179 seconds is no absence, so the login tells of
    // the last 70 seconds alone. A second login at once has nothing left to tell.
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

TEST_F(ServerCommands, EnergiesChargeAsTheClientHasForeseen) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        ASSERT_TRUE(account.Pay(Asset_SlotTicket, 10) && account.Pay(Asset_DailyBossTicket, 2));
    });
    Ask<PacketEnum::MailInfo>();
    // A spin takes 180 seconds, and what is left over counts towards the next one. After 179
    // seconds there is none, after 379 there are two with 19 seconds over, and 161 more make the
    // third. A day then fills up both energies, to 50 and 3, and no further.
    const std::tuple<double, int64_t, int64_t> steps[] = {{179, 40, 1}, {200, 42, 1}, {161, 43, 1}, {86400, 50, 3}};
    for (const auto& [seconds, spins, keys] : steps) {
        // The server's clock and the client's time must move by the same amount. The first check
        // sees what the client has reckoned by itself, the second what the server's answer says; a
        // difference would make the count jump before the player's eyes.
        device.clock.Advance(seconds);
        world.PassRealTime(seconds);
        Step();
        EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_DailyBossTicket)), std::pair(spins, keys));
        Ask<PacketEnum::MailInfo>();
        EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_DailyBossTicket)), std::pair(spins, keys));
    }
}

TEST_F(ServerCommands, AReceiptIsHonouredOnceAlsoAfterARestartAndForAnotherPlayer) {
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Success);
    EXPECT_EQ(Has(Asset_Gem), 100);
    EXPECT_TRUE(Progress().IsRedDot("Mail"));

    RestartServer();
    // The session does not outlive the server, so the player has to log in before he can send the
    // receipt again.
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Unauthorized);
    LogInAgain();
    // A known receipt is answered with success, so that a client which missed the first answer can
    // finish, but it brings nothing more. Three successes therefore make two purchases and two
    // letters.
    EXPECT_EQ(PayForGems("first receipt"), eStatus::Success);
    EXPECT_EQ(PayForGems("second receipt"), eStatus::Success);
    EXPECT_EQ(Bought(1010), 2);

    const auto post = Ask<PacketEnum::MailInfo>();
    ASSERT_THAT(post->mailList, SizeIs(2));
    EXPECT_THAT(Ask<MailReceive>({.umid = post->mailList[0].umid})->mailList, SizeIs(1));
    EXPECT_EQ(Ask<MailReceive>({.umid = post->mailList[0].umid})->GetResult(), eStatus::NotExist);
    EXPECT_EQ(Has(Asset_GemCash), 100);

    // Neither the receipt nor the session key may stand in the file as plain text.
    const std::string file = Files::Read(settings.stateFile).value();
    EXPECT_THAT(file, testing::Not(testing::AnyOf(HasSubstr("first receipt"), HasSubstr(MyPlayerData().sessionKey))));
    // The receipt has been used by the first player, so the second one gets no letter for it.
    Ask<Login>(LoginOf(1002));
    PayForGems("first receipt");
    EXPECT_THAT(Kept().mails, IsEmpty());
}

TEST_F(ServerCommands, ARefusedPurchaseChangesNothing) {
    Ask<PacketEnum::MailInfo>();  // from here on he is there
    // The whole account is compared as text, so a refusal that has counted a purchase or taken a
    // gem shows as well.
    const std::string before = ToJson(Kept());
    EXPECT_EQ(PayForGems(""), eStatus::InvalidReceipt);
    // The product and the market's name for it must belong together; here the name is that of
    // product 1010.
    EXPECT_EQ(Ask<Iap>({.product_id = 1014, .market_pid = "embernest.gem.1010", .bypass = "cheap"})->GetResult(),
              eStatus::InvalidProduct);
    // Two cost 120 gems and he has 100. The message names the asset that is lacking.
    EXPECT_EQ(Ask<BuyProduct>({.product_id = kSpinsFor60Gems, .count = 2})->message, Asset_Gem);
    // The largest count breaks the daily limit too, yet the answer is BadRequest: whether a count
    // makes sense is settled before the limit.
    const std::tuple<int64_t, int32_t, eStatus> cases[] = {{1010, 1, eStatus::InvalidProduct},  // it costs money
                                                           {7, 1, eStatus::InvalidProduct},
                                                           {kSpinsFor60Gems, 2, eStatus::NotEnoughAsset},
                                                           {kDailySpins, 2, eStatus::BuyLimit},
                                                           {kSpinsFor60Gems, -1, eStatus::BadRequest},
                                                           {kDailySpins, INT32_MAX, eStatus::BadRequest}};
    for (const auto& [product, count, status] : cases) EXPECT_EQ(Buy(product, count), status) << product;
    EXPECT_EQ(ToJson(Kept()), before);
}

TEST_F(ServerCommands, APurchaseTellsWhatCameInPlaceOfGoodsWithoutRoom) {
    Order("open RACE");
    Gets("10028 200");
    // With 98 of them held, one more still comes from the purchase, and the answer lists gems for
    // what found no room.
    Gets("10010 98");
    EXPECT_EQ(Ask<BuyProduct>({.product_id = 1091, .count = 2})->rewardItems,
              (std::vector<ItemInfo>{{AssetItemId::GemFree, 10}, {10010, 1}}));
}

TEST_F(ServerCommands, FreeGemsAreSpentFirstAndGoldIsSoldByIncome) {
    Gets("10003 500");
    EXPECT_EQ(Buy(kSpinsFor60Gems, 2), eStatus::Success);
    // The 120 gems take all 100 free ones and then 20 of the 500 paid ones. The spins are the
    // first 50 and twice 30.
    EXPECT_EQ(std::tuple(Has(Asset_GemFree), Has(Asset_GemCash), Has(Asset_SlotTicket)), std::tuple(0, 480, 110));
    Buy(kHourOfGold);
    // An hour of gold is worth what this player earns in 3600 seconds, 10 each.
    EXPECT_EQ(Has(Asset_Gold), 2000 + 36'000);

    EXPECT_EQ(Buy(kLairKey, 2), eStatus::Success);
    // Refused as a whole: the count stays at 2, and he holds the 3 keys of a beginner and the 2 he
    // bought, more than charging alone would give.
    EXPECT_EQ(Buy(kLairKey, 2), eStatus::BuyLimit);
    EXPECT_EQ(Ask<GetBuyCount>()->dailyBossTicket, 2);
    EXPECT_EQ(std::pair(Has(Asset_Gem), Has(Asset_DailyBossTicket)), std::pair(int64_t{330}, int64_t{5}));
}

TEST_F(ServerCommands, EachLimitEndsWithItsTerm) {
    Gets("10003 9000");  // on Wednesday, 15 January
    for (const int64_t product : {kDailySpins, kRareTicket, kLegendaryTicket}) Buy(product);
    // The three counts are for the limits of a day, a week and a month. Each ends at 08:00 UTC:
    // every day, on Monday the 20th and on the first of February. The pairs of times stand one
    // second before and right at the change.
    const std::pair<std::string, std::array<int32_t, 3>> days[] = {
        {"2025-01-16T07:59:59Z", {1, 1, 1}}, {"2025-01-16T08:00:00Z", {0, 1, 1}}, {"2025-01-20T07:59:59Z", {0, 1, 1}},
        {"2025-01-20T08:00:00Z", {0, 0, 1}}, {"2025-02-01T07:59:59Z", {0, 0, 1}}, {"2025-02-01T08:00:00Z", {0, 0, 0}}};
    for (const auto& [time, bought] : days) {
        Order("clock " + time);
        Ask<DailyChanged>();
        EXPECT_EQ((std::array{Bought(kDailySpins), Bought(kRareTicket), Bought(kLegendaryTicket)}), bought) << time;
    }
    // The count shown as 0 is also the one the server goes by: one purchase is allowed again, and
    // not two.
    EXPECT_EQ(Buy(kDailySpins), eStatus::Success);
    EXPECT_EQ(Buy(kDailySpins), eStatus::BuyLimit);
}

TEST_F(ServerCommands, EveryItemOfTheTablesCanBeGiven) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        for (const auto& item : account.Tables().Get<SubTable_Item>()) account.Post(MailType::Shop, {{item.id, 2}});
    });
    const auto received = Ask<MailReceive>({.isAll = true});
    EXPECT_THAT(received->mailList, SizeIs(5));  // the tickets to pick a dragon, and clan points
    // Of all the dragons received, just one was there before: the one that a beginner starts with.
    EXPECT_EQ(std::ranges::count(received->dragonReceiveInfo, false, &DragonGachaResult::isNew), 1);
    EXPECT_EQ(Dragon("uncommon_000").count, 2);  // the first is no spare one
    // The limit itself has grown by the two given; a beginner's is 50.
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().Find(Asset_SlotTicket)->MaxCount(), 52);
    EXPECT_TRUE(Progress().IsOpenContent("Rune"));
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_DragonTreasure>().TryGetTreasure(80000), (ItemInfo{80000, 2}));
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList.size(), Kept().eggs.size());

    // A list that has become empty must be told as well. If the answer left it out, the client
    // would go on showing eggs and treasures that are gone.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { account.eggs = {}, account.treasures = {}; });
    Ask<PacketEnum::MailInfo>();
    EXPECT_TRUE(MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList.empty());
    EXPECT_THAT(MyPlayerData().Get<SubPlayerData_DragonTreasure>().GetAll(), IsEmpty());
}

TEST_F(ServerCommands, EachTicketGivesOneOfTheDragonsThatItOffers) {
    Order("mail 85001 2");
    const std::string umid = Ask<PacketEnum::MailInfo>()->mailList.at(0).umid;
    // A ticket can not be received like other mail, since the dragon has to be chosen first.
    EXPECT_EQ(Ask<MailReceive>({.umid = umid})->GetResult(), eStatus::NotExist);
    // The choice is made by the number of an offered item. The dragon's own name is refused,
    // although 30001 gives that very dragon.
    for (const char* notOffered : {"0", "39000", "uncommon_001"}) {
        EXPECT_EQ(Ask<PickDragon>({.umid = umid, .id = notOffered})->GetResult(), eStatus::InvalidDragon);
    }
    // The letter holds two tickets and stays until both are used. The two picks make a count of 1,
    // as the first dragon is no spare.
    EXPECT_THAT(Ask<PickDragon>({.umid = umid, .id = "30001"})->mailList, SizeIs(1));
    EXPECT_THAT(Ask<PickDragon>({.umid = umid, .id = "30001"})->mailList, IsEmpty());
    EXPECT_EQ(Ask<PickDragon>({.umid = umid, .id = "30001"})->GetResult(), eStatus::NotExist);
    EXPECT_EQ(Dragon("uncommon_001").count, 1);
}

TEST_F(ServerCommands, AGiftExpiresButAPurchaseNever) {
    PayForGems("receipt");
    // The gift is 30 days old then and no longer in the mail, while the bought gems still are.
    Order("mail 10002 5\nadvance 2592000");
    EXPECT_EQ(Ask<MailReceive>({.isAll = true})->rewardItems, (std::vector<ItemInfo>{{AssetItemId::GemCash, 100}}));
}

TEST_F(ServerCommands, PlunderIsFetchedOnceWithWhatItHasDone) {
    Gets("10004 1");
    // The one shield stops the first attack, the second attack hits the dragon, and the raid takes
    // 200 of the 2000 gold. The news lists them in this order.
    Order("attack\nattack\nraid");
    const auto news = Ask<PlunderInfo>();
    ASSERT_THAT(news->plunderLogs, SizeIs(3));
    EXPECT_EQ(news->plunderLogs[0].GetReasonDetailInfo().GetAttackState(), ReasonDetail::eAttackState::AllShielded);
    EXPECT_EQ(news->plunderLogs[2].GetReasonDetailInfo().stolenGold, 200);
    EXPECT_EQ(std::tuple(Has(Asset_Shield), Dragon("uncommon_000").wasAttackCount, Has(Asset_Gold)),
              std::tuple(0, 1, 1800));
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());

    const auto login = Ask<Login>(LoginOf());
    // The login names the attacker who got through, not the one whom the shield stopped.
    EXPECT_EQ(login->attackerProfileList.at(0).uid, news->plunderLogs[1].attackerUid);
}

TEST_F(ServerCommands, NobodyHearsOfAVisitThatHasCostHimNothing) {
    server->GetRealm().ChangeAll([](Account& account) {
        // Nine coins are too few for a raid to take even one, and dragons that have been hit twice
        // take no further harm. So neither visit has anything to tell.
        account.money[Asset_Gold].count = 9;
        for (auto& [id, dragon] : account.dragons) dragon.wasAttackCount = 2;
    });
    Order("raid\nattack");
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());
}

TEST_F(ServerCommands, TheActivityLogHoldsTheLastDaysAndLeavesNoNews) {
    // 700000 seconds are more than the seven days asked for, which are 604800, so the first raid
    // is too old for the list.
    Order("raid\nadvance 700000\nraid\nattack");
    const auto reasons = [this](std::string filter) {
        const auto answer = Ask<PlunderList>({.filter = std::move(filter), .range = 7});
        std::string list;
        for (const PlunderLog& log : answer->logList.value()) list += log.reason + ' ';
        return list;
    };
    EXPECT_EQ(reasons("Raid"), "Raid ");
    // This filter lets both kinds through, with the latest first.
    EXPECT_EQ(reasons("ActivityLog"), "Attacked Raid ");
    // Whoever has read the list knows of the visits, so they are not told again as news.
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());
}

TEST_F(ServerCommands, WhatTheClientSendsUnaskedSucceedsAndWhatIsNotOpenIsRefusedWithAToast) {
    EXPECT_TRUE(Ask<Alive>() && Ask<PacketEnum::Log>() && Ask<UpdateDragonStat>() && Ask<PacketEnum::AttendanceInfo>());
    EXPECT_TRUE(Ask<ClanGetSkillInfo>() && Ask<CanBuyTimeLimitPackage>({.type = "no_gem"}));

    // The refusal must end in a passing message, as a window would stop the player for something
    // he never asked for.
    Order("refuse any NotOpen");
    EXPECT_FALSE(Ask<PacketEnum::EventInfo>());
    Do("wait message.text = This is not open yet.");
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(ServerCommands, ThePlayerIsAskedForAReviewOnlyFourTimesAndNotSoonAfterARefusal) {
    for (int asked = 0; asked < 4; ++asked) {
        EXPECT_TRUE(Progress().IsOpenEnableReviewPopup() && Ask<Review>());
        EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
        // Seven days, after which the next answer opens the question again. The fourth round waits
        // just as long, but the question stays closed.
        Order("advance 604800");
        EXPECT_TRUE(Ask<PacketEnum::AttendanceInfo>());
    }
    EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
}

TEST_F(ServerCommands, WhoHasGoneToWriteAReviewIsAskedNoMore) {
    EXPECT_TRUE(Ask<Review>({.like = true}));
    EXPECT_FALSE(Progress().IsOpenEnableReviewPopup());
}

TEST_F(ServerCommands, ASecondAttemptIsServedOnceAndASecondWishTwice) {
    Gets("10003 9000");
    int64_t spins = Has(Asset_SlotTicket);
    // Two untroubled purchases in a row are two wishes, though they ask for the same. In the other
    // cases the client has to try again or gets its answer late or twice, and the purchase still
    // counts once: 30 spins more each time.
    for (const char* trouble : {"mend", "mend", "drop any 2", "cut any 2", "garble any 2", "repeat any",
                                "delay any 0.05", "garble any\ndrop any", "drop any\nrefuse any Fail"}) {
        Order(trouble);
        EXPECT_EQ(Buy(kSpinsFor60Gems), eStatus::Success) << trouble;
        EXPECT_EQ(Has(Asset_SlotTicket), spins += 30) << trouble;
    }
}

TEST_F(ServerCommands, WhatALostAnswerHeldComesWithTheNextOne) {
    Order("garble shop/buy_product 3");
    // The client gives up without a usable answer and still shows 50 spins, but the server has
    // carried out the purchase.
    EXPECT_FALSE(Ask<BuyProduct>({.product_id = kSpinsFor60Gems}));
    EXPECT_EQ(Has(Asset_SlotTicket), 50);

    EXPECT_TRUE(Ask<SetAlarm>({.isOn = true, .type = 2}));  // whose answer has no room for it
    // This answer has room for the goods and brings both sides together: 30 spins more and 60 gems
    // less.
    Ask<PacketEnum::MailInfo>();
    EXPECT_EQ(std::pair(Has(Asset_SlotTicket), Has(Asset_Gem)), std::pair(int64_t{80}, int64_t{40}));
    EXPECT_TRUE(Kept().alarms.ValueOr(2));
}

/// Whatever answers beside the queue have said of it.
TEST_F(ServerCommands, ACountThatComesAndGoesBetweenTwoQueuedCommandsIsRight) {
    constexpr const char* kCoin = Asset_ChristmasEventCoin;
    Ask<PacketEnum::MailInfo>();
    Order("open RACE\ngive 10028 500");
    // This one goes past the queue, and its answer may tell the client of the 500 coins before any
    // queued answer has.
    const auto beside = JGameServer::Instance()->SendAtOnce<EventRaceHorseInfo>({});
    StepUntil([&] { return beside.await_ready(); });
    // For the queue the count was 0 before and is 0 again. If the server compared only these two,
    // it would see nothing to tell and the client would keep its 500 coins.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { EXPECT_TRUE(account.Pay(kCoin, 500)); });
    Ask<PacketEnum::MailInfo>();
    EXPECT_EQ(Has(kCoin), 0);
}

TEST_F(ServerCommands, WhatCanNotBeSavedHasNotHappened) {
    HeardLog log;
    // Too little for the state to be written. Both commands must fail and the account in memory
    // must go back too, or it would differ from the file.
    device.disk.freeBytes = 100;
    EXPECT_EQ(PayForGems("receipt"), eStatus::Fail);
    EXPECT_EQ(Buy(kSpinsFor60Gems), eStatus::Fail);
    EXPECT_THAT(log.Take(), Contains(HasSubstr("No space left")));
    EXPECT_EQ(Kept().Count(Asset_Gem), 100);

    device.disk.freeBytes = 1 << 30;
    // The failed attempt has not used up the receipt: it succeeds now and brings its one letter.
    EXPECT_EQ(PayForGems("receipt"), eStatus::Success);
    const std::string before = ToJson(Kept());
    RestartServer();
    // After the restart the account comes from the file, so this shows that nothing was left in
    // memory alone.
    EXPECT_EQ(ToJson(Kept()), before);
    EXPECT_THAT(Kept().mails, SizeIs(1));
}

}  // namespace
