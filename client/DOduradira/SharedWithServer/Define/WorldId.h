#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

/// The battle contents. A world's id is also the key of the player's team presets for it.
namespace WorldId {

inline constexpr char TotalStage[] = "TotalStage";
inline constexpr char TotalAncientStage[] = "TotalAncientStage";
inline constexpr char Campaign[] = "Campaign";
inline constexpr char DailyBoss_Neutral[] = "DailyBoss_Neutral";
inline constexpr char DailyBoss_Fire[] = "DailyBoss_Fire";
inline constexpr char DailyBoss_Water[] = "DailyBoss_Water";
inline constexpr char DailyBoss_Tree[] = "DailyBoss_Tree";
inline constexpr char AncientRuin_Neutral[] = "AncientRuin_Neutral";
inline constexpr char AncientRuin_Fire[] = "AncientRuin_Fire";
inline constexpr char AncientRuin_Water[] = "AncientRuin_Water";
inline constexpr char AncientRuin_Tree[] = "AncientRuin_Tree";
inline constexpr char DealBoss[] = "DealBoss";
inline constexpr char RankingPVP[] = "RankingPVP";
inline constexpr char FriendPVP[] = "FriendPVP";
inline constexpr char ClanBoss[] = "ClanBoss";

/// Those that have team presets: all but the two totals.
std::vector<std::string_view> GetWorldList();

// Any other text counts as a neutral world of the campaign mode, with one deck.
ModeId GetModeId(std::string_view worldId);
int32_t GetMaxDeckCount(std::string_view worldId);
/// Only the daily bosses have an element.
std::string_view GetAttributeId(std::string_view worldId);
/// Whether saving a team preset restarts the stage that is running.
bool IsRestartDeckChanged(std::string_view worldId);

}  // namespace WorldId
