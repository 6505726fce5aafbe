/*
 * Plays the tutorial on a new account, from the story through its lessons, and disturbs it with
 * deaths, refusals, restarts and early fights. A row such as 100303 is step 3 of lesson 100300.
 * Tests of the early lessons skip the story and learn from the start with LearnUpTo(); those of
 * later ones use ComeTo(), which rewrites the account on the server and relaunches the client. The
 * parameterised suites at the end run the same disturbance over several lessons. What is checked
 * is mostly that the row moves on, and that no ticket or victory is lost.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "localserver/account/Standing.h"
#include "localserver/dragons/Merges.h"
#include "tests/game/tutorial/Pupil.h"

namespace {

// The number of Pip's evolution set; PipOf() turns it into the text id by which an account lists
// its dragons.
constexpr int32_t kPip = 30000;

/// A new player's first ten minutes, as far as his fingers alone lead him.
struct JourneyLessons : Pupil<Journey> {
    // Leaves the player in front of the story, so a test goes on with SkipStory(), with ComeTo()
    // or by watching it.
    JourneyLessons() : Pupil("lessons", NewPlayer::Newcomer) {
        QuickStart();
        Do("load GameMain");
    }

    // The skip button comes only after the first step forward. Returns when the stage is being
    // played, which the lessons need.
    void SkipStory() {
        Do("wait toucnObj\nclick toucnObj/nextButton\nwait PopSynopsis/skipButton");
        Do("click PopSynopsis/skipButton");
        StepUntil([] { return CompBattleController::IsStagePlaying(); });
    }

    /// The client dies where it is, and another one begins.
    void Relaunch() {
        // Ends by waiting for the stage, so the account must have the story behind it.
        KillClient();
        QuickStart();
        Do("load GameMain");
        AwaitStage();
    }

    /// To a lesson, or to one of its rows.
    void ComeTo(int32_t row, void (*prepare)(Account&) = [](Account&) {}) {
        // Skips the story itself, so it is called on a fresh fixture and not after SkipStory().
        // The relaunch at the end is needed because the change is made on the server, behind the
        // client's back.
        SkipStory();
        server->GetRealm().Change(MyPlayerData().uid, [=](Account& account) {
            StandAtStage(account, 60);
            for (DeckInfo& deck : account.decks) {
                if (deck.worldId != WorldId::Campaign) deck.deckSetting->clear();  // he has never been there
            }
            account.user.gameInfo.tutorialIdx = row / 100 * 100;
            // The step counts what is done, the row what comes next: 100303 is kept as lesson
            // 100300 with step 2. A bare lesson such as 100300 would give -1 and is raised to 0,
            // the same as for 100301.
            account.user.gameInfo.tutorialStep = std::max(row % 100 - 1, 0);
            // Runs last, so that a test can take away what standing at stage 60 has given, such as
            // an open content.
            prepare(account);
        });
        Relaunch();
    }

    // Names a picture by the row and by what is pointed at, such as "row100202-name", or
    // "row100202" when nothing is.
    void TakePicture(const std::string& of) override {
        EXPECT_NE(of, "popupComfirmBtn") << "he learns to click a warning away";
        const std::string station =
            fmt::format("row{}{}{}", TutorialManager::GetTutorialTableIdx(), of.empty() ? "" : "-", of);
        // The same station may be reported many times in a row but is pictured once. Only the last
        // one is remembered, so coming back to an earlier station takes its picture again.
        if (std::exchange(_station, station) == station) return;
        Do("advance 0.6");  // until all has come to rest
        Picture(station);
    }

    std::string _station;
};

TEST_F(JourneyLessons, TellsTheStoryCutByCut) {
    Do("wait PopSynopsis\nadvance 1");
    Picture("story0");  // the main screen's buttons behind it must not answer yet
    // Twenty taps lead through the cuts. The last picture needs no tap after it: the story must
    // close by itself.
    for (int cut = 1; cut <= 20; ++cut) {
        Do("wait toucnObj");
        Picture("story" + std::to_string(cut));
        Do("tap 640 400\nadvance 0.2");
    }
    Do("advance 1");
    Picture("story21");
    Do("wait no PopSynopsis");
}

/// What only talks may be told again until he has done something, such as the story before his first spin.
TEST_F(JourneyLessons, GoesOnAfterADeathAtAnyStep) {
    SkipStory();
    // The row is not counted up but read back after each lesson step, as one step may pass several
    // rows. A fatal failure ends the loop, which might otherwise stay at the same row.
    for (int32_t row = 100001; row < 100401 && !HasFatalFailure();) {
        LearnUpTo(row + 1);
        row = TutorialManager::GetTutorialTableIdx();
        // Copied before the relaunch, so that it shows what the server knew at the moment of
        // death.
        const GameInfo kept = Kept().user.gameInfo;
        EXPECT_EQ(Ask<PacketEnum::Login>(LoginOf())->isNew, row < 100004);
        Relaunch();
        const int32_t resumed = TutorialManager::GetTutorialTableIdx();
        // He may be set back but not ahead. With lesson 100000 and step 5 kept, he resumes at
        // 100006 or later, so nothing that was saved is asked again.
        EXPECT_LE(resumed, row);
        EXPECT_GT(resumed, kept.tutorialIdx + kept.tutorialStep);
        // Once a step of the present lesson has been saved, he must resume exactly where he was.
        if (kept.tutorialIdx == row / 100 * 100 && kept.tutorialStep > 0) EXPECT_EQ(resumed, row);
    }
}

TEST_F(JourneyLessons, LeadsANewcomerThroughHisFirstFight) {
    SkipStory();
    LearnUpTo(100104);
    // The result of the stage must have the screen to itself, without the task's panel.
    Do("wait stageResultSuccess\nexpect no questUI");
    LearnUpTo(100201);
    Do("expect message.text ~ 20\nexpect message.text ~ " + Text("Str_Asset_SlotTicket_Name"));  // for the first boss
    LearnUpTo(100401);
}

/// He taps the lever all the time. During a spin it does nothing, and the paw has just come back when he taps again.
TEST_F(JourneyLessons, HearATapOnWhatTheyPointAtAgain) {
    SkipStory();
    LearnUpTo(100006);
    const auto& machine = *CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
    // Worked out once and used for each tap, so the taps hit the lever's place whatever lies above
    // it by then.
    const Vector2 lever = Input::TouchablePartOf(*ShownAt("animator/slotMachineButton")).Center();
    const auto tap = [&] { Do(fmt::format("tap {} {}", Screen::ToUnits(lever).x, Screen::ToUnits(lever).y)); };
    // The pointer is whatever lies under that place as a child of setterRoot.
    const auto isPointedAt = [&] {
        return std::ranges::any_of(Input::Under(lever),
                                   [](const auto& one) { return one->Parent()->name == "setterRoot"; });
    };
    // Two rounds, because the tap in the middle of the first spin must not keep the pointer from
    // coming back for the second. Each round therefore waits until the lever is pointed at again.
    for (int spins = 1; spins <= 2; ++spins) {
        StepUntil(isPointedAt);
        Do("advance 0.1");
        tap();
        EXPECT_TRUE(machine.IsRunningSlot()) << spins;
        Do("advance 1.5");
        tap();
    }
}

TEST_F(JourneyLessons, LeaveTheirPlaceToWhatASpinHasWon) {
    SkipStory();
    LearnUpTo(100006);
    StepUntil([] { return bool(PointedAt()); });
    TapOn(*PointedAt());
    StepUntil([] { return JPop::Instance()->IsSlotResultShow(); });
    // The panel is made transparent rather than taken away, so its alpha is what tells whether it
    // gives way.
    Do("advance 0.1\nexpect questUI/animator.alpha = 0");
    StepUntil([] { return !JPop::Instance()->IsSlotResultShow(); });
    Do("advance 0.1\nexpect questUI/animator.alpha = 1");
}

TEST_F(JourneyLessons, HatchTwinsOfTheFirstDragonInItsSize) {
    SkipStory();
    LearnUpTo(100005);
    Do("advance 1");
    std::vector<float> sizes;
    for (const CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->EvoSetId() == "common_00") sizes.push_back(actor->Object().LocalScale().y);
    }
    // With a single dragon the ratio below would be 1 and prove nothing.
    ASSERT_GT(sizes.size(), 1u);
    const auto [least, most] = std::ranges::minmax(sizes);
    // Twins may differ by less than a twentieth: 1.0 and 1.04 pass, 1.0 and 1.06 do not.
    EXPECT_LT(most / least, 1.05f);
    Picture("twins");
}

TEST_F(JourneyLessons, BringPipThoughTheServerHasRefusedTheFirstMerge) {
    SkipStory();
    LearnUpTo(100010);
    // Ordered only when the step of the merge is reached, so that the refusal meets this request.
    // The lesson must then get to the next row all the same, with Pip in his possession.
    Order("refuse dragon/dragonMerge Fail");
    LearnUpTo(100011);
    EXPECT_TRUE(MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(kPip)->isHave);
}

/// The book lists the strongest first, or only those of the sea, but the lesson is about Pip.
TEST_F(JourneyLessons, RaisePipThoughAStrongerDragonHasJoined) {
    // The lesson's row is the one in which Pip is raised; the test stops one row before it to
    // prepare the obstacles.
    constexpr int32_t kLegend = 30047, kPipsLesson = 100202;
    const auto levelOf = [](int32_t number) {
        return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(number)->Level();
    };
    SkipStory();
    LearnUpTo(kPipsLesson - 1);
    // Granted on the server, so the client learns of the stronger dragon with the relaunch. The
    // filter is set after that, in the client that goes on to play the lesson.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { account.Grant(kLegend, 1); });
    Relaunch();
    UserSettings::evolSetFilterType.SetValue(EvolSetFilterType::Water);
    LearnUpTo(kPipsLesson + 1);
    EXPECT_GT(levelOf(kPip), 1);
    // The other dragon must be untouched, or the lesson has spent its gold on the wrong one.
    EXPECT_EQ(levelOf(kLegend), 1);
}

/// Pip has raised it in the first lesson, whose next words came at once. The next lesson waits until he has read it.
TEST_F(JourneyLessons, LeaveTheRiseOfHisMasteryForAfterwards) {
    SkipStory();
    LearnUpTo(100201);
    // The next lesson must not have begun yet, or the window below could not hold it back.
    ASSERT_FALSE(TutorialManager::IsPlaying());
    JPop::Instance()->StartRoutine(CompGUIPopDragonMateryResult::CR_ShowChange());
    // Long enough for a lesson that does not wait for the window to begin; it may start only once
    // back has closed it.
    Do("advance 20");
    EXPECT_FALSE(TutorialManager::IsPlaying());
    Picture("mastery");
    Do("expect beforeLevelText.text ~ LV.1\nback");
    StepUntil([] { return TutorialManager::IsPlaying(); });
}

/// The last words of a lesson are saved twice, once for their gift.
TEST_F(JourneyLessons, EndWithAResetWhileTheServerHearsOfTheLastWords) {
    ComeTo(100303);
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    // Keeps the answer away for a while, so that the reset below falls into the time of waiting.
    Order("delay game/tutorialComplete 9");
    // The condition also acts: each round taps the words on, until the client is waiting for the
    // server. ResetAll() then has to end the lesson with the request still open.
    StepUntil([this] {
        Do("tap 640 300\nadvance 0.1");
        return JGameServer::Instance()->IsWait();
    });
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene\nadvance 0.5");
    EXPECT_TRUE(TutorialManager::IsNull());
}

TEST_F(JourneyLessons, BeginOverNoWindowThatHeOpensAtThatMoment) {
    ComeTo(100300);
    StepUntil([] { return TutorialManager::IsPlaying(); });
    // Taps the same button at short intervals until the words appear, so that one tap falls close
    // to their beginning. No window may be left open with them.
    const std::string tapPost = "tap 1230 628\nadvance 0.05";
    while (!TutorialManager::IsOpenTutorialUI()) Do(tapPost);
    EXPECT_FALSE(CompGUIPop::IsActivePop());
}

TEST_F(JourneyLessons, GoOnThoughADragonIsAnnouncedBetweenTwoOfTheirTalks) {
    ComeTo(100401);
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    while (TutorialManager::GetTutorialTableIdx() == 100401) Do("tap 640 300");
    const auto* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter("common_04");
    // Comes in just after the first talk has ended and before the next is through, and the lesson
    // must still reach its third row.
    CompBattleController::Instance()->EnterBattleDragon(InsertDraonEnterInfo::AtRandomPlace(dragon, true, true));
    Do("advance 0.1");
    LearnUpTo(100403);
}

/// A stage that begins behind the road's window lets the next words begin, too.
TEST_F(JourneyLessons, LeaveHimAllCardsOfTheDragonsThatTheyHaveBrought) {
    const auto isPresented = [] { return IsShown("facts/closeBtn"); };
    ComeTo(100302, [](Account& account) {
        // Both changes put the road back to where its reward is still to be fetched and the
        // content still to be opened.
        account.user.gameInfo.starRoadGetRewardLastIdx = 0;
        std::erase(account.user.gameInfo.openContents, ContentId::AutoMerge);
    });
    StepUntil([&] { return bool(PointedAt()); });
    TapOn(*PointedAt());
    Do("advance 1");
    TapAndWait("itemPrototype[1]/m_buttons");
    auto& battle = *CompBattleController_Main::Instance();
    battle.Try_StageRestart();
    // Two waits, because the old stage may still count as played right after the restart; the
    // first sees it end, the second sees the new one begin.
    StepUntil([&] { return !battle.IsPlaying(); });
    StepUntil([&] { return battle.IsPlaying(); });
    // Each card must follow by itself when the one before is closed. The assertion stops the test,
    // since the click needs a card.
    for (int card = 1; card <= 3; ++card) {
        Do("advance 3");
        ASSERT_TRUE(isPresented()) << card;
        Do("click facts/closeBtn");
    }
    LearnUpTo(100304);
}

struct JourneyLessonsWords : JourneyLessons, testing::WithParamInterface<int32_t> {};

// Two presses must lead at least one row further, as taps would, and must not bring up the
// question about leaving the game.
TEST_P(JourneyLessonsWords, HearTheBackKeyAsATap) {
    ComeTo(GetParam());
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    EXPECT_EQ(TutorialManager::GetTutorialTableIdx(), GetParam());
    Do("advance 0.5\nback\nadvance 0.5\nback\nadvance 0.5");
    EXPECT_GT(TutorialManager::GetTutorialTableIdx(), GetParam());
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow()) << "he is asked whether he wants to leave the game";
}

// The first and the third row of one lesson, which ComeTo() keeps as steps 0 and 2.
INSTANTIATE_TEST_SUITE_P(JourneyLessons, JourneyLessonsWords, testing::Values(100301, 100303));

/// The stage waits for the spin, and the next words for the stage.
TEST_F(JourneyLessons, GoOnWhenATeamIsChangedDuringASpinAndATalk) {
    SkipStory();
    LearnUpTo(100101);
    // Fixes the result of the coming spin, so that the run does not depend on chance.
    Order("next slot 10002");
    Tap("slotMachineButton");
    // A full gauge gives the next talk its cause while the spin is still running. The restart
    // below then falls into both.
    CompBattleController_Main::Instance()->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    CompBattleController_Main::Instance()->Try_StageRestart();
    StepUntil([this] {
        // Taps only while words are open, so that no tap strays into the battle.
        if (TutorialManager::IsOpenTutorialUI()) Do("tap 640 300\nadvance 0.4");
        return TutorialManager::GetTutorialTableIdx() == 100103;
    });
    auto& battle = *CompBattleController_Main::Instance();
    battle.Apply_UseMonsterGauge();  // as after an attack, which leads away and back
    battle.Apply_AddMonsterGauge(1);
    // The gauge was emptied and given a single point, yet it must be full, because the task at
    // hand needs it.
    EXPECT_EQ(battle.MonsterKillGauge(), battle.kFullGauge) << "he is asked to call a boss who does not come";
}

/// It would go along into the home of another.
TEST_F(JourneyLessons, BeginNotBeforeAnOpenPortal) {
    SkipStory();
    LearnUpTo(100101);
    Order("next slot 10030");
    Tap("slotMachineButton");
    StepUntil([] { return IsShown("attackFx"); });
    auto& battle = *CompBattleController_Main::Instance();
    // Fills the gauge in each round, which is what makes the lesson want to begin, and ends when
    // the portal has opened. The comma yields false, so filling alone does not end the wait.
    StepUntil([&] { return battle.NowGoOtherMode() || (battle.Apply_AddMonsterGauge(battle.kFullGauge), false); });
    EXPECT_FALSE(TutorialManager::IsPlaying());
}

/// The lessons of the rooms that open later: each begins when he has come so far.
struct LaterLessons : JourneyLessons, testing::WithParamInterface<int32_t> {};

// Learns up to the number of the next lesson, so 100400 is played until 100500 is reached.
TEST_P(LaterLessons, LeadThroughTheirRoom) {
    ComeTo(GetParam());
    LearnUpTo(GetParam() + 100);
}

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LaterLessons, testing::Values(100400, 100500, 100600, 100700));

/// Such a lesson ends in a fight elsewhere, and the stage that he leaves for it begins anew.
struct Excursion {
    int32_t lesson;
    const char* content;  // opens it
};
struct LessonsDuringABoss : JourneyLessons, testing::WithParamInterface<Excursion> {};

TEST_P(LessonsDuringABoss, TakeNoneFromHim) {
    // Without its content the lesson can't begin, which leaves room to call a boss first.
    // OpenContent() and a new login bring it back later.
    ComeTo(GetParam().lesson,
           [](Account& account) { std::erase(account.user.gameInfo.openContents, GetParam().content); });
    const auto won = [] { return MyPlayerData().Get<SubPlayerData_GameInfo>().CampaignId(); };
    const int32_t before = won();
    auto& battle = *CompBattleController_Main::Instance();
    const auto callBoss = [&] {
        battle.Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
        battle.SummonBoss();
    };
    Do("advance 1");  // the first enemies come
    callBoss();
    // Waits for the boss on the field itself, so that the content is opened in the middle of the
    // fight.
    StepUntil([&] { return !battle.GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss).empty(); });
    OpenContent(GetParam().content);
    LogInAgain();
    OpenRoom("dragonButton");
    Do("back\nadvance 1");
    battle.Kill_Ally(AllyFlagsType::Evil);
    StepUntil([] { return TutorialManager::IsPlaying(); });
    // The fight that was going on must count as won, although the room was opened and a lesson was
    // waiting.
    EXPECT_EQ(won(), before + 1);

    LearnUpTo(GetParam().lesson + 2);
    // Called again during the lesson, the boss must not come, as the lesson is about to lead away
    // from this stage.
    callBoss();
    EXPECT_FALSE(battle.IsSummonBoss());
}

// The last argument names each test after its content, which must be unique and made of letters
// and digits.
INSTANTIATE_TEST_SUITE_P(JourneyLessons, LessonsDuringABoss,
                         testing::Values(Excursion{100500, ContentId::DailyBoss},
                                         Excursion{100600, ContentId::DealBoss},
                                         Excursion{100700, ContentId::DragonLeague}),
                         [](const auto& each) { return std::string(each.param.content); });

/// The star road opens the room and leads there at once, so the lesson begins as he leaves for the fight.
struct Shortcut {
    const char* content;
    int32_t lesson;
    const char* ticket;
    WindowId room;
    const char* way;  // from the room into the fight
};
struct LessonsOnTheWay : JourneyLessons, testing::WithParamInterface<Shortcut> {};

TEST_P(LessonsOnTheWay, TakeTheFirstFightForTheirs) {
    const auto& [content, lesson, ticket, room, way] = GetParam();
    // ComeTo() takes a plain function pointer, so the lambda can't capture content and asks
    // GetParam() once more.
    ComeTo(lesson, [](Account& account) { std::erase(account.user.gameInfo.openContents, GetParam().content); });
    const BigInt before = Kept().Count(ticket);
    OpenRoom("dragonButton");
    OpenContent(content);
    LogInAgain();
    CompGUIWindowManager::Instance()->Change_Window(room);
    Do("advance 1");
    Do(way);
    // A battle without the main controller is a fight elsewhere, so he has left the campaign.
    StepUntil([] { return CompBattleController::Instance() && !CompBattleController_Main::Instance(); });
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    EXPECT_TRUE(CompBattleController::IsStagePlaying()) << "he speaks while the field is still being laid";
    LearnUpTo(lesson + 3);
    // Exactly one ticket is gone: the fight he walked into is the lesson's own, and no second one
    // was asked of him.
    EXPECT_EQ(Kept().Count(ticket), before - 1);
}

constexpr char kChooseTeam[] = "wait buttonComfirm\nadvance 0.6\nclick buttonAutoSetting\nclick buttonComfirm";
// Shortcut keeps only the pointers of these strings, so they live as long as the program and must
// not be changed.
const std::string kIntoLair = std::string("click template[0]/go\nadvance 1\nclick buttonPlay\n") + kChooseTeam,
                  kToGiant = std::string("click gameBeginButton\n") + kChooseTeam;

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LessonsOnTheWay,
                         testing::Values(Shortcut{ContentId::DailyBoss, 100500, AssetId::Asset_DailyBossTicket,
                                                  WindowId::DailyBossAttributeSelect, kIntoLair.c_str()},
                                         Shortcut{ContentId::DealBoss, 100600, AssetId::Asset_DealBossTicket,
                                                  WindowId::DealBoss, kToGiant.c_str()},
                                         Shortcut{ContentId::DragonLeague, 100700, AssetId::Asset_RankingPVPTicket,
                                                  WindowId::RankingPVP, "click challengeButton"}),
                         [](const auto& each) { return std::string(each.param.content); });

/// He has gone there by himself before he was told to.
struct LateLesson {
    const char* content;  // opens it
    int32_t lesson;
    const char* ticket;
    const char* world;
};
struct LessonsAfterTheirFight : JourneyLessons, testing::WithParamInterface<LateLesson> {
    // Fights by requests to the server alone, with no battle in the client. For the league a lost
    // fight is reported against the rival that the server names.
    void Fight(const std::string& world) {
        if (world == WorldId::RankingPVP) {
            const int64_t rival = Ask<PacketEnum::RankingPVPNetDeck>()->targetNetDeck->userBasic->uid;
            EXPECT_TRUE(Ask<PacketEnum::RankingPVPResult>({.targetUid = rival, .resultType = "Lose"}));
            return;
        }
        // Begin and finish must name the same mode, and the finish follows the begin.
        ReqBeginGame begin;
        begin.mode = world;
        EXPECT_TRUE(Ask<PacketEnum::BeginStage>(begin));
        ReqDealBossFinishGame end;
        end.mode = world;
        end.success = true;
        EXPECT_TRUE(Ask<PacketEnum::FinishStage>(end));
    }
};

TEST_P(LessonsAfterTheirFight, AskForNoOther) {
    const auto& [content, lesson, ticket, world] = GetParam();
    ComeTo(lesson, [](Account& account) { std::erase(account.user.gameInfo.openContents, GetParam().content); });
    OpenRoom("dragonButton");
    OpenContent(content);
    LogInAgain();
    Fight(world);
    // Counted after the fight, so that it shows what the lesson itself takes, which must be
    // nothing.
    const BigInt left = Kept().Count(ticket);
    Do("back");
    StepUntil([] { return TutorialManager::IsPlaying(); });
    // Follows the lesson by hand instead of with LearnUpTo(), because each moment has to be
    // checked: nothing may be pointed at and no task may be shown.
    while (TutorialManager::GetTutorialIdx() == lesson) {
        ASSERT_FALSE(TutorialManager::IsFocusUI()) << "he is led there again";
        EXPECT_FALSE(IsShown("questUI"));
        if (!FollowOnce()) Do("advance 0.1");
    }
    // With no ticket left he could not have fought again, and the equal count would prove nothing.
    EXPECT_GT(left, 0);
    EXPECT_EQ(Kept().Count(ticket), left);
}

INSTANTIATE_TEST_SUITE_P(
    JourneyLessons, LessonsAfterTheirFight,
    testing::Values(LateLesson{ContentId::DailyBoss, 100500, AssetId::Asset_DailyBossTicket, WorldId::DailyBoss_Tree},
                    LateLesson{ContentId::DealBoss, 100600, AssetId::Asset_DealBossTicket, WorldId::DealBoss},
                    LateLesson{ContentId::DragonLeague, 100700, AssetId::Asset_RankingPVPTicket, WorldId::RankingPVP}),
    [](const auto& each) { return std::string(each.param.content); });

/// Its boss was out already when the task was set.
struct LessonsOfAWonStage : LaterLessons {};

TEST_P(LessonsOfAWonStage, GoOn) {
    // Goes to the beginning of the lesson and learns from there: for 100403 it starts at 100400.
    ComeTo(GetParam() / 100 * 100);
    LearnUpTo(GetParam());
    StepUntil([] { return TutorialManager::IsFocusUI(); });
    // The stage is won while something is being pointed at, and the lesson must still reach the
    // next row.
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(GetParam() + 1);
}

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LessonsOfAWonStage,
                         testing::Values(100202, 100403, 100404, 100502, 100602, 100702));

/// He has used up what the step takes, or has done all of it before.
struct DeadEnd {
    const char* name;
    int32_t row;
    // Handed to ComeTo() as its preparation, so it changes the account on the server before the
    // relaunch.
    void (*lead)(Account&);
};

// Pays the whole count. As a template over the asset it gives plain functions that fit into
// DeadEnd::lead.
template <const char* kAsset> void UseUp(Account& account) { EXPECT_TRUE(account.Pay(kAsset, account.Count(kAsset))); }

std::string PipOf(const Account& account) {
    return std::string(account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(kPip)->evolutionSetId);
}

/// The server gave him another dragon for the first two Dreamers.
void TakePip(Account& account) {
    // He leaves the decks as well as the list of dragons, so that no slot names a dragon that is
    // not there.
    const std::string pip = PipOf(account);
    account.dragons.Remove(pip);
    for (DeckInfo& deck : account.decks)
        std::erase_if(*deck.deckSetting, [&](const DeckSetting& slot) { return slot.id == pip; });
}

// Each entry takes away what the step at its row works with, or has it done before. OpenContent
// changes nothing: standing at stage 60 is enough, while another test has to erase AutoMerge for
// the same row.
const DeadEnd kDeadEnds[] = {
    {"NoTwins", 100008, ForgetCommonDragons},
    {"NoGreatTwins", 100010, ForgetCommonDragons},
    {"HighestLevel", 100202, [](Account& account) { account.dragons[PipOf(account)].level = HighestLevel(account); }},
    {"NoPip", 100202, TakePip},
    {"NoGold", 100202, UseUp<AssetId::Asset_Gold>},
    {"OpenContent", 100302, [](Account&) {}},
    {"NoSpins", 100403, UseUp<AssetId::Asset_SlotTicket>},
    {"NoEgg", 100404, [](Account& account) { account.eggs = {}; }},
    {"NoKeys", 100502, UseUp<AssetId::Asset_DailyBossTicket>},
    {"NoTicketForTheGiant", 100602, UseUp<AssetId::Asset_DealBossTicket>},
    {"NoTicketForTheLeague", 100702, UseUp<AssetId::Asset_RankingPVPTicket>},
};

struct LessonsAtADeadEnd : JourneyLessons, testing::WithParamInterface<DeadEnd> {};

TEST_P(LessonsAtADeadEnd, GoOn) {
    ComeTo(GetParam().row, GetParam().lead);
    // One row further is enough: the step must pass over what can't be done, and no window may
    // have been opened for it.
    LearnUpTo(GetParam().row + 1);
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow()) << "he was led to what he can't do";
}

INSTANTIATE_TEST_SUITE_P(JourneyLessons, LessonsAtADeadEnd, testing::ValuesIn(kDeadEnds),
                         [](const auto& each) { return std::string(each.param.name); });

TEST_F(JourneyLessons, PointAtTheEggThatTakesTheStolenOnesPlace) {
    ComeTo(100404, [](Account& account) {
        // Two eggs of the same kind, so that one is left to take the place of the other.
        for (const char* id : {"one", "other"})
            account.eggs[id] = {.id = id, .tableId = "dragon_egg_fire_01", .count = 1};
    });
    StepUntil([] { return bool(PointedAt()); });
    Order("raid");
    Do("wait setterRoot/template/openButton/states/stateText.text = " + Text("Str_UI_EggBox_StolenEgg"));
    // Asked for again after the raid, because the pointer may by now stand on another object than
    // before.
    TapOn(*PointedAt());
    Do("advance 2\nback\nwait setterRoot/template/openButton/states/stateText.text = " + Text("Str_Egg_HatchFree"));
}

TEST_F(JourneyLessons, GoOnWhenTheGoldenMachineHoldsAWonStage) {
    ComeTo(100400, [](Account& account) { account.user.gameInfo.luckySlotCnt = 1; });
    StepUntil([] { return TutorialManager::IsOpenTutorialUI(); });
    // Won while the words are open. The lesson must still get past the step that needs the lever.
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(100404);  // which takes a spin
}

TEST_F(JourneyLessons, GoOnWhenTheBannerOfTheSpinsEggHasBeenRead) {
    ComeTo(100400);
    LearnUpTo(100404);
    // By the time the task is set, the banner with the spin's result must have gone.
    StepUntil([] { return TutorialManager::IsCheckQuest(); });
    EXPECT_FALSE(JPop::Instance()->IsSlotResultShow()) << "behind the next task";
}

TEST_F(JourneyLessons, GoOnWhenTheStageIsWonDuringTheSpinForAnEgg) {
    ComeTo(100400);
    LearnUpTo(100403);
    // Follows the lesson in each round until its spin is running, and only then is the stage won.
    StepUntil([this] { return FollowOnce(), CompBattleController::Instance()->IsRunnigSlotMachine(); });
    CompBattleController::Instance()->StageSuccess();
    LearnUpTo(100500);
}

}  // namespace
