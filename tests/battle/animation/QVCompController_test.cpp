/*
 * Checks when a fighter's model attacks, fires and changes its state. The fixture writes clips, a
 * gun and models into Content, and an actor sent out afterwards is built from them, so a test that
 * wants another model has to put it there first. Play_Weapon lets the controller attack by itself;
 * the "hit" event in the clip then fires a weapon slot. Shots() counts the shots that are enabled,
 * and these add up in the course of a test.
 */
#include "client/battle/animation/QVCompController.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/animation/QVCompDragon.h"
#include "client/battle/animation/QVCompMonster.h"
#include "client/battle/shots/CompShot.h"
#include "engine/content/Content.h"
#include "tests/battle/FightTest.h"

/// The clip "attack" takes half a second, and fires in its middle. A fighter of speed 1 attacks every second.
class ControllerTest : public FightTest {
protected:
    ControllerTest() {
        Content::Put("clips/fighter.txt",
                     "clip idle 1 loop\nclip attack 0.5\nevent 0.25 hit\nclip groggy 1 loop\nclip stun 1 loop\n"
                     "clip skill_appear 0.5\nevent 0.25 hit");
        Content::Put("templates/Ball.txt", "Ball : CompShot, JPoolObject\n  compShotBullet");
        Content::Put("templates/Gun.txt", R"(
Gun : CompWeapon, JPoolObject
  compShotPrefab = @Ball
  shootInfo_List = 0 0 0 0)");
        Model("ember", "QVCompDragon");
        Model("slime", "QVCompMonster");
        Model("king", "QVCompBoss",
              "    stateMachinData.stateInfo = idle: idle loop | stun: stun loop | groggy: groggy loop");
    }

    /// Its model, with these lines more.
    static void Model(const std::string& name, const std::string& controller, const std::string& lines = "") {
        // The added lines land inside mainModel, so they have to bring its indentation of four
        // spaces with them.
        Content::Put("templates/" + name + "_A_Prefab.txt", name + "_A_Prefab : CompActor, JPoolObject\n" +
                                                                "  mainModel : Animator, QVSpineAnimationBasic, " +
                                                                controller + R"(
    clips = fighter
    weaponSlots x2
    weaponSlots.weaponSlot_List = @Gun
)" + lines);
    }

    static QVCompController& ModelOf(const CompActor& actor) { return *actor.AnimationController(); }
    // Counts the shots of all actors together, so a test that may begin with some compares with a
    // count taken before.
    static size_t Shots() { return CompShot::EnabledCompShots().size(); }
};

TEST_F(ControllerTest, AttacksWithEachDelayWhileAnEnemyOfItsGroupIsAlive) {
    CompActor& ember = Wake("ember");
    ember.Play_Weapon();
    Advance(2);
    // The weapon is armed, but without an enemy no clip starts. The delay runs out meanwhile, so
    // the first attack below comes at once.
    EXPECT_EQ(Shots(), 0);

    const std::shared_ptr<PartyMember> stranger = Member("slime");
    // Another group than ember's, so it is no target although it is an enemy.
    stranger->groupId = 1;
    Send(stranger);
    Advance(1);
    EXPECT_EQ(Shots(), 0);

    CompActor& slime = Wake("slime");
    Advance(0.4);
    EXPECT_EQ(Shots(), 1);
    EXPECT_TRUE(ModelOf(ember).IsPlayingState("attack"));
    Advance(0.5);
    EXPECT_TRUE(ModelOf(ember).IsPlayingState("idle"));
    Advance(3);
    // Clip and delay follow each other, which makes 0.5 + 1 = 1.5 s from attack to attack. In the
    // 3.9 s since the slime came, shots fall near 0.25, 1.75 and 3.25.
    EXPECT_EQ(Shots(), 3);

    slime.OnDamage(Hit(1000), false);
    Advance(3);
    EXPECT_EQ(Shots(), 3);
}

TEST_F(ControllerTest, TheDelayStandsStillWhileItsWeaponsAreDisabled) {
    CompActor& ember = Wake("ember");
    Wake("slime");
    ember.Play_Weapon();
    ember.AddDisableWeaponCount();
    Advance(5);
    ember.RemoveDisableWeaponCount();
    // After five disabled seconds the whole delay of 1 s is still ahead, and then 0.25 s of the
    // clip. The shot comes near 1.25, between the two checks at 0.9 and 1.4.
    Advance(0.9);
    EXPECT_EQ(Shots(), 0);
    Advance(0.5);
    EXPECT_EQ(Shots(), 1);
}

TEST_F(ControllerTest, WhoIsArmedWhileHeStillComesAttacksOnceHeIsThere) {
    Wake("slime");
    CompActor& ember = Send("ember");
    // Ember is still on its way in, so the order to attack has to be kept until it has arrived.
    ember.Play_Weapon();
    Step();
    const size_t before = Shots();
    Advance(1.4);
    EXPECT_EQ(Shots(), before + 1);
}

TEST_F(ControllerTest, TwiceTheSpeedHalvesTheDelay) {
    const std::shared_ptr<PartyMember> fast = Member("ember");
    // The delay shrinks to 0.5 s, and at most 0.25 s of the clip follow, so the shot comes by
    // 0.75. At speed 1 it would come near 1.25, after the check. SetBasicStat replaces the whole
    // stat, so MaxHp has to be given too.
    fast->SetBasicStat({.MaxHp = 1, .BaseAttackSpeed = 2});
    Wake("slime");
    Send(fast);
    Step();
    fast->GetCompActor()->Play_Weapon();
    Advance(0.9);
    EXPECT_EQ(Shots(), 1);
}

TEST_F(ControllerTest, AnotherSlotFiresUntilItStandsIdleAgain) {
    CompActor& ember = Wake("ember");
    QVCompController& model = ModelOf(ember);
    // Switched off so that the shots counted here come from the calls below.
    model.UsingAutoAttack = false;
    ember.Play_Weapon();
    model.Attack("attack", 1, 1);
    Advance(0.4);
    EXPECT_EQ(Shots(), 1);
    Advance(0.4);
    EXPECT_TRUE(model.IsPlayingState("idle"));
    // The model has two slots, so 7 names none and nothing is fired.
    model.Shoot(7);
    EXPECT_EQ(Shots(), 1);
}

TEST_F(ControllerTest, AMonstersSkillFiresToo) {
    // Ember goes first because shots add up: one of its own would spoil the count of 0 at once.
    for (const char* name : {"ember", "slime"}) {
        CompActor& actor = Wake(name);
        actor.Play_Weapon();
        ModelOf(actor).UsingAutoAttack = false;
        ModelOf(actor).Attack("skill", 1, 0);
        Advance(0.4);
        EXPECT_EQ(Shots(), std::string_view(name) == "slime" ? 1 : 0);
    }
}

TEST_F(ControllerTest, EnemiesAreTurnedAround) {
    EXPECT_GT(Wake("ember").Object().LocalScale().x, 0);
    // The negative x mirrors the king so that he faces the other way, without changing his size of
    // 2.
    EXPECT_EQ(Wake("king").Object().LocalScale(), (Vector3{-2, 2, 2}));
}

TEST_F(ControllerTest, AnExtraWeaponFiresWithEveryThirdShotOrByTheClock) {
    // In 6 s the first delay and the rhythm of 1.5 s give four shots, near 1.25, 2.75, 4.25 and
    // 5.75. Counting to three brings one more, and a clock of 2.5 s brings two, at 2.5 and 5.
    const struct {
        const char* info;
        size_t shots;
    } kCases[] = {{"Attack 3", 4 + 1}, {"Cooltime 2.5", 4 + 2}};
    for (const auto& one : kCases) {
        Wake("slime");
        Model("ember", "QVCompDragon",
              std::string("    roar : CompWeaponSlot\n      weaponSlot_List = @Gun\n    extraSkillWeapons = ") +
                  one.info + " roar");
        const std::shared_ptr<PartyMember> member = Member("ember");
        member->extraSkillLV = 1;
        CompActor& ember = Send(member);
        Step();
        const size_t before = Shots();
        ember.Play_Weapon();
        Advance(6);
        EXPECT_EQ(Shots() - before, one.shots) << one.info;
        // The pool is emptied, and a frame passes, before the next case builds its ember from a
        // changed template.
        JPool::Instance()->Delete_PoolAll();
        Step();
    }
}

TEST_F(ControllerTest, ABossWithABrokenStaggerGaugeIsStunnedUntilItRecovers) {
    CompActor& king = Wake("king");
    PartyMember& member = *king.GetPartyMember();
    member.staggerMaxHP = member.staggerHP = 50;
    // 80 against a gauge of 50 leaves 0, not -30.
    king.OnDamgeStagger(Hit(80));
    EXPECT_EQ(member.staggerHP, 0);
    king.OnDamage(Hit(1), false);
    EXPECT_TRUE(ModelOf(king).IsPlayingState("stun"));
    // The stun lasts 10 s. It is checked shortly before its end and again at 10.1 s, when the
    // gauge must be full too.
    Advance(9.9);
    EXPECT_TRUE(ModelOf(king).IsPlayingState("stun"));
    Advance(0.2);
    EXPECT_TRUE(ModelOf(king).IsPlayingState("idle"));
    EXPECT_EQ(member.staggerHP, 50);

    king.OnDamgeStagger(Hit(80));
    // The gauge is broken and the king falls at the same moment: death takes precedence, so he is
    // groggy and not stunned.
    king.OnDamage(Hit(1000), false);
    EXPECT_TRUE(ModelOf(king).IsPlayingState("groggy"));
}

TEST_F(ControllerTest, AnAncientDragonGathersItsStrengthAndThenNothingHurtsIt) {
    // Both conditions would last 60 s, far longer than this test, so when a name vanishes below,
    // the change of state has removed it.
    Content::Put("templates/Weak.txt",
                 "Weak : ConditionObject\n  duration = 60\n  stateList.0.statOption.enabled = true");
    Content::Put("templates/Strong.txt",
                 "Strong : ConditionObject\n  duration = 60\n  stateList.0.statOption.enabled = true");
    Model("king", "QVCompBoss, QVAncientDragon",
          "    stateMachinData.stateInfo = idle: idle loop | ultimate_skill_ready: stun loop | "
          "ultimate_skill: attack > idle\n"
          "    pattenInfos = none\n    ultimateAbilityTime = 2\n    staggerRateCondition = @Weak\n"
          "    immuneCondition = @Strong");
    CompActor& king = Wake("king");
    king.Play_Weapon();
    const auto state = [&] { return std::string(ModelOf(king).GetCurrentStateName()); };
    // The names are joined without a gap, so two conditions at once would match none of the rows.
    const auto conditions = [&] {
        std::string names;
        for (const auto& condition : king.Conditions()) names += condition->dataObject->Object().name;
        return names;
    };
    // The seconds add up to 1.9, 2.1, 6.8, 7.4 and 7.8. The ultimate starts after 2 s and gathers
    // until about 7; its clip of 0.5 s then fires near 7.25 and ends near 7.5.
    const struct {
        double seconds;
        const char *state, *conditions;
        size_t shots;
    } kCases[] = {{1.9, "idle", "", 0},
                  {0.2, "ultimate_skill_ready", "Weak", 0},
                  {4.7, "ultimate_skill_ready", "Weak", 0},
                  {0.6, "ultimate_skill", "Strong", 1},
                  {0.4, "idle", "", 1}};
    for (const auto& one : kCases) {
        Advance(one.seconds);
        EXPECT_EQ(state(), one.state);
        EXPECT_EQ(conditions(), one.conditions) << one.state;
        EXPECT_EQ(Shots(), one.shots) << one.state;
    }
}
