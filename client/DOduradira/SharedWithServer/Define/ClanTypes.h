#pragma once

#include "engine/base/Names.h"

/// What a clan's skills can do for its members.
enum class ClanSkillEffectType {
    None,
    ClanAttendanceBonus,
    AttackBonusReward,
    RaidBonusReward,
    ShieldMaxBonus,
    AutoAttack,
    AutoRaid,
    SlotMachineMultiplierBonus,
    AttackAll,
    RaidCritical,
    MergeRateBonus,
    AttackBonusGemReward,
    RaidBonusGemReward
};
NAMES(ClanSkillEffectType, None, ClanAttendanceBonus, AttackBonusReward, RaidBonusReward, ShieldMaxBonus, AutoAttack,
      AutoRaid, SlotMachineMultiplierBonus, AttackAll, RaidCritical, MergeRateBonus, AttackBonusGemReward,
      RaidBonusGemReward);
