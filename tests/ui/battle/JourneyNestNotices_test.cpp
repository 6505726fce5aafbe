#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "tests/Journey.h"

namespace {

/// What the player finds when he comes back the next day.
struct JourneyNestNotices : Journey {
    JourneyNestNotices() : Journey("nest") {}
};

TEST_F(JourneyNestNotices, TheStageWaitsUntilHeHasSeenWhatHappenedWhileHeWasAway) {
    EnterBattle();
    Order("attack\nattack");
    Do("advance 1");
    AwaitLink();  // any answer pays what has come in until then
    server->GetRealm().ChangeAll([](Account& account) {
        constexpr int64_t kDay = 86'400'000;
        account.user.gameInfo.stageRewardTime -= kDay;
        for (PlunderLog& log : account.plunderLogs) log.createdDateTime = log.createdDateTime.AddHours(-5);
    });
    LogInAgain();
    Do("load GameMain");
    Do("wait getRewardButton\nadvance 1");
    Picture("offline");
    Do("click getRewardButton\nadvance 0.8");
    Picture("offline-strike");
    Do("advance 0.6");
    Picture("offline-open");
    Do("wait CompGUIPop_ActivityLog\nadvance 0.6");
    Picture("activity-log");
    EXPECT_FALSE(CompBattleController::IsStagePlaying());
    Tap("closeBtn");
    StepUntil(CompBattleController::IsStagePlaying);
}

}  // namespace
