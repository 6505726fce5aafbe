#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

/// The currencies, tickets and materials that code asks for by name.
namespace AssetId {

inline constexpr char Asset_Gold[] = "Asset_Gold";
inline constexpr char Asset_Gem[] = "Asset_Gem";
inline constexpr char Asset_GemFree[] = "Asset_GemFree";
inline constexpr char Asset_GemCash[] = "Asset_GemCash";
inline constexpr char Asset_Shield[] = "Asset_Shield";
inline constexpr char Asset_BraveStone[] = "Asset_BraveStone";
inline constexpr char Asset_PvpCoin[] = "Asset_PvpCoin";
inline constexpr char Asset_AwakenStone[] = "Asset_AwakenStone";
inline constexpr char Asset_SummonShard[] = "Asset_SummonShard";
inline constexpr char Asset_SummonListChangeTicket[] = "Asset_SummonListChangeTicket";
inline constexpr char Asset_TimeAccelTicket[] = "Asset_TimeAccelTicket";
inline constexpr char Asset_LunarLuckPouch[] = "Asset_LunarLuckPouch";
inline constexpr char Asset_LunarLuckCoin[] = "Asset_LunarLuckCoin";
inline constexpr char Asset_TimeAccelTicket_2_5[] = "Asset_TimeAccelTicket_2_5";
inline constexpr char Asset_CherryCoin[] = "Asset_CherryCoin";
inline constexpr char Asset_RuneShard_Neutral[] = "Asset_RuneShard_Neutral";
inline constexpr char Asset_RuneShard_Fire[] = "Asset_RuneShard_Fire";
inline constexpr char Asset_RuneShard_Water[] = "Asset_RuneShard_Water";
inline constexpr char Asset_RuneShard_Tree[] = "Asset_RuneShard_Tree";
inline constexpr char Asset_RuneSummonTicket[] = "Asset_RuneSummonTicket";
inline constexpr char Asset_NeutralEssence[] = "Asset_NeutralEssence";
inline constexpr char Asset_FireEssence[] = "Asset_FireEssence";
inline constexpr char Asset_WaterEssence[] = "Asset_WaterEssence";
inline constexpr char Asset_TreeEssence[] = "Asset_TreeEssence";
inline constexpr char Asset_DragonMaxLevel[] = "Asset_DragonLevel";
inline constexpr char Asset_RuneMaxLevel[] = "Asset_RuneMaxLevel";
inline constexpr char Asset_SlotTicket[] = "Asset_SlotTicket";
inline constexpr char Asset_DailyBossTicket[] = "Asset_DailyBossTicket";
inline constexpr char Asset_DealBossTicket[] = "Asset_DealBossTicket";
inline constexpr char Asset_RankingPVPTicket[] = "Asset_RankingPVPTicket";
inline constexpr char Asset_ChristmasTreeCoin[] = "Asset_ChristmasTreeCoin";
inline constexpr char Asset_ChristmasEventCoin[] = "Asset_ChristmasEventCoin";
inline constexpr char Asset_ChristmasRaceCoin[] = "Asset_ChristmasRaceCoin";
inline constexpr char Asset_ChristmasPassPoint[] = "Asset_ChristmasPassPoint";
inline constexpr char Asset_ClanLevelPoint[] = "Asset_ClanLevelPoint";
inline constexpr char Asset_TreasureSummonTicket_0[] = "Asset_TreasureSummonTicket_0";
inline constexpr char Asset_TreasureSummonTicket_1[] = "Asset_TreasureSummonTicket_1";
inline constexpr char Asset_TreasureEssence[] = "Asset_TreasureEssence";
inline constexpr char Asset_TreasureShard[] = "Asset_TreasureShard";

/// The tickets that an advertisement can charge.
std::vector<std::string_view> Get_ChargableAssetIdList();
/// The two kinds of gem, the free one first.
std::vector<std::string_view> GetAssetGemIdHashSet();

}  // namespace AssetId

/// The item numbers by which the server names assets.
namespace AssetItemId {
inline constexpr int32_t Gold = 10000;
inline constexpr int32_t Gem = 10001;
inline constexpr int32_t GemFree = 10002;
inline constexpr int32_t GemCash = 10003;
inline constexpr int32_t AssetRuneShieldNeutralId = 10022;
inline constexpr int32_t AssetRuneShieldFireId = 10023;
inline constexpr int32_t AssetRuneShieldWaterId = 10024;
inline constexpr int32_t AssetRuneShieldTreeId = 10025;
}  // namespace AssetItemId
