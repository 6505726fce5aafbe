#pragma once

#include <string>
#include <string_view>

/// The dragons that code asks for by name.
namespace CharacterId {

inline constexpr char DragonCommon00[] = "common_00";
inline constexpr char DragonCommon01[] = "common_01";
inline constexpr char DragonCommon02[] = "common_02";
inline constexpr char DragonCommon03[] = "common_03";
inline constexpr char DragonCommon04[] = "common_04";
inline constexpr char DragonCommon05[] = "common_05";
inline constexpr char DragonCommon06[] = "common_06";
inline constexpr char DragonCommon07[] = "common_07";
inline constexpr char DragonCommon08[] = "common_08";
inline constexpr char DragonCommon09[] = "common_09";
inline constexpr char Character_uncommon_000_0[] = "dragon_uncommon_000_0";

inline constexpr std::string_view CommonDragonIdArray[] = {
    DragonCommon00, DragonCommon01, DragonCommon02, DragonCommon03, DragonCommon04,
    DragonCommon05, DragonCommon06, DragonCommon07, DragonCommon08, DragonCommon09};

inline std::string ToAssetId(std::string_view characterId) { return std::string("Asset_").append(characterId); }

}  // namespace CharacterId
