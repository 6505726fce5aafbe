// The games among the events, season after season.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/push/Packets.h"
#include "engine/formats/JsonTree.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;

class GamesTest : public OnlineTest {
protected:
    GamesTest() {
        OpenContent(ContentId::GameEvent);
        QuickStart();
    }

    // Counts in the kept account without asking for the mail, so it sees just the letters that
    // earlier requests have put there.
    size_t Mails(MailType type) const {
        return size_t(std::ranges::count(Kept().mails, int32_t(type), &MailInfo::typeId));
    }
    void Clock(const std::string& time) { Order("clock " + time); }
    int64_t Has(std::string_view asset) const { return Kept().Count(asset).ToInt64(); }

    // Asks for the race first, because a bet has to carry its cycleId. That question has an effect
    // of its own: a finished race is told once, so a bet placed after one may use up the
    // lastHistory that a test means to check.
    auto Bet(int32_t racer, int32_t coins) {
        const auto derby = Ask<EventRaceInfo>();
        return Ask<EventRaceBetting>({.cycleId = derby->eventInfo->cycleId, .horseId = racer, .bettingCoin = coins})
            ->GetResult();
    }
    eStatus Swing(int64_t level, bool isPaid = false) {
        return Ask<DragonChallengeAttack>({.lv = level, .isCash = isPaid})->GetResult();
    }
};

TEST_F(GamesTest, WhoHasSeenHisGroupsTreeGetsItsLaterGiftsToo) {
    Clock("2025-01-13T08:05:00Z");
    // This question is his one act in the season. He does not spin, so the step letters counted at
    // the end come from the group's tree and not from a score of his own.
    const auto tree = Ask<EventTreeInfo>();
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->me->rank, 0) << "he hangs no bauble, and no place is promised";
    EXPECT_EQ(Mails(MailType::TreeStep), 0);
    Clock("2025-01-25T12:00:00Z");
    LogInAgain();
    EXPECT_GT(Mails(MailType::TreeStep), 0);
    EXPECT_EQ(Mails(MailType::TreeRank), 0) << "for which he has done nothing";
}

TEST_F(GamesTest, SpinsTrimTheTreeAndTheSeasonsPlacePaysOnce) {
    Clock("2025-01-19T12:00:00Z");
    // Each spin brings one coin, and the same 3 must show up as the asset, as the event's earnings
    // and as his score among the 50 entries.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Ask<RunSlot>()->GetResult(), eStatus::Success);
    EXPECT_EQ(Has(AssetId::Asset_ChristmasTreeCoin), 3);
    EXPECT_EQ(Ask<EventInfo>()->treeEarnEventItemCount, 3);
    const auto tree = Ask<EventTreeInfo>();
    EXPECT_EQ(tree->me->score, 3);
    EXPECT_EQ(tree->entries.size(), 50);
    const size_t steps = Mails(MailType::TreeStep);
    EXPECT_GT(steps, 0);
    // Asking again must not pay the same steps again, hence the comparison with the count from
    // before.
    Ask<EventTreeInfo>();
    EXPECT_EQ(Mails(MailType::TreeStep), steps);

    // At status 2 the event is still listed, but a spin brings no more coins: the 3 from before
    // stay 3.
    Clock("2025-01-20T07:55:00Z");
    EXPECT_EQ(Ask<EventInfo>()->infoList[0].seasonStatus, 2);
    Ask<RunSlot>();
    EXPECT_EQ(Has(AssetId::Asset_ChristmasTreeCoin), 3);

    Clock("2025-01-25T12:00:00Z");
    // The restart comes before the prize is paid, so his place has to be found from what was
    // saved. The second pass logs in once more and must still count 3 letters, not 6.
    RestartServer();
    for (int i = 0; i < 2; ++i) {
        LogInAgain();
        Ask<RunSlot>();
        EXPECT_EQ(Mails(MailType::TreeRank), 3);  // a mail for each prize
    }
    EXPECT_EQ(Ask<EventTreeInfo>()->GetResult(), eStatus::NotOpen);
    // The same last letter is read in two languages: its words follow the glang of the latest
    // login, not the language in which it was first delivered.
    const std::pair<const char*, const char*> letters[] = {{"en", "Place 50 of 50. This is your prize."},
                                                           {"de", "Platz 50 von 50. Das ist dein Preis."}};
    for (const auto& [language, words] : letters) {
        ReqLogin login = LoginOf();
        login.glang = language;
        Ask<Login>(login);
        EXPECT_EQ(Ask<MailInfo>()->mailList.back().msg, words);
    }

    // A new season starts from zero: one spin makes a score of 1, not 4, and the old season's
    // letters are not sent again.
    Clock("2025-01-28T12:00:00Z");
    Ask<RunSlot>();
    EXPECT_EQ(Ask<EventTreeInfo>()->me->score, 1);
    EXPECT_EQ(Mails(MailType::TreeRank), 3);
}

TEST_F(GamesTest, ARunnerIsBackedOnceAndHisRaceIsShownOnce) {
    Order("give 10028 9");
    // The two refusals before the accepted bet and the one after it must cost nothing: of 9 coins
    // just the 4 of the accepted bet go, which leaves 5. The last refusal also shows that one bet
    // closes the race to him, even for another racer.
    EXPECT_EQ(Bet(10009, 1), eStatus::InvalidTarget);
    EXPECT_EQ(Bet(10000, 10), eStatus::NotEnoughAsset);
    EXPECT_EQ(Bet(10000, 4), eStatus::Success);
    EXPECT_EQ(Bet(10001, 1), eStatus::AlreadyProcessed);
    EXPECT_EQ(Has(AssetId::Asset_ChristmasEventCoin), 5);
    EXPECT_FALSE(Ask<EventRaceInfo>()->lastHistory);

    Order("advance 7200");
    const auto derby = Ask<EventRaceInfo>();
    ASSERT_TRUE(derby->lastHistory);
    // The place is read from the answer, so the check holds however the race ends. With 4 coins,
    // place 1 gives 4 * 2 * 5 = 40 points, place 5 gives 8 and place 6 gives none.
    const int32_t place = derby->lastHistory->horseRanks.At(10000);
    EXPECT_EQ(derby->me->score, 4 * 2 * (6 - place));
    EXPECT_FALSE(Ask<EventRaceInfo>()->lastHistory);
    EXPECT_EQ(Ask<EventRaceInfo>()->me->score, derby->me->score);

    // Two bets an hour apart leave two results waiting. The second Bet asks for the race itself,
    // one hour after the first bet, and must not be told that result yet. Once both are due, each
    // question tells one of them, the older first.
    for (const int32_t racer : {10001, 10002}) {
        EXPECT_EQ(Bet(racer, 1), eStatus::Success);
        Order("advance 3600");
    }
    Order("advance 3600");
    for (const int32_t racer : {10001, 10002}) EXPECT_EQ(Ask<EventRaceInfo>()->lastHistory.value().myHorseId, racer);

    EXPECT_EQ(Bet(10003, 1), eStatus::Success);
    // From here he does not ask for the race until the next fair. The spins give the server its
    // occasion to settle the season, and the second one, a week later, must not pay the 3 letters
    // again.
    Order("advance 7200");
    Ask<RunSlot>();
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
    // The stake is large enough to win the season: by the score of the test above, even place 5
    // would bring 100'000 * 2 * 1 = 200'000 points. The race ends after the bet but must still
    // count for the season in which the bet was placed.
    EXPECT_EQ(Bet(10000, 100'000), eStatus::Success);
    Clock("2025-01-20T10:00:00Z");
    // This is the first request since the clock moved, so asking for the mail has to settle both
    // the race and the season before it lists the letters.
    EXPECT_THAT(Ask<MailInfo>()->mailList,
                testing::Contains(testing::Field(&MailInfo::msg, "Place 1 of 50. This is your prize.")));
    EXPECT_EQ(Mails(MailType::DerbyRace), 1);
    Clock("2025-01-27T08:00:00Z");
    const auto nextFair = Ask<EventRaceInfo>();
    EXPECT_EQ(nextFair->me->score, 0);
    EXPECT_FALSE(nextFair->lastHistory) << "a race of the last one";
}

TEST_F(GamesTest, ThePastRacesOfTheDerbyAreTodaysOrUntilOneIsRunYesterdays) {
    // On the first morning there is neither a race of today nor a yesterday. At nine on the second
    // day none of today's is past, so yesterday's 24 are listed, one for each hour. By 11:30 two
    // of today's are past and take their place.
    const std::pair<const char*, size_t> kPast[] = {{"2025-01-13T09:00:00Z", 0},  // the fair has just opened
                                                    {"2025-01-14T09:00:00Z", 24},
                                                    {"2025-01-14T11:30:00Z", 2}};
    for (const auto& [time, races] : kPast) {
        Clock(time);
        EXPECT_EQ(Ask<EventRaceHistoryInfo>()->historyList.size(), races) << time;
    }
}

TEST_F(GamesTest, EachPaidSwingCracksTheStatueOnce) {
    for (int64_t level = 1; level <= 3; ++level) {
        // The order fixes the outcome of the next swing. Without it a free swing might bounce, and
        // the next level would stay shut.
        Order("next statue crack");
        EXPECT_EQ(Swing(level), eStatus::Success);
    }
    // Each purchase pays for one swing, so the third paid swing below finds no receipt left.
    for (const char* receipt : {"first", "second"})
        EXPECT_TRUE(Ask<Iap>({.product_id = 1220, .market_pid = "embernest.none.1220", .bypass = receipt}));
    // No order is given for the paid swings: that level 5 can be swung at right after level 4
    // shows that the swing at 4 has cracked it.
    EXPECT_EQ(Swing(4, true), eStatus::Success);
    EXPECT_EQ(Swing(5, true), eStatus::Success);
    EXPECT_EQ(Swing(6, true), eStatus::NotExistReceipt);
}

TEST_F(GamesTest, TheStatuePaysWhatWasWonAndAcceptsNoUnpaidSwing) {
    Order("next statue crack");
    // Levels go in order, so level 2 is refused until level 1 is cracked. Refused swings cost no
    // bullet, or the nine bounces below would run out early.
    EXPECT_EQ(Swing(2), eStatus::InvalidState);
    EXPECT_EQ(Swing(1), eStatus::Success);
    EXPECT_EQ(Swing(2, true), eStatus::NotExistReceipt);
    EXPECT_EQ(Ask<DragonChallengeGetReward>({.lv = 2})->GetResult(), eStatus::NotYet);
    // One crack and nine bounces use up the 10 bullets of a day, and the next swing is refused.
    for (int i = 0; i < 9; ++i) {
        Order("next statue bounce");
        EXPECT_EQ(Swing(2), eStatus::Success);
    }
    EXPECT_EQ(Swing(2), eStatus::NotEnough);
    // A bullet comes back after 1200 seconds.
    Order("advance 1200");
    EXPECT_EQ(Ask<DragonChallengeInfo>()->dragonChallenge->bullet, 1);

    // At that pace a day would add 72 bullets, but the count is back at 10 and the steps at 0. The
    // level he cracked and did not collect comes as one letter.
    Order("advance 86400");
    const auto next = Ask<DragonChallengeInfo>();
    EXPECT_EQ(std::pair(next->dragonChallenge->currStep, next->dragonChallenge->bullet), std::pair(0l, 10l));
    Ask<RunSlot>();
    EXPECT_EQ(Mails(MailType::StatueLevel), 1);
}

/// His move, the rival's, and the hit points that are left of three.
TEST_F(GamesTest, PillowsMeetByTheirRules) {
    struct Case {
        int32_t own, rivals, ownHp, rivalsHp;
    };
    // The numbers are those that the requests and the rival's orders carry, so they start at 1.
    enum { kWindUp = 1, kStrike, kBlock, kWallop };
    // A strike takes one point from a rival who winds up, and none from one who blocks or strikes
    // too. A wallop takes one through a block and two from a rival who winds up, so 3 becomes 1.
    for (const auto& [own, rivals, ownHp, rivalsHp] :
         {Case{kStrike, kWindUp, 3, 2}, Case{kStrike, kBlock, 3, 3}, Case{kStrike, kStrike, 3, 3},
          Case{kWindUp, kStrike, 2, 3}, Case{kBlock, kWallop, 2, 3}, Case{kWindUp, kWallop, 1, 3}}) {
        // Each case needs a duel of its own, because the expected points count from three again.
        ASSERT_EQ(Ask<TamerBattleEnqueue>()->GetResult(), eStatus::Success);
        const std::string match = "duel-" + std::to_string(MyPlayerData().uid) + "-" + std::to_string(Kept().lastId);
        // A wallop is refused as the first move, and the refusal must not play a round: the result
        // stays empty until the move below.
        EXPECT_EQ(Ask<TamerBattleAction>({.type = kWallop, .matchId = match})->GetResult(), eStatus::NotEnough);
        EXPECT_EQ(Ask<TamerBattleGetActionInfo>()->result, "");
        Order("next duel " + std::to_string(rivals));
        ASSERT_EQ(Ask<TamerBattleAction>({.type = own, .matchId = match})->GetResult(), eStatus::Success);
        TamerBattleActionInfo round;
        ASSERT_TRUE(FromJson(Ask<TamerBattleGetActionInfo>()->result, round));
        EXPECT_EQ(std::pair(round.p1Hp, round.p2Hp), std::pair(ownHp, rivalsHp)) << own << " meets " << rivals;
    }
}

TEST_F(GamesTest, WhoLeavesADuelHearsHowItHasEnded) {
    const auto match = [this] {
        EXPECT_EQ(Ask<TamerBattleEnqueue>()->GetResult(), eStatus::Success);
        return "duel-" + std::to_string(MyPlayerData().uid) + "-" + std::to_string(Kept().lastId);
    };
    std::vector<int32_t> outcomes;
    // Listens where the server sends its packets and keeps the results of leaving in the order in
    // which they are sent.
    server->GetRealm().onPush = [&](int64_t, const std::string& packet, double) {
        const JsonTree told = JsonTree::Parse(packet);
        if (told["cmd"].AsInt() == int32_t(PacketCmd::TamerBattleLeaveResult))
            outcomes.push_back(int32_t(told["resultType"].AsInt()));
    };
    const std::string unplayed = match();
    Ask<TamerBattleLeave>();
    EXPECT_EQ(match(), unplayed) << "the news of the first may still be on its way";
    // Three strikes against a rival who is made to wind up take him from 3 to 0. The first strike
    // needs no preparation, as in the cases above; before each later one the player winds up
    // himself, and the rival's move is ordered for that round too, lest he strike back.
    for (int32_t blow = 0; blow < 3; ++blow) {
        Order("next duel 1");  // the rival winds up
        if (blow > 0) ASSERT_TRUE(Ask<TamerBattleAction>({.type = 1, .matchId = unplayed}));
        Order("next duel 1");
        ASSERT_TRUE(Ask<TamerBattleAction>({.type = 2, .matchId = unplayed}));
    }
    Ask<TamerBattleLeave>();
    // Leaving a second time must bring no further news, or the outcomes would hold three entries.
    Ask<TamerBattleLeave>();
    EXPECT_EQ(outcomes, (std::vector{2, 1}));  // lost before it began, won
}

}  // namespace
