/*
 * Checks the pouches of the festival: when they can be started, grown and opened, how many a
 * player has, and how places are paid. A pouch must be started before it can be upgraded or
 * opened, and the number of unstarted ones is read through NewyearLuckyPouchInfo. Several cases
 * move the clock across the end of a season to see what is refused and what is kept.
 */
#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "localserver/events/Events.h"
#include "tests/localserver/SeasonsTest.h"

namespace {

TEST_F(SeasonsTest, WhileASeasonIsSettledItsPouchStaysShut) {
    Ask<NewyearLuckyPouchStart>();
    Order("clock 2025-02-10T07:55:00Z");
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::EventSettlementing);
    EXPECT_EQ(Ask<NewyearLuckyPouchUpgrade>()->GetResult(), eStatus::EventSettlementing);
    // Now it is 08:05 and the season is over: the overview answers again, but the pouch stays
    // shut.
    Order("advance 600");
    EXPECT_EQ(Ask<NewyearInfo>()->GetResult(), eStatus::Success);
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::EventSettlementing);
}

TEST_F(SeasonsTest, APouchThatCanGrowNoMoreOpensByItself) {
    // Enough for the worst case, in which every upgrade ends its pouch and 500 have to be started.
    Order("give 10012 500");
    int32_t step = 0;
    for (int grown = 0; grown < 500; ++grown) {
        if (step == 0) Ask<NewyearLuckyPouchStart>();
        const auto pouch = Ask<NewyearLuckyPouchUpgrade>()->newYearBagUpgrade.value();
        EXPECT_EQ(pouch.rewards.empty(), pouch.step > 0) << "it is open, or it can be opened";
        // Step 0 alone may also mean that the upgrade failed and the pouch is gone; with success
        // it has passed its last step, which was 5.
        if (pouch.success && pouch.step == 0) {
            EXPECT_EQ(step, 5);
            return;
        }
        step = pouch.step;
    }
    FAIL() << "none has grown so far";
}

TEST_F(SeasonsTest, APouchOfTheStallIsAsGoodAsOneOfTheGauge) {
    const auto count = [this] { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; };
    const int32_t earned = count();
    Order("give 10012 1");
    EXPECT_EQ(count(), earned + 1);
    // Runs earned + 1 times: with 2 earned, left is 2, 1 and 0, which makes three starts. After
    // them none must remain.
    for (int32_t left = earned; left >= 0; --left) {
        EXPECT_TRUE(Ask<NewyearLuckyPouchStart>()) << left;
        Ask<NewyearLuckyPouchOpen>({.level = 1});
    }
    EXPECT_EQ(Ask<NewyearLuckyPouchStart>()->GetResult(), eStatus::NotEnough);
}

TEST_F(SeasonsTest, APouchThatHeHasNotStartedWaitsForTheNextFestival) {
    const auto count = [this] { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; };
    const int32_t earned = count();
    // Without this, comparing the counts below could pass with zero on both sides.
    EXPECT_GT(earned, 0);
    Order("clock 2025-02-19T12:00:00Z");
    EXPECT_EQ(count(), earned);
}

TEST_F(SeasonsTest, APlaceIsTheSameWhoeverOfTwoFriendsComesBackFirst) {
    OpenContent(ContentId::Social);
    const int64_t first = MyPlayerData().uid, second = Ask<Login>(LoginOf(1002))->user->uid;
    // Both get the same score, so only the rule for a tie can part them.
    server->GetRealm().ChangeAll([](Account& account) {
        const int64_t season = SeasonOf(*account.realm, EventItemType::LUCKY_POUCH)->period.number;
        // Only the inner fields are formatted, so the braces joined on below need no doubling.
        const std::string pouch = fmt::format(R"("season":{},"score":1000000)", season);
        EXPECT_TRUE(FromJson(R"({"PouchLedger":{)" + pouch + "}}", account.ledgers));
    });
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    // The second player was logged in and sent the request; now the first one has to accept it.
    LogInAgain();
    EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
    Order("advance 604800");
    // The tabs on both sides keep a place of 10 or 21 from passing as 1.
    for (const auto& [player, place] : {std::pair(1001, "\t1\t"), {1002, "\t2\t"}}) {
        Ask<Login>(LoginOf(player));
        std::string told;
        for (const auto& mail : Kept().mails) {
            if (MailType(mail.typeId) == MailType::PouchRank) told = mail.msg;
        }
        EXPECT_THAT(told, testing::HasSubstr(place));
    }
}

}  // namespace
