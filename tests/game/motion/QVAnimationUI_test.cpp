/*
 * Checks clip players for the interface and for the world, on clips and event lists put into the
 * content as text. A player drives an Animator on its own object or below it, and merges the
 * clip's own events with those of the added list. Listeners write what they are told into one
 * string, so a test checks the order along with the content. The tests at the end use the game's
 * services and a real figure instead.
 */
#include "client/game/motion/QVAnimationUI.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/battle/animation/QVAnimationStateData.h"
#include "client/game/motion/QVAnimation.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"
#include "engine/sound/SoundSource.h"
#include "tests/Game.h"

namespace {

class QVAnimationTest : public GameTest {
protected:
    QVAnimationTest() {
        Content::Put("clips/reel.txt", "clip spin 1\nevent 0.5 tick\nclip halt 0.5\nclip glow 2 loop");
        Content::Put("clips/slowReel.txt", "clip spin 4");
        Content::Put("templates/Glint.txt", "Glint : JPoolObject");
        // List events count in frames of 1/30 s: 45 is 1.5 s into glow, and 15 is exactly the end
        // of halt, so still told. Frame 16 lies beyond the clip and must stay silent.
        Content::Put("templates/ReelEvents.txt", R"(
ReelEvents : QVAnmationEvent
  eventList = halt: 0 Effect @Glint lamp, 3 Vibration 40 0.5 0 | glow: 45 Normal shine
  eventList.2 = halt: 15 Normal slot_noti, 16 Normal never)");
        JPool::Create();
        // With game time stopped, whatever moves in the interface player runs on the real clock.
        Time::SetSpeed(0);
        player = BuildObject("QVAnimationUI : Animator\n  clips = reel\n  addEventList = @ReelEvents\n  lamp")
                     ->GetComponent<QVAnimationUI>();
    }

    AnimationNoti Listener() {
        return {player, [this](std::string_view event) { heard += std::string(event) + " "; }};
    }
    AnimationQueueOptions Listeners(bool loop) {
        return {.loop = loop,
                .onNotication = Listener(),
                .onFinished = {player, [this] { heard += "finished"; }},
                .onBegin = {player, [this](int32_t index) { heard += std::to_string(index) + " "; }}};
    }

    Ref<QVAnimationUI> player;
    std::string heard;
};

TEST_F(QVAnimationTest, AQueueTellsAllItsEventsAndItsEndHoweverLongTheFrames) {
    for (const double frame : {0.02, 0.37, 5.0}) {
        // A missing clip still tells its index, 1, and the queue goes on. The effect at frame 0 of
        // halt is told before index 2, as it belongs to the very start of the clip. Even a frame
        // of 5 s, longer than the whole queue, may swallow nothing.
        player->PlayQueue({"spin", "missing", "halt"}, Listeners(false));
        for (int i = 0; i < 90; ++i) world.Step(frame);
        EXPECT_EQ(std::exchange(heard, {}), "0 tick 1 custom_effect 2 custom_vibration slot_noti finished") << frame;
    }
}

TEST_F(QVAnimationTest, AQueueThatIsCutShortOrLoopsDoesNotFinish) {
    const RoutineHandle queue = player->PlayQueue({"spin", "halt"}, Listeners(false));
    // Playing an unknown clip leaves the queue as it is, while the new queue below ends it without
    // telling that it finished.
    player->Play("missing");
    EXPECT_TRUE(queue && player->IsPlaying("spin"));

    player->SetAnimationSpeed(2);
    player->PlayQueue({"glow"}, Listeners(true));
    EXPECT_FALSE(queue);
    // At speed 2 a cycle of glow takes 1 s and shine comes at 0.75 and 1.75, so 1.7 s hears one
    // and 1.8 s both.
    Advance(1.7);
    EXPECT_EQ(heard, "0 0 shine ");
    Advance(0.1);
    EXPECT_EQ(heard, "0 0 shine shine ");
}

TEST_F(QVAnimationTest, AListenerMayCutAQueueShortAtItsVeryBeginning) {
    AnimationQueueOptions options = Listeners(false);
    // The inner Play ends the queue before PlayQueue returns, so its handle is already empty. The
    // listeners go with it: neither the end nor glow's shine is heard.
    options.onBegin = {player, [this] { player->Play("glow", {.loop = true}); }};
    EXPECT_FALSE(player->PlayQueue({"spin", "halt"}, options));
    Advance(3);
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(player->IsPlaying("glow"));
}

TEST_F(QVAnimationTest, TheClipThatTheAnimatorBeginsByItselfIsPlayingAndChangesItsSpeed) {
    player = BuildObject("QVAnimationUI : Animator\n  clips = reel\n  start = spin")->GetComponent<QVAnimationUI>();
    EXPECT_TRUE(player->IsPlaying("spin"));
    player->SetAnimationSpeed(4);
    Advance(0.3);
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(QVAnimationTest, AnAnimatorBelowPlaysEachTimeItIsShown) {
    const Ref<GameObject> sign = BuildObject(R"(
QVAnimationUI
  playOnEnable = true
  face : Animator
    clips = reel)");
    for (int shown = 0; shown < 2; ++shown) {
        sign->SetActive(true);
        EXPECT_TRUE(sign->GetComponent<QVAnimationUI>()->IsPlaying("spin")) << shown;
        sign->SetActive(false);
    }
}

TEST_F(QVAnimationTest, AHiddenPlayerIsFinishedAtOnce) {
    player->Object().SetActive(false);
    // An inactive player begins nothing but still tells the end, so a caller that waits for it is
    // not left hanging.
    player->PlayQueue({"spin"}, Listeners(false));
    EXPECT_EQ(heard, "finished");
}

TEST_F(QVAnimationTest, EffectsSitOnTheirBoneUntilTheNextClip) {
    const Ref<GameObject> lamp = player->Object().Find("lamp");
    player->Play("halt");
    Advance(1);
    EXPECT_FALSE(player->IsPlaying());
    // The effect outlives its clip and leaves the bone only when the next one begins.
    EXPECT_TRUE(lamp->GetComponentInChildren<JPoolObject>());
    EXPECT_EQ(device.vibrations.size(), 1u);

    player->Play("spin");
    EXPECT_FALSE(lamp->GetComponentInChildren<JPoolObject>());
}

TEST_F(QVAnimationTest, AnotherSkinGoesOnAtTheSameShare) {
    const Playing spin = player->Play("spin", {.normalizeTime = 0.25f});
    // An unknown skin changes nothing. The new one keeps the share: 0.25 of 4 s is 1 s. A clip it
    // lacks has a duration of 0.
    player->ChangeSkin("missing");
    EXPECT_FLOAT_EQ(spin.Time(), 0.25f);
    player->ChangeSkin("slowReel");
    EXPECT_FLOAT_EQ(spin.Time(), 1);
    EXPECT_EQ(player->GetAnimDuration("spin"), 4);
    EXPECT_EQ(player->GetAnimDuration("halt"), 0);
}

TEST_F(QVAnimationTest, WithoutANameItPlaysTheFirstClipOfTheText) {
    player->Play();
    EXPECT_TRUE(player->IsPlaying("spin"));
}

TEST_F(QVAnimationTest, AButtonPlaysOnPressAndOnRelease) {
    const Ref<QVAnimationUI> face = BuildObject(R"(
screen : Canvas
  lever : CompGUIQVAnimButton, TouchArea
    size = 100 100
    pushAnim = halt
    pullAnim = spin
    idleanim = glow
    animation : Animator
      clips = reel)")
                                        ->GetComponentInChildren<QVAnimationUI>();
    face->GetAnimator()->onBegin.Add(Listener());
    // Halt and spin would take 1.5 s in full; glow is reached within 1.4 s because the release
    // cuts halt short.
    Do("hold lever 0.2\nadvance 1.2");
    EXPECT_EQ(heard, "halt spin glow ");
}

TEST_F(QVAnimationTest, InTheWorldOnlyTheLastClipLoopsAndGameTimeCounts) {
    const Ref<QVAnimation> machine = BuildObject(R"(
QVAnimation : Animator
  clips = reel
  playOnEnable = true
  beginAnimetion = spin | missing | halt
  beginAnimLooping = true)")
                                         ->GetComponent<QVAnimation>();
    // Game time stands still, so spin cannot end. Later halt, only 0.5 s long, still plays after 5
    // s because the last clip loops.
    Advance(2);
    EXPECT_TRUE(machine->IsPlaying("spin"));
    Time::SetSpeed(1);
    Advance(5);
    EXPECT_TRUE(machine->IsPlaying("halt"));
}

using ClipsInTheGame = GameTest;

TEST_F(ClipsInTheGame, SoundByIdByNameInTheInterfaceAndByPathInTheWorld) {
    StartServices();
    Content::Put("clips/door.txt", "clip open 1\nevent 0.1 1400.wav:1401.wav\nclip knock 1");
    Content::Put("templates/DoorEvents.txt", "DoorEvents : QVAnmationEvent\n  eventList = knock: 3 Sound 3000");
    // Of the two sounds in the clip's event the interface takes the first and the world the
    // second. Frame 3 of the list is 0.1 s too, so 0.14 s is enough for each case.
    const std::pair<std::string, std::string> cases[] = {
        {"QVAnimationUI : Animator\n  start = knock\n  addEventList = @DoorEvents", "3000.wav"},
        {"QVAnimationUI : Animator\n  start = open", "1400.wav"},
        {"QVAnimation : Animator\n  beginAnimetion = open", "1401.wav"}};
    for (const auto& [text, file] : cases) {
        JAudio::Instance()->Stop();
        BuildObject(text + "\n  clips = door\n  playOnEnable = true");
        Advance(0.14);
        auto sources = JAudio::Instance()->Object().GetComponentsInChildren<SoundSource>();
        // Sources that have gone silent may still hang below the service, so only those that play
        // are counted.
        std::erase_if(sources, [](const auto& source) { return !source->IsPlaying(); });
        ASSERT_EQ(sources.size(), 1u) << text;
        EXPECT_EQ(sources[0]->clip.Name(), file);
    }
}

TEST_F(ClipsInTheGame, ADragonHasThoseOfAllDefaultStatesAndEachStateEndsInALoop) {
    const Ref<Animator> dragon = BuildObject("Figure\n  figure = dragon-water-young")->GetComponent<Animator>();
    const QVAnimationStateData& states = QVAnimationStateData::Default();
    EXPECT_EQ(states.GetState("dance").name, "");
    for (const std::string& name : states.GetStateList()) {
        const QVAnimationStateData::StateMachine& state = states.GetState(name);
        for (const auto& clip : state.animation) EXPECT_TRUE(dragon->Has(clip.name)) << clip.name;
        // A state must not run dry: its last clip loops, or the state after it has idle. Reading
        // the last clip needs a list that is not empty.
        EXPECT_TRUE(state.animation.back().loop || states.GetState(state.nextState).IsHave("idle")) << name;
    }
}

}  // namespace
