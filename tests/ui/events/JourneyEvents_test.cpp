#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "tests/Journey.h"

namespace {

/// The events that reward playing.
struct JourneyEvents : Journey {
    JourneyEvents() : Journey("events") { Order("stage 30"); }

    void Enter() {
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    }
    /// By the banner on the battle's screen.
    void OpenList() {
        Tap("eventMenu");
        Do("advance 1");
    }
    void OpenEvent(int32_t row) {
        Tap("eventElementGroup/template[" + std::to_string(row) + "]");
        AwaitLink();
        Do("advance 1");
    }
    static int32_t DaysTaken(int32_t calendar) {
        return MyPlayerData().Get<SubPlayerData_Attendance>().GetAttendanceInfo(calendar)->Order();
    }
    int64_t MailsOf(MailType type) const {
        return std::ranges::count(Kept().mails, static_cast<int32_t>(type), &MailInfo::typeId);
    }
};

TEST_F(JourneyEvents, CollectsTodaysGiftOfTwoCalendars) {
    Enter();
    Tap("attendanceButton");
    AwaitLink();
    Do("advance 1");
    Picture("calendar");
    Tap("elementGroup/template[0]/receiveButton");
    AwaitLink();
    Do("advance 1");
    Picture("calendar-taken");
    EXPECT_EQ(DaysTaken(1), 1);
    Do("back\nadvance 1");

    Picture("banner");
    OpenList();
    Picture("list");
    OpenEvent(3);
    Picture("calendar-event");
    Tap("elementGroup/template[0]/receiveButton");
    AwaitLink();
    EXPECT_EQ(DaysTaken(1001), 1);
    Tap("elementGroup/template[1]/receiveButton");
    EXPECT_EQ(DaysTaken(1001), 1);
}

TEST_F(JourneyEvents, HuntsTheSymbolOfTheDayAndIsPaidOnceForItsStepsAndItsRank) {
    Order("clock 2025-02-03T09:00:00Z");
    Enter();
    server->GetRealm().ChangeAll([](Account& account) {
        for (const Deed deed : {kDragonsSpun, Deed::Attack, Deed::EggOpen}) account.Did(deed, 40);
    });
    OpenList();
    OpenEvent(0);
    Do("advance 6");
    Picture("hunt-group");
    Do("advance 9");
    Picture("hunt");
    EXPECT_GE(MailsOf(MailType::HuntStep), 2);
    EXPECT_EQ(MailsOf(MailType::HuntRank), 0);

    const int64_t steps = MailsOf(MailType::HuntStep);
    Order("advance 86400");
    for (int32_t visit = 0; visit < 2; ++visit) LogInAgain();
    EXPECT_EQ(MailsOf(MailType::HuntRank), 3);
    EXPECT_EQ(MailsOf(MailType::HuntStep), steps);
}

}  // namespace
