/*
 * Checks which popups meet a player who logs in again, and which of them hold back the stage or
 * wait for it. The tests change the account on the local server, log in once more and load the
 * main scene, so that the client learns of the change as it would after a real absence. One
 * fixture starts with a beginner and the one derived from it with a rich player, whose larger set
 * of goods and pending review question other tests need.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "localserver/realm/Calendar.h"
#include "tests/Journey.h"

namespace {

/// What the player finds when he comes back the next day.
struct JourneyNestNotices : Journey {
    explicit JourneyNestNotices(NewPlayer newPlayer = NewPlayer::Beginner) : Journey("nest", newPlayer) {}

    // Moves the account's times into the past instead of moving the clock. With 2 hours, the time
    // from which the stage reward counts goes back by two hours, while the plunder logs go back by
    // five whatever the argument is.
    void ComeBackAfter(int64_t hours) {
        AwaitLink();  // any answer pays what has come in until then
        server->GetRealm().ChangeAll([hours](Account& account) {
            account.user.gameInfo.stageRewardTime -= hours * kHour;
            for (PlunderLog& log : account.plunderLogs) log.createdDateTime = log.createdDateTime.AddHours(-5);
        });
        LogInAgain();
        Do("load GameMain\nwait getRewardButton\nadvance 1");
    }
};

TEST_F(JourneyNestNotices, TheStageWaitsUntilHeHasSeenWhatHappenedWhileHeWasAway) {
    EnterBattle();
    Order("attack\nattack");
    Do("advance 1");
    ComeBackAfter(2);
    Do("expect no longest");
    Picture("offline");
    Do("click getRewardButton\nadvance 0.8");
    Picture("offline-strike");
    Do("advance 0.6");
    Picture("offline-open");
    Do("wait CompGUIPop_ActivityLog\nadvance 0.6");
    Picture("activity-log");
    // The activity log still covers the battle here, and the stage may start only once it is
    // closed.
    EXPECT_FALSE(CompBattleController::IsStagePlaying());
    Tap("closeBtn");
    StepUntil(CompBattleController::IsStagePlaying);
}

/// The ruins pay four more goods.
struct JourneyFarNotices : JourneyNestNotices {
    JourneyFarNotices() : JourneyNestNotices(NewPlayer::Rich) {}
};

TEST_F(JourneyFarNotices, HaveRoomForAllGoods) {
    EnterBattle();
    ComeBackAfter(24);
    Do("expect longest");
    Picture("offline-far");
}

/// The question how he likes the game waits until he has played a stage, and has not lost it.
TEST_F(JourneyFarNotices, AreEnoughToBeginWith) {
    EnterBattle();
    EXPECT_EQ(MyPlayerData().showReviewType, eReviewType::StageClear);
    Do("advance 3\nexpect no cancleBtn");
    const auto battle = CompBattleController_Main::Instance();
    EXPECT_TRUE(battle->IsHoldSpecialPackteUI());
    // A lost stage must not bring up the question, not even after the next one has begun by
    // itself. Only the restart that follows does.
    battle->StageFail(StageFailType::GiveUp);
    StepUntil([&] { return !battle->IsPlaying(); });
    StepUntil(CompBattleController::IsStagePlaying);
    Do("advance 3\nexpect no cancleBtn");
    battle->Try_StageRestart();
    Do("wait cancleBtn");
}

TEST_F(JourneyNestNotices, ShowTheWelcomeOfferOnlyWhileSomethingOfItIsLeft) {
    EnterBattle();
    // Tells whether the welcome offer is open after the given change and a new login. The changes
    // add up, because both calls work on the same accounts.
    const auto isWelcomedAfter = [this](const std::function<void(Account&)>& change) {
        JPop::Instance()->ClosePopupAll();
        server->GetRealm().ChangeAll(change);
        LogInAgain();
        Do("load GameMain");
        // The attendance popup is closed again at every step until the first login of the day is
        // dealt with; only then is it settled whether the offer shows.
        StepUntil([] {
            JPop::Instance()->ClosePopup(JPopupEnum::Attendance);
            return !MyPlayerData().Get<SubPlayerData_Attendance>().IsFirstLogin();
        });
        return bool(JPop::Instance()->GetOpenPopup(JPopupEnum::PopEventPackage_NewUser));
    };
    EXPECT_TRUE(isWelcomedAfter([](Account& account) { account.user.gameInfo.starRoadPoint = 20; }));
    EXPECT_FALSE(isWelcomedAfter([](Account& account) {
        // Both baskets count as bought, so nothing of the offer is left.
        for (const int64_t basket : {1110, 1111}) {
            account.purchases[basket] = {1, account.Now(), 1};
        }
    }));
}

TEST_F(JourneyFarNotices, KeepNoOfferBackThatHeEarns) {
    EnterBattle();
    ChangePlayerData().showJumpingPackage = true;
    StepUntil([] { return !CompBattleController_Main::Instance()->IsHoldSpecialPackteUI(); });
}

}  // namespace
