#pragma once

#include <array>
#include <string_view>

/// The contents that unlock and carry badges.
namespace ContentId {

inline constexpr char Tamer[] = "Tamer";
inline constexpr char Quest[] = "Quest";
inline constexpr char Attendance[] = "Attendance";
inline constexpr char DragonEnchant[] = "DragonEnchant";
inline constexpr char DragonLeague[] = "DragonLeague";
inline constexpr char DailyBoss[] = "DailyBoss";
inline constexpr char DealBoss[] = "DealBoss";
inline constexpr char Shop[] = "Shop";
inline constexpr char Mail[] = "Mail";
inline constexpr char AutoMerge[] = "AutoMerge";
inline constexpr char AutoSpin[] = "AutoSpin";
inline constexpr char Social[] = "Social";
inline constexpr char RelayShop[] = "RelayShop";
inline constexpr char DragonPass[] = "DragonPass";
inline constexpr char DragonSummon[] = "DragonSummon";
inline constexpr char GameEvent[] = "GameEvent";
inline constexpr char SlotRatioButton[] = "SlotRatioButton";
inline constexpr char Ranking[] = "Ranking";
inline constexpr char Clan[] = "Clan";
inline constexpr char Rune[] = "Rune";
inline constexpr char AncientDungeon[] = "AncientDungeon";

constexpr auto ToArray() {
    return std::to_array<std::string_view>(
        {Tamer,        Quest,     Attendance,      DragonEnchant, DragonLeague, DailyBoss, DealBoss,
         Shop,         Mail,      AutoMerge,       AutoSpin,      Social,       RelayShop, DragonPass,
         DragonSummon, GameEvent, SlotRatioButton, Ranking,       Clan,         Rune,      AncientDungeon});
}

}  // namespace ContentId
