/*
 * Checks the movers that run on a clock: the bare timing, flights between two points and rides
 * along a Bezier shape. Elapsed time over the duration gives a share, the share gives a place on
 * the way, and offsets, blends and rotation are laid over that. Going past the end brings the
 * arrival, or the next cycle of a loop. The timing tests read the shares that NotedRun records,
 * while the others build a scene and compare where the moved object stands.
 */
#include <fmt/format.h>

#include "client/game/motion/JSplineBezier.h"
#include "client/game/motion/JTrans_JSplineBezier.h"
#include "client/reserve/motion/JTrans_Cruise.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "tests/game/motion/PlayableTest.h"
#include "tests/support/Allocations.h"

using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

namespace {

/// Notes what it is told.
class NotedRun : public JTransNormalTime {
public:
    // The shares of the duration in the order they come; Play itself shows the first, before a
    // step is made.
    std::vector<float> shown;
    int arrivals = 0;

private:
    void DoUpdate_Main(float t) override { shown.push_back(t); }
    void OnArrive() override { ++arrivals; }

    FIELDS(NotedRun);
};
COMPONENT(NotedRun);

class TimedRun : public PlayableTest {
protected:
    // In the late phase a step shows its own time. The regular phase would lag by one frame and
    // shift the expected shares.
    TimedRun() { run->lateUpdate = true, run->duration = 2; }

    float After(double seconds) { return world.Step(seconds), run->shown.back(); }

    Ref<NotedRun> run = Make<NotedRun>();
};

TEST_F(TimedRun, ArrivesOnceItsEndHasPassed) {
    run->onArrive = {run, [this] { run->shown.push_back(-1); }};
    run->Play();
    // At 2.0 s the time equals the duration, which shows 1 but is no arrival yet. The third step
    // goes past it: the handler notes -1, then the last 1 is shown. The fourth step finds the run
    // over and adds nothing.
    for (const double seconds : {0.5, 1.5, 0.25, 0.25}) world.Step(seconds);
    EXPECT_THAT(run->shown, ElementsAre(0, 0.25, 1, -1, 1));
    EXPECT_EQ(run->arrivals, 1);
    EXPECT_FALSE(run->IsPlaying());
}

TEST_F(TimedRun, ARunThatIsBegunAtTheArrivalKeepsNothingOfTheLast) {
    run->onArrive = {run, [this] { run->PlayAt_NormalizedTime(0.5); }};
    run->Play();
    // The run begun in the handler replaces the old one: neither the half second of overshoot nor
    // a closing 1 may follow. With a duration of 4, the next second then adds 0.25.
    EXPECT_EQ(After(2.5), 0.5);
    run->duration = 4;
    EXPECT_EQ(After(1), 0.75);
    EXPECT_EQ(run->arrivals, 1);
}

TEST_F(TimedRun, SeesTheClockOfTheFrameBeforeInTheRegularPhase) {
    run->lateUpdate = false;
    run->Play();
    EXPECT_EQ(After(0.5), 0);
    EXPECT_EQ(After(1), 0.25);
}

TEST_F(TimedRun, ALoopCatchesUpOneCycleAnUpdate) {
    run->loop = true;
    run->Play();
    // 2.5 s less one cycle is 0.5 s, shown as 0.25. Adding 4.5 gives 5 s, but an update takes off
    // only one cycle of 2, so 3 s shows as 1.5, above 1. The step of 0 takes off the next cycle
    // and shows 0.5.
    for (const double seconds : {2.5, 4.5, 0., 0.}) world.Step(seconds);
    EXPECT_THAT(run->shown, ElementsAre(0, 0.25, 1.5, 0.5, 0.5));
    EXPECT_EQ(run->arrivals, 3);
}

TEST_F(TimedRun, KeepsItsPositionThroughTagsPausesAndNewDurations) {
    run->Play();
    // Tags are counted: two adds and one removal leave the run paused, and removing a tag that was
    // not added changes nothing.
    run->AddPauseTag("stun"), run->AddPauseTag("stun"), run->RemovePauseTag("stun"), run->RemovePauseTag("other");
    EXPECT_EQ(After(1), 0);
    run->RemovePauseTag("stun");
    EXPECT_EQ(After(1), 0.5);
    // A new duration keeps the share and not the seconds: 0.5 + 0.5 / 4 = 0.625. The same holds
    // for a change during the pause: 0.625 + 1 / 8 = 0.75.
    run->duration = 4;
    EXPECT_EQ(After(0.5), 0.625);
    run->Pause();
    EXPECT_EQ(After(3), 0.625);
    run->duration = 8;
    run->Resume();
    EXPECT_EQ(After(1), 0.75);
    run->MoveToTime(3.25);
    EXPECT_EQ(After(1), 0.375);
}

TEST_F(TimedRun, BeginsAndStopsWhereItIsTold) {
    // A start beyond the end is clamped to 1, while a stop at 1 shows the beginning, 0. Each call
    // shows its place at once, and the step after a stop adds nothing.
    run->PlayAt_NormalizedTime(1.5);
    run->PlayAt_TimeOffset(0.5);
    run->duration = 4;
    run->StopAt_NormalizedTime(0.5);
    run->StopAt_NormalizedTime(1);
    Step();
    EXPECT_THAT(run->shown, ElementsAre(1, 0.25, 0.5, 0));

    Random::Shared() = Random(5);
    run->playAtRandomTime = true;
    run->Play();
    EXPECT_FLOAT_EQ(run->shown.back(), Random(5).NextFloat());

    run->useSpeedCurve = true;
    run->StopAt_NormalizedTime(0.25);
    EXPECT_EQ(run->CurrentNormalizedPosition(), 0.15625);  // 3t² - 2t³
}

TEST_F(TimedRun, WithoutADurationItIsOverAtOnce) {
    run->duration = 0;
    run->Play();
    EXPECT_THAT(run->shown, ElementsAre(1));
    EXPECT_FALSE(run->IsPlaying());
}

TEST_F(TimedRun, LocksManualUpdatesAndTheRealClock) {
    run->isLockUpdate = true;
    run->Play();
    world.Step(1);
    EXPECT_EQ(run->CurrentTime(), 0);

    // The locked second does not count. At speed 0 the real clock still gives 1 s of 2, but in
    // manual mode the 0.5 is shown only when ManualUpdate is called, even after Stop.
    run->isLockUpdate = false, run->useManualUpdate = run->unscaledTime = true;
    Time::SetSpeed(0);
    world.Step(1);
    run->Stop();
    EXPECT_THAT(run->shown, ElementsAre(0));
    run->ManualUpdate();
    EXPECT_THAT(run->shown, ElementsAre(0, 0.5));
}

TEST_F(TimedRun, EnablingStopsOrStartsIt) {
    // Without any flag, hiding ends the run; dontStopOnEnable carries it through, playOnEnable
    // begins it again, and dontUsePlayOnEnable overrules that. Hiding also drops the pause tag, or
    // the time of a run that plays could not reach 0.5. CurrentTime moves on even when stopped, so
    // only IsPlaying tells the cases apart.
    const struct {
        bool playsOn, isForbidden, goesOn, plays;
    } cases[] = {{false, false, false, false},
                 {false, false, true, true},
                 {true, false, false, true},
                 {true, true, false, false}};
    for (const auto& [playsOn, isForbidden, goesOn, plays] : cases) {
        run->playOnEnable = playsOn, run->dontUsePlayOnEnable = isForbidden, run->dontStopOnEnable = goesOn;
        run->Play();
        Step();
        run->AddPauseTag("stun");
        run->SetEnabled(false), run->SetEnabled(true);
        world.Step(0.5);
        EXPECT_EQ(run->IsPlaying(), plays);
        EXPECT_EQ(run->CurrentTime(), 0.5);
    }
}

class TwoPoints : public PlayableTest {
protected:
    /// From (1, 0, 0) to (11, 0, 0): its right is -z.
    void Fly(const std::string& lines) {
        mover = Build<JTransNormalTimeTwoPts>(R"(
way
  a
    position = 1 0 0
  b : JTargetTransform
    position = 11 0 0
  c
    position = 6 0 8
    rotation = 0 180 0
  shot : JTrans_PositionTwoPoints
    startTransform = a
    endTransform = b
    lateUpdate = true
    duration = 2
    )" + ReplaceAll(lines, "; ", "\n    "));
        mover->Play();
    }
    Vector3 After(double seconds) { return world.Step(seconds), At("shot").Position(); }

    Ref<JTransNormalTimeTwoPts> mover;
};

TEST_F(TwoPoints, StandsAndLooksAsItsSettingsSayAfterAQuarter) {
    // Offsets count in the frame of the way: x goes to its right (-z), z goes forward (x). Thus
    // the start becomes (1, 0, -4) and the end (9, 4, 0), whose quarter is (3, 1, -3). The
    // repeated y curve is read at 0.25 * 7 = 1.75, so at 0.75, and gives 0.75 * 2 * 3 = 4.5. A
    // curve whose use flag is off is ignored. On a way without length the mover's own rotation
    // sets the frame, so z = 2 leads to (3, 0, 0).
    const struct {
        std::string lines;
        Vector3 position, forward = Vector3::kForward, up = Vector3::kUp;
    } cases[] = {
        {"", {3.5f, 0, 0}},
        {"bySpeed = true; speed = 8", {5, 0, 0}},
        {"bySpeed = true; speed = 0", {1, 0, 0}},
        {"startOffset = 4 0 0; endOffset = 0 4 -2", {3, 1, -3}},
        {"usePositionOffsetX = true; positionOffsetX.keys = 0 0 4 4 | 1 4 4 4", {3.5f, 0, -1}},
        {"usePositionOffsetY = true; positionOffsetY.keys = 0 0 1 1 | 1 1 1 1; repeatCountOfPositionOffsetY = 7; "
         "axisMultiply = 1 2 1; curveMultiply = 3",
         {3.5f, 4.5f, 0}},
        {"usePositionOffsetZ = true; positionOffsetZ.keys = 0 2; positionOffsetX.keys = 0 9", {5.5f, 0, 0}},
        {"rotateType = StartToEndDirection; upVectorType = Back", {3.5f, 0, 0}, {1, 0, 0}, {0, 0, -1}},
        {"rotateType = MovingDirection; usePositionOffsetX = true; positionOffsetX.keys = 0 0 10 10 | 1 10 10 10",
         {3.5f, 0, -2.5f},
         {0.7071f, 0, -0.7071f}},
        {"rotateType = CopyTargetTransform; rotationTargetTransform = c", {3.5f, 0, 0}, {0, 0, -1}},
        {"rotateType = LookAtTargetTransform; rotationTargetTransform = c", {3.5f, 0, 0}, {0.2983f, 0, 0.9545f}},
        {"startFromAnother = true; startFromAnotherTransform = c; startFromAnother_ToNormalizedTime = 0.5; "
         "lerpStart_Position_AnotherTransform = true; lerpStart_Rotation_AnotherTransform = true",
         {4.75f, 0, 4},
         {0.7071f, 0, -0.7071f}},
        {"endToAnother = true; endToAnotherTransform = c; endToAnother_FromNormalizedTime = 0; "
         "lerpEnd_Position_AnotherTransform = true",
         {4.125f, 0, 2}},
        {"endTransform = a; rotation = 0 90 0; usePositionOffsetZ = true; positionOffsetZ.keys = 0 2",
         {3, 0, 0},
         {1, 0, 0}},
    };
    for (const auto& [lines, position, forward, up] : cases) {
        SCOPED_TRACE(lines);
        Fly(lines);
        EXPECT_THAT(After(0.5), LiesAt(position));
        EXPECT_THAT(After(0), LiesAt(position));  // and standing still turns nothing
        EXPECT_THAT(At("shot").Forward(), LiesAt(forward));
        EXPECT_THAT(At("shot").Rotation() * Vector3::kUp, LiesAt(up));
    }
}

TEST_F(TwoPoints, GoesOnFromTheSameShareWhenItsEndMoves) {
    // The share at the change is 0.5. With a fixed duration the last half second makes it 0.75, so
    // x = 1 + 20 * 0.75 = 16. By speed, the doubled way takes 4 s and the share is only 0.625, so
    // x = 13.5. A fixed end ignores the move.
    const struct {
        std::string lines;
        float x, speed, duration;
    } cases[] = {{"", 16, 10, 2},
                 {"bySpeed = true; speed = 5", 13.5f, 5, 4},
                 {"fixEndPosition = true", 8.5f, 5, 2},
                 {"useEndJtargetTransform = true; endJTargetTransform = b", 16, 10, 2}};
    for (const auto& [lines, x, speed, duration] : cases) {
        SCOPED_TRACE(lines);
        Fly(lines);
        After(1);
        At("b").SetPosition({21, 0, 0});
        EXPECT_THAT(After(0.5), LiesAt(x, 0, 0));
        EXPECT_EQ(mover->speed, speed);
        EXPECT_EQ(mover->duration, duration);
    }
}

TEST_F(TwoPoints, ANewSpeedSetsTheDuration) {
    Fly("");
    After(1);
    // Ten units at speed 2 take 5 s, so the share goes from 0.5 to 0.7 and x = 1 + 7 = 8.
    mover->Set_Speed(2);
    EXPECT_THAT(After(1), LiesAt(8, 0, 0));
}

TEST_F(TwoPoints, NoticesAnEndThatIsSetInTheFrameOfItsStart) {
    Fly("useManualUpdate = true");
    mover->SetOverrideEndPosition({1, 0, 4});
    mover->ManualUpdate();
    After(1);
    mover->ManualUpdate();
    EXPECT_THAT(At("shot").Position(), LiesAt(1, 0, 2));
}

TEST_F(TwoPoints, ArrivesWhereALostTargetHasBeen) {
    Fly("useEndJtargetTransform = true; endJTargetTransform = b");
    After(0.5);
    // The mover must keep the last place of b, as there is nothing left to ask on arrival.
    DestroyNow(At("b"));
    EXPECT_THAT(After(2), LiesAt(11, 0, 0));
}

TEST_F(TwoPoints, AWayWithoutLengthLooksAheadAndEnds) {
    Fly("bySpeed = true; rotateType = StartToEndDirection; rotation = 0 50 0");
    At("b").SetPosition({1, 0, 0});
    // The tiny duration stands in for a zero, so the run still arrives on the next step. With no
    // direction to look along, it faces z instead of keeping its turn of 50.
    mover->Play();
    EXPECT_EQ(mover->duration, 0.00001f);
    EXPECT_THAT(After(0.02), LiesAt(1, 0, 0));
    EXPECT_THAT(At("shot").Forward(), LiesAt(0, 0, 1));
    EXPECT_FALSE(mover->IsPlaying());
}

TEST_F(TwoPoints, DrawsItsChancesInOrderForEachCycle) {
    Random::Shared() = Random(3);
    // A twin generator with the same seed foretells the draws, so their order is part of the
    // check: size, side and blend for x, then size for y. Each cycle draws anew, and the steps
    // land in the middle of each cycle. The blend leads from the first curve's 1 to the second's
    // 3.
    Random same(3);
    Fly("loop = true; usePositionOffsetX = true; positionOffsetX.keys = 0 1; positionOffsetX_Second.keys = 0 3; "
        "curve_RandomX_Multiply = true; curve_RandomX_Mirror = true; usePositionOffsetXSecondRandom = true; "
        "usePositionOffsetY = true; positionOffsetY.keys = 0 1; curve_RandomY_Multiply = true");
    for (const double seconds : {1, 2, 2, 2, 2}) {
        const float size = same.NextFloat(0.5f, 1), side = same.NextInt(0, 2) ? -1 : 1, blend = same.NextFloat();
        EXPECT_THAT(After(seconds), LiesAt(6, same.NextFloat(0.5f, 1), -(1 + 2 * blend) * size * side));
    }
}

TEST_F(TwoPoints, HandsItsVelocityOnThenTellsThenGoes) {
    Fly("destroyOnArrive = true");
    const auto along = Make<JTrans_Cruise>(), ahead = Make<JTrans_Cruise>();
    along->applyDirectionToRotation = false;
    mover->onArrive_IVelocitySettable_List = {along, ahead};
    float speedWhenTold = 0;
    mover->onArriveEvent.Add(along, [&] { speedWhenTold = ahead->speed; });
    // On arrival the speed of 10 units / 2 s = 5 is handed on first, then the event is raised, and
    // last the mover is destroyed. The handler therefore already reads the new speed.
    world.Step(2.5);
    EXPECT_EQ(speedWhenTold, 5);
    EXPECT_FALSE(mover);
    world.Step(1);
    EXPECT_THAT(along->Object().Position(), LiesAt(5, 0, 0));
    EXPECT_THAT(ahead->Object().Position(), LiesAt(0, 0, 5));
}

TEST_F(TwoPoints, HidingDropsTheHandlersOfCodeAndKeepsItsWires) {
    Fly("onArriveEvent -> Play");
    // Disabling must drop this handler, or it fails the test on arrival. The wire to Play stays
    // and begins the run again, which is why it still plays after 2.5 s.
    mover->onArriveEvent.Add(mover, [] { ADD_FAILURE(); });
    mover->SetEnabled(false), mover->SetEnabled(true);
    mover->Play();
    After(2.5);
    EXPECT_TRUE(mover->IsPlaying());
}

class Splines : public PlayableTest {
protected:
    // Values parted by a bar go to the three points in turn, handles being relative to their
    // point.
    Ref<JSplineBezier> Draw(std::string_view points, std::string_view handles, std::string_view lines = "") {
        return Build<JSplineBezier>(fmt::format(R"(
way
  rider : JTrans_JSplineBezier
    jSplineBezier = shape
  shape : JSplineBezier
    position = 0 0 0
    PointsParent
      Point : JSplineBezierPoint x3
    Point.position = {}
    Point.leftHandle.position = {}
    {})",
                                                points, handles, ReplaceAll(lines, "; ", "\n    ")));
    }
    Ref<JSplineBezier> Bent(std::string_view lines = "") {
        return Draw("0 0 0 | 5 0 2 | 6 0 8", "-1 0 0 | -1 0 -1 | 1 0 -2", lines);
    }
    Ref<JTrans_JSplineBezier> Rider(Vector3 start, Vector3 end) const {
        const auto rider = At("rider").GetComponent<JTrans_JSplineBezier>();
        rider->SetOverrideStartPosition(start);
        rider->SetOverrideEndPosition(end);
        return rider;
    }
};

// The values come from repeated halving in double precision, and from stretching the plane as complex numbers.
TEST_F(Splines, ARiderGoesEvenlyAlongTheStretchedShape) {
    // The shape's span from (0, 0, 0) to (6, 0, 8) is laid onto the way of 20 along -x, which
    // doubles and turns it. As complex numbers the factor is -20 / (6 + 8i) = -1.2 + 1.6i. It
    // takes the drawn middle, 5.2736 + 2.3234i, to -10.0458 + 5.6498i, and the start (3, 0, 1)
    // added gives (-7.0458, 0, 6.6498).
    const struct {
        float t;
        Vector3 drawn, stretched, heading;
    } cases[] = {
        {0, {0, 0, 0}, {3, 0, 1}, {-0.6000f, 0, 0.8000f}},
        {0.1f, {1.1391f, 0, 0.1913f}, {1.3269f, 0, 2.5930f}, {-0.7809f, 0, 0.6246f}},
        {0.3f, {3.4003f, 0, 0.9992f}, {-2.6792f, 0, 5.2414f}, {-0.8798f, 0, 0.4753f}},
        {0.5f, {5.2736f, 0, 2.3234f}, {-7.0458f, 0, 6.6498f}, {-0.9999f, 0, -0.0111f}},
        {0.8f, {6.4026f, 0, 5.6899f}, {-13.7870f, 0, 4.4162f}, {-0.8355f, 0, -0.5495f}},
        {1, {6, 0, 8}, {-17, 0, 1}, {-0.4472f, 0, -0.8944f}},
    };
    const Ref<JSplineBezier> shape = Bent();
    const auto rider = Rider({3, 0, 1}, {-17, 0, 1});
    for (const auto& [t, drawn, stretched, heading] : cases) {
        SCOPED_TRACE(t);
        rider->PlayAt_NormalizedTime(t);
        EXPECT_THAT(shape->Get_Point(t), LiesAt(drawn));
        EXPECT_THAT(At("rider").Position(), LiesAt(stretched));
        EXPECT_THAT(At("rider").Forward(), LiesAt(heading));
    }
    EXPECT_NEAR(shape->approximateLength, 11.82398, 1e-4);
    EXPECT_NEAR(rider->speed, 2 * 11.82398, 1e-3);

    rider->loop = true;
    // A few frames run first, so that only the steady ride is held to no allocations.
    Step(3);
    EXPECT_EQ(CountAllocations([&] { Step(60); }), 0);
}

TEST_F(Splines, TheShapeCountsWhereverItsObjectStands) {
    Bent("position = 7 3 -2; rotation = 0 40 0; scale = 3 3 3");
    Rider({3, 0, 1}, {-17, 0, 1})->PlayAt_NormalizedTime(0.5f);
    EXPECT_THAT(At("rider").Position(), LiesAt(-7.0458f, 0, 6.6498f));
}

TEST_F(Splines, ARiderRollsTheShapeAddsItsOffsetAndStaysOnTheGround) {
    Bent();
    const auto rider = Rider({3, 5, 1}, {-17, 5, 1});
    // A half roll about the way mirrors the shape at z = 1, so z becomes 2 - 6.6498. The offset of
    // 1 follows the mirrored heading (-0.9999, 0, 0.0111). The height of 5 in both ends is not
    // taken over.
    rider->jSpline_DirectionRotation = 180;
    rider->usePositionOffsetZ = true, rider->positionOffsetZ = {{{0, 1}}};
    rider->overrideRotateByJSpline = false;
    rider->PlayAt_NormalizedTime(0.5f);
    EXPECT_THAT(At("rider").Position(), LiesAt(-7.0458f - 0.9999f, 0, 2 - 6.6498f + 0.0111f));
    EXPECT_EQ(At("rider").Rotation(), Quaternion());
}

TEST_F(Splines, SegmentsShareTheTimeByTheirLengths) {
    // The lengths are 3 and 9, so the middle point stands at 3 / 12 = 0.25. Share 0.5 is distance
    // 6, which is (6 - 3) / 9 = 1/3 into the second segment. Share 0.625 is halfway through it, so
    // the twist is half of 90. Broken lets the middle's two handles differ in length.
    const auto shape = Draw("0 0 0 | 0 0 3 | 0 0 12", "0 0 -1 | 0 0 -1 | 0 0 -3",
                            "Point.1.pointHandleType = Broken; Point.1.rightHandle.position = 0 0 3; "
                            "Point.twist = 0 | 0 | 90; useTangentTwist = true");
    const JSplineBezierPoint& middle = *shape->keyPoint_List[1];
    EXPECT_THAT(middle.distanceNormalizedSegment_List, Pointwise(FloatNear(1e-5f), {0.2f, 0.4f, 0.6f, 0.8f, 1.f}));
    EXPECT_FLOAT_EQ(middle.normalizedTimeStartPoint, 0.25f);
    EXPECT_EQ(&shape->Get_CubicSegment(0.5f).start, &middle);
    EXPECT_NEAR(shape->Get_CubicSegment(0.5f).u, 1 / 3., 1e-5);
    EXPECT_THAT(shape->Get_Tangent(1), LiesAt(0, 0, 1));
    EXPECT_NEAR(shape->Get_TangentTwist(false, 0.625f).EulerAngles().z, 45, 0.01);
    EXPECT_NEAR(shape->Get_TangentTwist(true, 0.625f).EulerAngles().z, 315, 0.01);
}

TEST_F(Splines, ALoopIsClosedAndKeepsItsOwnSize) {
    // A loop returns to its first point, so the third point's place does not count. It is scaled
    // by its own factor and not by the rider's end, which gives only the direction: 1 + 2 * 4 = 9
    // at the half.
    const auto shape = Draw("0 0 0 | 0 0 4 | 9 9 9", "-2 0 0 | 2 0 0 | 5 5 5", "loop = true");
    const auto rider = Rider({1, 0, 0}, {50, 0, 0});
    rider->scaleWhenJSplineIsLoop = 2;
    rider->PlayAt_NormalizedTime(0.5f);
    EXPECT_THAT(At("rider").Position(), LiesAt(9, 0, 0));
    rider->PlayAt_NormalizedTime(1);
    EXPECT_THAT(At("rider").Position(), LiesAt(1, 0, 0));
    EXPECT_EQ(rider->approximateLength, 2 * shape->approximateLength);
}

TEST_F(Splines, PointsAreAddedMirroredAndRemoved) {
    const Ref<JSplineBezier> shape = JSplineBezier::Create_JSplineBezeir();
    EXPECT_THAT(shape->LastKeyPoint()->RightHandlePosition(), LiesAt(0.5f, 0, 5));
    EXPECT_THAT(shape->Add_KeyPoint()->Object().Position(), LiesAt(0, 0, 10));
    // Index 0 inserts behind the first point, as the sibling index 1 shows, so the shape's
    // beginning stays. Index 3 takes that very place in the list.
    const auto first = shape->Add_KeyPointAt(0), last = shape->Add_KeyPointAt(3);
    EXPECT_THAT(first->Object().Position(), LiesAt(0, 0, 2.5f));
    EXPECT_THAT(first->LeftHandlePosition(), LiesAt(0.5f, 0, 0));
    EXPECT_THAT(last->RightHandlePosition(), LiesAt(-0.5f, 0, 10));
    EXPECT_EQ(first->Object().SiblingIndex(), 1);
    EXPECT_EQ(shape->keyPoint_List[3], last);

    last->SetPointHandleType(JSplineBezierPoint::HandleType::Broken);
    shape->Mirror_AllKeyPoint();
    // Points and handles are both set to a local height of 1, so a handle stands at 2 in the
    // shape.
    shape->Flatten_AllKeyPointToY(1);
    EXPECT_THAT(first->RightHandleLocalPosition(), LiesAt(0.5f, 1, 2.5f));
    EXPECT_THAT(last->RightHandlePosition(), LiesAt(0.5f, 2, 10));

    // Removal refuses the last point, which ends the loop with one point and no length.
    while (shape->Remove_KeyPointAt(0)) {
    }
    EXPECT_EQ(shape->pointsParent->ChildCount(), 1);
    EXPECT_EQ(shape->approximateLength, 0);
}

}  // namespace
