/*
 * Builds the keys of the dots that come once for each event, dragon, tamer, road, pass or shop
 * group, by setting the id behind a fixed prefix.
 */
#include "client/data/player/account/NotiInfoId.h"

#include <fmt/core.h>

namespace NotiInfoId {

std::string GetAttendanceId(int32_t eventId) { return fmt::format("attendance_{}", eventId); }
// The next three extend this prefix, so the keys stay apart only while no evoSetId begins with
// "evo_", "awake_" or "story_".
std::string GetDragonNoti(std::string_view evoSetId) { return fmt::format("dragon_{}", evoSetId); }
std::string GetDragonEvoNoti(std::string_view evoSetId) { return fmt::format("dragon_evo_{}", evoSetId); }
std::string GetDragonAwakeNoti(std::string_view evoSetId) { return fmt::format("dragon_awake_{}", evoSetId); }
std::string GetDragonStoryNoti(std::string_view evoSetId) { return fmt::format("dragon_story_{}", evoSetId); }
std::string GetTamerNoti(int32_t tamerId) { return fmt::format("tamer_{}", tamerId); }
std::string GetTamerLevelUpNoti(int32_t tamerId) { return fmt::format("tamer_levelUp_{}", tamerId); }
std::string GetStarRoadType(int32_t type) { return fmt::format("star_road_{}", type); }
// Extends the road's own key: type 1 gives "star_road_1", and its index 5 "star_road_1_5".
std::string GetStarRoadNoti(int32_t type, int32_t index) { return fmt::format("star_road_{}_{}", type, index); }
// The id is a number, so this key can't meet the reward or mission keys below.
std::string GetMultiEventPass(int64_t passId) { return fmt::format("eventpass_multi_{}", passId); }
std::string GetMultiEventPassReward(int64_t passId) { return fmt::format("eventpass_multi_reward_{}", passId); }
std::string GetMultiEventPassMission(int64_t passId) { return fmt::format("eventpass_multi_mission_{}", passId); }
std::string GetRelayShopGroup(int32_t groupId) { return fmt::format("relay_shop_{}", groupId); }

}  // namespace NotiInfoId
