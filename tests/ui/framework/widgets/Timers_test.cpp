/*
 * Moves simulated time forward and checks delay timers, labels of remaining time and a ticker of
 * whole hours and minutes. Advance runs through a span of time, while Pass sets the UTC clock
 * ahead and runs one frame, so a test can jump over hours. End times are taken from the same
 * clock, through Now.
 */
#include "client/reserve/framework/Timers.h"

#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/net/records/EventInfo.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "engine/widgets/Label.h"
#include "tests/ScreenTest.h"

namespace {

// Adds up the units passed in rather than counting calls, since one frame may bring many units at
// once.
struct CountingTicker : CompEveryHourRefresh {
    void RunEveryHour(int32_t passed) override { hours += passed; }
    void RunEveryMin(int32_t passed) override { minutes += passed; }
    int hours = 0, minutes = 0;
    FIELDS(CountingTicker);
};
COMPONENT(CountingTicker);

struct TimeWidgets : ScreenTest {
    static DateTime Now() { return JTimer::Instance()->Get_UTCNow(true); }
    void Pass(TimeSpan time) {
        JTimer::Instance()->Set_UTCTime(Now() + time);
        Step();
    }
};

TEST_F(TimeWidgets, ADelayRunsOutOnceForEachShowing) {
    const auto timer = Build<CompGUIDelayTimer>();
    Heard due(timer->onTime);
    timer->delay = 2;
    for (const int times : {0, 1}) {
        timer->SetEnabled(false);
        timer->SetEnabled(true);
        Advance(0.9);
        // After 0.9 of the 2 seconds 1.1 are left, which is written rounded up.
        EXPECT_EQ(TextOf("textArray"), "2");
        EXPECT_EQ(due.times, times);
        Advance(2);
        EXPECT_EQ(TextOf("textArray"), "0");
    }
    EXPECT_EQ(due.times, 2);
}

TEST_F(TimeWidgets, TheTimeLeftIsWrittenInItsMode) {
    // An end in the past leaves the old text in Normal but gives zeros in HMS. HMS leaves out
    // whole days, so 1 day and 6 hours begins with 06.
    const std::tuple<std::string, TimeSpan, std::string_view> kCases[] = {
        {"Normal\n  format = Ends in {0}", {2, 3, 30, 0}, "Ends in 2d 3h"},
        {"Normal", {0, 0, -5}, "old"},
        {"HMS", {1, 6, 5, 4, 500}, "06:05:04"},
        {"HMS", {0, 0, -5}, "00:00:00"},
        {"HMSF", {0, 0, 1, 2, 345}, "00:01:02:32"},
        {"LocalizedDH", {30, 30, 0}, "1d 6h"},
        {"DHStrIdFormat\n  strId = Str_Word_LevelShort", {4, 3, 0, 0}, "Lv. 4"},
    };
    for (const auto& [mode, left, text] : kCases) {
        const auto time = Build<CompGUIRemainTime>("\n  text = old\n  mode = " + mode);
        Step();
        EXPECT_EQ(time->GetComponent<Label>()->text, "old");
        time->endTime = Now() + left;
        Step();
        EXPECT_EQ(time->GetComponent<Label>()->text, text);
    }
}

TEST_F(TimeWidgets, TheTimeLeftIsWrittenAgainOnlyWhenItsTextChanges) {
    const auto time = Build<CompGUIRemainTime>();
    std::string& text = time->GetComponent<Label>()->text;
    time->endTime = Now() + TimeSpan(1, 0, 30, 30);
    Step();
    // From 1d 0h 30m 30s the first step leaves 1d 0h, the same text. The second leaves 23h 50m,
    // and 20 seconds more change nothing. After 23 hours under an hour is left, so a single second
    // shows. The last step passes the end and the text stays.
    const std::pair<TimeSpan, bool> kSteps[] = {{{0, 20, 0}, false}, {{0, 20, 0}, true}, {{0, 0, 20}, false},
                                                {{23, 0, 0}, true},  {{0, 0, 1}, true},  {{1, 0, 0}, false}};
    for (const auto& [passed, isWritten] : kSteps) {
        text.clear();
        Pass(passed);
        EXPECT_EQ(!text.empty(), isWritten) << passed.ToString();
    }
}

TEST_F(TimeWidgets, AnEventLabelCountsToTheLastEndAndThenKeepsItsText) {
    const auto until = [](EventItemType type, TimeSpan left) {
        return EventInfo{
            .eventId = int32_t(type), .eventType = int32_t(type), .endTime = (Now() + left).UnixMilliseconds()};
    };
    // TREE ends last among the listed types. PASS ends later still but is not listed for the
    // label.
    ChangePlayerData().Get<SubPlayerData_Event>().Apply_EventList({until(EventItemType::RACE, {1, 0, 0}),
                                                                   until(EventItemType::TREE, {30, 5, 30}),
                                                                   until(EventItemType::PASS, {99, 0, 0})});
    Build<CompGUIEventTime>("\n  eventType = RACE | TREE | PAY");
    EXPECT_EQ(TextOf("CompGUIEventTime"), "30H 05M");
    for (const int hours : {28, 3}) {
        Pass({hours, 0, 0});
        Advance(1.1);
        EXPECT_EQ(TextOf("CompGUIEventTime"), "02H 05M");
    }
}

TEST_F(TimeWidgets, ATickerCountsWholeUnitsButNotInTheFrameAfterAPause) {
    const auto ticker = Make<CountingTicker>();
    Pass({0, 2, 30});
    EXPECT_EQ(std::pair(ticker->hours, ticker->minutes), std::pair(0, 2));
    JKernel::Instance()->OnPauseApp.Raise(true);
    Pass({1, 0, 0});
    // The hour is held back for this frame, not lost: the next one brings it, and 2.5 + 60 minutes
    // make 62 whole ones.
    EXPECT_EQ(std::pair(ticker->hours, ticker->minutes), std::pair(0, 2));
    Step();
    EXPECT_EQ(std::pair(ticker->hours, ticker->minutes), std::pair(1, 62));
}

}  // namespace
