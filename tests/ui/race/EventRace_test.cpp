/*
 * Shows the event race in its stages: picking a runner, settling, the run itself and the result.
 * Derby() makes an event whose picking ends a given number of minutes from now, and Race() a
 * finished race that is attached as lastHistory. Enter() opens the window with both, and the tests
 * then read the texts on it.
 */
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/race/CompGUIWindow_EventRace.h"
#include "tests/ScreenTest.h"

namespace {

// A nickname with markup in it, which has to appear letter for letter instead of as large text.
constexpr char kHostile[] = "<size=80>Boss";
constexpr int64_t kMinute = 60'000;

class EventRace : public ScreenTest {
protected:
    EventRace() { CompGUIWindowManager::Create(); }

    /// With the first three of a group, of whom the last is unknown.
    static ResEventRaceInfo Derby(int64_t minutesLeft) {
        ResEventRaceInfo info;
        info.eventInfo.emplace().cycleId = "17|3";
        info.eventInfo->seasonId = 4001;
        info.eventInfo->cyclePlayEndTime = EventUIUtil::GetNowUnixMs() + minutesLeft * kMinute;
        // Each entry holds uid, points and rank. The points 1234.9 are shown as 1234, cut and not
        // rounded, and uid 9 has no profile below, so its name becomes a dash.
        info.entries = {{7, 1234.9, 1}, {8, 90, 2}, {9, 1, 3}};
        info.profiles = {{.uid = 7, .nick = kHostile}, {.uid = 8, .nick = "Wren"}};
        info.me = {{1, 0, 50}};
        return info;
    }
    static EventRaceHistoryDetail Race(int32_t recording, int32_t racer) {
        return {.myHorseId = racer,
                .videoNumber = recording,
                .bettingCoinCount = 5,
                .bettingUserCount = 3,
                .bettingUserCounts = {{"10001", "3"}, {"10002", "many"}},
                .horseRanks = {{10000, 2}, {10001, 1}, {10002, 3}, {10003, 4}, {10004, 5}}};
    }
    void Enter(ResEventRaceInfo info) {
        ShowWindow<CompGUIWindow_EventRace>([&](auto& race) { race.Set(std::move(info)); });
        Do("advance 1");
    }
};

TEST_F(EventRace, TellsHowLongRunnersCanBeBackedAndWhoLeads) {
    // After the second that Enter() lets pass, 90 minutes and 59 seconds remain, which reads as 1h
    // 30m.
    Enter(Derby(91));
    SavePictures("events/derby");
    EXPECT_EQ(TextOf("txtRemainTime"), "1h 30m left to pick");
    EXPECT_EQ(TextOf("txtStartTime"), "The race starts in 2h 30m");
    EXPECT_EQ(TextOf("round/words"), "Round 3");
    EXPECT_EQ(TextOf("itemPrototype[0]/txtNick"), kHostile);
    EXPECT_EQ(TextOf("itemPrototype[0]/txtPoint"), "1234");
    EXPECT_EQ(TextOf("itemPrototype[2]/txtNick"), "-");
    // With the speed at 0 the countdown must still follow the real clock: 91 minutes less 61
    // seconds are 89:59, hence 1h 29m.
    Time::SetSpeed(0);
    Do("advance 60");
    EXPECT_EQ(TextOf("txtRemainTime"), "1h 29m left to pick") << "in a game that stands still, too";
}

TEST_F(EventRace, WhileItIsSettledOnlyWhoHasBackedARunnerIsLedToThem) {
    ResEventRaceInfo info = Derby(30);
    info.eventInfo->endTime = info.eventInfo->cyclePlayEndTime;
    // The end is 30 minutes away and the period lasts 60, so the window opens in the middle of the
    // settling.
    info.eventInfo->settlementPeriodSecond = 3600;
    Enter(info);
    for (const int32_t backed : {0, 10001}) {
        server.http.On("race/horse/info", ToJson(ResEventRaceHorseInfo{.horseInfo = {{.myHorseId = backed}}}));
        Do("click ready\nadvance 1");
        EXPECT_EQ(IsShown("stake"), backed != 0);
    }
}

TEST_F(EventRace, ARaceWithoutRecordingShowsItsResultAtOnce) {
    ResEventRaceInfo info = Derby(30);
    info.lastHistory = Race(99, 10001);
    Enter(info);
    SavePictures("events/derby-result");
    EXPECT_EQ(TextOf("myRankingText"), "Rank 1");
    EXPECT_EQ(TextOf("myPointText"), "50");
    EXPECT_EQ(TextOf("rankingItems[0]/card/rewardCount_1"), "40") << "120 for three";
    // The count of runner 10002 is "many", which is no number, and the card still has to show a
    // figure.
    EXPECT_EQ(TextOf("rankingItems[2]/card/battingCntText"), "1/1");
    EXPECT_TRUE(IsShown("firework_eff"));
    Do("back\nadvance 0.3");
    EXPECT_TRUE(IsShown("txtRemainTime"));

    // Racer 0 means that no runner was backed. The points then read 0 although info.me is
    // unchanged.
    info.lastHistory = Race(99, 0);
    Do("back\nadvance 0.5");
    Enter(info);
    EXPECT_EQ(TextOf("myRankingText"), "-");
    EXPECT_EQ(TextOf("myPointText"), "0");
}

TEST_F(EventRace, WhoSkipsTheRunStillSeesTheRightPlaces) {
    ResEventRaceInfo info = Derby(30);
    info.lastHistory = Race(1, 10001);
    Enter(info);
    Do("wait skipButton\nclick skipButton\nadvance 0.5");
    // The list keeps the order of the runners, not of the places: 10000 came second and 10001
    // first.
    EXPECT_EQ(TextOf("raceInfoList[0]/ui/rankText"), "Rank 2");
    EXPECT_EQ(TextOf("raceInfoList[1]/ui/rankText"), "Rank 1");
}

TEST_F(EventRace, ARaceIsSeenToItsEndThoughItsHourIsOver) {
    // Picking is over at once, yet the notice with confirmButton has to wait until run and result
    // have been closed.
    ResEventRaceInfo info = Derby(0);
    info.lastHistory = Race(1, 10001);
    Enter(info);
    Do("wait skipButton\nadvance 1\nexpect no confirmButton\nclick skipButton\nwait completeButton\n"
       "click completeButton\nadvance 2\nexpect myRankingText\nexpect no confirmButton\n"
       "back\nadvance 1\nclick confirmButton\nadvance 1");
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
}

}  // namespace
