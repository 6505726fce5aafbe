// Events that reward playing, from one season to the next.

#include <fmt/core.h>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/events/Events.h"
#include "tests/OnlineTest.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum PacketEnum;

// The tests of this fixture begin at the same Wednesday noon, and none of the times that they set
// lies before it. The 250 spins and 2500 cents are written straight into the accounts, so there is
// progress to be paid for although no spin has been asked for.
class SeasonsTest : public OnlineTest {
protected:
    SeasonsTest() {
        Order("clock 2025-02-05T12:00:00Z\nstage 30");
        QuickStart();
        server->GetRealm().ChangeAll(
            [](Account& account) { account.Did(Deed::Spin, 250), account.Did(kCentsPaid, 2500); });
    }

    /// By type, those of these events alone.
    std::map<MailType, int64_t> Prizes() const {
        std::map<MailType, int64_t> prizes;
        for (const auto& mail : Kept().mails) {
            const MailType type{mail.typeId};
            // Value applies the matcher as a plain bool. A type beyond the seven is skipped and
            // gets no entry, so the size of the map is the number of listed types that have come
            // at least once.
            if (testing::Value(type, testing::AnyOf(MailType::PouchRank, MailType::SideWins, MailType::SideLoses,
                                                    MailType::SideRank, MailType::PatronStep, MailType::PatronRank,
                                                    MailType::Pass)))
                ++prizes[type];
        }
        return prizes;
    }
};

// He opens a pouch and takes a payment reward, so that he has a share in the events, and then
// stays away for five weeks. What is owed must come with the first login and not again with the
// second.
TEST_F(SeasonsTest, EachPaysOnceWhoeverStaysAwayBeyondItsEnd) {
    Ask<NewyearLuckyPouchStart>();
    EXPECT_TRUE(Ask<NewyearLuckyPouchOpen>({.level = 1})->newYearBagOpen);
    EXPECT_EQ(
        Ask<AccumPaymentReward>({.seasonId = Ask<AccumPaymentInfo>()->accumPaymentEventInfo->seasonId})->GetResult(),
        eStatus::Success);

    Order("clock 2025-03-12T12:00:00Z");
    // After the restart the server can pay only from what it has stored, not from what it had in
    // memory while he played.
    RestartServer();
    LogInAgain();
    const auto paid = Prizes();
    // Prizes lists seven types, but one player can't get both SideWins and SideLoses, which leaves
    // 7 - 1 = 6.
    EXPECT_EQ(paid.size(), 6);  // a side wins or loses
    LogInAgain();
    // The clock hasn't moved between the two logins, so a single mail more of any listed type
    // makes the maps differ.
    EXPECT_EQ(Prizes(), paid);

    const auto letters = Kept().mails;
    Order("advance 3456000");  // forty days
    // The mailbox is asked for after the clock has moved and before the comparison, so that the
    // kept mails are those of the new day.
    Ask<MailInfo>();
    for (const auto& letter : letters) {
        const bool isThere = std::ranges::count(Kept().mails, letter.umid, &::MailInfo::umid) > 0;
        // The comparison works both ways: a letter of these four types must still be there after
        // the forty days, and one of any other type must be gone.
        const bool mayBePaidFor = testing::Value(
            MailType(letter.typeId),
            testing::AnyOf(MailType::Pass, MailType::EventPass, MailType::PatronStep, MailType::PatronRank));
        EXPECT_EQ(isThere, mayBePaidFor) << letter.typeId;
    }
}

// Both friends get the same score, so that only the rule for ties can tell them apart. Each must
// then read his own place in the letter about the season.
TEST_F(SeasonsTest, APlaceIsTheSameWhoeverOfTwoFriendsComesBackFirst) {
    OpenContent(ContentId::Social);
    // The first uid is read before the login in the same declaration makes the client the second
    // player. In the other order both names would hold the same uid.
    const int64_t first = MyPlayerData().uid, second = Ask<Login>(LoginOf(1002))->user->uid;
    server->GetRealm().ChangeAll([](Account& account) {
        const int64_t season = SeasonOf(*account.realm, EventItemType::LUCKY_POUCH)->period.number;
        const std::string pouch = fmt::format(R"("season":{},"score":1000000)", season);
        // With season 7 the text becomes {"PouchLedger":{"season":7,"score":1000000}}. The season
        // has to be the running one, which is why it is looked up for each account instead of
        // being written down.
        EXPECT_TRUE(FromJson(R"({"PouchLedger":{)" + pouch + "}}", account.ledgers));
    });
    // The client still speaks as the second player here. The acceptance below names him, so it has
    // to come from the first, after another login.
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    LogInAgain();
    EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
    // A week, which takes the clock beyond the Monday on which this season ends.
    Order("advance 604800");
    for (const auto& [player, place] : {std::pair(1001, "\t1\t"), {1002, "\t2\t"}}) {
        Ask<Login>(LoginOf(player));
        std::string told;
        for (const auto& mail : Kept().mails) {
            // The latest such letter counts. If none has come, the text stays empty and the check
            // below fails.
            if (MailType(mail.typeId) == MailType::PouchRank) told = mail.msg;
        }
        // The tabs belong to the searched text, so that place 1 isn't found in a 10 or a 21.
        EXPECT_THAT(told, testing::HasSubstr(place));
    }
}

// Leaps from one end to the next, twelve times. Something must take the place of whatever ends, so
// the number of open events and passes has to stay what it was at first.
TEST_F(SeasonsTest, OneSeasonFollowsTheOther) {
    size_t open = 0;
    // Returns the earliest end among all open events and passes, and leaves their number in open
    // as a side effect. At least one must be open, since there is no minimum of an empty list.
    const auto next = [&] {
        const auto events = Ask<EventList>()->eventInfo;
        const auto passes = *Ask<MultiEventPassList>()->passList;
        open = events.size() + passes.size();
        std::vector<int64_t> ends;
        for (const auto& event : events) ends.push_back(event.endTime);
        for (const auto& pass : passes) ends.push_back(pass.endTime);
        return std::ranges::min(ends);
    };
    int64_t end = next();
    // Read after the first call of next, which is what fills open.
    const size_t atFirst = open;
    for (int32_t season = 0; season < 12; ++season) {
        // The clock is set to the very moment of the end, not past it. An event that still counted
        // as open then would return this same end, and the check that the next end lies ahead
        // would fail.
        Order("clock " + DateTime::FromUnixMilliseconds(end).ToString("yyyy-MM-ddTHH:mm:ssZ"));
        end = next();
        EXPECT_EQ(open, atFirst);
        EXPECT_GT(end, Kept().Now());
    }
}

// The festival gives way to the fair at eight on this Monday, as the test of their turns shows.
// Five minutes earlier the pouch can already be neither opened nor upgraded.
TEST_F(SeasonsTest, WhileASeasonIsSettledItsPouchStaysShut) {
    Ask<NewyearLuckyPouchStart>();
    Order("clock 2025-02-10T07:55:00Z");
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::EventSettlementing);
    EXPECT_EQ(Ask<NewyearLuckyPouchUpgrade>()->GetResult(), eStatus::EventSettlementing);
    // Ten minutes from 07:55 lead to 08:05, into the week of the fair. The information is given
    // then, but the pouch stays shut with the same status as before.
    Order("advance 600");
    EXPECT_EQ(Ask<NewyearInfo>()->GetResult(), eStatus::Success);
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::EventSettlementing);
}

// Walks over the Mondays at eight on which the two pairs of events change places, and then lets
// orders break into the turns.
TEST_F(SeasonsTest, TheFairAndTheFestivalTakeTurnsUntilAnOrderOpensEither) {
    using enum EventItemType;
    const auto expect = [this](const std::string& order, std::set<EventItemType> hubs) {
        Order(order);
        std::set<EventItemType> open;
        const auto events = Ask<EventList>()->eventInfo;
        for (const auto& event : events) open.insert(EventItemType(event.eventType));
        // Only these four are compared, in both directions. Other events may be in the list
        // without disturbing the test.
        for (const EventItemType type : {TREE, RACE, LUCKY_POUCH, TEAM_MATCH}) {
            EXPECT_EQ(open.contains(type), hubs.contains(type)) << order << ": " << NameOf(type);
        }
    };
    expect("clock 2025-02-10T07:59:59Z", {LUCKY_POUCH, TEAM_MATCH});
    // One second after the check above: the new pair opens at eight sharp, and the old one is gone
    // at the same moment.
    expect("clock 2025-02-10T08:00:00Z", {TREE, RACE});
    expect("clock 2025-02-17T08:00:00Z", {LUCKY_POUCH, TEAM_MATCH});
    // The clock stands still here. The race joins the pair whose turn it is, and the tree, its
    // usual partner, stays shut.
    expect("open RACE", {RACE, LUCKY_POUCH, TEAM_MATCH});
    EXPECT_EQ(Ask<EventRaceInfo>()->GetResult(), eStatus::Success);
    expect("clock 2025-02-24T08:00:00Z", {TREE, RACE});
    // Two orders in one text, one to a line. It is the week of the tree and the race, so one order
    // opens what isn't due and the other shuts what is, while the tree keeps its turn.
    expect("open LUCKY_POUCH\nclose RACE", {TREE, LUCKY_POUCH});
}

// The points belong to a pass that changes with the month, but the missions to a week that may lie
// across two months. Claiming on both sides of the turn must not pay the same week twice.
TEST_F(SeasonsTest, AWeeksMissionsPayOnceThoughTheMonthTurnsWithinIt) {
    const auto claim = [this] {
        return Ask<DragonPassMissionRewardAll>({.type = int32_t(ePassMissionType::Weekly)})->GetResult();
    };
    Order("clock 2025-02-28T12:00:00Z");  // a Friday
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 400); });
    EXPECT_EQ(claim(), eStatus::Success);
    // Saturday of the same week, but the first day of a new month. The new pass starts with 0
    // points, and the claim finds nothing that is still due.
    Order("clock 2025-03-01T12:00:00Z");
    EXPECT_EQ(Ask<PacketEnum::DragonPassInfo>()->point, 0);
    EXPECT_EQ(claim(), eStatus::NotExist);
    Order("advance 604800");
    // The spins of the week before no longer count, so the new week needs its own 400 before its
    // missions pay.
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 400); });
    EXPECT_EQ(claim(), eStatus::Success);
}

// Ten points earned must remain on top of every step that is bought, instead of being swallowed by
// the next step.
TEST_F(SeasonsTest, WhoBuysAStepKeepsThePointsThatHeHasEarnedTowardsIt) {
    Order("give 10003 1000");
    // Counts the entries of normalPass that equal 1, which the checks below take as the steps that
    // are open.
    const auto openSteps = [](const auto& pass) { return std::ranges::count(pass->normalPass, 1); };
    const auto earned = Ask<DragonPassMissionRewardAll>({.type = int32_t(ePassMissionType::Daily)});
    EXPECT_EQ(earned->point, 10);
    EXPECT_EQ(openSteps(earned), 1);
    for (const int32_t bought : {1, 2}) {
        const auto pass = Ask<DragonPassUnLock>();
        // Each purchase adds 50 points and one step: after the first there are 10 + 50 = 60 points
        // and 2 steps, after the second 10 + 100 = 110 points and 3 steps.
        EXPECT_EQ(pass->point, 10 + 50 * bought);
        EXPECT_EQ(openSteps(pass), 1 + bought);
    }
}

// The product belongs to the season in which he saw it, but the receipt arrives in the following
// one. It must make that one golden, and not the season after it.
TEST_F(SeasonsTest, AGoldenPassWhoseReceiptComesAMonthLateIsTheNextSeasons) {
    const auto isGolden = [this] { return Ask<PacketEnum::DragonPassInfo>()->isPremium; };
    // Asked before the clock moves, since the group picks the product. Later it would be the
    // product of another season, and the receipt wouldn't be late.
    const int32_t season = Ask<PacketEnum::DragonPassInfo>()->group;
    const auto* sold = Tables().Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::dragonpass, season);
    Order("clock 2025-03-01T12:00:00Z");
    EXPECT_FALSE(isGolden());
    Ask<Iap>({.product_id = sold->id, .market_pid = std::string(sold->marketpId), .bypass = "late"});
    EXPECT_TRUE(isGolden());
    Order("clock 2025-04-01T12:00:00Z");
    EXPECT_FALSE(isGolden());
}

// The pass has ended when the receipts arrive. Each of its two products must still bring one
// letter for what he had reached, and a receipt that is shown twice must bring nothing more.
TEST_F(SeasonsTest, ANewcomersPassWhoseReceiptComesAfterHisWeekPaysForTheStepsThatHeHadReached) {
    constexpr int32_t kForNewcomers = 2;
    const auto& pass = *Tables().Get<SubTable_EventPassInfo>().Get_Item(kForNewcomers);
    const auto& step = *Tables().Get<SubTable_EventPassReward>().Find(&SubTableItem_EventPassReward::group, pass.group);
    // Returns how many letters of the pass this one purchase adds. The difference is taken because
    // his mailbox may hold some already.
    const auto lettersFor = [&](int32_t product, const char* receipt) {
        const auto count = [this] {
            // The account is kept in a local, so that it stays alive while its mails are counted.
            const Account account = Kept();
            return std::ranges::count(account.mails, int32_t(MailType::EventPass), &::MailInfo::typeId);
        };
        Ask<MailInfo>();  // what his week has left behind is there now
        const auto before = count();
        const auto& row = *Tables().Get<SubTable_Product>().Get_Item(product);
        Ask<Iap>({.product_id = row.id, .market_pid = std::string(row.marketpId), .bypass = receipt});
        return count() - before;
    };
    // Makes sure that the tables give this pass a premium reward at all. Without one there would
    // be nothing to send, and the counts below would prove nothing.
    EXPECT_GT(step.premium_reward_1_count, 0);
    // Eight days and nearly two and a half hours, so his week is over.
    Order("advance 700000");
    EXPECT_EQ(lettersFor(pass.product_id_pass1, "late"), 1);
    // Product and receipt are the same as in the line above, so this is a repetition and adds 0.
    EXPECT_EQ(lettersFor(pass.product_id_pass1, "late"), 0);
    // Another product with a receipt of its own, which brings a letter of its own.
    EXPECT_EQ(lettersFor(pass.product_id_pass2, "later"), 1);
}

/// The season's pass is sold to its last moment, and the store takes its time.
TEST_F(SeasonsTest, APassThatIsPaidForAsItsMonthEndsPaysForTheStepsThatHeHadReached) {
    const auto* sold = Tables().Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::eventpass0);
    const auto letters = [this] {
        const Account account = Kept();
        return std::ranges::count(account.mails, int32_t(MailType::EventPass), &::MailInfo::typeId);
    };
    // When he came during the month, when the store's receipt arrived, and how many letters it
    // must still bring for the month that has ended.
    struct Purchase {
        const char *visit, *receipt;
        int64_t late;
    };
    // Five seconds after eight the receipt still pays for the old month and brings 1 letter;
    // ninety seconds after eight it is too late for that and brings 0. The limit must lie between
    // the two.
    for (const auto& [visit, receipt, late] : {Purchase{"2025-02-20T12:00:00Z", "2025-03-01T08:00:05Z", 1},
                                               {"2025-04-20T12:00:00Z", "2025-05-01T08:01:30Z", 0}}) {
        // He has to be there during the month first, or he would have reached no steps in it. The
        // second stop sets the clock to the arrival of the receipt.
        for (const char* time : {visit, receipt}) {
            Order(fmt::format("clock {}", time));
            Ask<MailInfo>();  // what the month has left behind is there now
        }
        const auto before = letters();
        // The time of arrival also serves as the receipt, so the two rounds don't show the same
        // one twice.
        Ask<Iap>({.product_id = sold->id, .market_pid = std::string(sold->marketpId), .bypass = receipt});
        EXPECT_EQ(letters() - before, late) << receipt;
        // Holds in both rounds: whether or not the old month is paid for, the purchase opens the
        // month in which it arrives.
        EXPECT_TRUE(Ask<EventPassInfo>()->isPremium_1) << "the next month's is open, too";
    }
}

// One product stands for each stall. Whether it sells depends on the time and on the orders.
TEST_F(SeasonsTest, AStallSellsWhileItsEventIsOpenAndTheShopAllYear) {
    constexpr int64_t kOfFestival = 1040, kOfTree = 1060, kOfFair = 1090, kOfLeague = 1070;
    // Enough of each coin is given beforehand, so that a refusal can only be about the stall and
    // not about the price.
    for (const char* coin : {AssetId::Asset_LunarLuckCoin, AssetId::Asset_ChristmasTreeCoin,
                             AssetId::Asset_ChristmasEventCoin, AssetId::Asset_PvpCoin})
        Order(fmt::format("give {} 9000", Tables().Get_AssetSubTableItem(coin)->itemId));
    const auto expect = [this](const std::string& order, const std::set<int64_t>& sold) {
        Order(order);
        for (const int64_t product : {kOfFestival, kOfTree, kOfFair, kOfLeague}) {
            // A shut stall must answer NotOpen. Another refusal fails the test as much as a sale
            // would.
            EXPECT_EQ(Ask<BuyProduct>({.product_id = product})->GetResult(),
                      sold.contains(product) ? eStatus::Success : eStatus::NotOpen)
                << order << ": " << product;
        }
    };
    expect("clock 2025-02-05T12:00:00Z", {kOfFestival, kOfLeague});
    // In the week of the fair the products of the tree and the fair join in. Those of the festival
    // and the league are expected in all three sets.
    expect("clock 2025-02-12T12:00:00Z", {kOfFestival, kOfTree, kOfFair, kOfLeague});
    expect("close RACE", {kOfFestival, kOfTree, kOfLeague});
}

// Growing depends on luck, so he tries with one pouch after another until one succeeds at its last
// step. That pouch must hand out its rewards without being asked to open.
TEST_F(SeasonsTest, APouchThatCanGrowNoMoreOpensByItself) {
    Order("give 10012 500");
    int32_t step = 0;
    for (int grown = 0; grown < 500; ++grown) {
        // Step 0 means that no pouch is in hand: none has been started yet, or the last one has
        // just given its rewards.
        if (step == 0) Ask<NewyearLuckyPouchStart>();
        const auto pouch = Ask<NewyearLuckyPouchUpgrade>()->newYearBagUpgrade.value();
        // Exactly one of the two must hold: the pouch has a step and no rewards yet, or it has
        // fallen back to 0 and shows its rewards.
        EXPECT_EQ(pouch.rewards.empty(), pouch.step > 0) << "it is open, or it can be opened";
        // A success that ends at step 0 can only be a pouch that has opened itself. The variable
        // step still holds where it stood before this try, which must be 5.
        if (pouch.success && pouch.step == 0) {
            EXPECT_EQ(step, 5);
            return;
        }
        step = pouch.step;
    }
    // Reached if 500 tries bring no such success; luck alone should hardly ever lead here.
    FAIL() << "none has grown so far";
}

// One pouch from the item must count like those that his spins have earned, and it must be
// possible to start them all.
TEST_F(SeasonsTest, APouchOfTheStallIsAsGoodAsOneOfTheGauge) {
    const auto count = [this] { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; };
    const int32_t earned = count();
    Order("give 10012 1");
    EXPECT_EQ(count(), earned + 1);
    // Runs once more than he has earned, for the pouch that was given: with 3 earned, left goes 3,
    // 2, 1, 0, which makes four starts. The fifth must then be refused.
    for (int32_t left = earned; left >= 0; --left) {
        EXPECT_TRUE(Ask<NewyearLuckyPouchStart>()) << left;
        Ask<NewyearLuckyPouchOpen>({.level = 1});
    }
    EXPECT_EQ(Ask<NewyearLuckyPouchStart>()->GetResult(), eStatus::NotEnough);
}

// Two weeks on it is the festival's turn again, after a week of the fair. The count must be the
// same as before, neither lost nor paid out.
TEST_F(SeasonsTest, APouchThatHeHasNotStartedWaitsForTheNextFestival) {
    const auto count = [this] { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; };
    const int32_t earned = count();
    EXPECT_GT(earned, 0);
    Order("clock 2025-02-19T12:00:00Z");
    EXPECT_EQ(count(), earned);
}

// He has been away for four weeks and returns on a Wednesday. The seven gifts run on into the next
// week, so the calendar can't be bound to a week that starts on Monday.
TEST_F(SeasonsTest, WhoHasComeBackFillsHisCalendarFromAnyDayOfTheWeekOn) {
    Order("clock 2025-03-05T12:00:00Z");
    LogInAgain();
    for (int32_t day = 1; day <= 7; ++day) {
        EXPECT_TRUE(Ask<PacketEnum::Attendance>({.attendanceKey = 1120, .order = day})) << day;
        Order("advance 86400");
    }
}

/// Who hasn't come to the events yet, but to the gifts of each day and to the passes.
class BeforeEventsTest : public OnlineTest {
protected:
    // There is no order for a stage here. Only two contents are opened, and GameEvent stays shut
    // until a test opens it.
    BeforeEventsTest() {
        Order("clock 2025-02-05T12:00:00Z");
        OpenContent(ContentId::Attendance);
        OpenContent(ContentId::DragonPass);
        QuickStart();
    }

    void PlayForADay() {
        server->GetRealm().ChangeAll([](Account& account) {
            for (const Deed deed : {Deed::Spin, kDragonsSpun, Deed::Attack, Deed::EggOpen}) account.Did(deed, 250);
            account.Did(kCentsPaid, 2500);
        });
        // An assertion leaves only this helper and not the test that calls it, which is also why
        // the helper returns nothing.
        ASSERT_EQ(Ask<RunSlot>()->GetResult(), eStatus::Success);
    }
    int32_t Pouches() { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; }
};

// He plays for three weeks while the events are closed to him. Nothing of that may be paid,
// neither by letter at the time nor on the day when they open.
TEST_F(BeforeEventsTest, NobodyWinsWhatHeCouldNotSee) {
    for (int32_t day = 0; day < 21; ++day) {  // a week of the fair between two of the festival
        PlayForADay();
        Order("advance 86400");
    }
    // These four types come from the daily gifts, missions and passes, which he can see. A letter
    // of any other type would be a prize from an event that he can't.
    for (const auto& mail : Kept().mails) {
        EXPECT_THAT(MailType(mail.typeId), testing::AnyOf(MailType::Pass, MailType::DailyMission,
                                                          MailType::WeeklyMission, MailType::EventPass));
    }
    EXPECT_EQ(Kept().Count(AssetId::Asset_ChristmasTreeCoin), 0);

    Order("clock 2025-03-05T12:00:00Z");
    // He plays in a week of the festival just before the events open to him. The check for 0
    // pouches shows that these spins aren't counted afterwards, and the second round shows that
    // new ones are.
    PlayForADay();
    OpenContent(ContentId::GameEvent);
    EXPECT_EQ(Pouches(), 0);
    PlayForADay();
    EXPECT_GT(Pouches(), 0);
}

// The dot for the whole group must depend only on what he can reach. Once he has taken both gifts
// that are open to him, it has to go out.
TEST_F(BeforeEventsTest, NoRedDotStaysThatHeCouldNotPutOut) {
    // Read from the client's own data, so it shows what the server has told the client by then.
    const auto isLit = [] { return MyPlayerData().Get<SubPlayerData_Noti>().Get(NotiInfoId::EVENT_GROUP)->IsRedDot(); };
    EXPECT_TRUE(isLit());
    Ask<PacketEnum::Attendance>({.attendanceKey = 1001, .order = 1});
    Ask<MultiEventPassReward>({.passId = 2, .idx = 0, .type = 1});
    EXPECT_FALSE(isLit());
    OpenContent(ContentId::GameEvent);
    // With the events open, an ordinary spin is enough for the answer to light the dot again.
    Ask<RunSlot>();
    EXPECT_TRUE(isLit());
}

using SeasonEndTest = BareTest;

/// Of two who are last side by side one comes back at once and plays on, and the other only after three weeks.
TEST_F(SeasonEndTest, WhoComesBackLateIsPaidAsTheSeasonHasEnded) {
    // Both play on the same server and therefore stand in the same rankings.
    BarePlayer prompt(server, 1), late(server, 2);
    const auto fight = [&](BarePlayer& player, int64_t score) {
        for (const char* boss : {R"("mode":"DealBoss")", R"("mode":"ClanBoss","index":1)"}) {
            // Asked for anew at each fight, since the clock moves on by weeks between them.
            const std::string season = SeasonNow();
            EXPECT_EQ(player.Ask("game/beginStage", fmt::format(R"({},"seasonId":{})", boss, season)),
                      eStatus::Success);
            EXPECT_EQ(player.Ask("game/finishStage",
                                 fmt::format(R"({},"seasonId":{},"score":{},"success":true)", boss, season, score)),
                      eStatus::Success);
        }
    };
    // Returns five numbers about the season before: his place against the giant, his place in the
    // raid, and then three that don't depend on which member of the clan asks.
    const auto look = [&](BarePlayer& player) {
        EXPECT_EQ(player.Ask("ranking/current_season_list", R"("mode":"DealBoss")"), eStatus::Success);
        // Parsed before the next request, which replaces the answer.
        const JsonTree giant = JsonTree::Parse(player.Answer());
        EXPECT_EQ(player.Ask("clan/bossRaidInfo", R"("clanId":2)"), eStatus::Success);
        const JsonTree raid = JsonTree::Parse(player.Answer())["clanRaidInfo"];
        return std::vector{giant["myPrevRankingInfo"]["rankIndex"].AsInt64(), raid["prevMyRank"].AsInt64(),
                           giant["prevTotalUser"].AsInt64(), raid["prevClanRank"].AsInt64(),
                           raid["prevClanScore"].AsInt64()};
    };
    for (BarePlayer* player : {&prompt, &late}) {
        player->Change(Prepare);
        player->Change([](Account& account) { StandAtStage(account, 30); });
        EXPECT_EQ(player->Ask("clan/join", R"("id":2)"), eStatus::Success);
        // Scores of 2 and 1 put the two next to each other, with the late one directly behind.
        fight(*player, player == &prompt ? 2 : 1);
    }
    std::vector<int64_t> expected;
    for (int week = 0; week < 3; ++week) {
        device.clock.Advance(7 * 86'400);
        const auto told = look(prompt);
        // Only the first week tells of the season in which both fought. In the later ones the
        // prompt player fights alone, and they must not alter what the late one hears.
        if (week == 0) expected = told;
        fight(prompt, 2);
    }
    // The first two numbers are the places, and the late one stands one behind: if the other was
    // told 7, he must be told 8. The remaining three stay equal.
    for (size_t place = 0; place < 2; ++place) ++expected[place];
    EXPECT_EQ(look(late), expected);
    // Five zeros, which is what the answers hold when there is nothing left to tell.
    EXPECT_EQ(look(late), std::vector<int64_t>(5)) << "it is told once";
}

/// Of the giant and the league, on a Monday on which both seasons change.
TEST_F(SeasonEndTest, WhileASeasonIsCountedOnlyLessonsAndMatchesOfFriendsBegin) {
    BarePlayer player(server, 1), newcomer(server, 2);
    for (BarePlayer* one : {&player, &newcomer}) {
        one->Change(Prepare);
        one->Change([](Account& account) { StandAtStage(account, 30); });
    }
    const auto fightGiant = [](BarePlayer& one) { return one.Ask("game/beginStage", R"("mode":"DealBoss")"); };
    const auto beatGiant = [](BarePlayer& one) {
        return one.Ask("game/finishStage", R"("mode":"DealBoss","score":9)");
    };
    const auto findMatch = [](BarePlayer& one) { return one.Ask("ranking_pvp/get_net_deck"); };
    // Takes the opponent from the player's latest answer, so it has to follow findMatch without
    // another request of his in between.
    const auto winMatch = [](BarePlayer& one) {
        const int64_t opponent = JsonTree::Parse(one.Answer())["targetNetDeck"]["userBasic"]["uid"].AsInt64();
        return one.Ask("ranking_pvp/result", fmt::format(R"("targetUid":{},"resultType":"Win")", opponent));
    };
    server.realm.SetTime(DateTime(2025, 2, 17, 7, 49));
    EXPECT_EQ(fightGiant(player), eStatus::Success);
    EXPECT_EQ(findMatch(player), eStatus::Success);
    // Between 07:49 and 07:51 the counting begins. What was started before may still be finished,
    // but a new fight or match gets NotYet.
    server.realm.SetTime(DateTime(2025, 2, 17, 7, 51));
    // The match is finished before the giant, whose answer would replace the one that names the
    // opponent.
    EXPECT_EQ(winMatch(player), eStatus::Success) << "which had begun";
    EXPECT_EQ(beatGiant(player), eStatus::Success) << "which had begun";
    EXPECT_EQ(fightGiant(player), eStatus::NotYet);
    EXPECT_EQ(findMatch(player), eStatus::NotYet);
    EXPECT_EQ(
        player.Ask("ranking_pvp/get_net_deck", fmt::format(R"("isFriendMatch":true,"targetUid":{})", newcomer.Uid())),
        eStatus::Success);
    // The newcomer has neither fought nor played a match yet. His first of each is a lesson and
    // may begin even now.
    EXPECT_EQ(fightGiant(newcomer), eStatus::Success);
    EXPECT_EQ(findMatch(newcomer), eStatus::Success);
    // The new season opens at eight sharp for the player who was refused nine minutes earlier.
    server.realm.SetTime(DateTime(2025, 2, 17, 8));
    EXPECT_EQ(fightGiant(player), eStatus::Success);
    EXPECT_EQ(findMatch(player), eStatus::Success);
}

}  // namespace
