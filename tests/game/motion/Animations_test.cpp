/*
 * Checks each animation by bringing it to a known moment and comparing the object with a value
 * worked out by hand. Animate builds a small scene from text, with the animation on the object
 * "it", and the tests then play, step or stop it and read that object through At and Its. Random
 * effects are checked against a copy of the shared generator, which must make the same draws in
 * the same order. Bolts adds a line between the scene's objects a and b.
 */
#include "client/game/motion/JMaterial_ColorAnimation.h"
#include "client/game/motion/JTrans_Rotation.h"
#include "client/game/motion/JUI_CanvasGroupAlphaAnimation.h"
#include "client/reserve/motion/CurveAnimations.h"
#include "client/reserve/motion/JLightningBolt.h"
#include "client/reserve/motion/LookAnimations.h"
#include "client/reserve/motion/UIAnimations.h"
#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/View.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/values/Strings.h"
#include "tests/game/motion/PlayableTest.h"
#include "tests/support/Allocations.h"
#include "tests/support/Seen.h"

using testing::ElementsAreArray;

namespace {

class Animations : public PlayableTest {
protected:
    /// "rise" is the curve t.
    template <class T = JTransNormalTime> Ref<T> Animate(const std::string& lines) {
        // Each "; " starts a new line of the component, so one string can set many fields, and a
        // field given twice takes the later value. The word "rise" is replaced wherever it stands.
        const std::string text = ReplaceAll(ReplaceAll(lines, "; ", "\n    "), "rise", "0 0 1 1 | 1 1 1 1");
        // The parent's quarter turn keeps local and world axes apart: b at local 0 0 4 lies at 4 0
        // 0 in the world.
        return Build<T>("parent\n  rotation = 0 90 0\n  a\n  b\n    position = 0 0 4\n  it : " + text);
    }
    template <class T> T& Its() const { return *At("it").GetComponent<T>(); }
};

TEST_F(Animations, PositionsLeaveTheirBaseAndNeverDrift) {
    // Both curves are at 0.5 when read. The first case gives y = 1 + 0.5 * 2 * 3 = 4. With world
    // axes, the 0.5 along the world's x falls on the local z because of the turned parent. In the
    // last case the given start wins over the zero position.
    const std::pair<std::string, Vector3> cases[] = {
        {"axisMultiply = 0 2 0; curveMultiply = 3", {1, 4, 1}},
        {"worldAxis = true", {1, 1.5f, 1.5f}},
        {"startFromLocalZeroPosition = true", {0.5f, 0.5f, 0}},
        {"startFromLocalZeroPosition = true; startFromLocalPosition = true; startFromLocalPositionV3 = 0 0 7",
         {0.5f, 0.5f, 7}},
    };
    for (const auto& [lines, position] : cases) {
        Animate(
            "JTrans_Position; position = 1 1 1; lateUpdate = true; positionCurveX.keys = rise; "
            "positionCurveY.keys = rise; " +
            lines)
            ->Play();
        Advance(0.5);
        EXPECT_THAT(At("it").LocalPosition(), LiesAt(position)) << lines;
    }
}

TEST_F(Animations, ARandomPositionDrawsXYZ) {
    Random same = Random::Shared() = Random(8);
    Animate("JTrans_PositionRandom; axisMultiplyMax = 1 2 3; positionCurveX.keys = 0 1; positionCurveZ.keys = 0 1")
        ->Play();
    // Braces evaluate from left to right, which fixes the order of the draws. The y is drawn too
    // although it has no curve; leaving it out would shift z.
    const Vector3 drawn{same.NextFloat(0, 1), same.NextFloat(0, 2), same.NextFloat(0, 3)};
    EXPECT_THAT(At("it").LocalPosition(), LiesAt(drawn.x, 0, drawn.z));
}

TEST_F(Animations, ARotationTurnsOnFromItsStartAndReadsItsFactorInSeconds) {
    Animate(
        "JTrans_Rotation; lateUpdate = true; duration = 0.5; rotationCurve.keys = rise; multiply = 2; "
        "useMultiplyCurve = true; multiplyCurve.keys = rise; startFromLocalRotation = true; localRotation = 60 0 0")
        ->Play();
    world.Step(0.25);  // half of two turns, times a quarter
    // The start turns forward to (0, -0.866, 0.5), and a quarter turn about y takes that to (0.5,
    // -0.866, 0). A factor read at the normalized time 0.5 would give half a turn instead.
    EXPECT_THAT(At("it").LocalRotation() * Vector3::kForward, LiesAt(0.5f, -0.866f, 0));
}

TEST_F(Animations, ScaleFieldOfViewAndFill) {
    Animate("JTrans_Scale; axis = 2 4 6; scaleCurve.keys = rise")->StopAt_NormalizedTime(0.5f);
    EXPECT_THAT(At("it").LocalScale(), LiesAt(1, 2, 3));
    Animate("JTrans_Scale; axis = 2 4 6; allAxisCurve = false; scaleCurveY.keys = rise")->StopAt_NormalizedTime(0.5f);
    // An axis without a curve keeps its full size: only y is halved, from 4 to 2.
    EXPECT_THAT(At("it").LocalScale(), LiesAt(2, 2, 6));
    Animate("Camera, JTrans_CameraFov; baseFov = 40; fovMultiplyCurve.keys = 0 1.5; multiply = 0.5")->Play();
    // The factor weakens the curve's distance from 1: 1 + (1.5 - 1) * 0.5 = 1.25, and 40 * 1.25 =
    // 50.
    EXPECT_EQ(Its<Camera>().fieldOfView, 50);
    const auto fill = Animate("JUI_FillAmountAnimation; fillAmountCurve.keys = rise; multiply = 3");
    fill->PlayAt_NormalizedTime(0.5f), fill->Stop();
    // The fill is not held to 1, and it stays as it was when stopped.
    EXPECT_EQ(Its<Image>().fill, 1.5f);
}

TEST_F(Animations, AnAnchorPositionStaysWithinItsEndsAndSwitchesItselfOff) {
    // The speed curve is 2t, so a quarter of the time covers half of the way. Later it passes 1,
    // where the position must stay at its target.
    const auto slide = Animate(
        "JTrans_AnchorPosition; startFromLocalPosition = 10 0; targetFromLocalPosition = 30 8; "
        "arriveDisable = true; useSpeedCurve = true; speedCurve.keys = 0 0 2 2 | 1 2 2 2");
    slide->PlayAt_NormalizedTime(0.25f);
    EXPECT_EQ(At("it").GetLayout().offset, (Vector2{20, 4}));
    Advance(1);
    EXPECT_EQ(At("it").GetLayout().offset, (Vector2{30, 8}));
    EXPECT_FALSE(slide->IsEnabled());
}

TEST_F(Animations, ARingWarpsTheAnglesOfItsCircles) {
    Animate("JRectTransformRotateZOrbitCircle; circleCount = 2; interAngle = 90")->StopAt_NormalizedTime(0.5f);
    std::vector<int> angles;
    for (const Ref<GameObject>& child : At("it").Children())
        angles.push_back(int(std::lround(child->LocalRotation().EulerAngles().z)));
    // The angles are mirrored about 0, as 304 is -56 and 270 is -90.
    EXPECT_THAT(angles, ElementsAreArray({304, 270, 0, 0, 56, 90}));
}

TEST_F(Animations, OpacityAndColourReturnToTheirStart) {
    const auto fade =
        Animate("JUI_CanvasGroupAlphaAnimation; start = 0.25; end = 0.75; curve.keys = 0 0 2 2 | 1 2 2 2");
    // The curve is 2t: at 0.25 it is halfway from 0.25 to 0.75, and at 0.9 its 1.8 is held to the
    // end. Each round first finds the start value, which shows that Stop has given it back.
    for (const auto& [t, alpha] : {std::pair{0.25f, 0.5f}, {0.9f, 0.75f}}) {
        EXPECT_EQ(Its<CanvasGroup>().alpha, 0.25f);
        fade->PlayAt_NormalizedTime(t);
        EXPECT_EQ(Its<CanvasGroup>().alpha, alpha);
        fade->Stop();
    }
    const auto blush = Animate("Label, JUI_ColorAnimation; start = 1 0 0; end = 0 0 1 0");
    EXPECT_EQ(Its<Label>().color, (Color{1, 0, 0}));
    blush->PlayAt_NormalizedTime(0.5f);
    EXPECT_EQ(Its<Label>().color, (Color{0.5f, 0, 0.5f, 0.5f}));
    blush->Stop();
    EXPECT_EQ(Its<Label>().color, (Color{1, 0, 0}));
}

TEST_F(Animations, DistancesFadeBetweenTheirEnds) {
    // The distance is 4 throughout, and the share is (4 - start) / (end - start), held between 0
    // and 1; 3 to 7 gives 0.25. A range without width or with its ends reversed works as a step: 0
    // up to start, 1 beyond it.
    const struct {
        float start, end, share;
    } cases[] = {{5, 9, 0}, {4, 8, 0}, {3, 7, 0.25f}, {0, 4, 1}, {1, 2, 1}, {4, 4, 0}, {5, 3, 0}, {3, 1, 1}};
    const auto fade = Make<JUI_CanvasGroupAlphaByDistance>();
    const auto tint = Make<JUI_GraphicColorByDistance>();
    const auto group = Make<CanvasGroup>();
    const auto image = Make<Image>();
    group->Object().SetPosition({0, 4, 0});
    fade->Play(), tint->Play();
    for (const auto& [start, end, share] : cases) {
        const DistanceRange range{group->Object(), start, end};
        fade->canvasGroupInfo_List = {{range, group, 1, 0}};
        tint->graphicInfo_List = {{range, image, {0, 0, 0}, {1, 0, 0}}};
        Step();
        EXPECT_EQ(group->alpha, 1 - share) << start << " to " << end;
        EXPECT_EQ(image->color.r, share);
    }
}

class Bolts : public Animations {
protected:
    void Strike(const std::string& lines) {
        Animate<JLightningBolt>("JLightningBolt; startTransform = a; endTransform = b; lateUpdate = true; " + lines)
            ->Play();
    }
};

TEST_F(Bolts, ReachFromEndToEndAndZigZagInTheOrderOfTheirDraws) {
    Random same = Random::Shared() = Random(2);
    Strike("lineRendererSegmentCount = 2; randomRangeCurve.keys = 0 0 | 0.2 0.5 | 0.8 0.5 | 1 0; endOffset = 0 3 0");
    const std::vector<Vector3> points = Its<Cord>().points;
    ASSERT_EQ(points.size(), 3);
    // Two draws come before those of the middle point and have to be skipped in the copy.
    same.NextFloat(), same.NextFloat();
    // The way to b with its offset is 4 across and 3 up, thus 5 long, and the curve's 0.5 makes
    // the sideways range 2.5. Along the bolt z runs from 0 to 1. The draws are z, x, y; separate
    // declarations keep that order, which the arguments of one call would not.
    const float z = 0.5f + same.NextFloat(-0.25f, 0.25f), x = same.NextFloat(-2.5f, 2.5f);
    EXPECT_THAT(points[1], LiesAt(x, same.NextFloat(-2.5f, 2.5f), z));
    EXPECT_THAT(At("it").ToWorld(points[0]), LiesAt(0, 0, 0));
    EXPECT_THAT(At("it").ToWorld(points[2]), LiesAt(4, 3, 0));
    // A shape stands for these two frames and is drawn anew in the next one.
    Step(2);
    EXPECT_EQ(Its<Cord>().points, points);
    Step();
    EXPECT_NE(Its<Cord>().points, points);
    // The ten frames include new shapes, so these too must do without fresh memory.
    EXPECT_EQ(CountAllocations([&] { Step(10); }), 0);

    // With both ends in one place, two points remain and the length is kept just above zero.
    Strike("endTransform = a");
    EXPECT_EQ(Its<Cord>().points.size(), 2);
    EXPECT_FLOAT_EQ(At("it").LocalScale().z, 0.0001f);
}

TEST_F(Bolts, StepThroughTheirTiles) {
    // Tiles are counted along the rows. PingPong turns round without showing tile 3 or 0 twice,
    // and a single tile never moves.
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"textureAnimationMode = PingPong", {0, 1, 2, 3, 2, 1, 0, 1, 2}},
        {"textureAnimationMode = Loop", {0, 1, 2, 3, 0, 1}},
        {"textureAnimationMode = None", {0, 0, 0}},
        {"textureRows = 1; textureColumns = 1", {0, 0, 0, 0, 0}},
    };
    for (const auto& [lines, tiles] : cases) {
        Strike("textureRows = 2; textureColumns = 2; textureAnimationUpdateInterval = 0.25; " + lines);
        for (const int tile : tiles) {
            // Of two columns and two rows each tile covers half: tile 3 is column 1, row 1, at
            // offset (0.5, 0.5).
            EXPECT_EQ(Its<Cord>().textureOffset, (Vector2{float(tile % 2), float(tile >> 1)} / 2)) << lines;
            world.Step(0.25);
        }
    }
}

TEST_F(Bolts, ScrollByTheSecondsOfTheirCycle) {
    // After 0.625 seconds the second cycle of 0.5 is 0.125 seconds old. The offset is those
    // seconds, not their share 0.25 of the cycle: 0.125 when inverse, else 1 - 0.125 = 0.875.
    for (const auto& [isInverse, x] : {std::pair{"false", 0.875f}, {"true", 0.125f}}) {
        Strike("useXOffsetAnimation = true; xOffsetAnimationDuration = 0.5; xOffsetAnimationInverseDirection = " +
               std::string(isInverse));
        world.Step(0.625);
        EXPECT_EQ(Its<Cord>().textureOffset.x, x);
    }
}

TEST_F(Animations, AHitTintsAndFlashesAndGivesTheOwnLookBack) {
    constexpr Color kGreen{0, 1, 0}, kFrozen{0, 0, 1};
    const auto hit = Animate<JMaterial_ColorAnimation>("Figure, JMaterial_ColorAnimation; lateUpdate = true");
    Figure& figure = Its<Figure>();
    figure.color = kGreen;
    // The entry that asks for a colour called "flash" and the one without a figure must be passed
    // over without disturbing the others.
    hit->materialColorInfo_List = {
        {{figure, "color"}, {1, 0, 0}, {0, 0, 0}}, {{figure, "flash"}}, {{nullptr, "color"}}};
    // Two entries drive the same value and the later one wins: halfway from 1 to 0.5 is 0.75, not
    // 9.
    hit->materialFloatInfo_List = {{{figure, "flash"}, 9, 9}, {{figure, "flash"}, 1, 0.5f}};
    for (const Color own : {kGreen, kFrozen}) {
        hit->Play();
        EXPECT_EQ(figure.color, (Color{1, 0, 0}));
        // Something else recolours the figure during the hit. The end must give back this newer
        // colour, not the one from before the hit.
        if (own == kFrozen) figure.color = kFrozen;
        world.Step(0.5);
        EXPECT_EQ(figure.color, (Color{0.5f, 0, 0}));
        EXPECT_EQ(figure.flash, 0.75f);
        world.Step(0.5);
        EXPECT_EQ(figure.color, own);
        EXPECT_EQ(figure.flash, 0);
        EXPECT_FALSE(hit->IsPlaying());
    }
}

TEST_F(Animations, APictureScrollsWhileItPlays) {
    const auto scroll =
        Animate<JPlayableMono>("Sprite, JMaterial_UVAnimation; scrollXSpeed = 0.75; scrollYSpeed = -0.75");
    // Time before Play must not count.
    world.Step(1);
    scroll->Play();
    world.Step(1), world.Step(1);
    // Two seconds at 0.75 make 1.5, of which the whole turn is dropped; the negative side keeps
    // its sign.
    EXPECT_EQ(Its<Sprite>().textureOffset, (Vector2{0.5f, -0.5f}));
}

TEST_F(Animations, ParticlesArePulledAndSeenThere) {
    Content::Put("pictures/fx/dot.svg", PlainPicture(10, 10, "#fff"));
    Content::Put("fx/effects.txt", "effect pair\ndot life 9 9 from 80 0 0 size 10\ndot life 9 9 from 0 80 0 size 10");
    MakeFrontCamera();
    // A quarter second at speed 2 gives 0.5. Linear goes that share of the way from (4, 0, 0) to
    // the magnet at (0, 4, 0). Spherical does so along the arc, at 4 * 0.7071 = 2.8284. Move goes
    // 0.5 units straight ahead, which is 0.3536 on each axis.
    const std::pair<std::string, Vector3> cases[] = {{"Linear", {2, 2, 0}},
                                                     {"Spherical", {2.8284f, 2.8284f, 0}},
                                                     {"Self", {2.8284f, -2.8284f, 0}},
                                                     {"Move", {3.6464f, 0.3536f, 0}}};
    for (const auto& [type, first] : cases) {
        SCOPED_TRACE(type);
        Destroy(scene);
        const auto effect = Build<Effect>(
            "JParticleAttractor\n  effect = pair\n  JParticleAttractor.speed = 2\n  magnet\n"
            "    position = 0 4 0\n  target = magnet\n  moveType = " +
            type);
        world.Step(0.25);
        std::vector<Vector3> places;
        effect->ReadParticles(places);
        EXPECT_THAT(places.at(0), LiesAt(first));
    }
    // The scene of the last case, Move, is still standing, so this is where its particles are
    // drawn.
    EXPECT_THAT(SeenArea(), IsAbout(635, 348, 83, 87));
}

}  // namespace
