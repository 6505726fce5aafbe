/*
 * Runs the derby through its hours and seasons: bets are placed, the clock moves on, and results,
 * scores and mails are read back. Most cases play one account through GamesTest, while the last
 * puts many bare accounts on one server to see how their bets are counted. The clock decides which
 * race a bet belongs to and whether its result can be seen yet.
 */
#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "engine/formats/JsonTree.h"
#include "tests/localserver/BareTest.h"
#include "tests/localserver/GamesTest.h"

namespace {

using CompanyTest = BareTest;

TEST_F(GamesTest, ARunnerIsBackedOnceAndHisRaceIsShownOnce) {
    Order("give 10028 9");
    EXPECT_EQ(Bet(10009, 1), eStatus::InvalidTarget);
    EXPECT_EQ(Bet(10000, 10), eStatus::NotEnoughAsset);
    EXPECT_EQ(Bet(10000, 4), eStatus::Success);
    EXPECT_EQ(Bet(10001, 1), eStatus::AlreadyProcessed);
    EXPECT_EQ(Has(AssetId::Asset_ChristmasEventCoin), 5);
    EXPECT_FALSE(Ask<EventRaceInfo>()->lastHistory);

    Order("advance 7200");
    const auto derby = Ask<EventRaceInfo>();
    ASSERT_TRUE(derby->lastHistory);
    const int32_t place = derby->lastHistory->horseRanks.At(10000);
    // Four coins score 4 * 2 * (6 - place): 40 for the first place, 8 for the fifth.
    EXPECT_EQ(derby->me->score, 4 * 2 * (6 - place));
    EXPECT_FALSE(Ask<EventRaceInfo>()->lastHistory);
    EXPECT_EQ(Ask<EventRaceInfo>()->me->score, derby->me->score);

    for (const int32_t racer : {10001, 10002}) {
        EXPECT_EQ(Bet(racer, 1), eStatus::Success);
        Order("advance 3600");
    }
    Order("advance 3600");
    // Two races were left unseen, and one asking shows one of them, the older first.
    for (const int32_t racer : {10001, 10002}) EXPECT_EQ(Ask<EventRaceInfo>()->lastHistory.value().myHorseId, racer);

    EXPECT_EQ(Bet(10003, 1), eStatus::Success);
    Order("advance 7200");
    Ask<RunSlot>();
    // The second time is the opening of the next fair; the mails must still be three, so the
    // prizes were paid once.
    for (const char* time : {"2025-01-20T10:00:00Z", "2025-01-27T08:00:00Z"}) {
        Clock(time);
        Ask<RunSlot>();
        EXPECT_EQ(Mails(MailType::DerbyRank), 3);
    }
    const auto nextFair = Ask<EventRaceInfo>();
    EXPECT_EQ(nextFair->me->score, 0);
    EXPECT_FALSE(nextFair->lastHistory) << "a race of the last one, at which he didn't look";
}

TEST_F(GamesTest, WhoBacksARunnerInTheLastHourIsRankedInThatSeason) {
    Order("give 10028 100000");
    Clock("2025-01-20T07:30:00Z");
    // Even on the last of five runners this scores 100000 * 2 * (6 - 5) = 200000, so the first
    // place of 50 doesn't hang on how the race ends.
    EXPECT_EQ(Bet(10000, 100'000), eStatus::Success);
    Clock("2025-01-20T10:00:00Z");
    const auto says = [](const char* words) { return testing::Field(&MailInfo::msg, testing::HasSubstr(words)); };
    EXPECT_THAT(Ask<MailInfo>()->mailList, testing::IsSupersetOf({says("Place 1 of 50."), says(" of 5.")}))
        << "his own place, and that of the runner whom he has not seen race";
    EXPECT_EQ(Mails(MailType::DerbyRace), 1);
    Clock("2025-01-27T08:00:00Z");
    const auto nextFair = Ask<EventRaceInfo>();
    EXPECT_EQ(nextFair->me->score, 0);
    EXPECT_FALSE(nextFair->lastHistory) << "a race of the last one";
}

TEST_F(GamesTest, ThePastRacesOfTheDerbyAreTodaysOrUntilOneIsRunYesterdays) {
    const std::pair<const char*, size_t> kPast[] = {{"2025-01-13T09:00:00Z", 0},  // the fair has just opened
                                                    {"2025-01-14T09:00:00Z", 24},
                                                    {"2025-01-14T11:30:00Z", 2}};
    for (const auto& [time, races] : kPast) {
        Clock(time);
        EXPECT_EQ(Ask<EventRaceHistoryInfo>()->historyList.size(), races) << time;
    }
}

TEST_F(CompanyTest, EachPlayerWhoBacksARunnerSharesHisPrizeButACrowdTakesLittleOfIt) {
    BarePlayer first(server, 1);
    const auto backers = [&] {
        EXPECT_EQ(first.Ask("event/race/horse/info"), eStatus::Success);
        return JsonTree::Parse(first.Answer())["horseInfo"]["userBettingCounts"]["10000"].AsInt();
    };
    // The count before the others come is the baseline. Bets are filed under whole hours since the
    // Unix epoch: 2025-01-13T09:00Z would be 482433.
    const int64_t rivals = backers(), hour = server.realm.Now().UnixMilliseconds() / 3'600'000;
    const std::string bet =
        fmt::format(R"({{"DerbyLedger":{{"bets":[{{"hour":{},"racer":10000,"coins":7}}]}}}})", hour);
    for (int64_t others = 1; others <= 60; ++others) {
        // The bet is written straight into the ledger. Uids start at 2, since 1 belongs to the
        // player who asks.
        BarePlayer(server, 1 + others).Change([&](Account& it) { EXPECT_TRUE(FromJson(bet, it.ledgers)); });
        // Seven others add 7 to the count, but sixty add only 10.
        EXPECT_EQ(backers() - rivals, std::min<int64_t>(others, 10));
    }
}

}  // namespace
