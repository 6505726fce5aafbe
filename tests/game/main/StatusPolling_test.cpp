/*
 * Checks how often the scene polls for notices, and which of them come up as toasts, in what order
 * and how often. NextAnswer lays out one answer, ShownWithin lets the time pass in which it is
 * fetched and shown, and Held tells which ids the last request named. Device clock and world move
 * together there, because notices begin and end by the clock.
 */
#include "client/game/main/StatusPolling.h"

#include "client/net/PacketEnum.h"
#include "tests/game/main/GameMainTest.h"

namespace {

using testing::ElementsAre;

class Polling : public GameMainTest {
protected:
    // NoticeOf reckons its times from the device's clock, so the timer has to start from the same
    // moment.
    Polling() { JTimer::Instance()->Set_UTCTime(device.clock.UtcNow()); }

    /// From a minute ago.
    ManageNotice NoticeOf(int32_t id, int32_t priority, int32_t repeatSec, int64_t lastsSeconds = 1000) {
        const int64_t now = device.clock.UtcNow().UnixMilliseconds() / 1000;
        return {.noticeId = id,
                .priority = priority,
                .repeatSec = repeatSec,
                .title = "N" + std::to_string(id),
                .startAt = now - 60,
                .endAt = now + lastsSeconds};
    }

    // Only the first request gets these notices, later ones get an empty object. The text sits
    // behind a shared pointer so that copies of the handler use up the same answer.
    void NextAnswer(std::vector<ManageNotice> notices, int32_t status = 0) {
        ResPollingStatus answer{.noticeList = std::move(notices)};
        answer.status = status;
        const auto once = std::make_shared<std::string>(ToJson(answer));
        server.http.On("polling/status",
                       [once](const HttpRequest&) { return ScriptedHttp::Reply{std::exchange(*once, "{}")}; });
    }

    std::vector<std::string> ShownWithin(int seconds) {
        std::vector<std::string> shown;
        std::string before = Notice();
        for (int step = 0; step < 4 * seconds; ++step) {
            device.clock.Advance(0.25);
            world.Step(0.25);
            const std::string now = Notice();
            // Only a change to a text counts, so a toast that stays down is noted once, and a
            // repeated one again after it has gone.
            if (std::exchange(before, now) != now && !now.empty()) shown.push_back(now);
        }
        return shown;
    }

    std::string Held() { return server.Sent<PacketEnum::PollingStatus>().notice; }
};

TEST_F(Polling, AsksEveryHalfMinuteOfTheIdleModesAlsoAfterAFailure) {
    server.http.On("polling/status", "", 500);
    Enter();
    const int64_t tries = TimesSent("polling/status");  // a broken transfer is tried again
    CompGameMain::Instance()->StartPolling();
    // Starting again while the polling runs must not send a further request at once.
    EXPECT_EQ(TimesSent("polling/status"), tries);
    EXPECT_EQ(Held(), R"({"haveNoticeIdList":[0],"lang":"en","platform":1})");
    Time::SetSpeed(0);
    Pass(5);

    NextAnswer({});
    // Sixty seconds hold two polls thirty seconds apart in the idle modes, and none during the
    // daily boss.
    for (const auto [mode, times] :
         {std::pair{ModeId::DailyBoss, 0}, {ModeId::AncientRuin, 2}, {ModeId::Campaign, 2}}) {
        CompGameMain::Instance()->modeId = mode;
        server.http.requests.clear();
        Pass(60);
        EXPECT_EQ(TimesSent("polling/status"), times);
    }
}

TEST_F(Polling, NoticesComeByPriorityAndAgainEachInItsOwnRhythm) {
    Enter();
    ManageNotice untitled = NoticeOf(3, 9, 0, 100);
    untitled.title.clear();
    untitled.content = "Rain";
    // The untitled notice has the highest priority among those still running and gets "Notice" as
    // its title. Number 1 comes before 2 at equal priority although it is listed later. Number 4
    // ended a second ago and never shows.
    NextAnswer({NoticeOf(2, 5, 75), NoticeOf(1, 5, 500), untitled, NoticeOf(4, 9, 0, -1)});
    Time::SetSpeed(0);
    EXPECT_THAT(ShownWithin(55), ElementsAre("Notice: Rain", "N1: ", "N2: "));
    EXPECT_THAT(ShownWithin(45), ElementsAre("Notice: Rain", "Notice: Rain"));
    EXPECT_THAT(Held(), testing::HasSubstr("[2,1]"));
    // Number 2 is due again 75 seconds after its first showing, number 1 only after 500, and the
    // untitled one ended at 100.
    EXPECT_THAT(ShownWithin(60), ElementsAre("N2: "));
}

TEST_F(Polling, ARunningNoticeKeepsItsTextUntilTheServerEndsIt) {
    Enter();
    NextAnswer({NoticeOf(1, 0, 20)});
    EXPECT_THAT(ShownWithin(55), ElementsAre("N1: ", "N1: "));

    ManageNotice changed = NoticeOf(1, 0, 20);
    changed.title = "Changed";
    // The id is already held, so the new title is not taken over.
    NextAnswer({changed});
    EXPECT_THAT(ShownWithin(30), ElementsAre("N1: "));

    NextAnswer({NoticeOf(1, 0, 20, -1), NoticeOf(2, 0, 0)}, 1);
    EXPECT_THAT(ShownWithin(30), ElementsAre("N1: ", "N1: ")) << "a refusal changes nothing";

    // The same past end now comes with status 0, so the notice is dropped and the held list falls
    // back to [0].
    NextAnswer({NoticeOf(1, 0, 20, -1)});
    EXPECT_THAT(ShownWithin(60), ElementsAre());
    EXPECT_THAT(Held(), testing::HasSubstr("[0]"));
}

TEST_F(Polling, ANoticeIsMeantForOnePlatformOrForAll) {
    // The device reports platform 1 in its requests; 0 stands for all platforms.
    for (const auto [platformType, isMeant] : {std::pair{0, true}, {1, true}, {2, false}}) {
        EXPECT_EQ(StatusPolling::IsPlatformTarget({.platformType = platformType}), isMeant) << platformType;
    }
}

TEST_F(Polling, ANoticeWaitsForADeviceWhoseClockIsBehind) {
    // The notice is made before the clock is set back, as NoticeOf reads that clock. It began 60
    // seconds ago, and a clock 100 seconds behind still has 40 to go.
    NextAnswer({NoticeOf(1, 0, 500)});
    device.clock.Set(device.clock.UtcNow() - TimeSpan(0, 0, 100));
    Enter();
    EXPECT_THAT(ShownWithin(55), ElementsAre());
    EXPECT_THAT(ShownWithin(10), ElementsAre("N1: "));
}

}  // namespace
