/*
 * Checks how conditions, timed effects that one actor casts on another, begin, stack, tick and
 * end. The helpers build condition data, AddCondition puts it on a bearer together with its
 * caster, Advance or Step lets game time pass, and the tests then read health, stats, shield or
 * the list of conditions. What a condition does lies in its list of states, one for each stack,
 * whose options are switched on separately. The caster matters beyond the cast, since protection,
 * effects and lines stay tied to it.
 */
#include "client/battle/conditions/BattleCondition.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "client/game/kit/JLinkEffect.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "engine/View.h"
#include "engine/content/Content.h"
#include "tests/battle/FightTest.h"
#include "tests/support/Allocations.h"

namespace {

using State = ConditionObject::State;

/// Conditions between the dragon "brook", which casts them, and "ember" or the king.
class BattleConditionTest : public FightTest {
protected:
    /// With one state for each of these.
    static ConditionObject& Condition(std::initializer_list<State> states, float duration = 5) {
        const Ref<ConditionObject> condition = Make<ConditionObject>();
        condition->stateList = states;
        condition->duration = duration;
        return *condition;
    }
    static ConditionObject& Debuff(float duration = 5) {
        ConditionObject& condition = Condition({State{}}, duration);
        condition.isDebuff = true;
        return condition;
    }
    // The share is of the base value: 0.2 raises an attack of 100 by 20.
    static State Attack(float share) {
        State state;
        state.statOption.enabled = true;
        state.statOption.addAttack = share;
        return state;
    }

    // Switches the option on itself, so callers can leave the first braces of the value empty, as
    // in {{}, 0.3f, 0}.
    template <class OptionKind> static State With(OptionKind State::* option, OptionKind value = {}) {
        State state;
        value.enabled = true;
        state.*option = value;
        return state;
    }

    CompActor& caster = Wake("brook");
    CompActor& ember = Wake("ember");
    // Taken from ember, which therefore has to be declared above it.
    PartyMember& member = *ember.GetPartyMember();
};

TEST_F(BattleConditionTest, ABuffCountsFromItsBeginningToItsEnd) {
    // One stack with a strength of 2 doubles the state: 0.2 * 2 = 0.4 makes 140 out of 100.
    ember.AddCondition(caster, Condition({Attack(0.2f)}), 1, 2);
    EXPECT_FLOAT_EQ(member.currentStat.Attack, 140);
    Advance(4.9);
    EXPECT_EQ(ember.GetConditionCnt(false), 1);
    Advance(0.2);
    EXPECT_EQ(ember.GetConditionCnt(false), 0);
    EXPECT_EQ(member.conditonStat, Stat::Zero);
    EXPECT_EQ(member.currentStat.Attack, 100);
}

TEST_F(BattleConditionTest, RenewingStacksItUpToItsHighestStateAndStartsItsTimeAnew) {
    for (const bool resetsTime : {true, false}) {
        ConditionObject& rally = Condition({Attack(0.1f), Attack(0.3f)});
        rally.stackResetTime = resetsTime;
        // The casts fall at 0, 2 and 4 seconds and the check at 6. Where the time starts anew the
        // condition would end at 4 + 5 = 9, otherwise it has ended at 5, before the check.
        for (int times = 0; times < 3; ++times) {
            ember.AddCondition(caster, rally);
            Advance(2);
        }
        ASSERT_EQ(ember.Conditions().size(), resetsTime ? 1u : 0u);
        if (!resetsTime) continue;
        // Three casts stop at the two states there are, and the second state replaces the first:
        // 130, not 100 + 10 + 30.
        EXPECT_EQ(ember.Conditions()[0]->stack, 2);
        EXPECT_FLOAT_EQ(member.currentStat.Attack, 130);
        ember.RemoveCondition(rally);
    }
    ember.AddCondition(caster, Condition({Attack(0.1f), Attack(0.3f)}), 7);
    EXPECT_FLOAT_EQ(member.currentStat.Attack, 130);
}

TEST_F(BattleConditionTest, SomeAreTurnedDown) {
    ConditionObject& forced = Debuff();
    forced.dontRemoveForce = true;
    ConditionObject& notForHealers = Condition({State{}});
    // Ember's class is on this list, so the condition is refused although it is no debuff.
    notForHealers.excludeClassList = {eCharacterClass::Healer, eCharacterClass::Attacker};
    ember.immuneCondition = true;
    ember.AddCondition(caster, Debuff());
    ember.AddCondition(caster, notForHealers);
    EXPECT_TRUE(ember.Conditions().empty());
    ember.AddCondition(caster, forced);
    ember.AddCondition(caster, Condition({State{}}));
    EXPECT_EQ(ember.Conditions().size(), 2u);

    ember.immuneCondition = false;
    // One stun already counted keeps the next one off for a while; after 2.1 seconds the same stun
    // takes hold.
    ember.SetStunCount(1);
    ConditionObject& stun = Condition({With(&State::lockOption, {{}, true})});
    ember.AddCondition(caster, stun);
    EXPECT_FALSE(ember.IsHaveCondition(stun));
    Advance(2.1);
    ember.AddCondition(caster, stun);
    EXPECT_FALSE(ember.IsEnableWeapon());
}

TEST_F(BattleConditionTest, OneWithoutDurationWorksAtOnceAndIsGone) {
    member.hp = 100;
    // Heals 0.3 * 2 * 100 = 60 on top of the 100 points, within the call and without any Advance.
    ember.AddCondition(caster, Condition({With(&State::healOption, {{}, 0.3f, 0})}, 0), 1, 2);
    EXPECT_FLOAT_EQ(float(member.hp), 160);
    for (int i = 0; i < 4; ++i) ember.AddCondition(caster, Debuff());
    // Takes three of the four debuffs and does not stay itself, which leaves one.
    ember.AddCondition(caster, Condition({With(&State::removBuffOption, {{}, true, 3})}, 0));
    EXPECT_EQ(ember.Conditions().size(), 1u);
}

TEST_F(BattleConditionTest, CleansingPassesOverWhatStaysAndTakesEachOnce) {
    ConditionObject& forced = Debuff();
    forced.dontRemoveForce = true;
    ember.AddCondition(caster, forced);
    ember.AddCondition(caster, Condition({Attack(0.5f)}));
    for (int i = 0; i < 5; ++i) {
        ConditionObject& curse = Debuff();
        curse.stateList = {Attack(-0.1f)};
        // Each takes another with it.
        curse.stateList[0].removBuffOption.enabled = curse.stateList[0].removBuffOption.deBuff = true;
        curse.stateList[0].removBuffOption.count = 1;
        ember.AddCondition(caster, curse);
    }
    // Asks for one debuff, yet together with the curses' own removals none of the five is left;
    // the forced debuff and the buff remain.
    ember.RemoveCondition(1, true);
    EXPECT_EQ(ember.Conditions().size(), 2u);
    // Each curse brought -0.1, so one that was taken off twice would push the sum above 0.5.
    EXPECT_FLOAT_EQ(float(member.conditonStat.Attack), 0.5f);
    EXPECT_TRUE(ember.IsHaveCondition(forced));
}

TEST_F(BattleConditionTest, ImmunityRemovesDebuffsAndKeepsNewOnesOff) {
    ember.AddCondition(caster, Debuff());
    // Works in both directions: the earlier debuff goes, and the later one is refused until this
    // second is over.
    ember.AddCondition(caster, Condition({With(&State::immuneOption)}, 1));
    ember.AddCondition(caster, Debuff());
    EXPECT_EQ(ember.GetConditionCnt(true), 0);
    Advance(1.1);
    ember.AddCondition(caster, Debuff());
    EXPECT_EQ(ember.GetConditionCnt(true), 1);
}

TEST_F(BattleConditionTest, AnActorThatOnlyImmortalityKeepsAliveDiesWithTheLastOfThem) {
    ConditionObject &first = Condition({With(&State::immortalOption)}),
                    &second = Condition({With(&State::immortalOption)});
    ember.AddCondition(caster, first);
    ember.AddCondition(caster, second);
    // More than the 1000 points of health, so from here on only the immortality stands between
    // ember and death.
    ember.OnDamage(Hit(5000), false);
    ember.RemoveCondition(first);
    EXPECT_TRUE(ember.IsAlive());
    ember.RemoveCondition(second);
    EXPECT_EQ(ember.AliveStatus(), AliveStatus::Disappearing);

    CompActor& king = Wake("king");
    // At the highest value one more must not overflow, and the removal must not count down either:
    // the value stands for endless rather than for a number of conditions.
    king.immotalStack = INT32_MAX;
    king.AddCondition(caster, first);
    king.RemoveCondition(first);
    EXPECT_EQ(king.immotalStack, INT32_MAX);
}

TEST_F(BattleConditionTest, AShieldLastsUntilItIsUsedUp) {
    const ConditionObject& shield = Condition({With(&State::shieldOption, {{}, 0.1f, 50})});
    ember.AddCondition(caster, shield, 1, 2);
    EXPECT_EQ(ember.shieldPoint, 200);
    caster.GetPartyMember()->maxHp = 5000;  // counts for nobody's old shield
    ember.shieldPoint += 30;
    // Takes back the 200 it once gave, not an amount worked out anew from the caster's larger
    // maxHp: 230 - 200 = 30, the points that came from elsewhere.
    ember.RemoveCondition(shield);
    EXPECT_EQ(ember.shieldPoint, 30);
    ember.AddCondition(caster, shield);
    // Used up from outside; the next step notices it and ends the condition long before its 5
    // seconds.
    ember.shieldPoint = 0;
    Step();
    EXPECT_FALSE(ember.IsHaveCondition(shield));
}

TEST_F(BattleConditionTest, HealingAndHarmTickSideBySide) {
    State both = With(&State::healOption, {{}, 0.5f, 1});
    both.damageOption = With(&State::damageOption, {{}, 0.02f, 2}).damageOption;
    member.hp = 500;
    ember.AddCondition(caster, Condition({both}, 4.5f));
    Advance(0.9);
    // The first tick comes after a full interval, not at the beginning.
    EXPECT_EQ(member.hp, 500);
    Advance(4);
    // Within 4.5 seconds healing of 0.5 * 100 falls due at 1, 2, 3 and 4, and harm of 0.02 * 1000
    // at 2 and 4: 500 + 200 - 40 = 660.
    EXPECT_NEAR(member.hp, 500 + 4 * 50 - 2 * 20, 0.01);
}

TEST_F(BattleConditionTest, AProtectorProtectsAsLongAsItLives) {
    ember.AddCondition(caster, Condition({With(&State::protectorOption, {{}, 0.8f})}, 60));
    ASSERT_TRUE(ember.GetProtectorCondition());
    EXPECT_EQ(ember.GetProtectorCondition()->master.Get(), &caster);
    // The caster's death ends the protection, although most of its 60 seconds are left.
    caster.OnDamage(Hit(5000), false);
    Step();
    EXPECT_FALSE(ember.GetProtectorCondition());
}

TEST_F(BattleConditionTest, OnlyABossLearnsFromAStun) {
    CompActor& king = Wake("king");
    for (CompActor* actor : {&king, &ember}) {
        actor->AddCondition(caster, Condition({With(&State::lockOption, {{}, true})}, 1));
        EXPECT_FALSE(actor->IsEnableWeapon());
        Advance(1.1);
        EXPECT_TRUE(actor->IsEnableWeapon());
    }
    EXPECT_EQ(king.StunCount(), 1);
    EXPECT_EQ(ember.StunCount(), 0);
}

TEST_F(BattleConditionTest, NothingStaysWithWhoLeavesTheField) {
    CompActor& slime = Wake("slime");
    // Held on its own, because the member is examined after its actor has left the field.
    const std::shared_ptr<PartyMember> fallen = slime.GetPartyMember();
    slime.AddCondition(caster, Condition({Attack(0.2f)}, 60));
    // Kills in the very moment in which it begins.
    slime.AddCondition(caster, Condition({With(&State::damageOption, {{}, 1, 0})}, 60));
    Advance(1);
    EXPECT_EQ(fallen->aliveStatus, AliveStatus::None);
    EXPECT_EQ(fallen->conditonStat, Stat::Zero);
    EXPECT_TRUE(slime.Conditions().empty());
    slime.AddCondition(caster, Condition({Attack(0.2f)}, 60));
    EXPECT_TRUE(slime.Conditions().empty());
}

TEST_F(BattleConditionTest, WhileTheyAreBlockedTheirTimeStandsStillButTheirWorkGoesOn) {
    // Static, so it holds beyond this one actor and has to be switched back. The check in between
    // is an EXPECT, which does not leave the test before that happens.
    CompActor::SetBlockUpdateCondition(true);
    ember.AddCondition(caster, Condition({With(&State::damageOption, {{}, 0.1f, 1})}, 0.5f));
    Advance(1.1);
    // The tick at 1 second still comes, though the condition has only 0.5 seconds to live once its
    // time runs.
    EXPECT_NEAR(member.hp, 900, 0.01);
    CompActor::SetBlockUpdateCondition(false);
    Advance(0.6);
    EXPECT_TRUE(ember.Conditions().empty());
}

TEST_F(BattleConditionTest, ItsEffectsFollowBearerAndCasterUntilItsEnd) {
    Content::Put("templates/Glow.txt", "Glow : JPoolObject, JTargetTransformFollower\n  scale = 2 2 2");
    const Ref<JPoolObject> glow = BuildObject("Glow")->GetComponent<JPoolObject>();
    ConditionObject& condition = Condition({State{}}, 1);
    // holdEffect goes with the bearer and masterEffect with the caster; one template serves both,
    // so two copies appear.
    condition.holdEffect = condition.masterEffect = glow;
    ember.conditionEffectScale = 9;
    caster.conditionEffectScale = 0.5f;
    ember.AddCondition(caster, condition);
    ember.Object().SetPosition({1, 0, 2});
    caster.Object().SetPosition({5, 0, 2});
    Step();
    std::vector<Vector3> places;
    float size = 0;
    const auto spawned = JPool::Instance()->Object().GetComponentsInChildren<JTargetTransformFollower>();
    for (const Ref<JTargetTransformFollower>& effect : spawned) {
        places.push_back(effect->Object().Position());
        size += effect->Object().Scale().x;
    }
    EXPECT_THAT(places, testing::UnorderedElementsAre(Vector3(1, 0, 2), Vector3(5, 0, 2)));
    // The caster's factor counts for both effects: 2 * 0.5 = 1 each and 2 together. Ember's 9
    // counts for neither.
    EXPECT_EQ(size, 2);
    Advance(1.1);
    EXPECT_FALSE(JPool::Instance()->Object().GetComponentInChildren<JTargetTransformFollower>());
}

TEST_F(BattleConditionTest, ALineJoinsCasterAndBearer) {
    Content::Put("templates/Bond.txt", "Bond : JPoolObject, JLinkEffect");
    ConditionObject& condition = Condition({State{}});
    condition.masterEffect = BuildObject("Bond")->GetComponent<JPoolObject>();
    ember.AddCondition(caster, condition);
    ember.Object().SetPosition({4, 0, 3});
    Advance(0.4);
    const auto link = JPool::Instance()->Object().GetComponentInChildren<JLinkEffect>();
    ASSERT_TRUE(link);
    EXPECT_EQ(link->lineRenderer->points, (std::vector<Vector3>{{0, 0, 0}, {4, 0, 3}}));
}

TEST_F(BattleConditionTest, OnceTheyHaveComeAndGoneTheNextOnesNeedNoMemory) {
    Content::Put("templates/Glow.txt", "Glow : JPoolObject, JTargetTransformFollower");
    const Ref<JPoolObject> glow = BuildObject("Glow")->GetComponent<JPoolObject>();
    State poison = With(&State::damageOption, {{}, 0.001f, 0.1f});
    ConditionObject &brief = Condition({Attack(0.1f)}, 0.3f), &lasting = Condition({poison}, 0.7f);
    const Ref<SynergyConditionObject> mark = Make<SynergyConditionObject>();
    mark->rate = 1, mark->duration = 0.2f;
    brief.holdEffect = mark->holdEffect = glow;
    const auto fight = [&] {
        for (int second = 0; second < 2; ++second) {
            ember.AddCondition(caster, brief);
            ember.AddCondition(caster, lasting);
            ember.AddCondition(caster, *mark);
            Step(50);
        }
    };
    // The first run may allocate while it fills pools and lists; the second has to manage with
    // what came back.
    fight();
    EXPECT_EQ(CountAllocations(fight), 0);
    // Without real damage the zero above would prove little.
    EXPECT_LT(member.hp, 1000);
}

TEST_F(BattleConditionTest, FriendsBuildOnAMark) {
    const auto synergy = [](SynergyConditionObject::eType type) -> SynergyConditionObject& {
        const Ref<SynergyConditionObject> made = Make<SynergyConditionObject>();
        made->type = type, made->sysnergy = 3, made->rate = 1, made->duration = 4;
        return *made;
    };
    using enum SynergyConditionObject::eType;
    const SynergyConditionObject &mark = synergy(Marking), &wider = synergy(Stack);
    SynergyConditionObject& buff = synergy(Buff);
    buff.conditionObjects = {Condition({State{}}), Condition({State{}}), Condition({State{}})};

    ember.AddCondition(caster, buff);
    // Without a mark on the target the buff finds nothing to build on.
    EXPECT_TRUE(ember.Conditions().empty());
    ember.AddCondition(caster, mark);
    // The Stack cast at the end of a round moves the choice one place further; 2 is repeated
    // because the list ends there.
    for (const int place : {0, 1, 2, 2}) {
        ember.AddCondition(caster, buff);
        ASSERT_EQ(ember.Conditions().size(), 1u);
        EXPECT_EQ(ember.Conditions()[0]->dataObject.Get(), buff.conditionObjects[place].Get()) << place;
        // Takes away what the buff gave but not the mark, which is not among Conditions(); hence
        // the size of 1 above.
        ember.RemoveCondition();
        ember.AddCondition(caster, wider);
    }
    buff.isTargetMaster = true;
    ember.AddCondition(caster, buff);
    EXPECT_EQ(caster.Conditions().size(), 1u);
    // Outlasts the 4 seconds of the mark, after which the same buff has no effect again.
    Advance(4.1);
    buff.isTargetMaster = false;
    ember.AddCondition(caster, buff);
    EXPECT_TRUE(ember.Conditions().empty());
}

}  // namespace
