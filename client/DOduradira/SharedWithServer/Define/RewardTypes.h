/*
 * Names the kinds of reward, and the costs and prizes of the slot machine, as enums and as the
 * texts that stand for them.
 */
#pragma once

#include <array>

#include "engine/base/Names.h"

// Numbered by position, from Asset at 0 to DragonTreasure at 10, so an entry put in between
// renumbers all that follow.
enum class eItemType {
    Asset,
    Energy,
    Dragon,
    Egg,
    Tamer,
    Profile,
    Contents,
    AssetMax,
    Rune,
    SelectDragon,
    DragonTreasure
};
NAMES(eItemType, Asset, Energy, Dragon, Egg, Tamer, Profile, Contents, AssetMax, Rune, SelectDragon, DragonTreasure);

// Starts at 1, so a zero is none of these, and jumps from DragonEgg at 6 to Etc at 99: the values
// can't index a plain array.
enum class eSlotItem { Dragon = 1, Gold, Energy, Attack, Shield, DragonEgg, Etc = 99 };
NAMES(eSlotItem, Dragon, Gold, Energy, Attack, Shield, DragonEgg, Etc);

namespace RewardType {
inline constexpr char Content[] = "Contents";
inline constexpr char Asset[] = "Asset";
inline constexpr char AssetMax[] = "AssetMax";
inline constexpr char Tamer[] = "Tamer";
inline constexpr char Dragon[] = "Dragon";
// The enumerator of eItemType for eggs is Egg, so this text is not its name.
inline constexpr char DragonEgg[] = "DragonEgg";
}  // namespace RewardType

/// The tickets that a spin of the slot machine can cost. Requests name their index.
inline constexpr std::array<int32_t, 8> TICKET_MULTIPLE{1, 2, 4, 8, 16, 32, 64, 128};

/// What it can give.
namespace SlotRewardId {
// Compare with the constants, not with their names: the texts are in lower case, and some differ
// altogether, such as "luckymachine" and "uncommon".
inline constexpr char Dragon[] = "dragon";
inline constexpr char Gold[] = "gold";
inline constexpr char Energy[] = "energy";
inline constexpr char Attack[] = "attack";
inline constexpr char Shield[] = "shield";
inline constexpr char Raid[] = "raid";
inline constexpr char DragonEgg[] = "egg";
inline constexpr char EventCoin[] = "eventcoin";
inline constexpr char LuckySlot[] = "luckymachine";
inline constexpr char Gem[] = "gem";
inline constexpr char TimeAccel[] = "timeaccel";
inline constexpr char UnCommonDragon[] = "uncommon";
}  // namespace SlotRewardId
