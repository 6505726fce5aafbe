#pragma once

#include "engine/base/Names.h"

enum class DamageAttributeType { Neutral, Fire, Water, Tree, Unknown };
NAMES(DamageAttributeType, Neutral, Fire, Water, Tree, Unknown);

/// How a modifier applies.
enum class eOperatorType { Percent, Constant };
NAMES(eOperatorType, Percent, Constant);

enum class AbilityGroupType { Skill, GoddessShopItem, HoldEffect, Length };
NAMES(AbilityGroupType, Skill, GoddessShopItem, HoldEffect, Length);

namespace FormationId {
inline constexpr char Formation0[] = "Formation0";
inline constexpr char Formation1_0[] = "Formation1_0";
inline constexpr char Formation2_0[] = "Formation2_0";
inline constexpr char Formation3_0[] = "Formation3_0";
inline constexpr char Formation3_1[] = "Formation3_1";
inline constexpr char Formation3_2[] = "Formation3_2";
inline constexpr char Formation3_3[] = "Formation3_3";
inline constexpr char Formation4_0[] = "Formation4_0";
inline constexpr char Formation5_0[] = "Formation5_0";
inline constexpr char Formation6_0[] = "Formation6_0";
}  // namespace FormationId

namespace EnemyGrade {
inline constexpr char EnemySmall[] = "Stat_Enemy_small";
}  // namespace EnemyGrade

namespace InGameBuffId {
inline constexpr char SlotTicetTime[] = "SlotTicetTime";
inline constexpr char ShieldRate[] = "ShieldRate";
inline constexpr char MergeLuckyRate[] = "MergeLuckyRate";
inline constexpr char SlotDragonLuckyRate[] = "SlotDragonLuckyRate";
inline constexpr char AttackBonusReward[] = "AttackBonusReward";
inline constexpr char RaidBonusReward[] = "RaidBonusReward";
inline constexpr char InstantHatchRate[] = "InstantHatchRate";
}  // namespace InGameBuffId

enum class eLuckyChanceType { Coin, Dice };

enum class eLuckyCoinCondition { Front, Back };
NAMES(eLuckyCoinCondition, Front, Back);
