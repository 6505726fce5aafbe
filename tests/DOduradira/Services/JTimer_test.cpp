#include "client/DOduradira/Services/JTimer.h"

#include "tests/Game.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;

class ServerClock : public GameTest {
protected:
    ServerClock() {
        StartServices();
        timer = JTimer::Instance();
    }

    void AlarmIn(double seconds, int32_t id) {
        const auto ring = [this](int32_t due) {
            rung.push_back(due);
            if (due == 13) throw std::runtime_error("unlucky");
        };
        timer->Add_AlarmCall(id, timer->Get_UTCNow().AddSeconds(seconds), {timer, ring});
    }

    Ref<JTimer> timer;
    std::vector<int32_t> rung;
};

TEST_F(ServerClock, IsTheDevicesUntilTheServerAnswersAndThenStandsStillInAFrame) {
    Do("time 2030-01-01");
    EXPECT_EQ(timer->Get_UTCNow(), DateTime(2030, 1, 1));
    timer->Set_UTCTime(DateTime(2025, 3, 1));
    EXPECT_EQ(timer->Get_UTCNow(), DateTime(2025, 3, 1));
    timer->Set_UTCTime(DateTime(2025, 4, 1));
    EXPECT_EQ(timer->Get_UTCNow(), DateTime(2025, 3, 1));
    EXPECT_EQ(timer->Get_UTCNow(true), DateTime(2025, 4, 1));

    Time::SetSpeed(0);
    world.PassRealTime(3599);
    Advance(1);
    EXPECT_EQ(timer->Get_UTCNow(), DateTime(2025, 4, 1, 1));
}

TEST_F(ServerClock, KnowsTheNextMondayAtEight) {
    for (const auto& [now, day] :
         {std::pair("2025-01-13 07:00", 13), {"2025-01-13 08:00", 20}, {"2025-01-19 23:00", 20}}) {
        ServerTime(now);
        EXPECT_EQ(timer->GetNextMondayFivePM(), DateTime(2025, 1, day, 8)) << now;
    }
}

TEST_F(ServerClock, TheDayChangesOnceJustAfterEight) {
    int days = 0;
    timer->OnDailyChanged.Add(timer, [&] { ++days; });
    ServerTime("2025-01-15 07:59:59");
    LogIn();
    Advance(1.9);
    EXPECT_EQ(days, 0);
    Advance(5.3);
    EXPECT_EQ(days, 1);
    world.PassRealTime(3 * 86'400);
    Advance(3);
    EXPECT_EQ(days, 2);

    ServerTime("2025-02-01 08:00:00");
    timer->ApplyLogin();
    Advance(7);
    EXPECT_EQ(days, 2);
}

TEST_F(ServerClock, AlarmsWaitForTheGameAndRingOnceEachInTheirOrder) {
    ServerTime("2025-01-15 12:00");
    for (const auto [seconds, id] : {std::pair(1, 13), {0, 1}, {0, 2}, {5, 2}, {0, 3}}) AlarmIn(seconds, id);
    timer->Remove_Alarm(3);
    Advance(1);
    LogIn();
    world.SetPaused(true);
    Advance(1);
    EXPECT_THAT(rung, ElementsAre());

    BuildObject("Main : CompGameMain off");
    world.SetPaused(false);
    HeardLog log;
    Step();
    EXPECT_THAT(rung, ElementsAre(13, 1));
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("unlucky")));
    Advance(9);
    EXPECT_THAT(rung, ElementsAre(13, 1, 2));
}

TEST_F(ServerClock, ANoticeComesAsAToast) {
    LogIn();
    timer->Add_Alram_Noti(1, timer->Get_UTCNow(), "A dragon has come");
    Do("wait within 1 message.text = A dragon has come");
}

}  // namespace
