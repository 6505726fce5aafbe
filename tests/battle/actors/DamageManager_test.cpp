/*
 * Checks how DamageManager turns an attack and a target into damage, from defence and elements to
 * immunity, critical hits and the kind of attacker. The fixture keeps one attack by "ember" and
 * one living slime; a test changes fields of either and asks for the result, mostly through
 * Damage(). The target's values are read from its currentStat, the attacker's from the stat that
 * the attack itself carries, so the two are set in different places.
 */
#include "client/battle/actors/DamageManager.h"

#include "tests/battle/FightTest.h"

class DamageTest : public FightTest {
protected:
    DamageTest() {
        TextsLoader::Texts tables = Tables();
        // Rows are attackers and columns targets: Fire gains 0.5 against Tree and loses 0.3
        // against Water. The table is in place before the manager is created, so it counts however
        // early it is read.
        tables["Attribute"] =
            Tsv("AttributeId AttributeAddDamage_Neutral AttributeAddDamage_Fire AttributeAddDamage_Water "
                "AttributeAddDamage_Tree; Neutral 0 0 0 0; Fire 0 0 -0.3 0.5; Water 0 0.5 0 -0.3; Tree 0 -0.3 0.5 0");
        UseTables(std::move(tables));
        DamageManager::Create();
        slime = &Wake("slime");
        attack.partyMember = Member("ember");
        attack.damageInfo = {.attributeId = DamageAttributeType::Neutral, .stat = {.Attack = 1000}};
    }

    double Damage() { return DamageManager::Instance().Get_DamageResultInfo(attack, *slime, 0.2f).finalDamage; }

    CompActor* slime;
    AttackInfo attack;
};

// A defence d takes d / (d + 100) of the hit, with d at least 0.1 and the share at most 0.9. So
// 900 takes 900 / 1000 = 0.9, and 2000, which would take 0.95, takes no more. IgnoreArmor is
// subtracted first: 400 - 300 = 100 leaves half.
TEST_F(DamageTest, DefenceTakesUpToNineTenths) {
    const struct {
        Stat target, attacker;
        double share;
    } kCases[] = {
        {{}, {}, 1 - 0.1 / 100.1},
        {{.Defense = 100}, {}, 0.5},
        {{.Defense = 50, .DefenseRatio = 1}, {}, 0.5},
        {{.Defense = 900}, {}, 0.1},
        {{.Defense = 2000}, {}, 0.1},
        {{.Defense = 400}, {.IgnoreArmor = 300}, 0.5},
        {{.Defense = 400}, {.IgnoreArmor = 9000}, 1 - 0.1 / 100.1},
        {{.Defense = 100, .IgnoreArmorResistance = 1.5}, {.IgnoreArmor = 9000}, 0.5},
        {{.Defense = 100, .FinalDamageRate = -0.5}, {}, 0.25},
        {{.Defense = 100, .FinalDamageRate = -3}, {}, 0},
    };
    for (const auto& one : kCases) {
        slime->GetPartyMember()->currentStat = one.target;
        attack.damageInfo.stat = one.attacker;
        // The line before replaces the whole stat, so Attack has to be set again for each case.
        attack.damageInfo.stat.Attack = 1000;
        EXPECT_NEAR(Damage(), 1000 * one.share, 0.01) << one.target.ToLog(0);
    }
}

TEST_F(DamageTest, AnAdvantageIsReinforcedAndADisadvantageIsNot) {
    attack.damageInfo.stat.ReinforceAttribute = 0.1;
    attack.skillData.characterClassDamage = {{eCharacterClass::Tanker, 90}, {eCharacterClass::Tanker, 30}};
    const double whole = 1000 * (1 - 0.1 / 100.1);
    attack.damageInfo.attributeId = DamageAttributeType::Fire;
    EXPECT_NEAR(Damage(), whole * 2.17, 0.01);
    attack.damageInfo.attributeId = DamageAttributeType::Water;
    EXPECT_NEAR(Damage(), whole * 1.0, 0.01);
    // Without an element the class bonus stands alone. Its 1.3 fits the second Tanker entry, so a
    // later duplicate replaces the first instead of adding up to 120.
    attack.damageInfo.attributeId = DamageAttributeType::Unknown;
    EXPECT_NEAR(Damage(), whole * 1.3, 0.01);
}

TEST_F(DamageTest, OnlyAPercentHitHurtsTheImmune) {
    slime->immuneDamageStack = 1;
    EXPECT_EQ(Damage(), 0);
    slime->GetPartyMember()->maxHp = 5000;
    // Ten per cent of 5000 is 500, whatever Attack says. The hit counts as critical although no
    // CriticalChance was set.
    attack.pecentDamage = 10;
    const DamageResultInfo result = DamageManager::Instance().Get_DamageResultInfo(attack, *slime, 0);
    EXPECT_EQ(result.finalDamage, 500);
    EXPECT_TRUE(result.isCritical);
}

TEST_F(DamageTest, AChanceOfNothingNeverAndACertainOneAlwaysIsCritical) {
    attack.damageInfo.stat.CriticalDamage = 3;
    for (const double chance : {0.0, 1.5}) {
        attack.damageInfo.stat.CriticalChance = chance;
        for (int i = 0; i < 100; ++i) ASSERT_NEAR(Damage(), 999 * (chance > 0 ? 3 : 1), 1);
    }
}

TEST_F(DamageTest, MonstersOnlyShowTheirNumbersButBossesHurt) {
    CompActor& ember = Wake("ember");
    for (const char* attacker : {"slime", "king"}) {
        attack.partyMember = Member(attacker);
        const DamageResultInfo result = DamageManager::Instance().Get_DamageResultInfo(attack, ember, 0);
        EXPECT_GT(result.displayDamage, 900);
        EXPECT_EQ(result.finalDamage,
                  attack.partyMember->CharacterType() == CharacterType::Boss ? result.displayDamage : 0);
    }
}

TEST_F(DamageTest, ShotsOfOneWhoHasLeftStillHit) {
    CompActor& ember = Wake("ember");
    attack.compActor = ember;
    // The attack still names this actor, yet the damage has to come from the stat it carries.
    ember.Despawn();
    EXPECT_GT(Damage(), 900);
}
