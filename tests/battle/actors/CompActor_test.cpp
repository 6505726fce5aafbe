/*
 * Follows single actors through their lives: they appear, take hits, heal, leave the field and
 * come back as others. Send puts a member on the field, with a delay if need be, and Wake gives
 * one that is already alive; Advance then lets the time pass in which states change. Objects are
 * used again after a despawn, so an ActorRef or a uid stands for one life, while a CompActor
 * reference stands only for the object. Heard counts how often an event was raised.
 */
#include "client/battle/actors/CompActor.h"

#include "client/DOduradira/Services/JPool.h"
#include "tests/battle/FightTest.h"

class CompActorTest : public FightTest {};

TEST_F(CompActorTest, LivesFromItsDelayToItsDeath) {
    CompActor& slime = Send(Member("slime"), {}, 1);
    // Held by the test itself, so that it can still be read after the actor has gone.
    const std::shared_ptr<PartyMember> member = slime.GetPartyMember();
    Heard alive(slime.OnAlive), death(slime.OnDeath);
    Heard hits(slime.OnBeHit);
    Advance(0.9);
    EXPECT_EQ(slime.AliveStatus(), AliveStatus::Appearing);
    Advance(0.2);
    EXPECT_EQ(slime.AliveStatus(), AliveStatus::Alive);
    // Setting the state that it already has must not raise OnAlive a second time.
    slime.SetAliveStatus(AliveStatus::Alive);
    EXPECT_EQ(alive.times, 1);

    const ActorRef thisLife = slime;
    slime.OnDamage(Hit(300), false);
    // The member starts with 1000 hit points: 300 leave 700, and 900 more stop at 0 instead of
    // -200. The third hit finds it dying and isn't even reported, so two hits are counted.
    EXPECT_EQ(member->hp, 700);
    slime.OnDamage(Hit(900), false);
    EXPECT_EQ(member->hp, 0);
    EXPECT_EQ(slime.AliveStatus(), AliveStatus::Disappearing);
    slime.OnDamage(Hit(1), false);
    EXPECT_EQ(hits.times, 2);

    // Read before the actor leaves, because its object may carry another uid afterwards.
    const ActorUid uid = slime.CompActorUid();
    Advance(1);
    EXPECT_EQ(death.carried, std::vector{uid});
    EXPECT_FALSE(thisLife);
    EXPECT_EQ(CompActor::Get_CompActor(uid), nullptr);
    EXPECT_EQ(member->aliveStatus, AliveStatus::None);
    EXPECT_EQ(member->GetCompActor(), nullptr);
}

TEST_F(CompActorTest, OnlyOrdinaryMonstersLeaveTheFieldWhenTheyDie) {
    for (const char* name : {"ember", "common_09", "slime", "king"}) {
        const ActorRef actor = Wake(name);
        actor->OnDamage(Hit(5000), false);
        Advance(1);
        // The hit kills all four, but after a second only the slime's reference has run out. The
        // others keep their place, dead as they are.
        EXPECT_EQ(bool(actor), std::string_view(name) != "slime") << name;
    }
}

TEST_F(CompActorTest, ALaterLifeOfItsObjectIsSomebodyElse) {
    CompActor& first = Wake("slime");
    const ActorRef firstLife = first;
    const ActorUid firstUid = first.CompActorUid();
    // Traces that would show in the next life if they stayed: it couldn't die, would have a shield
    // and couldn't use its weapon.
    first.immotalStack = INT32_MAX;
    first.shieldPoint = 5;
    first.AddDisableWeaponCount();
    Heard<ActorUid> death(first.OnDeath);
    first.Despawn();

    CompActor& second = Wake("slime");
    // The rest means something only if the pool has handed out the same object again, so the test
    // stops here otherwise.
    ASSERT_EQ(&first, &second);
    EXPECT_FALSE(firstLife);
    EXPECT_EQ(int64_t(second.CompActorUid()), int64_t(firstUid) + 1);
    EXPECT_TRUE(second.IsEnableWeapon());
    EXPECT_EQ(second.shieldPoint, 0);
    second.OnDamage(Hit(1000), false);
    EXPECT_EQ(second.AliveStatus(), AliveStatus::Disappearing);
    Advance(1);
    // The listener belonged to the first life. It must hear neither of the despawn nor of the
    // death of the second.
    EXPECT_EQ(death.times, 0);
}

TEST_F(CompActorTest, AMemberThatComesBackDeadIsHealed) {
    const std::shared_ptr<PartyMember> member = Member("slime");
    member->hp = 0;
    Send(member);
    EXPECT_EQ(member->hp, 1000);
}

TEST_F(CompActorTest, AReflectedHitLeavesOnePointUnlessItTakesExactlyAll) {
    CompActor& ember = Wake("ember");
    ember.OnDamage(Hit(1500), true);
    // 1500 against 1000 would kill, but a reflected hit leaves one point. The next one takes
    // exactly the point that is left, and that does kill.
    EXPECT_EQ(ember.GetPartyMember()->hp, 1);
    EXPECT_TRUE(ember.IsAlive());
    ember.OnDamage(Hit(1), true);
    EXPECT_EQ(ember.AliveStatus(), AliveStatus::Disappearing);
}

TEST_F(CompActorTest, ProtectionKeepsTheHitPointsAndImmortalityTheLife) {
    CompActor& ember = Wake("ember");
    Heard hits(ember.OnBeHit);
    ember.Set_NoDamage(1);
    ember.OnDamage(Hit(400), false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 1000);
    Advance(1.1);
    ember.OnDamage(Hit(400), false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 600);
    ember.ForceNoDamage = true;
    ember.OnDamage(Hit(400), false);
    // Taken back before the next hit, or that one would leave the 600 points as they are and say
    // nothing about immortality.
    ember.ForceNoDamage = false;
    ember.immotalStack = 1;
    ember.OnDamage(Hit(4000), false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 0);
    EXPECT_TRUE(ember.IsAlive());
    // All four hits are reported, also the two that took no hit points.
    EXPECT_EQ(hits.times, 4);
}

TEST_F(CompActorTest, HealsWhileItIsAliveAndNotAboveItsMaximum) {
    CompActor& ember = Wake("ember");
    Heard recovery(ember.onRecovery);
    ember.GetPartyMember()->hp = 900;
    ember.RecoveryHP(0, false);
    ember.RecoveryHP(50, false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 950);
    ember.RecoveryHP(90, false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 1000);
    ember.OnDamage(Hit(1000), false);
    ember.RecoveryHP(50, false);
    EXPECT_EQ(ember.GetPartyMember()->hp, 0);
    // Only the 50 and the 90 count, though the 90 were cut to 50 by the maximum. Healing by 0 and
    // healing the dead raise no event.
    EXPECT_EQ(recovery.times, 2);
}

TEST_F(CompActorTest, EachFurtherStunKeepsTheNextOffForLonger) {
    CompActor& king = Wake("king");
    // The time of immunity doubles with each further stun and stays at 8 seconds from the third
    // on. Each round looks 0.1 seconds before and after its end.
    for (const double seconds : {2, 4, 8, 8}) {
        king.SetStunCount(king.StunCount() + 1);
        Advance(seconds - 0.1);
        EXPECT_TRUE(king.IsStunImmune()) << seconds;
        Advance(0.2);
        EXPECT_FALSE(king.IsStunImmune()) << seconds;
    }
    // The count goes down here, and only a rise brings immunity.
    king.SetStunCount(1);
    EXPECT_FALSE(king.IsStunImmune());
}

TEST_F(CompActorTest, WhomOthersHaveAttackedLeavesTheFight) {
    const std::shared_ptr<PartyMember> member = Member("ember");
    member->wasAttackCount = 1;
    CompActor& ember = Send(member);
    Step();
    EXPECT_EQ(ember.AliveStatus(), AliveStatus::Disappearing);
    EXPECT_EQ(ember.disappearedReasonType, DisappearedReasonType::Attacked);
    Advance(0.6);
    EXPECT_EQ(ember.AliveStatus(), AliveStatus::Disappeared);

    CompActor& brook = Wake("brook");
    // With a count of 2 it takes about three seconds to go, where the one with a count of 1 was
    // gone within 0.6.
    brook.GetPartyMember()->wasAttackCount = 2;
    Advance(2.9);
    EXPECT_EQ(brook.AliveStatus(), AliveStatus::Disappearing);
    Advance(0.2);
    EXPECT_EQ(brook.AliveStatus(), AliveStatus::Disappeared);
}

TEST_F(CompActorTest, WeaponsRunAgainOnceNothingDisablesThem) {
    CompActor& ember = Wake("ember");
    ember.Play_Weapon();
    ember.AddDisableWeaponCount();
    ember.AddDisableWeaponCount();
    ember.RemoveDisableWeaponCount();
    EXPECT_FALSE(ember.IsPlayingWeapon());
    // Each disabling needs its own removal. When the last one is gone the weapon runs again
    // without another Play_Weapon.
    ember.RemoveDisableWeaponCount();
    EXPECT_TRUE(ember.IsPlayingWeapon());
}

TEST_F(CompActorTest, ComesFromItsStartAndIsDrawnIntoAnother) {
    CompActor& one = Send(Member("common_09"), {}, 1);
    one.useAppearingPositionTween = true;
    one.appearingStartedPosition = {0, 0, -10};
    one.appearingTargetPosition = {4, 0, 0};
    Advance(0.5);
    // Halfway through its second of delay an even pace would have it at exactly -5. It is further
    // than that, so it comes in fast and slows down.
    EXPECT_GT(one.Object().Position().z, -5);
    Advance(0.6);
    EXPECT_EQ(one.Object().Position(), (Vector3{4, 0, 0}));

    EXPECT_TRUE(one.IsMergeEnable(true));
    // Reason and target are set before the state, since the change of state is what starts the way
    // out. A combined dragon leaves the field for good, unlike one that is killed by a hit.
    one.disappearedReasonType = DisappearedReasonType::Combined;
    one.disappearingByCombinedTargetPosition = {8, 0, 0};
    one.SetAliveStatus(AliveStatus::Disappearing);
    EXPECT_FALSE(one.IsMergeEnable(false));
    const ActorRef thisLife = one;
    Advance(0.3);
    EXPECT_LT(one.Object().Position().x, 6);
    Advance(0.4);
    EXPECT_FALSE(thisLife);
}

TEST_F(CompActorTest, FindsOthersByWhoTheyAreAndWhereTheyStand) {
    CompActor& far = Wake("slime", {9, 0, 0});
    CompActor& near = Wake("slime", {3, 0, 0});
    Wake("slime", {-3, 0, 0});
    CompActor& ember = Wake("ember");
    // Two slimes are equally far from the origin, at 3 and at -3, and the one that came first is
    // found. From 8, without the one at 9, the distances are 5 and 11.
    EXPECT_EQ(CompActor::Find_ClosestCompActor("slime", {}), &near);
    EXPECT_EQ(CompActor::Find_ClosestCompActor("slime", {8, 0, 0}, far.CompActorUid()), &near);
    EXPECT_EQ(CompActor::Find_ClosestCompActor("king", {}), nullptr);
    EXPECT_EQ(CompActor::Find_CompActor("ember"), &ember);
    EXPECT_EQ(CompActor::Find_CompActor("ember", ember.CompActorUid()), nullptr);
}

TEST_F(CompActorTest, OnlyAnEnemyOfItsGroupIsOne) {
    CompActor& slime = Wake("slime");
    EXPECT_TRUE(CompActor::IsEnemyAlive(AllyFlagsType::Good, 0));
    EXPECT_FALSE(CompActor::IsEnemyAlive(AllyFlagsType::Good, 1));
    EXPECT_FALSE(CompActor::IsEnemyAlive(AllyFlagsType::Evil, 0));
    slime.OnDamage(Hit(1000), false);
    // It no longer counts as soon as the deadly hit has landed, before it has left the field.
    EXPECT_FALSE(CompActor::IsEnemyAlive(AllyFlagsType::Good, 0));
}

TEST_F(CompActorTest, WhoHearsOfADeathMayTakeItsActorAtOnce) {
    CompActor& king = Wake("king");
    // The listener takes the actor away in the middle of its own event. A king would otherwise
    // stay on the field after his death, so the reference that has run out shows that this call
    // did it.
    king.OnDeath.Add(&king, [&king] { king.Despawn(); });
    const ActorRef thisLife = king;
    king.OnDamage(Hit(1000), false);
    Advance(1);
    EXPECT_FALSE(thisLife);
    EXPECT_EQ(Wake("king").AliveStatus(), AliveStatus::Alive);
}
