/*
 * Checks in which order and at what times a king follows his attack pattern. AttacksIn builds a
 * king with the given pattern, wakes ember as his enemy, arms him and then notes, frame by frame,
 * each state other than idle that begins. The tests compare this text with sums of clip lengths
 * and pauses.
 */
#include "client/battle/animation/QVCompPatten.h"

#include "client/battle/animation/QVSpineAnimationBasic.h"
#include "engine/content/Content.h"
#include "tests/battle/FightTest.h"

namespace {

class QVCompPattenTest : public FightTest {
protected:
    QVCompPattenTest() {
        Content::Put(
            "clips/king.txt",
            "clip idle 1 loop\nclip attack 0.5\nclip skill_appear 0.5\nclip skill_idle 0.3\nclip skill_disappear 0.3");
        Content::Put("templates/KingsWay.txt", "KingsWay : QVCompPattenData\n  pattenList = 2 attack 0 | 1..1 skill 1");
    }

    /// So long after it has begun to fight, a king starts these attacks.
    std::string AttacksIn(double seconds, const std::string& pattenInfos, double attackSpeed = 1) {
        Content::Put("templates/king_A_Prefab.txt", R"(
king_A_Prefab : CompActor, JPoolObject
  mainModel : QVCompController, QVCompPatten, QVSpineAnimationBasic, Animator
    weaponSlots = none
    clips = king
    pattenInfos = )" + pattenInfos);
        Wake("ember");
        const std::shared_ptr<PartyMember> member = Member("king");
        // Set before the king is sent, so that he fights at this speed from the start.
        member->SetBasicStat({.MaxHp = 1000, .BaseAttackSpeed = attackSpeed});
        CompActor& king = Send(member);
        Step();
        king.Play_Weapon();

        const Ref<QVSpineAnimationBasic> player = king.Object().GetComponentInChildren<QVSpineAnimationBasic>();
        std::string attacks, state = "idle";
        for (double second = 0; second < seconds; second += kFrame) {
            Step();
            // A change of state is what counts, so the same attack twice in a row is noted twice
            // only if idle is seen in between.
            if (player->CurrentPlayStateName() != state && player->CurrentPlayStateName() != "idle")
                attacks += Format("{0:0.0} {1}, ", {second, player->CurrentPlayStateName()});
            state = player->CurrentPlayStateName();
        }
        return attacks;
    }
};

TEST_F(QVCompPattenTest, AttacksFollowInTheirOrderEachAfterThePauseOfTheOneBefore) {
    // The attack takes 0.5 s and pauses for 2, which gives 2.5. The three clips of the skill take
    // 1.1 s and its pause 1, which gives 4.6, where the list starts over. The next would begin at
    // 7.1, after the end.
    EXPECT_EQ(AttacksIn(6, "@KingsWay"), "0.0 attack, 2.5 skill, 4.6 attack, ");
}

TEST_F(QVCompPattenTest, AFasterBossPausesLonger) {
    // Speed 2 halves the clip but doubles the pause: 0.25 + 4 = 4.25, written as 4.3.
    EXPECT_EQ(AttacksIn(6, "@KingsWay", 2), "0.0 attack, 4.3 skill, ");
}

TEST_F(QVCompPattenTest, WithoutAPatternItNeverAttacks) { EXPECT_EQ(AttacksIn(3, "none"), ""); }

}  // namespace
