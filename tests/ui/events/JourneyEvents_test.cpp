#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/net/commands/StatusCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "engine/drive/Shown.h"
#include "tests/Journey.h"

namespace {

/// The events that reward playing.
struct JourneyEvents : Journey {
    JourneyEvents() : Journey("events") { Order("stage 30"); }

    void Enter() {
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
        ORLIXEnginePlugin::InitPlugin();
        JOrlixIAP::Instance()->OnTableInitialized();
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
    /// The client hears of it with the next answer.
    void MoveClock(const std::string& utc) {
        Do("time " + utc);
        Ask<PacketEnum::AttendanceInfo>();
        Do("advance 2");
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
    Do("time 2025-02-03 09:00:00");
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

TEST_F(JourneyEvents, ClimbsTheDragonPassByPlayingAndBuysItsPremiumTrack) {
    Enter();
    Tap("dragonPassButton");
    AwaitLink();
    Do("advance 1");
    Picture("pass");
    Tap("itemPrototype[0]/normalRewardInfo/button");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    Picture("pass-missions");
    EXPECT_EQ(ValueOf(*ShownAt("itemPrototype[0]/currCntText"), "text"), "0");
    Do("back\nadvance 1");

    Tap("slotMachineButton");
    AwaitLink();
    Do("advance 6");
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::DragonLevelUp, 3); });
    Tap("dragonPassButton");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    EXPECT_EQ(ValueOf(*ShownAt("itemPrototype[1]/currCntText"), "text"), "1");
    Tap("itemPrototype[0]/claim");
    AwaitLink();
    Do("advance 1");
    Picture("pass-claimed");

    Tap("buy");
    AwaitLink();
    Do("advance 1");
    Tap("tab[0]");
    Do("advance 4");
    Picture("pass-premium");
    Tap("collect");
    AwaitLink();
    EXPECT_EQ(MailsOf(MailType::Pass), 0);
    Order("advance 3000000");
    for (int32_t visit = 0; visit < 2; ++visit) LogInAgain();
    EXPECT_EQ(MailsOf(MailType::Pass), 4);  // the first free prizes of the event passes, and nothing of this one
}

TEST_F(JourneyEvents, SendsOnceWhatWasLeftInAPassWhoseSeasonEndsWhileItIsOpen) {
    Do("time 2025-02-28 09:00:00");
    Enter();
    Tap("dragonPassButton");
    AwaitLink();
    Do("advance 1");
    MoveClock("2025-03-01 08:01:00");
    Picture("pass-over");
    for (int32_t visit = 0; visit < 2; ++visit) {
        LogInAgain();
        EXPECT_EQ(MailsOf(MailType::Pass), 4);  // from this pass and three of events
    }
}

TEST_F(JourneyEvents, OpensTheFairsPassFromTheList) {
    Enter();
    OpenList();
    Do("swipe 300 200 300 560\nadvance 2");
    OpenEvent(6);
    Picture("event-pass");
    Tap("itemPrototype[0]/track[0]");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    Picture("event-pass-missions");
}

TEST_F(JourneyEvents, GrowsAndOpensALuckyPouchAndFollowsTheSides) {
    Do("time 2025-02-04 09:00:00");
    Enter();
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 250); });
    OpenList();
    OpenEvent(4);
    Picture("sides-intro");
    Tap("go");
    Do("advance 1");
    Picture("festival");

    Tap("pouch");
    AwaitLink();
    Do("advance 1");
    Picture("pouch");
    Tap("btnStart");
    AwaitLink();
    Do("advance 1");
    Order("seed 3");
    Tap("btnUpgrade");
    AwaitLink();
    Do("advance 2");
    Picture("pouch-grown");
    Tap("btnOpen");
    AwaitLink();
    Do("advance 3");
    Picture("pouch-open");
    Tap("anywhere");
    Do("advance 1.5\nback\nadvance 1");
    AwaitLink();

    Tap("sides");
    AwaitLink();
    Do("advance 1");
    Picture("sides");
}

TEST_F(JourneyEvents, PaysTheFestivalsPrizesOnceWhenItEndsWhileItIsOpen) {
    Do("time 2025-02-09 09:00:00");
    Enter();
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 250); });
    OpenList();
    OpenEvent(4);
    Tap("go");
    Do("advance 1");
    MoveClock("2025-02-10 07:55:00");
    Picture("festival-settling");
    MoveClock("2025-02-10 08:01:00");
    Picture("sides-result");
    const auto prizes = [&] { return MailsOf(MailType::SideWins) + MailsOf(MailType::SideLoses); };
    EXPECT_EQ(prizes(), 1);
    LogInAgain();
    EXPECT_EQ(prizes(), 1);
}

TEST_F(JourneyEvents, PaysTheHuntOfADayOnceWhenItEndsWhileItIsOpen) {
    Do("time 2025-02-03 09:00:00");
    Enter();
    server->GetRealm().ChangeAll([](Account& account) {
        for (const Deed deed : {kDragonsSpun, Deed::Attack, Deed::EggOpen}) account.Did(deed, 40);
    });
    OpenList();
    OpenEvent(0);
    Do("advance 15");
    MoveClock("2025-02-04 08:01:00");
    Picture("hunt-over");
    for (int32_t visit = 0; visit < 2; ++visit) {
        LogInAgain();
        EXPECT_EQ(MailsOf(MailType::HuntRank), 3);  // one for each symbol
    }
}

TEST_F(JourneyEvents, ThanksItsPatronsOnceWhenTheWeekEndsWhileItsStepsAreShown) {
    Do("time 2025-03-02 09:00:00");
    Enter();
    server->GetRealm().ChangeAll([](Account& account) { account.Did(kCentsPaid, 2500); });
    OpenList();
    OpenEvent(5);
    MoveClock("2025-03-03 08:01:00");
    Picture("patrons-over");
    for (int32_t visit = 0; visit < 2; ++visit) {
        LogInAgain();
        EXPECT_EQ(MailsOf(MailType::PatronRank), 2);  // his rank brings two gifts
    }
}

TEST_F(JourneyEvents, ClaimsThePatronsStepsOneByOne) {
    Enter();
    server->GetRealm().ChangeAll([](Account& account) { account.Did(kCentsPaid, 2500); });
    OpenList();
    OpenEvent(5);
    Picture("patrons");
    Tap("rtReward/template[4]/btnReceive");
    AwaitLink();
    Do("advance 1");
    EXPECT_EQ(MailsOf(MailType::PatronStep), 2);
    Picture("patrons-taken");
}

}  // namespace
