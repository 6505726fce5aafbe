/*
 * Checks the clones that a dragon calls when its game begins: where they stand, what they take
 * over from their master and how they go. The fixture sets up camera, touch input and battle
 * before it sends the dragon, and calls BeginGame after a frame has passed. Clones() searches the
 * enabled actors, so a clone that has fallen and left drops out of the count.
 */
#include "client/battle/animation/QVCompDragon.h"

#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/content/Content.h"
#include "tests/battle/Battles.h"
#include "tests/battle/FightTest.h"

/// The dragon "ember" calls two of the line "brook".
class CloneTest : public FightTest {
protected:
    CloneTest() {
        // The summoned id has spaces around it and must still be found as "brook".
        Content::Put("templates/ember_A_Prefab.txt", R"(
ember_A_Prefab : CompActor, JPoolObject
  mainModel : Animator, QVSpineAnimationBasic, QVDragonManus
    weaponSlots = none
    summonId = " brook "
    count = 2)");
        JCamera::Create();
        JTouchInput::Create();
        BuildObject("BattleWithoutStages");
        const std::shared_ptr<PartyMember> member = Member("ember");
        member->evolution = 1;
        member->groupId = 3;
        summoner = &Send(member, {5, 0, 5});
        Step();
        summoner->BeginGame();
        Step(2);
    }

    static std::vector<CompActor*> Clones() {
        std::vector<CompActor*> clones;
        for (CompActor* actor : CompActor::Enabled()) {
            if (actor->GetPartyMember()->characterId == "brook") clones.push_back(actor);
        }
        return clones;
    }

    CompActor* summoner;
};

TEST_F(CloneTest, ClonesStandAroundTheirMasterAndFightForHim) {
    ASSERT_EQ(Clones().size(), 2);
    for (const CompActor* clone : Clones()) {
        const PartyMember& member = *clone->GetPartyMember();
        // Both stand on a circle of radius 3 around the place where the master was sent.
        EXPECT_NEAR((clone->Object().Position() - Vector3{5, 0, 5}).Length(), 3, 0.001);
        EXPECT_EQ(member.master.Get(), summoner);
        EXPECT_EQ(member.groupId, 3);
        EXPECT_EQ(member.maxHp, 1000 * 1000);  // his own times that of their row
        EXPECT_TRUE(clone->NoDamage());
    }
}

TEST_F(CloneTest, AFallenCloneLeavesAloneAndHisEndTakesTheOthers) {
    // Fresh clones take no damage, and the hit below would do nothing if it came before that has
    // passed. Its 1e9 is well above their million hp.
    Advance(1.1);
    Clones().front()->OnDamage(Hit(1e9), false);
    Advance(1);
    EXPECT_EQ(Clones().size(), 1);
    summoner->OnDamage(Hit(1000), false);
    // No frame lies between the hit and this check, so the clones leave in the same call that
    // fells their master.
    EXPECT_EQ(Clones().size(), 0);
}
