/*
 * Checks the components that take their pose from a target, and the formation and instantiator
 * that hand such targets out. A test writes a scene as text or makes objects in code, plays the
 * follower, moves the world's clock and compares the pose. A target shares one agent among those
 * who ask for it, and the agent keeps the last place once the target is lost. The last tests chain
 * the parts, from a spawned follower to its slot.
 */
#include "client/DOduradira/Services/JPoolObject.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "client/reserve/motion/JFormation.h"
#include "client/reserve/motion/JTargetTransformLookAt.h"
#include "engine/values/Strings.h"
#include "tests/game/motion/PlayableTest.h"
#include "tests/support/Allocations.h"

namespace {

class Followers : public PlayableTest {
protected:
    /// The target looks along x, and by itself along -z; the follower along -z.
    template <class T = JTargetTransformFollower> Ref<T> Follow(const std::string& lines) {
        // The mount's turn of -90 carries the local place (30, 20, -10) to (10, 20, 30), and -90 +
        // 180 = 90 makes the target look along x. The settings stand after jTargetTransform =
        // target, so that a case can still replace it with none.
        return Build<T>(R"(
field
  mount
    rotation = 0 -90 0
    target : JTargetTransform
      position = 30 20 -10
      rotation = 0 180 0
  pet : )" + std::string(ComponentClass::Of<T>().Name()) +
                        R"(
    position = 1 2 3
    rotation = 0 180 0
    jTargetTransform = target
    )" + ReplaceAll(lines, "; ", "\n    "));
    }

    static Ref<JTargetTransform> TargetAt(Vector3 position) {
        const auto target = Make<JTargetTransform>();
        target->Object().SetPosition(position);
        return target;
    }
    static Ref<JTargetTransformFollower> FollowerOf(Ref<JTargetTransform> target) {
        const auto follower = Make<JTargetTransformFollower>();
        follower->Set_JTargetTransform(target, false);
        follower->Play();
        return follower;
    }
};

TEST_F(Followers, TakeThePoseThatTheirSettingsSay) {
    // A case without a forward expects the target's own, (1, 0, 0). An axis that is not applied
    // keeps the pet's value. The cached offset is the pet's start, so (10, 20, 30) + (1, 2, 3) =
    // (11, 22, 33). A fixed pitch of 60 looks down by sin 60 = 0.866.
    const struct {
        std::string lines;
        Vector3 position, forward = {1, 0, 0};
    } cases[] = {
        {"", {10, 20, 30}},
        {"jTargetTransform = none; useTransform = true; targetTransform = target", {10, 20, 30}},
        {"jTargetTransform = none", {1, 2, 3}, {0, 0, -1}},
        {"followOffset = 0 0 1", {10, 20, 29}},
        {"followOffset = 0 0 1; applyRotationToOffset = true", {11, 20, 30}},
        {"autoCashingPosition = true; ignoreTargetRotation = true", {11, 22, 33}},
        {"applyXPosition = false; localRotation = true", {1, 20, 30}, {0, 0, -1}},
        {"follow_Position = false", {1, 2, 3}},
        {"isCompMoveFollow = true; applyZPosition = false", {10, 0, 3}, {0, 0, -1}},
        {"use_FixPosition = true; fixYPosition = true; fixYPositionValue = 7", {10, 7, 30}},
        {"use_FixRotation = true; fixXRotation = true; fixXRotationValue = 60", {10, 20, 30}, {0.5f, -0.866f, 0}},
    };
    for (const auto& [lines, position, forward] : cases) {
        SCOPED_TRACE(lines);
        Follow(lines)->Play();
        EXPECT_THAT(At("pet").Position(), LiesAt(position));
        EXPECT_THAT(At("pet").Forward(), LiesAt(forward));
    }
}

TEST_F(Followers, DampOnceInAFrame) {
    const auto follower = Follow("follow_Position_Damp = true; follow_Rotation_Damp = true; useManualUpdate = true");
    world.Step(0.1);
    // The second call in a frame must add nothing. One damping of 0.1 s turns the pet by 35 of its
    // 90 degrees, and leaves 3 * exp(-2), about 0.41, of the 9 units in x.
    follower->ManualUpdate(), follower->ManualUpdate();
    EXPECT_NEAR(At("pet").Rotation().EulerAngles().y, 180 - 35, 0.01);
    EXPECT_NEAR(At("pet").Position().x, 10 - 9 * 3 * std::exp(-2), 0.2);  // a critically damped spring after 0.1 s
}

TEST_F(Followers, FixedAxesHoldInTheLatePhaseToo) {
    Follow("lateUpdate = true; use_FixPosition = true; fixYPosition = true")->Play();
    Step();
    EXPECT_THAT(At("pet").Position(), LiesAt(10, 0, 30));
}

TEST_F(Followers, KeepTheirOffsetFromATargetThatIsTurnedAround) {
    const auto follower = Follow("jTargetTransform = none");
    const auto target = TargetAt({5, 0, 0});
    target->Object().SetRotation(Quaternion::Euler({0, 180, 0}));
    // True keeps the distance of this moment: (1, 2, 3) - (5, 0, 0) = (-4, 2, 3). The target's
    // half turn must not mirror it, so a target at x = 6 puts the pet at x = 2.
    follower->Set_JTargetTransform(target, true);
    follower->Play();
    target->Object().SetPosition({6, 0, 0});
    Step();
    EXPECT_THAT(At("pet").Position(), LiesAt(2, 2, 3));
}

TEST_F(Followers, LookAtOrAway) {
    for (const auto& [lines, side] : {std::pair{"", 1.f}, {"flipDirection = true", -1.f}}) {
        Follow<JTargetTransformLookAt>(lines)->Play();
        Step();
        EXPECT_THAT(At("pet").Forward(), LiesAt(Vector3{0.2673f, 0.5345f, 0.8018f} * side));
    }
}

TEST_F(Followers, AnAgentIsSharedRefreshedOnceAndKeptWhenLost) {
    const auto target = TargetAt({1, 0, 0});
    const SharedAgent agent = target->Request_JTargetTransformAgent();
    EXPECT_EQ(target->Request_JTargetTransformAgent(), agent);
    EXPECT_EQ(agent->prevPosition.x, 1);
    target->Object().SetPosition({2, 0, 0});
    // The agent has already read its target in this frame, so x stays 1 until the next step.
    agent->Refresh_JTargetTransform();
    EXPECT_EQ(agent->Position().x, 1);
    Step();
    EXPECT_FALSE(agent->changedJTargetTransform);

    // Switching off counts as a loss, even when the target is back at once. The agent lets go of
    // it, holds x = 2 and does not see the move to 3.
    target->SetEnabled(false), target->SetEnabled(true);
    target->Object().SetPosition({3, 0, 0});
    Step();
    EXPECT_EQ(agent->Position().x, 2);
    EXPECT_TRUE(agent->changedJTargetTransform && !agent->GetJTargetTransform());
    EXPECT_EQ(CountAllocations([&] { target->Request_JTargetTransformAgent(), target->Lost(); }), 0);
}

TEST_F(Followers, OneWhoSwitchesFreezesTheOthers) {
    const auto old = TargetAt({1, 0, 0});
    const auto stays = FollowerOf(old), leaves = FollowerOf(old);
    // A plain assignment is enough, as the next step notices it. The follower that stays then no
    // longer sees the old target go from 1 to 2.
    leaves->jTargetTransform = TargetAt({9, 0, 0});
    Step();
    old->Object().SetPosition({2, 0, 0});
    Step();
    EXPECT_EQ(leaves->Object().Position().x, 9);
    EXPECT_EQ(stays->Object().Position().x, 1);
}

TEST_F(Followers, AFormationLeadsArrivalsToItsSlotsAndTheRestAside) {
    for (const bool ascends : {true, false}) {
        const auto formation = Build<JFormation>(R"(
JFormation
  for_FormationIndexOverflow
    position = 9 0 0
  formationItem_list x2
    enter_DynamicDummy : JTrans_PositionTwoPoints, JTargetTransform
    idle_DynamicDummy = none
    dismiss_DynamicDummy = none
  formationItem_list.positionDummy.position = 1 0 0 | 2 0 0
  formationItem_list.enter_DynamicDummy.startTransform = enterance
  formationItem_list.enter_DynamicDummy.endTransform = formationItem_list.0.positionDummy | formationItem_list.1.positionDummy)");
        formation->ascendingOrder = ascends;
        const auto carrier = TargetAt({});
        const auto first = FollowerOf(carrier), second = FollowerOf(nullptr), third = FollowerOf(nullptr);
        // The first follower does not enter by itself: it rides on the carrier, whose target the
        // formation leads. With two slots, the third arrival goes to the overflow place at x = 9
        // in either order.
        formation->Enter(carrier), formation->Enter(second), formation->Enter(third);
        Advance(1.2);
        EXPECT_EQ(first->Object().Position().x, ascends ? 1 : 2);
        EXPECT_EQ(second->Object().Position().x, ascends ? 2 : 1);
        EXPECT_EQ(third->Object().Position().x, 9);
    }
}

TEST_F(Followers, AnInstantiatorGivesEachATargetThatPlays) {
    const auto source = Build<JTargetTransformInstantiator>(R"(
JTargetTransformInstantiator
  position = 1 0 0
  rotation = 0 90 0
  template : JTrans_Cruise hidden
    speed = 2)");
    int told = 0;
    source->onInstantiate.Add(source, [&] { ++told; });
    const auto follower = FollowerOf(nullptr);
    source->Instantiate(follower->Object().AddComponent<JPoolObject>());
    // An object without a follower gets no target and raises no event, so told stays 1. The other
    // is led to 1 + 2 steps * 2 units = 5.
    source->Instantiate(Make<JPoolObject>());
    world.Step(1), world.Step(1);
    EXPECT_THAT(follower->Object().Position(), LiesAt(5, 0, 0));
    EXPECT_EQ(told, 1);
}

class RecruitSpawner : public Component {
public:
    // Being listed in FIELDS lets the scene text wire this event by its name.
    Event<Ref<JPoolObject>> onSpawned;

    FIELDS(RecruitSpawner, onSpawned);
};
COMPONENT(RecruitSpawner);

TEST_F(Followers, WiresAloneLeadWhatIsSpawnedThroughTheEntranceToItsSlot) {
    const auto spawner = Build<RecruitSpawner>(R"(
JFormation : JTargetTransformInstantiator, RecruitSpawner, JPoolObject
  onSpawned -> OnSpawned
  enterance
    position = 3 0 0
  template : JTrans_PositionTwoPoints hidden
    endTransform = enterance
    destroyOnArrive = true
    onArriveEvent -> OnArriveAtEntrance
  formationItem_list
    positionDummy
      position = 3 0 4
    enter_DynamicDummy : JTrans_PositionTwoPoints, JTargetTransform
      startTransform = enterance
      endTransform = positionDummy
    idle_DynamicDummy = none
    dismiss_DynamicDummy = none)");
    const auto follower = FollowerOf(nullptr);
    spawner->onSpawned.Raise(follower->Object().AddComponent<JPoolObject>());
    // The step of 0 lets the regular phase catch up with the half second before it: half of the
    // way from 0 to 3 is 1.5. The second leg, to z = 4, begins only on arrival at the entrance.
    world.Step(0.5), world.Step(0);
    EXPECT_THAT(follower->Object().Position(), LiesAt(1.5, 0, 0));
    Advance(2);
    EXPECT_THAT(follower->Object().Position(), LiesAt(3, 0, 4));
}

}  // namespace
