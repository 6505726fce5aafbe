#pragma once

#include "engine/base/Names.h"

enum class CharacterType { Common, Uncommon, Monster, Boss };
NAMES(CharacterType, Common, Uncommon, Monster, Boss);

enum class eCharacterClass { Attacker, Tanker, Supporter, Healer };
NAMES(eCharacterClass, Attacker, Tanker, Supporter, Healer);

enum class DragonType { Normal, Rare, Fantasy };
NAMES(DragonType, Normal, Rare, Fantasy);

/// Which of a dragon's two elements.
enum class AttributeType { Main, Sub };
NAMES(AttributeType, Main, Sub);

enum class RarityId { None, Rare, Epic, Legendary, Chronicle };
NAMES(RarityId, None, Rare, Epic, Legendary, Chronicle);

enum class ConstellationType { Sun, Dragon, Moon, Bless };
NAMES(ConstellationType, Sun, Dragon, Moon, Bless);

namespace RarityTag {
inline constexpr char None[] = "None";
inline constexpr char Rare[] = "Rare";
inline constexpr char Epic[] = "Epic";
inline constexpr char Legendary[] = "Legendary";
}  // namespace RarityTag

namespace CharacterCombineType {
inline constexpr char dragon_common_09x10[] = "dragon_common_09x10";
}  // namespace CharacterCombineType

namespace StackBonusId {
inline constexpr char StackBonus_EventDragon[] = "StackBonus_EventDragon";
inline constexpr char StackBonus_Tier10Dragon[] = "StackBonus_Tier10Dragon";
}  // namespace StackBonusId
