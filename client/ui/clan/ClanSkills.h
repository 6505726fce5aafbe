#pragma once

// What the screens of the clan's skills know of them. Skills are known by their places, from 0.

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

struct SubTableItem_ClanSkillEffect;
struct SubTableItem_ClanSkillLevel;

enum class ClanSkillType { None, Base, Attack, Raid };
NAMES(ClanSkillType, None, Base, Attack, Raid);

namespace ClanSkills {

/// By the number, or else the one after it; null without either.
const SubTableItem_ClanSkillLevel* TryGetSkillLevelItem(int32_t skillIndex);
/// Null for a level or skill without an effect.
const SubTableItem_ClanSkillEffect* GetEffectItem(int32_t skillIndex, int32_t level);
/// Of the clan, for that level of the skill.
int32_t GetNeedClanLevel(const SubTableItem_ClanSkillLevel& item, int32_t level);
/// The last that a clan can reach without a gap.
int32_t GetMaxAvailableLevel(const SubTableItem_ClanSkillLevel& item, int64_t clanLevel);
/// For players. Effects count from 1; empty for none, and for a kind that isn't known.
std::string BuildDescription(const SubTableItem_ClanSkillEffect* item, int32_t effectIndex);
std::string NameOf(int32_t skillIndex);

}  // namespace ClanSkills
