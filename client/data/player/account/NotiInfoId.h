/*
 * Gives the texts by which red dots are found: constants and constexpr functions for single dots,
 * and functions that build a new string for dots that differ by an id. Several constants are also
 * the prefix of built keys, so a group and its members read alike.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// The keys of the red dots. Templates of screens hold them as texts, so none may change.
namespace NotiInfoId {

// Compare these as text, for instance through a string_view: == on two char arrays compares
// addresses.
inline constexpr char MENU[] = "menu";
inline constexpr char DRAGON[] = "dragon";
inline constexpr char BATTLE[] = "battle";
inline constexpr char TAMER[] = "tamer";
inline constexpr char SHOP[] = "shop";
inline constexpr char DRAGON_PASS[] = "dragon_pass";
inline constexpr char MAIL[] = "mail";
inline constexpr char FRIEND[] = "friend";
// Also the prefix of GetRelayShopGroup: group 3 has "relay_shop_3".
inline constexpr char REALYSHOP[] = "relay_shop";
inline constexpr char RUNE[] = "rune";
// Also the prefix of both star road functions, for the ancient road too.
inline constexpr char STAR_RAOD[] = "star_road";
inline constexpr char SUMMON_DRAGON[] = "summon_dragon";
inline constexpr char CLAN[] = "clan";
inline constexpr char EVENTPASS[] = "eventpass";
inline constexpr char EVENT_GROUP[] = "event_group";
inline constexpr char TREASURE_TICKET[] = "treasure_ticket";
inline constexpr char NEWYEAR[] = "newyear";
inline constexpr char PAY_EVENT[] = "pay_event";
// The spelling is part of the key. Changing the text here alone would part it from the templates
// that hold it.
inline constexpr char DRAGON_CHALLANGE[] = "dragon_challange";
// The text is "attendance", without "event"; GetAttendanceId(7) extends it to "attendance_7".
inline constexpr char ATTENDANCE_EVENT[] = "attendance";
inline constexpr char TAMER_HAMMER[] = "tamer_hammer";

// The text says "clan", unlike the function's name; search for the text when looking for its uses
// in templates.
constexpr const char* GetClineJoin() { return "clan_join"; }
constexpr const char* GetClineAttendance() { return "clan_attendance"; }
constexpr const char* GetBattleContent() { return "battle_content"; }
constexpr const char* GetBattleDealBoss() { return "battle_content_dealboss"; }
constexpr const char* GetBattleDailyBoss() { return "battle_content_dailyboss"; }
// Doesn't begin with "battle_content" as the two bosses do, so a search by that prefix misses it.
constexpr const char* GetBattleRankingPvp() { return "battle_pvp"; }
constexpr const char* GetDragonPassReward() { return "dragon_pass_reward"; }
constexpr const char* GetDragonPassDaily() { return "dragon_pass_daily"; }
constexpr const char* GetDragonPassWeekly() { return "dragon_pass_weekly"; }
constexpr const char* GetEventPassDaily() { return "eventpass_daily"; }
constexpr const char* GetEventPassReward() { return "eventpass_reward"; }
constexpr const char* GetFriendDailyGiftKey() { return "friend_daily_gift"; }
constexpr const char* GetFriendAcceptListKey() { return "friend_accept_list"; }
constexpr const char* GetShopKeyTabKey() { return "shop_key_tab"; }
constexpr const char* GetShopDiaTabKey() { return "shop_dia_tab"; }
constexpr const char* GetShopGoldTabKey() { return "shop_gold_tab"; }
constexpr const char* GetShopEventCoinTabKey() { return "shop_eventcoin_tab"; }
// Not the same key as SUMMON_DRAGON, which lacks the "_reset".
constexpr const char* GetSummonDragon() { return "summon_dragon_reset"; }

std::string GetAttendanceId(int32_t eventId);
std::string GetDragonNoti(std::string_view evoSetId);
std::string GetDragonEvoNoti(std::string_view evoSetId);
std::string GetDragonAwakeNoti(std::string_view evoSetId);
std::string GetDragonStoryNoti(std::string_view evoSetId);
std::string GetTamerNoti(int32_t tamerId);
std::string GetTamerLevelUpNoti(int32_t tamerId);
/// Type 0 is the star road, 1 the ancient road.
std::string GetStarRoadType(int32_t type);
// Takes the same type and index as DataNoti_StarRoad, one key for each point of a road.
std::string GetStarRoadNoti(int32_t type, int32_t index);
// A pass has three keys: this one for the whole, and one each for its rewards and its missions.
std::string GetMultiEventPass(int64_t passId);
std::string GetMultiEventPassReward(int64_t passId);
std::string GetMultiEventPassMission(int64_t passId);
std::string GetRelayShopGroup(int32_t groupId);

}  // namespace NotiInfoId
