/*
 * Checks how an animation player moves through states and their clips, how it changes the figure
 * that is drawn, and how the head of a trail turns. Player() builds a player and hooks into both
 * state events, which write "+name" and "-name" into story, so that the order of a change can be
 * read as text. The first "idle" begins before the hooks are in place and leaves no "+" there.
 */
#include "client/battle/animation/QVSpineAnimationBasic.h"

#include "client/reserve/battle/TrailHeadDirection.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"
#include "tests/Game.h"

/// Writes down the states that begin and end, and the clips between.
class FighterStatesTest : public GameTest {
protected:
    FighterStatesTest() {
        Content::Put("clips/acts.txt",
                     "clip idle 1 loop\nclip attack 0.5\nclip skill_appear 0.5\nclip skill_idle 0.5\n"
                     "clip skill_disappear 0.5\nclip groggy 1 loop");
    }

    QVSpineAnimationBasic& Player(const char* lines = "") {
        const auto player = BuildObject(std::string("QVSpineAnimationBasic : Animator\n  clips = acts\n") + lines)
                                ->GetComponent<QVSpineAnimationBasic>();
        const auto note = [this](const char* sign) {
            return [this, sign](std::string_view state) { story += sign + std::string(state) + " "; };
        };
        player->onBeginState.Add(player.Get(), note("+"));
        player->onFinishState.Add(player.Get(), note("-"));
        return *player;
    }

    std::string story;
};

TEST_F(FighterStatesTest, AStateHandsOverWhenItsClipsHavePlayed) {
    QVSpineAnimationBasic& player = Player();
    EXPECT_TRUE(player.IsPlayingState("idle"));
    player.Play("attack");
    Advance(0.4);
    // An unknown state is ignored: the running clip goes on and no event is raised.
    player.Play("nonsense");
    EXPECT_TRUE(player.IsPlayingAnimation("attack"));
    Advance(0.2);
    // The exchange also empties the story, so the second half starts afresh.
    EXPECT_EQ(std::exchange(story, {}), "-idle +attack -attack +idle ");

    player.Play("skill");
    // Clips of 0.5 s are checked in their middle, at 0.25, 0.75, 1.25 and 1.75 s. A step from clip
    // to clip within the state raises no event.
    for (const char* clip : {"skill_appear", "skill_idle", "skill_disappear", "idle"}) {
        Advance(0.25);
        EXPECT_TRUE(player.IsPlayingAnimation(clip)) << clip;
        Advance(0.25);
    }
    EXPECT_EQ(story, "-idle +skill -skill +idle ");
}

TEST_F(FighterStatesTest, ALoopHandsOverAfterItsTimeAndOnlyTheFirstClipHasTheAnimatorsSpeed) {
    // The loop lasts 2 to 3 s. That it still runs at 1.9 shows that speed 2 does not cut this time
    // to between 1 and 1.5 s; at 3.1 even the longest loop is over.
    QVSpineAnimationBasic& player = Player("  stateMachinData.stateInfo = rage: idle loop 2..3, attack");
    player.SetAnimationSpeed(2);
    player.Play("rage");
    Advance(1.9);
    EXPECT_TRUE(player.IsPlayingAnimation("idle"));
    Advance(1.2);
    EXPECT_FALSE(player.IsPlayingAnimation("idle"));
}

TEST_F(FighterStatesTest, AFigureOnACanvasMovesOnWhileTheGameStandsStill) {
    const auto player =
        BuildObject("QVSpineAnimationGraphic : Animator\n  clips = acts")->GetComponent<QVSpineAnimationBasic>();
    player->Play("attack");
    // The player on a canvas does not follow the speed of the game, so its clip of 0.5 s ends
    // within 0.6 s even at speed 0.
    Time::SetSpeed(0);
    Advance(0.6);
    EXPECT_TRUE(player->IsPlayingState("idle"));
}

TEST_F(FighterStatesTest, AFigureIsDrawnAsAnotherUntilItIsReset) {
    const Ref<GameObject> object = BuildObject("QVSpineAnimationBasic : Figure\n  figure = slime-water");
    QVSpineAnimationBasic& player = *object->GetComponent<QVSpineAnimationBasic>();
    // A reference, so each check reads what is drawn at that moment.
    const std::string& drawn = object->GetComponent<Figure>()->figure;
    player.ChangeMaterial("bat-night", "slime-fire");
    EXPECT_EQ(drawn, "slime-water");
    player.ChangeMaterial("slime-water", "slime-fire");
    // One name alone replaces whatever is drawn, whereas the pair in the first call changed
    // nothing. The reset goes back to the figure that the object was built with.
    player.ChangeMaterial("bat-night");
    EXPECT_EQ(drawn, "bat-night");
    player.ResetMaterial();
    EXPECT_EQ(drawn, "slime-water");
}

TEST_F(FighterStatesTest, TheHeadOfATrailLooksWhereItFlies) {
    const Ref<TrailHeadDirection> head = Make<TrailHeadDirection>();
    Step();
    head->Object().SetPosition({3, 3, 0});
    Step();
    EXPECT_NEAR(head->Object().Rotation().EulerAngles().z, 45, 0.01);
    // A move of 0.005 is too short to count as flight. If it did, the head would turn to 180
    // degrees, since it leads straight back along x.
    head->Object().SetPosition({2.995f, 3, 0});
    Step();
    EXPECT_NEAR(head->Object().Rotation().EulerAngles().z, 45, 0.01);
}
