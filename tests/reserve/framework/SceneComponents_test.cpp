/*
 * Exercises scene components by building each from a short text layout, stepping a simulated clock
 * and comparing positions, colours, clips and visibility with values worked out by hand.
 * Sequences, trigger groups and tweens are read at chosen moments of their run. Splines and grids
 * are instead changed and then rebuilt, the former by a step and the latter by an explicit
 * Refresh. World and canvas positions meet in the label and pick-up tests, where one world unit
 * covers 20 canvas units and the world's origin falls on (640, 360).
 */
#include <cmath>

#include "client/reserve/framework/CompGUICircleGridLineRenderer.h"
#include "client/reserve/framework/CompWorldPositionToCanvas.h"
#include "client/reserve/framework/JAnimatorTrigger.h"
#include "client/reserve/framework/JCatmullSpline.h"
#include "client/reserve/framework/JFPSOnGUI.h"
#include "client/reserve/framework/SetActiveGameObject.h"
#include "client/reserve/framework/TweenCamera.h"
#include "client/ui/framework/scene/CompGUILinearGridLineRenderer.h"
#include "engine/Figure.h"
#include "engine/Widgets.h"
#include "engine/draw/Draw.h"
#include "tests/game/motion/PlayableTest.h"
#include "tests/support/Seen.h"

namespace {

class SceneComponents : public PlayableTest {
protected:
    // The extra lines follow the two spaces that end the layout, so the first needs no indentation
    // of its own while later ones must bring two spaces.
    Ref<SetActiveGameObject> Sequence(const std::string& lines) {
        return Build<SetActiveGameObject>(R"(
SetActiveGameObject
  a
  b
  c
  i_SetActiveObjectInfo_List x3
  i_SetActiveObjectInfo_List.go = a | b | c
  i_SetActiveObjectInfo_List.delay = 0 | 0 | 0.5
  i_SetActiveObjectInfo_List.duration = 0 | 1 | 0
  i_SetActiveObjectInfo_List.setActiveTrueOrFalseOnDurationDone = false | false | true
  )" + lines);
    }
    // The whole time goes by in a single world step, and the names of the active objects are
    // joined in the order a, b, c.
    std::string ShownAfter(double seconds) {
        world.Step(seconds);
        std::string names;
        for (const char* name : {"a", "b", "c"}) names += At(name).IsActive() ? name : "";
        return names;
    }
};

TEST_F(SceneComponents, ASequenceSwitchesItsObjectsInTurn) {
    Sequence("ignoreTimeScale = true\n  deactiveAll_OnFinish = true");
    // With time stopped, the sequence can move on only because it ignores the time scale.
    Time::SetSpeed(0);
    // The steps add up to 0.75, 1, 1.25 and 1.5 seconds. Object b leaves at 1 when its duration
    // ends, and only then does the delay of c begin, so c appears at 1 + 0.5 = 1.5. Object a has a
    // duration of 0 and stays, though its entry says false. The last step, of no length, finishes
    // the sequence and hides everything.
    for (const auto& [seconds, shown] : {std::pair{0.75, "ab"}, {0.25, "a"}, {0.25, "a"}, {0.25, "ac"}, {0, ""}})
        EXPECT_EQ(ShownAfter(seconds), shown);
}

TEST_F(SceneComponents, ASequencePlaysOnlyWhatIsChosen) {
    const auto sequence = Sequence("isAutoPlay = false");
    EXPECT_EQ(ShownAfter(1), "");
    // Playing entry 2 alone skips the time of the others: c waits just its own 0.5 seconds, and a
    // and b never show.
    sequence->PlayOnly(std::array{2});
    EXPECT_EQ(ShownAfter(0.25), "");
    EXPECT_EQ(ShownAfter(0.25), "c");
}

TEST_F(SceneComponents, AGroupStaggersItsTriggers) {
    const auto group = Build<JAnimatorTriggerGroup>(R"(
rows
  early : JAnimatorTriggerGroup
    delay = 0.25
    interval = 0.5
    row : JAnimatorTrigger x3
      stateName = pop
      inactiveBeforePlay = true
  late : JAnimatorTriggerGroup
    delay = 7)");
    const auto triggers = scene->GetComponentsInChildren<JAnimatorTrigger>();
    // The rows of the early group start at 0.25, 0.75 and 1.25 seconds. At 0.8 the second has
    // begun and the third is still transparent, with no clip.
    Advance(0.8);
    EXPECT_EQ(triggers[1]->GetComponent<Animator>()->Clip(), "pop");
    EXPECT_EQ(triggers[1]->GetComponent<CanvasGroup>()->alpha, 1);
    EXPECT_EQ(triggers[2]->GetComponent<Animator>()->Clip(), "");
    EXPECT_EQ(triggers[2]->GetComponent<CanvasGroup>()->alpha, 0);

    triggers[0]->Object().SetParent(At("late"));
    // Delays are dealt out again from the present parents. The moved row takes the late group's 7,
    // and the former third row is now second in its group, at 0.25 + 1 = 1.25.
    group->SetInterval(1);
    EXPECT_EQ(triggers[0]->delay, 7);
    EXPECT_EQ(triggers[2]->delay, 1.25f);
}

TEST_F(SceneComponents, ALabelStaysOverItsTargets) {
    MakeFrontCamera();
    const auto label = Build<CompWorldPositionToCanvas>(R"(
field
  feet
    position = 2 0 0
  head
    position = 9 3 0
  screen : Canvas
    sign : CompWorldPositionToCanvas
      i_Offset = 0 1.5 0
      plain : Label
      glowADD : Label
      i_Title_Text = plain | glowADD)");
    label->Init(At("head"), {});
    Step();
    // The head at (9, 3) raised by the layout's offset of 1.5 gives (9, 4.5), hence 640 + 9 * 20 =
    // 820 and 360 + 4.5 * 20 = 450.
    EXPECT_THAT(At("sign").Position(), LiesAt(820, 450, 0));
    // With two targets, x comes from the first and y from the second. The offset passed here
    // replaces the one in the layout: (2 + 1, 3) becomes (700, 420).
    label->Init(At("feet"), At("head"), {1, 0, 0});
    Step();
    EXPECT_THAT(At("sign").Position(), LiesAt(700, 420, 0));

    label->Set_TitleText("12"), label->Set_TitleColor({1, 0, 0});
    EXPECT_EQ(label->i_Title_Text[0]->text, "12");
    // The text reaches the plain label, but the colour does not: its green stays 1 while that of
    // glowADD drops to 0.
    EXPECT_EQ(label->i_Title_Text[0]->color.g, 1);
    EXPECT_EQ(label->i_Title_Text[1]->color.g, 0);
}

TEST_F(SceneComponents, APickUpFliesToItsIconAndTellsOnce) {
    const auto coin = Build<CompTween_WorldPositon_Canvas>(R"(
field
  coin : CompTween_WorldPositon_Canvas
    i_Speed = 10
    i_PosXCurve.keys = 0 0 | 0.5 1 | 1 0
  screen : Canvas
    purse
      offset = 60 80)");
    int arrivals = 0;
    coin->Init(At("purse"), MakeFrontCamera(), {coin, [&] { ++arrivals; }}, true);
    world.Step(0.25);
    // The purse lies at (3, 4) in the world, 5 units away, so a speed of 10 needs half a second.
    // Halfway the straight line would give (1.5, 2), and the curve's peak of 1 moves x to 0.5.
    EXPECT_THAT(At("coin").Position(), LiesAt(0.5f, 2, 0));
    EXPECT_EQ(arrivals, 0);
    // The icon moves 20 canvas units, one world unit, in mid-flight. The coin must end at (4, 4),
    // not where the purse was when it started.
    At("purse").SetLocalPosition({20, 0, 0});
    Advance(1);
    EXPECT_THAT(At("coin").Position(), LiesAt(4, 4, 0));
    EXPECT_EQ(arrivals, 1);
}

TEST_F(SceneComponents, ACameraTravelsAndLooksAtSomethingOnTheWay) {
    const auto tween = Build<TweenCamera>(R"(
TweenCamera
  i_SourceCamera.fieldOfView = 20
  i_TargetCamera
    fieldOfView = 60
    position = 0 0 10
  i_WorldYCurve.keys = 0 7
  i_FovOffset.keys = 0 1 | 1 1
  i_FovOffsetMultiply = 2
  statue
    position = 1000000 0 0
  i_LookTarget = statue
  i_IsLookTarget = true)");
    // As children of the moving camera, the target and the statue would travel with it and the
    // goal would run away.
    for (const Ref<GameObject>& child : scene->Children()) child->SetParent(nullptr);
    tween->Play(5);
    EXPECT_EQ(tween->GetComponent<Camera>()->layers, 5);
    const struct {
        double seconds;
        // The steps reach 0.1, 0.5, 0.85 and the end of the way. At 0.1 the angle is 20 + 0.1 * 40
        // plus an offset of 1 * 2, which is 26; at the end the offset is gone and 60 remains. The
        // statue is so far off that it lies at a yaw of 90 from everywhere on the path. The camera
        // is halfway turned to it at 0.1, fully at 0.5, and halfway back at 0.85.
        float z, fieldOfView, yaw;
    } stops[] = {{0.1, 1, 26, 45}, {0.4, 5, 42, 90}, {0.35, 8.5f, 56, 45}, {0.2, 10, 60, 0}};
    for (const auto& [seconds, z, fieldOfView, yaw] : stops) {
        world.Step(seconds);
        EXPECT_THAT(scene->Position(), LiesAt(0, 0, z));
        EXPECT_NEAR(tween->GetComponent<Camera>()->fieldOfView, fieldOfView, 1e-3);
        // The remainder makes a yaw just below 360 count as one just below 0.
        EXPECT_NEAR(std::remainder(scene->Rotation().EulerAngles().y - yaw, 360), 0, 0.01);
    }
    EXPECT_FALSE(tween->IsPlaying());
}

TEST_F(SceneComponents, AWiderScreenGetsASmallerAngle) {
    Draw::Open(1440, 720);
    // The angle shrinks in proportion to the aspect ratio: 40 * (16 / 9) / 2 = 35.556.
    EXPECT_NEAR(Build<Camera>("JCamera_Fov_ByAspectRatio\n  i_Fov_in_16_9 = 40")->fieldOfView, 35.556, 1e-3);
}

TEST_F(SceneComponents, ALookTurnsByItsDamping) {
    const auto look = Make<TransformLookAtSmooth>();
    look->target = GameObject::Create("target");
    look->target->SetPosition({5, 0, 0});
    world.Step(0.05);
    // After 0.05 seconds the look has made three tenths of its quarter turn, 27 of 90 degrees;
    // without smoothing one step completes it.
    EXPECT_NEAR(look->Object().Rotation().EulerAngles().y, 27, 0.01);
    look->smooth = false;
    Step();
    EXPECT_THAT(look->Object().Forward(), LiesAt(1, 0, 0));
}

TEST_F(SceneComponents, ACatmullSplinePassesThroughItsPoints) {
    const auto spline = Build<JCatmullSpline>(
        "JCatmullSpline\n  i_ControlPoint_TrList x3\n  i_ControlPoint_TrList.position = 0 0 0 | 10 10 0 | 20 0 0");
    // This is a reference, so the later checks see the list as the spline refills it.
    const std::vector<Vector3>& points = spline->io_BetweenPoint_List;
    Step();
    // Two stretches of five steps each, plus the last point, make 11.
    ASSERT_EQ(points.size(), 11);
    // At 0.4 the four points weigh -0.072, 0.696, 0.424 and -0.048.
    EXPECT_THAT(points[2], LiesAt(3.28f, 4.24f, 0));
    // Beyond an end of the open curve the end point stands in for the lacking neighbour. Here x is
    // -0.072 * 0 + 0.696 * 10 + 0.424 * 20 - 0.048 * 20 = 14.48.
    EXPECT_THAT(points[7], LiesAt(14.48f, 6.96f, 0));
    EXPECT_THAT(points[10], LiesAt(20, 0, 0));

    // Slot 5 belongs to the middle control point, where the second stretch starts, so the bead
    // must follow when that point is moved.
    const Ref<GameObject> bead = spline->i_ToBeMovedTransforms_ToBetweenPoints.at(5) = GameObject::Create("bead");
    spline->i_ControlPoint_TrList[1]->SetPosition({10, 20, 0});
    Step();
    EXPECT_THAT(bead->Position(), LiesAt(10, 20, 0));

    spline->i_IsLooping = true;
    Step();
    // Switching the loop on does not rebuild the points by itself; moving a control point does.
    EXPECT_EQ(points.size(), 11);
    spline->i_ControlPoint_TrList[1]->SetPosition({10, 10, 0});
    Step();
    // Index 12 lies at 0.4 of the closing stretch from the third point to the first, with the
    // second as neighbour on both sides: y is (-0.072 - 0.048) * 10 = -1.2.
    EXPECT_THAT(points.at(12), LiesAt(12.72f, -1.2f, 0));
}

TEST_F(SceneComponents, TheFrameRateIsAveragedAndColoured) {
    const auto meter = Build<JFPSOnGUI>("screen : Canvas\n  JFPSOnGUI");
    const struct {
        double frame;
        std::string text;
        Color color;
    } cases[] = {
        {0.02, "50.0 FPS", {0, 1, 0}}, {0.08, "12.5 FPS", {1, 0, 0}}, {0.125, "8.0 FPS", Color::Hex(0xffeb04)}};
    for (const auto& [frame, text, color] : cases) {
        // Thirty frames last at least 0.6 seconds, long enough for the frames of the previous case
        // to drop out of the average.
        for (int i = 0; i < 30; ++i) world.Step(frame);
        EXPECT_EQ(meter->ShownText(), text);
        EXPECT_EQ(meter->WindowColor(), color);
    }
}

TEST_F(SceneComponents, GridLinesFanOut) {
    const auto grid = Build<GridLineRenderer>(
        "screen : Canvas\n  CompGUICircleGridLineRenderer\n    sectorCount = 4\n    angleMax = 180\n    lineWidth = 2");
    // These references turn false once their objects are destroyed, which shows which lines a
    // Refresh keeps.
    const Ref<Image> third = grid->Lines()[2], fourth = grid->Lines()[3];
    grid->sectorCount = 2;
    grid->disableEndLine = true;
    grid->Refresh();
    Step(2);
    // Two sectors are bounded by three lines, so the fourth is destroyed. The third still exists,
    // but as the disabled end line it is not drawn.
    EXPECT_TRUE(third && !fourth);
    EXPECT_THAT(SeenArea(), IsAbout(590, 359, 51, 51));  // down, and to the left
    grid->sectorCount = 0;
    grid->Refresh();
    Step();
    EXPECT_EQ(grid->Object().ChildCount(), 0);
}

TEST_F(SceneComponents, GridLinesSpanTheirRectangle) {
    const auto grid = Build<CompGUILinearGridLineRenderer>(
        "screen : Canvas\n  CompGUILinearGridLineRenderer\n    size = 100 40\n    sectorCount = 4\n"
        "    lineWidth = 2\n    lineLengthOffset = 6");
    EXPECT_EQ(Canvas::RectOf(grid->Lines()[1]->Object()), (Rect{614, 337, 2, 46}));
    grid->axis = CompGUILinearGridLineRenderer::Axis::Vertical;
    grid->Refresh();
    // Now the lines are stacked over the height of 40, and the last is centred on its edge at 380.
    EXPECT_EQ(Canvas::RectOf(grid->Lines()[4]->Object()), (Rect{587, 379, 106, 2}));
    grid->Clear();
    // Clear also resets the sector count; as neither number can be negative, a sum of 0 proves
    // both.
    EXPECT_EQ(grid->Object().ChildCount() + grid->sectorCount, 0);
}

}  // namespace
