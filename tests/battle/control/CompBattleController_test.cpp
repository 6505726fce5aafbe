/*
 * Checks the controller that leads a stage from its start to its victory or defeat and tells its
 * listeners on the way. A bare subclass of the controller and a witness below it write each call
 * they get into one shared list, and the tests compare that list with the expected order. Start
 * launches the routine and returns, Play also lets it run until the stage is being played. The
 * rest covers the clock, pauses, the order of listeners, and which news are dropped in which
 * status.
 */
#include "client/battle/control/CompBattleController.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;

/// Grounds of a stage may be bare classes.
class BareMeadow : public Component {
    FIELDS(BareMeadow);
};
// The registered name is what a stage's map refers to, so no template is needed for this ground.
COMPONENT(BareMeadow);
class BareCave : public Component {
    FIELDS(BareCave);
};
COMPONENT(BareCave);

// Shared by the controller, the witness and the callers; the fixture and Start empty it, so a test
// sees what came after.
std::vector<std::string> heard;

class BattleOfTheTest : public CompBattleController {
public:
    // Left empty, so that a stage starts only when a test runs CR_Start_Stage itself.
    void Start_Stage() override {}
    Routine CR_ChangeGround(bool isFirst) override {
        heard.push_back(isFirst ? "CR_ChangeGround(first)" : "CR_ChangeGround");
        co_return;
    }
    Routine CR_StageSuccess() override {
        heard.push_back("CR_StageSuccess");
        co_return;
    }
    Routine CR_StageFail() override {
        heard.push_back("CR_StageFail");
        co_return;
    }
    FIELDS(BattleOfTheTest);
};
COMPONENT(BattleOfTheTest);

/// Writes down what it hears.
class BattleWitness : public BattleListener<BattleEventOrder::kField>,
                      public IBattleControllerEvent_OnAwake,
                      public IBattleControllerEvent_OnInitFirstStage,
                      public IBattleControllerEvent_OnSceneChanged,
                      public IBattleControllerEvent_OnSceneChangedAfter,
                      public IBattleControllerEvent_OnSceneInitDone,
                      public IBattleControllerEvent_OnInitEveryStage,
                      public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                      public IBattleControllerEvent_OnStagePlayBeforeFadeIn,
                      public IBattleControllerEvent_OnSetActiveUI,
                      public IBattleControllerEvent_OnStageEvilSpawnStart,
                      public IBattleControllerEvent_OnStageBeginPlay,
                      public IBattleControllerEvent_OnStageStop,
                      public IBattleControllerEvent_OnStageSuccess,
                      public IBattleControllerEvent_OnStageFail,
                      public IBattleControllerEvent_OnBeforeStageDespawnAll,
                      public IBattleControllerEvent_OnCompActorDeath,
                      public IBattleControllerEvent_OnCompActorHold,
                      public IBattleControllerEvent_OnReceiveChatMessage {
public:
    void OnBattleAwake() override { Note("OnAwake"); }
    void OnInitFirstStage() override { Note("OnInitFirstStage"); }
    void OnSceneChanged() override { Note("OnSceneChanged"); }
    Routine OnSceneChangedAfter() override {
        // Takes time before it is noted. If the controller did not wait for this routine,
        // OnSceneInitDone would be heard first.
        co_await Seconds(0.1);
        Note("OnSceneChangedAfter");
    }
    void OnSceneInitDone() override { Note("OnSceneInitDone"); }
    void OnInitEveryStage() override { Note("OnInitEveryStage"); }
    void OnStagePlayBeforeBeforeFadeIn() override { Note("OnStagePlayBeforeBeforeFadeIn"); }
    void OnStagePlayBeforeFadeIn(bool changeGround) override {
        Note(changeGround ? "OnStagePlayBeforeFadeIn(ground)" : "OnStagePlayBeforeFadeIn");
    }
    void OnSetActiveUI(bool active) override { Note(active ? "OnSetActiveUI" : "OnSetActiveUI(off)"); }
    void OnStageEvilSpawnStart(std::string_view world) override { Note("OnStageEvilSpawnStart " + std::string(world)); }
    void OnStageBeginPlay() override { Note("OnStageBeginPlay"); }
    void OnStageStop() override { Note("OnStageStop"); }
    void OnStageSuccess(int32_t stage) override { Note("OnStageSuccess " + std::to_string(stage)); }
    void OnStageFail(int32_t stage) override { Note("OnStageFail " + std::to_string(stage)); }
    void OnBeforeStageDespawnAll() override { Note("OnBeforeStageDespawnAll"); }
    void OnCompActorDeath(ActorUid) override { Note("OnCompActorDeath"); }
    void OnCompActorHold(ActorUid) override { Note("OnCompActorHold"); }
    void ReceiveChat(const MessageData&) override {}
    void ReceiveWhisper(std::string_view text, std::string_view nick, bool) override {
        Note(std::string(nick) + " whispers " + std::string(text));
    }
    void ReadWisper() override {}

private:
    void Note(std::string what) { heard.push_back(std::move(what)); }
    FIELDS(BattleWitness);
};
COMPONENT(BattleWitness);

template <int32_t kOrder> class Caller : public BattleListener<kOrder>, public IBattleControllerEvent_ReflashUI {
public:
    // The base class depends on the template's parameter, so Object() is found only through this.
    void ReflashUI() override { heard.push_back(this->Object().name); }
};
class EarlyCaller : public Caller<BattleEventOrder::kCamera> {
    FIELDS(EarlyCaller);
};
COMPONENT(EarlyCaller);
class LateCaller : public Caller<BattleEventOrder::kField> {
    FIELDS(LateCaller);
};
COMPONENT(LateCaller);

class Battle : public ScreenTest {
protected:
    Battle() { heard.clear(); }

    /// With a witness below it.
    void Begin() {
        const Ref<GameObject> scene = GameObject::CreateAsleep("battle");
        battle = scene->AddComponent<BattleOfTheTest>();
        GameObject::Create("witness", scene)->AddComponent<BattleWitness>();
        // Woken after the witness is in place, or nobody would hear OnAwake.
        scene->Wake();
        battle->worldId = "Campaign";
    }

    void Start(std::string_view ground) {
        auto stage = std::make_shared<SubTableItem_StageData>();
        stage->map = ground;
        // Drops what was heard before, such as the OnStageStop of the previous stage.
        heard.clear();
        battle->StartRoutine(battle->CR_Start_Stage(stage));
    }
    void Play(std::string_view ground) {
        Start(ground);
        Advance(3);
        // A failed ASSERT leaves only this function; the calling test goes on.
        ASSERT_EQ(battle->StageStatus(), StageStatusType::Playing);
    }

    Ref<BattleOfTheTest> battle;
};

TEST_F(Battle, ToldInTheOrderOfAStagesStart) {
    Begin();
    EXPECT_THAT(heard, ElementsAre("OnAwake"));
    Play("BareMeadow");
    EXPECT_THAT(heard, ElementsAre("OnInitFirstStage", "OnSceneChanged", "OnSceneChangedAfter", "OnSceneInitDone",
                                   "OnInitEveryStage", "OnStagePlayBeforeBeforeFadeIn", "OnStagePlayBeforeFadeIn",
                                   "OnSetActiveUI", "CR_ChangeGround(first)", "OnStageEvilSpawnStart Campaign",
                                   "OnStageBeginPlay"));
    battle->StopPlaying();
    Play("BareMeadow");
    // On the same ground the scene is not changed again, and OnInitFirstStage is not repeated
    // either.
    EXPECT_THAT(heard, ElementsAre("OnSceneInitDone", "OnInitEveryStage", "OnStagePlayBeforeBeforeFadeIn",
                                   "OnStagePlayBeforeFadeIn", "OnSetActiveUI", "OnStageEvilSpawnStart Campaign",
                                   "OnStageBeginPlay"));
    battle->StopPlaying();
    Play("BareCave");
    // Another ground brings the change of scene back, but without the mark of a first one, and
    // OnSetActiveUI comes twice.
    EXPECT_THAT(heard,
                ElementsAre("OnSceneChanged", "OnSceneChangedAfter", "OnSceneInitDone", "OnInitEveryStage",
                            "OnStagePlayBeforeBeforeFadeIn", "OnStagePlayBeforeFadeIn(ground)", "OnSetActiveUI",
                            "OnSetActiveUI", "CR_ChangeGround", "OnStageEvilSpawnStart Campaign", "OnStageBeginPlay"));
    EXPECT_TRUE(battle->Object().GetComponentInChildren<BareCave>());
    EXPECT_FALSE(battle->Object().GetComponentInChildren<BareMeadow>());
}

TEST_F(Battle, EndsOnceAndHalfASecondLater) {
    Begin();
    Play("BareMeadow");
    heard.clear();
    battle->stageIndex = 7;
    Time::SetSpeed(0);  // the delay takes real time
    battle->StageFail(StageFailType::GiveUp);
    // Comes too late: the defeat has already stopped the stage, so neither a second stop nor a
    // victory follows.
    battle->StageSuccess();
    EXPECT_THAT(heard, ElementsAre("OnStageStop"));
    Advance(0.4);
    EXPECT_THAT(heard, ElementsAre("OnStageStop"));
    // 0.6 seconds in all, past the half second, although the game's own speed is 0.
    Advance(0.2);
    EXPECT_THAT(heard, ElementsAre("OnStageStop", "OnStageFail 7", "CR_StageFail"));
}

TEST_F(Battle, AVictoryCountsNoMoreOnceAnotherStageHasBegun) {
    Begin();
    Play("BareMeadow");
    battle->StageSuccess();
    // Begins before the victory's half second is over and then runs for 3 seconds, long enough for
    // a leftover victory to show up.
    Play("BareMeadow");
    EXPECT_THAT(heard, testing::Not(testing::Contains("CR_StageSuccess")));
}

TEST_F(Battle, TheClockRunsOnlyWhileItIsLetAndWhileTheStageIsPlayed) {
    Begin();
    battle->stageTimeLimit = 1;
    Play("BareMeadow");
    // The clock is held at first, so the 3 seconds spent in Play have not counted.
    EXPECT_EQ(battle->stageElapsedTime, 0);
    battle->stopStageTime = false;
    Advance(0.5);
    EXPECT_NEAR(battle->RemainingTime(), 0.5, 0.03);
    // 0.5 + 0.6 passes the limit of 1, and the controller itself ends the stage as a defeat.
    Advance(0.6);
    EXPECT_EQ(battle->StageStatus(), StageStatusType::StopPlaying);
    EXPECT_EQ(battle->stageFailType, StageFailType::TimeOver);
}

TEST_F(Battle, TellsAClearTimeInTenthsOfASecond) {
    Begin();
    // Halves go to the even neighbour: 122.5 becomes 122 and 123.5 becomes 124. 4000 seconds would
    // be 40000 tenths and are held at 32767, the highest value of a signed 16-bit number.
    for (const auto& [seconds, tenths] : {std::pair{12.25f, 122}, {12.35f, 124}, {4000.f, 32767}, {0.f, 0}}) {
        battle->stageEndTime = seconds;
        EXPECT_EQ(battle->MultipliedStageClearDuration(), tenths) << seconds;
    }
}

TEST_F(Battle, APauseWaitsUntilTheStageIsSetUp) {
    Begin();
    Start("BareMeadow");
    EXPECT_FALSE(JTouchInput::Instance()->AllowUIInput());
    int paused = 0;
    const auto count = [&] { ++paused; };
    // The stage is still being set up, so the callback is kept and runs once that is done.
    battle->PauseGame(true, {battle, count});
    EXPECT_EQ(paused, 0);
    Advance(3);
    EXPECT_EQ(paused, 1);
    // While the stage is played the callback runs within the call, even though the game is already
    // paused.
    battle->PauseGame(true, {battle, count});
    EXPECT_EQ(paused, 2);
    EXPECT_FALSE(JTouchInput::Instance()->AllowUIInput());
    battle->PauseGame(false);
    EXPECT_TRUE(JTouchInput::Instance()->AllowUIInput());
}

TEST_F(Battle, PassesOnNewsOnlyWhileTheyMatter) {
    Begin();
    heard.clear();
    battle->Invoke_OnCompActorDeath({});
    battle->Invoke_OnWindowShowStateChanged(true);
    battle->Invoke_ReceiveWisperMessage("Ada", "hi", false);
    // Before a stage, deaths and windows are not passed on, but a whisper is.
    EXPECT_THAT(heard, ElementsAre("Ada whispers hi"));
    Play("BareMeadow");
    heard.clear();
    battle->Invoke_OnCompActorDeath({});
    battle->StopPlaying();
    battle->Invoke_OnCompActorDeath({});
    battle->Invoke_OnCompActorHold({});
    battle->Invoke_OnWindowShowStateChanged(true);
    // After the stop a second death is dropped, while a hold still gets through. A window that
    // opens switches the battle's UI off, hence "off" for true.
    EXPECT_THAT(heard, ElementsAre("OnCompActorDeath", "OnStageStop", "OnCompActorHold", "OnSetActiveUI(off)"));
}

TEST_F(Battle, ListenersHearByTheirOrderAndThenByTheirPlace) {
    const Ref<GameObject> scene = GameObject::CreateAsleep("battle");
    // The type comes in as an empty type_identity value, so the caller can choose the component
    // without writing template arguments for a lambda.
    const auto add = [&](std::string name, auto type) {
        const Ref<GameObject> object = GameObject::Create(std::move(name), scene);
        object->AddComponent<typename decltype(type)::type>();
        return object;
    };
    add("first", std::type_identity<LateCaller>());
    add("second", std::type_identity<LateCaller>())->GetComponent<LateCaller>()->SetEnabled(false);
    // Inactive when the battle wakes, it is not among the listeners, and being activated before
    // the call does not add it. The disabled component above is still told.
    add("hidden", std::type_identity<LateCaller>())->SetActive(false);
    // Added last but heard first, because its order is the earlier one.
    add("camera", std::type_identity<EarlyCaller>());
    battle = scene->AddComponent<BattleOfTheTest>();
    scene->Wake();
    scene->Find("hidden")->SetActive(true);
    battle->Invoke_OnRefrashUIEvent();
    EXPECT_THAT(heard, ElementsAre("camera", "first", "second"));
}

TEST_F(Battle, AStageWithoutItsGroundKeepsTheOldOne) {
    Begin();
    Play("BareMeadow");
    battle->StopPlaying();
    HeardLog log;
    // The stage is played all the same, as the check inside Play demands; the missing ground shows
    // only in the log.
    Play("NoSuchGround");
    EXPECT_TRUE(battle->Object().GetComponentInChildren<BareMeadow>());
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("NoSuchGround")));
}

}  // namespace
