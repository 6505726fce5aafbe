/*
 * Plays through the events as a player would and checks both the screen and the mails that the
 * server keeps for him. A test sets the date if it needs one, enters, lets HasDone add the deeds,
 * and opens an event by the list or by its own button. MoveClock then carries the running game
 * over the end of a period, and LogInAgain shows whether a prize is paid a second time. Days,
 * weeks and months turn at 08:00 on the game's clock, so many times lie just before or after it.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/drive/Shown.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

/// The events that reward playing.
struct JourneyEvents : EventsJourney {
    // Does not enter by itself, because many tests must set the time before the login.
    JourneyEvents() : EventsJourney("events") {}

    // Hides the base's Enter, so that the store is open in these tests before anything is bought.
    void Enter() {
        EventsJourney::Enter();
        OpenStore();
    }
    /// In the morning, when he has already played much.
    void OpenHunt() {
        // The time comes before Enter, so the login already falls on this day and the deeds count
        // for its hunt.
        Do("time 2025-02-03 09:00:00");
        Enter();
        HasDone({kDragonsSpun, Deed::Attack, Deed::EggOpen}, 40);
        OpenEvent(kHunt);
    }
    // At 09:00 on the 9th the festival has 23 hours left, as it ends on the 10th at 08:00. Leaves
    // the pouch's window open on top of the festival's square.
    void OpenPouchOnTheLastDay() {
        Do("time 2025-02-09 09:00:00");
        Enter();
        HasDone({Deed::Spin}, 250);
        OpenEvent(kFestival);
        Tap("go");
        Do("advance 1");
        TapAndWait("pouch");
    }
    /// The client hears of it with the next answer.
    void MoveClock(const std::string& utc) {
        // The request is made for the sake of its answer alone; what it returns is dropped. The
        // waits after it give the screens time to react to the new time.
        Do("time " + utc);
        Ask<PacketEnum::AttendanceInfo>();
        Do("advance 2");
        AwaitLink();
        Do("advance 1");
    }
    // Reads the client's own data, not the server's. The calendar must be one that the client
    // knows, since the result is dereferenced at once.
    static int32_t DaysTaken(int32_t calendar) {
        return MyPlayerData().Get<SubPlayerData_Attendance>().GetAttendanceInfo(calendar)->Order();
    }
    // Counts by type, so tests can tell a prize that was paid twice from other mail that came in
    // between.
    int64_t MailsOf(MailType type) const { return std::ranges::count(Kept().mails, int32_t(type), &MailInfo::typeId); }
};

/// The place of the banners is open field to a beginner.
struct JourneyEventsToCome : Journey {
    // Built on Journey itself, without what EventsJourney prepares.
    JourneyEventsToCome() : Journey("events") {}
};

TEST_F(JourneyEventsToCome, HaveNoList) {
    EnterBattle();
    Tap("eventMenu");
    Do("advance 1");
    EXPECT_FALSE(IsShown("eventElementGroup"));
}

// The two calendars keep separate counts, 1 for the button's and 1001 for the list's, and both
// must stand at one day after one gift.
TEST_F(JourneyEvents, CollectsTodaysGiftOfTwoCalendars) {
    Enter();
    TapAndWait("attendanceButton");
    Picture("calendar");
    TapAndWait("elementGroup/template[0]/receiveButton");
    Picture("calendar-taken");
    EXPECT_EQ(DaysTaken(1), 1);
    Do("back\nadvance 1");

    Picture("banner");
    OpenList();
    Picture("list");
    ChooseEvent(kCalendar);
    Picture("calendar-event");
    Tap("elementGroup/template[0]/receiveButton");
    AwaitLink();
    EXPECT_EQ(DaysTaken(1001), 1);
    // The next day's gift is not due yet, so the tap must leave the count at 1.
    Tap("elementGroup/template[1]/receiveButton");
    EXPECT_EQ(DaysTaken(1001), 1);
}

TEST_F(JourneyEvents, SaysThatTicketsAreFullWhenTheDaysGiftIsGemsInTheirPlace) {
    Enter();
    Order("give 10010 99");
    // Takes days 1 to 3 by request, with a day passing after each. The fourth gift is then due,
    // which is the one at index 3.
    for (int32_t day = 1; day <= 3; ++day) {
        Ask<PacketEnum::Attendance>({.attendanceKey = 1, .order = day});
        Order("advance 86400");
    }
    LogInAgain();
    TapAndWait("attendanceButton");
    TapAndWait("elementGroup/template[3]/receiveButton");
    // The expected line is built from the tables and texts, so it holds in whatever language the
    // test runs.
    const std::string gems = Tables().Get_AssetSubTableItem(AssetId::Asset_Gem)->AssetName();
    Do("expect jPopMessageRise/jPopMessageItem_List/lines/message.text = " +
       Text(StringId::Str_SlotMachine_SpeedTicketMax, gems, 10));
}

TEST_F(JourneyEvents, TheOpenListTurnsToTheNewDaysEvents) {
    Do("time 2025-02-05 07:59:00");
    Enter();
    // Taken before the day turns, to find the last row of the old list again at the end.
    const size_t yesterdays = SubPlayerData_Event::CalcOpenEventList().size();
    OpenList();
    // With the poll refused, the client knows that the day is over but not what comes next. That
    // is the state in which a row shows its end.
    Order("refuse polling/status Fail 9");
    MoveClock("2025-02-05 08:00:05");
    EXPECT_TRUE(IsShown("eventElementGroup/template[0]/endEventObj"));
    // Once the poll is answered again, the open list must fill itself without being closed.
    Order("mend");
    Ask<PacketEnum::PollingStatus>();
    Do("advance 1");
    Picture("list-of-new-day");
    EXPECT_FALSE(IsShown("eventElementGroup/template[0]/endEventObj"));
    // The last of the old rows must still be there, so the new day's list is at least as long as
    // the old one.
    EXPECT_TRUE(IsShown("eventElementGroup/template[" + std::to_string(yesterdays - 1) + "]"));
}

/// By the poll that the client sends twice a minute.
TEST_F(JourneyEvents, TheBannersFollowWhatOpensAndCloses) {
    Enter();
    const auto banners = [] { return AllShownAt("dots/dotOffs").size(); };
    // The second round closes what the first one opened. The count is taken anew in each round, so
    // both directions must change it.
    for (const char* order : {"open TEAM_MATCH\nopen LUCKY_POUCH", "close TEAM_MATCH\nclose LUCKY_POUCH"}) {
        const size_t before = banners();
        Order(order);
        // 40 seconds are longer than the half minute between two polls, so at least one falls into
        // them.
        Do("advance 40");
        EXPECT_NE(banners(), before) << order;
        // Ties the dots under the banners to the client's own list, not just to some change.
        EXPECT_EQ(banners(), SubPlayerData_Event::CalcOpenEventList().size()) << order;
    }
}

TEST_F(JourneyEvents, HuntsTheSymbolOfTheDayAndIsPaidOnceForItsStepsAndItsRank) {
    OpenHunt();
    Do("advance 6");
    Picture("hunt-group");
    Do("advance 9");
    AwaitLink();
    Picture("hunt");
    // The steps are paid while the hunt runs, the rank only after the day has ended.
    EXPECT_GE(MailsOf(MailType::HuntStep), 2);
    EXPECT_EQ(MailsOf(MailType::HuntRank), 0);

    const int64_t steps = MailsOf(MailType::HuntStep);
    Order("advance 86400");
    // The first login after the day's end may bring the prizes, the second must not. Three rank
    // mails are right; paying again would make six.
    for (int32_t visit = 0; visit < 2; ++visit) LogInAgain();
    EXPECT_EQ(MailsOf(MailType::HuntRank), 3);
    EXPECT_EQ(MailsOf(MailType::HuntStep), steps);
}

TEST_F(JourneyEvents, ClimbsTheDragonPassByPlayingAndBuysItsPremiumTrack) {
    Enter();
    Order("give 10001 500");
    TapAndWait("dragonPassButton");
    Picture("pass");
    Do("expect finalRewardTitle.text = " + Text(StringId::Str_UI_DragonPass_Theme_dragon));
    EXPECT_TRUE(IsShown("itemPrototype[0]/normalRewardInfo/button/dot"));
    // The premium track shows no dot before it is bought, though its step is reached. The same dot
    // is expected after the purchase below.
    EXPECT_FALSE(IsShown("itemPrototype[0]/passRewardInfo/button/dot"));
    Tap("itemPrototype[0]/normalRewardInfo/button");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    Picture("pass-missions");
    EXPECT_FALSE(IsShown("finalRewardTitle")) << "over the time of the missions";
    EXPECT_EQ(ValueOf(*ShownAt("itemPrototype[0]/currCntText"), "text"), "0");
    Do("back\nadvance 1");

    Order("next slot 10002");  // no portal, which would lead away
    TapAndWait("slotMachineButton", 6);
    HasDone({Deed::DragonLevelUp}, 3);
    // The deeds are done while he is away from the pass, so it must show the new counts when it is
    // opened again.
    HasDone({Deed::UnCommonMerge, Deed::StageClear, Deed::DailyDungeonClear}, 9);
    Tap("dragonPassButton");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    EXPECT_EQ(ValueOf(*ShownAt("itemPrototype[3]/currCntText"), "text"), "1");
    TapAndWait("itemPrototype[0]/claim");
    Picture("pass-claimed");
    TapAndWait("collect");
    Do("expect no itemPrototype[0]/claim");

    Tap("buy");
    AgreeToPay();
    Tap("tab[0]");
    Do("advance 4");
    Picture("pass-premium");
    EXPECT_TRUE(IsShown("itemPrototype[0]/passRewardInfo/button/dot"));
    Tap("itemPrototype[1]/passRewardInfo/button");
    // A reward of a step that is not open yet leads to the offer to buy the step. Here he declines
    // it with back, and the next lines buy it by the price button.
    Do("advance 0.5\nexpect PopBuyWithAsset\nback\nwait no PopBuyWithAsset");
    Tap("itemPrototype[0]/objCost");
    Do("advance 0.5");
    TapAndWait("PopBuyWithAsset/buy");
    Picture("pass-step-bought");
    Tap("collect");
    AwaitLink();
    EXPECT_EQ(MailsOf(MailType::Pass), 0);
    // 3,000,000 seconds are more than 34 days, so the month's season is over. He has collected his
    // rewards, so no mail may follow, unlike in the next test.
    Order("advance 3000000");
    for (int32_t visit = 0; visit < 2; ++visit) LogInAgain();
    EXPECT_EQ(MailsOf(MailType::Pass), 0);
}

TEST_F(JourneyEvents, SendsOnceWhatWasLeftInAPassWhoseSeasonEndsWhileItIsOpen) {
    Do("time 2025-02-28 09:00:00");
    Enter();
    TapAndWait("dragonPassButton");
    MoveClock("2025-03-01 08:01:00");
    Picture("pass-over");
    // The counts are checked after each login, so neither a missing mail after the first nor a
    // doubled one after the second can slip through.
    for (int32_t visit = 0; visit < 2; ++visit) {
        LogInAgain();
        EXPECT_EQ(MailsOf(MailType::Pass), 1);
        EXPECT_EQ(MailsOf(MailType::EventPass), 3);
    }
}

TEST_F(JourneyEvents, FindsInHisPostWhatHeHasLeftLying) {
    Do("time 2025-02-05 12:00:00");
    Enter();
    HasDone({Deed::Spin, Deed::CommonMerge, Deed::DragonLevelUp, Deed::Raid}, 400);
    // Starts a pouch that he then neither opens nor grows, so it too is left behind when the
    // festival ends.
    Ask<PacketEnum::NewyearLuckyPouchStart>();
    MoveClock("2025-02-10 08:01:00");
    Do("click mailButton\nwait receiveButton\nadvance 1");
    Picture("post");
    Do("swipe 640 200 640 590\nadvance 1\nswipe 640 200 640 590\nadvance 2");
    Picture("post-below");
    TapAndWait("receiveAllButton");
    // The button takes everything but the gifts he must choose himself, so the mails that remain
    // are exactly those of that type.
    EXPECT_EQ(std::ssize(Kept().mails), MailsOf(MailType::Choice));
}

TEST_F(JourneyEvents, OpensTheFairsPassFromTheList) {
    Enter();
    Order("give 10001 500");
    HasDone({Deed::Spin, Deed::Raid, Deed::UnCommonMerge}, 50);
    OpenList();
    // The pass lies further down the list, so it must be swiped into view before it can be chosen.
    Do("swipe 300 200 300 560\nadvance 2");
    ChooseEvent(kFairPass);
    Picture("event-pass");
    Tap("itemPrototype[0]/track[0]");
    AwaitLink();
    Tap("tab[1]");
    Do("advance 1");
    Picture("event-pass-missions");
    Tap("tab[0]");
    Do("advance 0.5");
    // Runs on the first tab, where the steps are. The same climb is made from the fair in its own
    // test.
    ClimbEventPass();
}

TEST_F(JourneyEvents, HearsHowSoonAPassEndsBeforeHeBuysItInItsLastHour) {
    Do("time 2025-03-01 07:50:00");
    Enter();
    Order("give 10001 500");
    OpenList();
    Do("swipe 300 200 300 560\nadvance 2");
    ChooseEvent(kFairPass);
    Tap("buy[0]");
    // The pass ends at 08:00. A few seconds have gone since 07:50:00, so nine full minutes are
    // left and the text must hold a 9.
    Do("wait PopAlarm\nadvance 0.6\nexpect PopAlarm/content.text ~ 9");
    Picture("event-pass-ends");
    // Closing the warning must stop the purchase: no store opens and the paid track stays without
    // its dot. Confirming it, below, must lead on to paying.
    Do("click closeButton\nadvance 1\nexpect no StoreSheet\nexpect no itemPrototype[0]/track[1]/dot");
    Tap("buy[0]");
    Do("wait PopAlarm\nadvance 0.6\nclick confirmButton");
    AgreeToPay();
    AwaitLink();
    Do("advance 1\nexpect itemPrototype[0]/track[1]/dot");
}

TEST_F(JourneyEvents, GildsTheLastStarOfAPassWhoseStepsAreAllOpen) {
    Enter();
    Order("give 10001 99999");
    // The star must be plain at first, or finding it gilded later would prove nothing.
    Do("click dragonPassButton\nwait collect\nadvance 1\nexpect no allReached\nback\nadvance 1");
    const size_t steps = Ask<PacketEnum::DragonPassInfo>()->normalPass.size();
    // Counts from 1 because the first step needs no unlocking: for 20 steps, 19 requests open the
    // rest.
    for (size_t step = 1; step < steps; ++step) Ask<PacketEnum::DragonPassUnLock>();
    // Copied out of the answer, so the list stays whole while the loop below sends further
    // requests.
    const auto passes = *Ask<PacketEnum::MultiEventPassList>()->passList;
    for (const auto& pass : passes) {
        for (size_t step = 1; step < 20; ++step) Ask<PacketEnum::MultiEventPassUnlock>({.passId = pass.id});
    }
    TapAndWait("dragonPassButton");
    Picture("pass-climbed");
    Do("expect allReached\nback\nadvance 1");
    OpenList();
    Do("swipe 300 200 300 560\nadvance 2");
    ChooseEvent(kFairPass);
    Picture("event-pass-climbed");
    Do("expect allReached");
}

TEST_F(JourneyEvents, EverySecondDragonPassEndsWithAnEgg) {
    Do("time 2025-02-04 09:00:00");
    Enter();
    TapAndWait("dragonPassButton");
    Picture("pass-eggs");
    // February's pass has another title and a front image. The pass of the usual date, in the test
    // of climbing, ends with the dragon's title instead.
    Do("expect finalRewardTitle.text = " + Text(StringId::Str_UI_DragonPass_Theme) + "\nexpect finalRewardFrontImg");
}

TEST_F(JourneyEvents, GrowsAndOpensALuckyPouchAndFollowsTheSides) {
    Do("time 2025-02-04 09:00:00");
    Enter();
    HasDone({Deed::Spin}, 250);
    OpenEvent(kFestival);
    Picture("sides-intro");
    Tap("go");
    Do("advance 1");
    Picture("festival");
    // From 4 February 09:00 to 1 March 08:00 are 24 days and 23 hours, so the number of full days
    // is 24.
    Do("expect pass/time/words.text ~ 24");  // days, until the month ends

    TapAndWait("pouch");
    Picture("pouch");
    TapAndWait("btnStart");
    // The seed is set right before the upgrade, so its outcome is the same in each run. With 3 the
    // pouch grows, with 4 further down it bursts.
    Order("seed 3");
    TapAndWait("btnUpgrade", 2);
    Picture("pouch-grown");
    TapAndWait("btnOpen", 3);
    Picture("pouch-open");
    Tap("anywhere");
    Do("advance 1.5");
    // A second pouch needs fresh spins.
    HasDone({Deed::Spin}, 250);
    TapAndWait("btnStart");
    Order("seed 4");
    TapAndWait("btnUpgrade", 3);
    Picture("pouch-burst");
    // A burst pouch has no result to show: one step back returns to the start button, not to a
    // window of prizes.
    Do("back\nadvance 1.5\nexpect no CompGUIPopNewyearResult\nexpect btnStart\nback\nadvance 1");
    AwaitLink();

    TapAndWait("sides");
    Picture("sides");
    Do("back\nadvance 1");
    Tap("shop");
    Do("advance 0.5");
    Picture("festival-shop");
    Do("back\nadvance 0.5");
    TapAndWait("pass");
    Do("expect itemPrototype[0]/track[0]");
}

TEST_F(JourneyEvents, PaysTheFestivalsPrizesOnceWhenItEndsWhileItIsOpen) {
    OpenPouchOnTheLastDay();
    // Five minutes before the end the festival is already settling, both in the pouch's window and
    // on the square behind it.
    MoveClock("2025-02-10 07:55:00");
    Do("advance 5");
    Picture("pouch-settling");
    Do("back\nadvance 1");
    Picture("festival-settling");
    MoveClock("2025-02-10 08:01:00");
    Picture("sides-result");
    Do("expect shareText.text ~ %");
    Tap("go");
    Do("wait confirmButton\nadvance 0.6");
    Picture("festival-over");
    Tap("confirmButton");
    Do("wait no sides");
    // His side may win or lose, so the two types are added up. Exactly one mail must come, and the
    // next login must not bring another.
    const auto prizes = [&] { return MailsOf(MailType::SideWins) + MailsOf(MailType::SideLoses); };
    EXPECT_EQ(prizes(), 1);
    LogInAgain();
    EXPECT_EQ(prizes(), 1);
}

TEST_F(JourneyEvents, WhoHearsAtAStallThatTheFestivalIsOverIsNotToldAgainOnItsSquare) {
    OpenPouchOnTheLastDay();
    MoveClock("2025-02-10 08:01:00");
    Tap("confirmButton");
    Do("wait shareText\nadvance 1");
    Tap("go");
    // The square must close by itself within 3 seconds. A second message waiting for a tap would
    // keep it on the screen.
    Do("wait within 3 no sides");
}

TEST_F(JourneyEvents, PaysTheHuntOfADayOnceWhenItEndsWhileItIsOpen) {
    OpenHunt();
    Do("advance 15");
    // The hunt began on the 3rd at 09:00 and is over at 08:00 the next day, with its window still
    // open.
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
    HasDone({kCentsPaid}, 2500);
    OpenEvent(kPatrons);
    // 3 March 2025 is a Monday, and a minute after 08:00 the old week has ended.
    MoveClock("2025-03-03 08:01:00");
    Picture("patrons-over");
    for (int32_t visit = 0; visit < 2; ++visit) {
        LogInAgain();
        EXPECT_EQ(MailsOf(MailType::PatronRank), 2);  // his rank brings two gifts
    }
}

TEST_F(JourneyEvents, ADotTellsOfThePatronsGiftAsSoonAsHeHasPaid) {
    Enter();
    // Held as a reference, so the second check below sees what the purchase has changed.
    const DataNoti& dot = *MyPlayerData().Get<SubPlayerData_Noti>().Get(NotiInfoId::PAY_EVENT);
    EXPECT_FALSE(dot.IsRedDot());
    // Stops here if the purchase is refused, since the dot would then tell nothing.
    ASSERT_TRUE(Ask<PacketEnum::Iap>({.product_id = 1014, .market_pid = "embernest.gem.1014", .bypass = "receipt"}));
    AwaitLink();
    EXPECT_TRUE(dot.IsRedDot());
}

TEST_F(JourneyEvents, ClaimsAllPatronsStepsThatHeHasReached) {
    Enter();
    HasDone({kCentsPaid}, 2500);
    OpenEvent(kPatrons);
    Picture("patrons");
    // One tap on a single row brings four mails, so it claims the other reached steps along with
    // its own.
    TapAndWait("rtReward/template[4]/btnReceive");
    EXPECT_EQ(MailsOf(MailType::PatronStep), 4);
    Picture("patrons-taken");
}

}  // namespace
