#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "localserver/account/Standing.h"
#include "tests/game/tutorial/Pupil.h"

namespace {

/// A new player's first ten minutes, as far as his fingers alone lead him.
struct JourneyLessons : Pupil<Journey> {
    JourneyLessons() : Pupil("lessons", NewPlayer::Newcomer) {
        QuickStart();
        Do("load GameMain");
    }

    void SkipStory() {
        Do("wait toucnObj\nclick toucnObj/nextButton\nwait PopSynopsis/skipButton");
        Do("click PopSynopsis/skipButton");
        StepUntil([] { return CompBattleController::IsStagePlaying(); });
    }

    /// The client dies where it is, and another one begins.
    void Relaunch() {
        device.Restart();
        std::destroy_at(&world);
        std::construct_at(&world);
        QuickStart();
        Do("load GameMain");
        AwaitStage();
    }

    void ComeTo(int32_t lesson, int32_t goldenSpins = 0) {
        SkipStory();
        server->GetRealm().Change(MyPlayerData().uid, [=](Account& account) {
            StandAtStage(account, 60);
            for (DeckInfo& deck : account.decks) {
                if (deck.worldId != WorldId::Campaign) deck.deckSetting->clear();  // he has never been there
            }
            account.user.gameInfo.tutorialIdx = lesson;
            account.user.gameInfo.luckySlotCnt = goldenSpins;
        });
        Relaunch();
    }

    void TakePicture(const std::string& of) override {
        const std::string station =
            fmt::format("row{}{}{}", TutorialManager::GetTutorialTableIdx(), of.empty() ? "" : "-", of);
        if (std::exchange(_station, station) == station) return;
        Do("advance 0.6");  // until all has come to rest
        Picture(station);
    }

    std::string _station;
};

TEST_F(JourneyLessons, TellsTheStoryCutByCut) {
    for (int cut = 1; cut <= 20; ++cut) {
        Do("wait toucnObj");
        Picture("story" + std::to_string(cut));
        Do("click toucnObj/nextButton\nadvance 0.2");
    }
    Do("advance 1");
    Picture("story21");
    Do("wait no PopSynopsis");
}

/// What only talks may be told again. What he has done, he has done.
TEST_F(JourneyLessons, GoesOnAfterADeathAtAnyStep) {
    SkipStory();
    for (int32_t row = 100001; row < 100401 && !HasFatalFailure();) {
        LearnUpTo(row + 1);
        row = TutorialManager::GetTutorialTableIdx();
        const GameInfo kept = Kept().user.gameInfo;
        Relaunch();
        const int32_t resumed = TutorialManager::GetTutorialTableIdx();
        EXPECT_LE(resumed, row);
        EXPECT_GT(resumed, kept.tutorialIdx + kept.tutorialStep);
    }
}

TEST_F(JourneyLessons, LeadsANewcomerThroughHisFirstFight) {
    SkipStory();
    LearnUpTo(100401);
}

/// The book lists the strongest first, but the lesson is about Pip.
TEST_F(JourneyLessons, RaisePipThoughAStrongerDragonHasJoined) {
    constexpr int32_t kPip = 30000, kLegend = 30047, kPipsLesson = 100202;
    const auto levelOf = [](int32_t number) {
        return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(number)->Level();
    };
    SkipStory();
    LearnUpTo(kPipsLesson - 1);
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        Gains gains = account.Grant(kLegend, 1);
        account.Enlist(gains);
    });
    Relaunch();
    LearnUpTo(kPipsLesson + 1);
    EXPECT_GT(levelOf(kPip), 1);
    EXPECT_EQ(levelOf(kLegend), 1);
}

/// The stage waits for the spin, and the next words for the stage.
TEST_F(JourneyLessons, GoOnWhenATeamIsChangedDuringASpinAndATalk) {
    SkipStory();
    LearnUpTo(100101);
    Order("next slot 10002");
    Tap("slotMachineButton");
    CompBattleController_Main::Instance()->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    CompBattleController_Main::Instance()->Try_StageRestart();
    StepUntil([this] {
        if (TutorialManager::IsOpenTutorialUI()) Do("tap 640 300\nadvance 0.4");
        return TutorialManager::GetTutorialTableIdx() == 100103;
    });
}

/// The lessons of the rooms that open later: each begins when he has come so far.
struct LaterLessons : JourneyLessons, testing::WithParamInterface<int32_t> {};

TEST_P(LaterLessons, LeadThroughTheirRoom) {
    ComeTo(GetParam());
    LearnUpTo(GetParam() + 100);
}

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LaterLessons, testing::Values(100400, 100500, 100600, 100700));

/// The boss was out already when the lesson began.
struct LessonsOfAWonStage : LaterLessons {};

TEST_P(LessonsOfAWonStage, GoOn) {
    ComeTo(GetParam() / 100 * 100);
    LearnUpTo(GetParam());
    StepUntil([] { return TutorialManager::IsFocusUI(); });
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(GetParam() + 1);
}

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LessonsOfAWonStage,
                         testing::Values(100202, 100403, 100404, 100502, 100602, 100702));

TEST_F(JourneyLessons, GoOnWhenTheGoldenMachineHoldsAWonStage) {
    ComeTo(100400, 1);
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(100403);
}

TEST_F(JourneyLessons, GoOnWhenTheStageIsWonDuringTheSpinForAnEgg) {
    ComeTo(100400);
    LearnUpTo(100404);
    EXPECT_TRUE(CompBattleController::Instance()->IsRunnigSlotMachine());
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(100500);
}

}  // namespace
