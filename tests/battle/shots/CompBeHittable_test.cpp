/*
 * Checks what becomes of a hit once it reaches a body: what shields, protectors and thorns do to
 * it, who is credited and when a body can be found as a target. Hurt hands SetDamage a finished
 * amount, so the results are exact, while the stagger test goes through BeHit, which works the
 * damage out from the attacker's stats. The last test asks the manager that chooses among all
 * bodies on the field.
 */
#include "client/battle/shots/CompBeHittable.h"

#include "client/battle/shots/CompBeHittableManager.h"
#include "engine/content/Content.h"
#include "tests/battle/shots/ShotTest.h"

class CompBeHittableTest : public ShotTest {
protected:
    static CompBeHittable& BodyOf(const CompActor& actor) { return *actor.BeHittables()[0]; }
    // Holds only for fighters who start with 1000 health.
    static double Lost(const CompActor& actor) { return 1000 - actor.GetPartyMember()->hp; }
    static void Hurt(const CompActor& actor, double damage, const ActorRef& attacker = nullptr) {
        BodyOf(actor).SetDamage(attacker, DamageCreateType::Master, Hit(damage), false, true);
    }
};

TEST_F(CompBeHittableTest, ItsShieldTakesWholePointsFirst) {
    struct Case {
        int64_t shield;
        double damage, lost;
        int64_t left;
    };
    // A shield loses whole points and swallows the fraction of a hit it stops: 50.9 against 50
    // leaves no shield and costs no health. With 80 the remaining 30 go through, and without a
    // shield the half of 10.5 counts.
    for (const Case& one : {Case{50, 80, 30, 0}, Case{50, 30, 0, 20}, Case{50, 50.9, 0, 0}, Case{0, 10.5, 10.5, 0}}) {
        // A new fighter for each case, so that losses don't add up.
        CompActor& ember = Wake("ember");
        ember.shieldPoint = one.shield;
        Hurt(ember, one.damage);
        EXPECT_EQ(Lost(ember), one.lost) << one.damage;
        EXPECT_EQ(ember.shieldPoint, one.left) << one.damage;
    }
}

TEST_F(CompBeHittableTest, ItsProtectorTakesAPartOfTheHitAsLongAsHeIsAlive) {
    Content::Put("templates/Guarded.txt", "Guarded : ConditionObject\n  stateList.0.protectorOption = true 0.5");
    CompActor &ember = Wake("ember"), &brook = Wake("brook");
    ember.AddCondition(brook, *Templates::Original("Guarded")->GetComponent<ConditionObject>());
    Hurt(ember, 100);
    EXPECT_EQ(Lost(ember), 0);
    // Brook takes 100 * 0.5 = 50, and the other half is lost: Ember isn't hurt at all.
    EXPECT_EQ(Lost(brook), 50);
    // A protector who is no longer alive takes nothing, so the next 100 fall on Ember in full
    // although the condition was never removed.
    brook.SetAliveStatus(AliveStatus::Disappearing);
    Hurt(ember, 100);
    EXPECT_EQ(Lost(ember), 100);
}

TEST_F(CompBeHittableTest, DamageIsCreditedToTheMasterOfWhoDidIt) {
    CompActor &king = Wake("king"), &ember = Wake("ember"), &clone = Wake("brook");
    clone.GetPartyMember()->master = ember;
    float told = 0;
    ember.onAttack.Add(&ember, [&](CompActor&, float damage) { told = damage; });
    king.shieldPoint = 30;
    Hurt(king, 100, clone);
    // The final damage counts the whole hit, the real damage only what the shield of 30 let
    // through: 100 - 30 = 70. The listener is told the latter.
    EXPECT_EQ(ember.GetPartyMember()->totalFinalDamage, 100);
    EXPECT_EQ(ember.GetPartyMember()->totalRealDamage, 70);
    EXPECT_EQ(clone.GetPartyMember()->totalFinalDamage, 0);
    EXPECT_EQ(told, 70);
}

TEST_F(CompBeHittableTest, ThornsThrowBackOnceASecondAndBossesLoseLittle) {
    CompActor &ember = Wake("ember"), &slime = Wake("slime"), &king = Wake("king");
    ember.GetPartyMember()->currentStat.DamageReflection = 0.5;
    slime.GetPartyMember()->currentStat.DamageReflection = 0.5;
    Hurt(ember, 100, slime);
    // This follows within the same second, so only the first hit is thrown back: 100 * 0.5 = 50.
    Hurt(ember, 100, slime);
    EXPECT_EQ(Lost(slime), 50);
    EXPECT_EQ(Lost(ember), 200);  // what was thrown back is not thrown back again
    // Lets the second pass in which Ember throws nothing back.
    Advance(1.1);
    Hurt(ember, 600, king);
    // Half of 600 would be 300, but a boss loses only 100 here.
    EXPECT_NEAR(Lost(king), 100, 0.001);
}

TEST_F(CompBeHittableTest, TheRightElementShakesABossAndAllElseHurtsItLess) {
    CompActor &king = Wake("king"), &ember = Wake("ember"), &brook = Wake("brook");
    PartyMember& boss = *king.GetPartyMember();
    boss.staggerHP = boss.staggerMaxHP = 150;
    for (CompActor* dragon : {&ember, &brook}) dragon->GetPartyMember()->currentStat.Stagger = 1;
    const auto hit = [&](CompActor& dragon) {
        return BodyOf(king)
            .BeHit(
                {.compActor = dragon, .partyMember = dragon.GetPartyMember(), .damageInfo = {.stat = {.Attack = 100}}})
            .finalDamage;
    };
    // Kept for the comparison at the end. Brook's element leaves the stagger as it is.
    const double shaken = hit(brook);
    EXPECT_EQ(boss.staggerHP, 150);
    hit(ember);
    // One fitting hit takes more than 90 of the 150, so the second would go below zero and must
    // stop there.
    EXPECT_LT(boss.staggerHP, 60);
    hit(ember);
    EXPECT_EQ(boss.staggerHP, 0);
    // With the stagger used up, the reduction for other elements is gone and the same hit does
    // twice as much.
    EXPECT_NEAR(hit(brook), 2 * shaken, 0.001);
}

TEST_F(CompBeHittableTest, CanBeHitAgainAfterItWasHealedOnTheField) {
    CompActor& ember = Wake("ember");
    Step();
    const CompBeHittableUid uid = BodyOf(ember).Uid();
    EXPECT_NE(uid, CompBeHittableUid::None);
    // More than its health, so the body must give up its uid at once and can no longer be found by
    // it.
    ember.OnDamage(Hit(5000), false);
    EXPECT_EQ(BodyOf(ember).Uid(), CompBeHittableUid::None);
    Advance(1);
    ember.Init(ember.GetPartyMember(), {}, AliveStatus::Appearing);
    Step(2);
    EXPECT_NE(BodyOf(ember).Uid(), CompBeHittableUid::None);
    // A new uid matters to shots that remember whom they hit: the old one in their set must not
    // spare the fighter who came back.
    EXPECT_NE(BodyOf(ember).Uid(), uid);
}

TEST_F(CompBeHittableTest, FindersChooseAmongThoseWhoFit) {
    const std::pair<const char*, float> fighters[] = {{"common_09", 1}, {"ember", 3}, {"brook", 3}, {"ember", 4}};
    std::vector<ActorRef> actors;
    for (const auto& [name, z] : fighters) actors.push_back(Wake(name, {0, 0, z}));
    actors[0]->GetPartyMember()->hp = 1;
    actors[2]->GetPartyMember()->hp = 400;
    // The share is 500 / 5000 = 0.1, lower than Brook's 0.4, though Brook has fewer points. That
    // keeps LowHP and LowHPRatio apart.
    actors[3]->GetPartyMember()->hp = 500, actors[3]->GetPartyMember()->maxHp = 5000;
    BodyOf(*actors[3]).GroupId = 7;
    Step();
    HitTargetSet first;
    first.Add(BodyOf(*actors[1]).Uid());

    using enum TargetFindType;
    struct Case {
        TargetFindType type;
        int chosen;
        bool isFirstSpared = false;
        std::vector<CharacterType> ignored;
        int32_t group = 0;
    };
    // The chosen number is an index into fighters, and -1 means that nobody fits. Both searches
    // for low health pass over the common one, although it has just 1 point. The random cases are
    // narrowed to a single candidate, so their result is certain.
    const Case cases[] = {{Closest, 0},
                          {Closest, 1, false, {CharacterType::Common}},
                          {Closest, 2, true, {CharacterType::Common}},
                          {Closest, 3, false, {}, 7},
                          {LowHP, 2},
                          {LowHPRatio, 3},
                          {AttributeFire, 1},
                          {AttributeFire, 3, true},
                          {AttributeTree, -1},
                          {Random, 3, false, {}, 7},
                          {Random, 0, false, {CharacterType::Uncommon}}};
    for (const Case& one : cases) {
        const CompBeHittable* found =
            CompBeHittableManager::Instance()->FindBeHittable({.side = AllyFlagsType::Good,
                                                               .type = one.type,
                                                               .excluded = one.isFirstSpared ? first : HitTargetSet(),
                                                               .ignored = one.ignored,
                                                               .group = one.group});
        EXPECT_EQ(found, one.chosen < 0 ? nullptr : &BodyOf(*actors[one.chosen])) << NameOf(one.type) << one.group;
    }
}
