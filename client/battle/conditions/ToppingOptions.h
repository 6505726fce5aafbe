/*
 * Settings from which the topping templates are put together, one struct for each question, such
 * as time, health, kills, chance or the choice of targets. They derive from Option and name their
 * fields with FIELDS. Some hold running state beside the settings, so an instance belongs to one
 * topping and should not be shared. The only logic is in TimeOption, which prepares its timer when
 * a topping is enabled.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/battle/conditions/ConditionOptions.h"

// When a topping works, and on whom.

struct TimeOption : Option {
    // The inner braces of TimeOption{{true}} go to the Option base and leave these defaults as
    // they are. A constructor declared here would end that form.
    float delay = 0, interval = 1;  // seconds
    bool isLoop = false;
    int32_t count = 1;
    float timer = 0;  // seconds of the interval that have passed
    int32_t counter = 0;

    /// The first time comes after the delay.
    void Begin() {
        // With interval 5 and delay 2 the timer starts at 3, so 2 seconds are missing. A delay
        // above the interval works too: 1 - 4 gives -3, which needs 4 seconds to reach 1.
        if (enabled) timer = interval - delay;
    }
    FIELDS(TimeOption, delay, interval, isLoop, count, timer, counter);
};

struct HpRatioOption : Option {
    float hpRatio = 1;  // the share of full health
    // Running state: ActorToppingObject::OnEnable sets it back to false, whatever the template
    // says.
    bool invoked = false;

    FIELDS(HpRatioOption, hpRatio, invoked);
};

struct KillOption : Option {
    bool isLoop = true;
    int32_t limitKillCount = 1;
    int32_t killCounter = 0;

    FIELDS(KillOption, isLoop, limitKillCount, killCounter);
};

struct ChanceOption : Option {
    float chance = 1;  // from 0 to 1

    FIELDS(ChanceOption, chance);
};

struct AttributeOption : Option {
    // A template that leaves this out starts with these four, not with an empty list.
    std::vector<std::string> attributeIdList{AttributeId::Neutral, AttributeId::Fire, AttributeId::Water,
                                             AttributeId::Tree};

    FIELDS(AttributeOption, attributeIdList);
};

/// A stat without conditions, or the present health; each from the lowest and from the highest.
enum class SortType {
    // Ascending and descending alternate, so ascending values are even and descending ones odd. A
    // stat put in the middle would renumber all those after it.
    BasicStatDamageAsc,
    BasicStatDamageDesc,
    BasicStatDefenseAsc,
    BasicStatDefenseDesc,
    BasicStatHpAsc,
    BasicStatHpDesc,
    BasicStatCriticalChanceAsc,
    BasicStatCriticalChanceDesc,
    BasicStatCriticalDamageAsc,
    BasicStatCriticalDamageDesc,
    BasicStatIgnoreArmorAsc,
    BasicStatIgnoreArmorDesc,
    BasicStatIgnoreDamageAsc,
    BasicStatIgnoreDamageDesc,
    BasicStatReinforceAttributeAsc,
    BasicStatReinforceAttributeDesc,
    BasicStatIgnoreArmorResistanceAsc,
    BasicStatIgnoreArmorResistanceDesc,
    BasicStatIgnoreDamagePenetrationAsc,
    BasicStatIgnoreDamagePenetrationDesc,
    BasicStatCriticalDodgeAsc,
    BasicStatCriticalDodgeDesc,
    BasicStatDodgeAsc,
    BasicStatDodgeDesc,
    BasicStatHitRatioAsc,
    BasicStatHitRatioDesc,
    BasicStatAttackSpeedAsc,
    BasicStatAttackSpeedDesc,
    BasicStatBonusCriticalChanceAsc,
    BasicStatBonusCriticalChanceDesc,
    BasicStatBonusReinforceAttributeChanceAsc,
    BasicStatBonusReinforceAttributeChanceDesc,
    // The stats end at 31. The jump leaves 32 to 999 free, so that more can follow them without
    // moving these two.
    CurrentHpAsc = 1000,
    CurrentHpDesc
};
// Repeats the enumerators in their order but without numbers; the jump to 1000 is written only in
// the enum.
NAMES(SortType, BasicStatDamageAsc, BasicStatDamageDesc, BasicStatDefenseAsc, BasicStatDefenseDesc, BasicStatHpAsc,
      BasicStatHpDesc, BasicStatCriticalChanceAsc, BasicStatCriticalChanceDesc, BasicStatCriticalDamageAsc,
      BasicStatCriticalDamageDesc, BasicStatIgnoreArmorAsc, BasicStatIgnoreArmorDesc, BasicStatIgnoreDamageAsc,
      BasicStatIgnoreDamageDesc, BasicStatReinforceAttributeAsc, BasicStatReinforceAttributeDesc,
      BasicStatIgnoreArmorResistanceAsc, BasicStatIgnoreArmorResistanceDesc, BasicStatIgnoreDamagePenetrationAsc,
      BasicStatIgnoreDamagePenetrationDesc, BasicStatCriticalDodgeAsc, BasicStatCriticalDodgeDesc, BasicStatDodgeAsc,
      BasicStatDodgeDesc, BasicStatHitRatioAsc, BasicStatHitRatioDesc, BasicStatAttackSpeedAsc,
      BasicStatAttackSpeedDesc, BasicStatBonusCriticalChanceAsc, BasicStatBonusCriticalChanceDesc,
      BasicStatBonusReinforceAttributeChanceAsc, BasicStatBonusReinforceAttributeChanceDesc, CurrentHpAsc,
      CurrentHpDesc);

struct SortOption : Option {
    SortType sortType = SortType::BasicStatDamageAsc;

    FIELDS(SortOption, sortType);
};

struct TargetCountOption : Option {
    int32_t targetCount = 1;

    FIELDS(TargetCountOption, targetCount);
};
