#include "client/DOduradira/SharedWithServer/Define/AssetId.h"

std::vector<std::string_view> AssetId::Get_ChargableAssetIdList() {
    return {Asset_DailyBossTicket, Asset_DealBossTicket, Asset_RankingPVPTicket, Asset_SlotTicket};
}

std::vector<std::string_view> AssetId::GetAssetGemIdHashSet() { return {Asset_GemFree, Asset_GemCash}; }
