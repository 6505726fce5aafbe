/*
 * Follows the tree of the fair from the first look at it to the prizes after its end. Spins earn
 * coins that count as the score, asking for the tree pays the steps reached, and the place is paid
 * by mail once the season is over. The dates lie in two fairs and the week between them.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "tests/localserver/GamesTest.h"

namespace {

TEST_F(GamesTest, WhoHasSeenHisGroupsTreeGetsItsLaterGiftsToo) {
    Clock("2025-01-13T08:05:00Z");
    const auto tree = Ask<EventTreeInfo>();
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->me->rank, 0) << "he hangs no bauble, and no place is promised";
    EXPECT_EQ(Mails(MailType::TreeStep), 0);
    // The fair has ended meanwhile. Having looked at the tree is enough for the gifts of its
    // steps, but a place needs a score.
    Clock("2025-01-25T12:00:00Z");
    LogInAgain();
    EXPECT_GT(Mails(MailType::TreeStep), 0);
    EXPECT_EQ(Mails(MailType::TreeRank), 0) << "for which he has done nothing";
}

TEST_F(GamesTest, SpinsTrimTheTreeAndTheSeasonsPlacePaysOnce) {
    Clock("2025-01-19T12:00:00Z");
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Ask<RunSlot>()->GetResult(), eStatus::Success);
    EXPECT_EQ(Has(AssetId::Asset_ChristmasTreeCoin), 3);
    EXPECT_EQ(Ask<EventInfo>()->treeEarnEventItemCount, 3);
    const auto tree = Ask<EventTreeInfo>();
    EXPECT_EQ(tree->me->score, 3);
    EXPECT_EQ(tree->entries.size(), 50);
    // The number is kept because asking for the tree again must not pay the same steps twice.
    const size_t steps = Mails(MailType::TreeStep);
    EXPECT_GT(steps, 0);
    Ask<EventTreeInfo>();
    EXPECT_EQ(Mails(MailType::TreeStep), steps);

    // Five minutes before the end the season is being settled: its status is 2, and a spin earns
    // no more coins.
    Clock("2025-01-20T07:55:00Z");
    EXPECT_EQ(Ask<EventInfo>()->infoList[0].seasonStatus, 2);
    Ask<RunSlot>();
    EXPECT_EQ(Has(AssetId::Asset_ChristmasTreeCoin), 3);

    Clock("2025-01-25T12:00:00Z");
    RestartServer();
    // The second round shows that neither another login nor another spin pays the place again.
    for (int i = 0; i < 2; ++i) {
        LogInAgain();
        Ask<RunSlot>();
        EXPECT_EQ(Mails(MailType::TreeRank), 3);  // a mail for each prize
    }
    EXPECT_EQ(Ask<EventTreeInfo>()->GetResult(), eStatus::NotOpen);
    const std::pair<const char*, const char*> letters[] = {{"en", "Place 50 of 50. This is your prize."},
                                                           {"de", "Platz 50 von 50. Das ist dein Preis."}};
    // The same letter is worded anew in the language of the latest login.
    for (const auto& [language, words] : letters) {
        ReqLogin login = LoginOf();
        login.glang = language;
        Ask<Login>(login);
        EXPECT_EQ(Ask<MailInfo>()->mailList.back().msg, words);
    }

    Clock("2025-01-28T12:00:00Z");
    Ask<RunSlot>();
    // The new fair counts from zero, so the one spin just made is the whole score.
    EXPECT_EQ(Ask<EventTreeInfo>()->me->score, 1);
    EXPECT_EQ(Mails(MailType::TreeRank), 3);
}

}  // namespace
