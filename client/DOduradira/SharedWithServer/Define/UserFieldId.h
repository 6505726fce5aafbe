#pragma once

/// The fields of the player's record, as the server names them.
namespace UserFieldId {
inline constexpr char Nickname[] = "nickname";
inline constexpr char CampaignStage[] = "campaignStage";
inline constexpr char DailyStages[] = "dailyStages";
inline constexpr char StageRewardTime[] = "stageRewardTime";
inline constexpr char StarLoadGauge[] = "starLoadGauge";
inline constexpr char StarLoadRewardComplete[] = "starLoadRewardComplete";
inline constexpr char EquipTamer[] = "equipTamer";
}  // namespace UserFieldId
