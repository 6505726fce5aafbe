/*
 * Checks a servant that attacks beside its master. It attacks by itself once Init has given it a
 * master and that master's weapons run, while Shot() fires it directly. A peck is seen through the
 * weapon slot, which tells whether it is playing; PecksIn counts the moments when that begins.
 */
#include "client/battle/animation/QVCompServantDragon.h"

#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "engine/content/Content.h"
#include "tests/battle/FightTest.h"

namespace {

/// A cub that pecks 0.1 s into its clip of 0.2 s, rests for a second between two attacks, and flies with "ember".
class QVCompServantDragonTest : public FightTest {
protected:
    QVCompServantDragonTest() {
        Content::Put("clips/cub.txt", "clip idle 1 loop\nclip attack 0.2\nevent 0.1 peck");
        // Without looping a peck ends by itself, so the slot falls silent before the next one.
        Content::Put("templates/Peck.txt",
                     "Peck : CompWeapon, JPoolObject\n  isLooping = false\n  compShotPrefab = none\n"
                     "  shootInfo_List = 0 0 0 0.5");
        cub = BuildObject(R"(
cub : QVCompServantDragon, QVSpineAnimationBasic, Animator
  clips = cub
  attackAnimationWaitTime = 1
  weaponSlots : JTargetTransformFollower x1
    weaponSlot_List = @Peck)")
                  ->GetComponent<QVCompServantDragon>();
        slot = cub->Object().GetComponentInChildren<CompWeaponSlot>();
    }

    int PecksIn(double seconds) {
        int pecks = 0;
        for (double second = 0; second < seconds; second += kFrame) {
            const bool wasPlaying = slot->IsPlaying();
            Step();
            // Counts the change from silent to playing, so a peck that lasts many frames counts
            // once.
            pecks += !wasPlaying && slot->IsPlaying();
        }
        return pecks;
    }

    // Initialised before the constructor's body runs, so ember is awake when the cub is built.
    CompActor& ember = Wake("ember");
    Ref<QVCompServantDragon> cub;
    Ref<CompWeaponSlot> slot;
};

TEST_F(QVCompServantDragonTest, AttacksInItsOwnRhythmWhileItsMastersWeaponsRun) {
    EXPECT_EQ(PecksIn(3), 0);
    cub->Init(ember, ember.Object());
    EXPECT_EQ(PecksIn(3), 0);
    ember.Play_Weapon();
    // The rest of a second comes before the first peck as well, so that one falls near 1.1 s and
    // five seconds hold four.
    EXPECT_EQ(PecksIn(5), 4);
    EXPECT_EQ(slot->damageCreateType, DamageCreateType::Servant);
    ember.Stop_Weapon();
    // Leaves time for an attack already begun to end, so that it is not counted below.
    Advance(0.3);
    EXPECT_EQ(PecksIn(3), 0);
}

TEST_F(QVCompServantDragonTest, ItsWeaponsStandStillUntilEachTagIsGone) {
    cub->Init(ember, ember.Object());
    cub->AddPauseWeaponTag("talk");
    cub->AddPauseWeaponTag("talk");
    cub->Shot();
    // The tag was added twice, so one removal leaves the weapons paused. A peck that would
    // otherwise be over is therefore still playing a second later, and ends only after the tags
    // are cleared.
    cub->RemovePauseTag("talk");
    Advance(1);
    EXPECT_TRUE(slot->IsPlaying());
    cub->ClearPauseWeaponTag();
    Advance(1);
    EXPECT_FALSE(slot->IsPlaying());
}

TEST_F(QVCompServantDragonTest, ItsWeaponsFlyAlong) {
    ember.Object().SetPosition({3, 0, 4});
    cub->Init(ember, ember.Object());
    // No frame has passed, so Init itself has to bring the slot to the master's place.
    EXPECT_EQ(slot->Object().Position(), Vector3(3, 0, 4));
}

}  // namespace
