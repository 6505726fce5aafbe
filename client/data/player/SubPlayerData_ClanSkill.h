/*
 * Names the kinds of effect a clan skill can have and declares the store that sums up the effects
 * of one kind.
 */
#pragma once

#include <optional>

#include "client/data/player/PlayerData.h"
#include "engine/base/Names.h"

// None comes first, so a zeroed type means no effect.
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

// Both values start at 0, so sums can be added to a fresh one.
struct ClanSkillEffectValue {
    ClanSkillEffectType effectType = ClanSkillEffectType::None;
    float value1 = 0, value2 = 0;
};

class SubPlayerData_ClanSkill : public SubPlayerData {
public:
    /// The sums over all applied effects of this type; none when there is no such effect.
    std::optional<ClanSkillEffectValue> GetActiveSkillEffect(ClanSkillEffectType type) const;
};
