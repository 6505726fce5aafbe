#pragma once

#include <memory>

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/data/tables/dragons/Stat.h"

class PartyMember;

/// The attacker's side of a hit, as it was when the attack was made.
struct DamageInfo {
    float damageCoefficient = 1;  // a factor on its attack
    int32_t level = 0;
    DamageAttributeType attributeId = DamageAttributeType::Neutral;
    Stat stat;
};

/// What a skill adds to an attack. Rates are percents.
struct SkillAttackData {
    struct AttributeDamage {
        DamageAttributeType attribute = DamageAttributeType::Neutral;
        float damageRate = 0;
        FIELDS(AttributeDamage, attribute, damageRate);
    };

    struct CharacterClassDamage {
        eCharacterClass characterClass = eCharacterClass::Attacker;
        float damageRate = 0;
        FIELDS(CharacterClassDamage, characterClass, damageRate);
    };

    int32_t normalDamageRate = 0;
    std::vector<AttributeDamage> attributeDamage;
    std::vector<CharacterClassDamage> characterClassDamage;
    float criticalChance = 0, criticalDamage = 0;
    float ignoreDefence = 0;  // these two are carried, but count for nothing
    bool fixedAttack = false;

    FIELDS(SkillAttackData, normalDamageRate, attributeDamage, characterClassDamage, criticalChance, criticalDamage,
           ignoreDefence, fixedAttack);
};

/// What a weapon or skill hands to all that it throws. The actor may be gone when that hits: then its member counts.
struct AttackInfo {
    ActorRef compActor;
    std::shared_ptr<PartyMember> partyMember;
    float assignedDamageRatioOfWeapon = 1;  // the weapon's share of the attack
    DamageCreateType damageCreateType = DamageCreateType::Master;
    DamageInfo damageInfo;
    int32_t pecentDamage = 0;  // of the target's maximum, which it loses at least
    SkillAttackData skillData;
};

/// The outcome of one hit. Also gauges are told with one that is all 0, to redraw: both actors may be missing.
struct DamageResultInfo {
    ActorRef attacker, behitter;
    double initialDamage = 0, finalDamage = 0, displayDamage = 0;
    bool isCritical = false;
    bool isBonusCritical = false, isDodge = false;  // no rule sets these two

    friend DamageResultInfo operator*(DamageResultInfo result, double factor) {
        result.initialDamage *= factor;
        result.displayDamage = result.finalDamage *= factor;
        return result;
    }
    friend DamageResultInfo operator*(double factor, const DamageResultInfo& result) { return result * factor; }
};
