// Events that reward playing, from one season to the next.

#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "localserver/events/Events.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;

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
            if (testing::Value(type, testing::AnyOf(MailType::PouchRank, MailType::SideWins, MailType::SideLoses,
                                                    MailType::SideRank, MailType::PatronStep, MailType::PatronRank,
                                                    MailType::Pass)))
                ++prizes[type];
        }
        return prizes;
    }
};

TEST_F(SeasonsTest, EachPaysOnceWhoeverStaysAwayBeyondItsEnd) {
    Ask<NewyearLuckyPouchStart>();
    EXPECT_TRUE(Ask<NewyearLuckyPouchOpen>({.level = 1})->newYearBagOpen);
    EXPECT_EQ(
        Ask<AccumPaymentReward>({.seasonId = Ask<AccumPaymentInfo>()->accumPaymentEventInfo->seasonId})->GetResult(),
        eStatus::Success);

    Order("clock 2025-03-12T12:00:00Z");
    RestartServer();
    LogInAgain();
    const auto paid = Prizes();
    EXPECT_EQ(paid.size(), 6);  // a side wins or loses
    LogInAgain();
    EXPECT_EQ(Prizes(), paid);
}

TEST_F(SeasonsTest, WhileASeasonIsSettledItsPouchStaysShut) {
    Ask<NewyearLuckyPouchStart>();
    Order("clock 2025-02-10T07:55:00Z");
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::EventSettlementing);
    EXPECT_EQ(Ask<NewyearLuckyPouchUpgrade>()->GetResult(), eStatus::EventSettlementing);
    Order("advance 600");
    EXPECT_EQ(Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->step, 0);
    EXPECT_EQ(Ask<NewyearLuckyPouchOpen>({.level = 1})->GetResult(), eStatus::BadRequest);
}

}  // namespace
