/*
 * Checks when a weapon fires and whom its balls aim at. A gun is built from its template, armed
 * through Arm, started by Play on its slot and then driven frame by frame, while the balls in
 * flight are counted. Change adds to the template and the additions stay for the rest of the test,
 * so a case must override whatever an earlier one left behind.
 */
#include "client/battle/shots/CompWeapon.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/shots/CompBeHittable.h"
#include "tests/battle/shots/ShotTest.h"

class CompWeaponTest : public ShotTest {
protected:
    /// Steps of 0.02 s until the first shot, until the second …
    std::vector<int> StepsOfShots(CompWeaponSlot& slot, double seconds) {
        // Step 0 is the first frame after Play, and two balls in one frame list that step twice.
        // The count is unsigned, so no ball may vanish during the run.
        std::vector<int> steps;
        slot.Play();
        for (int step = 0; step < seconds / kFrame; ++step) {
            const size_t before = Balls().size();
            Step();
            steps.insert(steps.end(), Balls().size() - before, step);
        }
        return steps;
    }
};

TEST_F(CompWeaponTest, FiresByItsScheduleAndThenReportsItsEnd) {
    struct Case {
        const char* lines;
        std::vector<int> steps;
        bool goesOn = false;
    };
    // An interval of 0.195 s ends between steps 9 and 10, clear of a frame's edge, so rounding
    // can't shift a shot. The order matters: the fourth case must undo the delay of the third, and
    // the last one still loops because of the fourth.
    const Case cases[] = {
        {"attackCount = 3\n  attackInterval = 0.195", {0, 10, 20}},
        {"attackCount = 2\n  attackInterval = 0.195\n  shootInfo_List = 0 0 0 0 | 0 30 0 0.095", {0, 5, 10, 15}},
        // What an attack still owes comes with the next one.
        {"attackCount = 2\n  attackInterval = 0.195\n  shootInfo_List = 0 0 0 0.295", {10, 25}},
        {"isLooping = true\n  attackInterval = 0.395\n  shootInfo_List = 0 0 0 0", {0, 20, 40}, true},
        {"shootInfo_List = none", {}, true},
    };
    for (const Case& one : cases) {
        Change("Gun", "  " + std::string(one.lines));
        CompWeaponSlot& slot = Arm();
        EXPECT_EQ(StepsOfShots(slot, 1), one.steps) << one.lines;
        EXPECT_EQ(slot.IsPlaying(), one.goesOn) << one.lines;
        JPool::Instance()->Delete_PoolAll();
        Step();
    }
}

TEST_F(CompWeaponTest, WithoutAnIntervalItFiresOnceInEachFrame) {
    Change("Gun", "  isLooping = true");
    EXPECT_EQ(StepsOfShots(Arm(), 0.06), (std::vector{0, 1, 2}));
}

TEST_F(CompWeaponTest, ItsActorsSpeedAndAPauseTagMoveItsClock) {
    Change("Gun", "  useAttackSpeed = true\n  attackCount = 3\n  attackInterval = 0.195");
    CompWeaponSlot& slot = Arm();
    slot.partyMember->currentStat.BaseAttackSpeed = 2;
    slot.Play();
    // At double speed 0.195 s pass in 0.0975 s, so the second ball has left by now and the third
    // is not yet due.
    Advance(0.16);
    EXPECT_EQ(Balls().size(), 2);
    slot.weaponSlot_List[0].compWeapon->AddPauseTag("talk");
    Advance(1);
    EXPECT_EQ(Balls().size(), 2);
}

TEST_F(CompWeaponTest, AimsAtWhomItsSlotHasInherited) {
    const ActorRef near = Wake("slime", {0, 0, 5}), far = Wake("slime", {0, 0, 9});
    Step();
    struct Case {
        const char* type;
        const ActorRef& target;
    };
    const Case cases[] = {{"AllNewTarget", near},
                          {"Exclude_All_InheritedHitTargets", {}},
                          {"Exclude_Last_InheritedHitTarget", near},
                          {"Use_Last_InheritedHitTarget", far},
                          {"Use_InheritedTarget", near}};
    for (const Case& one : cases) {
        Change("Gun", fmt::format("  targetInheritType = {}", one.type));
        CompWeaponSlot& slot = Arm();
        // Both slimes count as hit, yet AllNewTarget may still pick the near one.
        for (const ActorRef& hit : {near, far}) slot.excludedTarget_HashSet.Add(hit->BeHittables()[0]->Uid());
        slot.inheritedJTargetTransformAgent = near->BeHittables()[0]->jTargetTransform->Request_JTargetTransformAgent();
        slot.inheritedHitJTargetTransformAgent =
            far->BeHittables()[0]->jTargetTransform->Request_JTargetTransformAgent();
        slot.Play();
        Step();
        ASSERT_EQ(Balls().size(), 1) << one.type;
        const SharedAgent& agent = Balls()[0]->jTargetTransformAgent;
        // No target reads as 0, which can't be mistaken for the slimes at 5 and 9.
        EXPECT_EQ(agent ? agent->Position().z : 0, one.target ? one.target->Object().Position().z : 0) << one.type;
        slot.compActor->Despawn();
        JPool::Instance()->Delete_Pool("Gun");
        CompShot::DespawnAll_ShotTag();
    }
}
