/*
 * Creates a currency or an energy for table rows, finds them by id, and passes payments and server
 * counts on to them. The maps _money and _energies own the objects, while _asset_Dic points at
 * both kinds and serves the lookups. The objects have to exist before Contract_PlayerData links
 * currencies with their companions. Payments by cost take the id and amount from the cost but
 * change the player's own object.
 */
#include "client/data/player/goods/SubPlayerData_Asset.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/net/records/AssetInfo.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Numbers.h"

STORE(SubPlayerData_Asset);

void SubPlayerData_Asset::SetInitialData() { AddDataFromTable(*playerData->table); }

bool SubPlayerData_Asset::AddDataFromTable(const Table& table) {
    for (const auto& [assetId, row] : table.assetSubTableItem_Dic) {
        // An id already held is skipped, so adding from a table again keeps the existing object,
        // its count and the pointers to it.
        if (!row->IsInitialData() || _asset_Dic.Contains(assetId)) continue;
        if (Asset::Row own = Asset::FindRow(assetId, playerData->table)) Add(std::move(own));
    }
    return true;
}

void SubPlayerData_Asset::Add(Asset::Row row) {
    // The reference is to the new slot in the index, filled by whichever branch runs. The key is a
    // view of the row's id, so that text has to outlive the index.
    AssetCountable*& asset = _asset_Dic[row->assetId];
    if (row->AssetType() == AssetKind::Energy) {
        asset = (_energies[row->assetId] = std::make_unique<AssetEnergy>(row)).get();
    } else {
        asset = (_money[row->assetId] = std::make_unique<AssetMoney>(row)).get();
    }
    asset->Apply_Set_PlayerOwner();
}

void SubPlayerData_Asset::Contract_PlayerData() {
    for (const auto& [assetId, money] : _money) {
        const SubTableItem_AssetMoney& row = money->SubTableItem();
        // Linking waits until the objects exist, since a row can name a currency that comes later
        // in the table. An id that is not found gives null, which means no companion.
        money->LinkCompanions(Find(row.colonyAssetId), Find(row.colonyAssetId2));
    }
}

std::vector<std::shared_ptr<const AssetCountable>> SubPlayerData_Asset::GetViewAssetList() const {
    std::vector<std::shared_ptr<const AssetCountable>> shown;
    for (const auto& [assetId, asset] : _asset_Dic) {
        if (asset->SubTableItem().isViewItem != 0) shown.push_back(playerData->Keep(asset));
    }
    return shown;
}

BigInt SubPlayerData_Asset::GetAssetBigIntegerValue(std::string_view assetId) const {
    const AssetCountable* asset = Find(assetId);
    return asset ? asset->Count() : 0;
}

bool SubPlayerData_Asset::IsEnoughAsset(std::string_view assetId, const BigInt& value) const {
    const AssetCountable* asset = Find(assetId);
    // Count is virtual: an energy's charges so far and a currency's companions are included.
    return asset && asset->Count() >= value;
}

bool SubPlayerData_Asset::IsEnoughAsset(const Asset* cost) const {
    const AssetCountable* amount = AsCountable(cost);
    // The cost's Count is the price; the id leads to what the player holds.
    return !amount || IsEnoughAsset(amount->assetId, amount->Count());
}

bool SubPlayerData_Asset::IsEnoughAsset(const AssetList& costs) const {
    return std::ranges::all_of(costs, [this](const auto& cost) { return IsEnoughAsset(cost.get()); });
}

void SubPlayerData_Asset::ConsumeAsset(std::string_view assetId, const BigInt& value) {
    if (AssetCountable* asset = Find(assetId)) asset->Apply_Consume(value);
}

void SubPlayerData_Asset::ConsumeAsset(const Asset* cost) {
    if (const AssetCountable* amount = AsCountable(cost)) ConsumeAsset(amount->assetId, amount->Count());
}

void SubPlayerData_Asset::ConsumeAsset(const AssetList& costs) {
    for (const auto& cost : costs) ConsumeAsset(cost.get());
}

void SubPlayerData_Asset::ResetConsume(const Asset* cost) {
    // The cost's amount plays no part: whatever is consumed of that asset is given back, also for
    // another request still on its way.
    if (AssetCountable* asset = AsCountable(cost) ? Find(cost->assetId) : nullptr) asset->ResetConsume();
}

void SubPlayerData_Asset::ResetConsume(const AssetList& costs) {
    for (const auto& cost : costs) ResetConsume(cost.get());
}

void SubPlayerData_Asset::ResetConsume() {
    // Currencies and their companions are both in this index. Their order does not matter, because
    // Release returns no more than is still consumed.
    for (const auto& [assetId, asset] : _asset_Dic) asset->ResetConsume();
}

void SubPlayerData_Asset::UpdateAsset(const std::vector<AssetMoneyInfo>& infos) {
    for (const AssetMoneyInfo& info : infos) {
        AssetCountable* asset = Find(info.name);
        if (!asset) continue;
        // Handlers called from here still read the previous cap, which changes on the next line.
        asset->Apply_Set(info.count);
        asset->Apply_SetMaxCount(info.maxCount);
    }
}

void SubPlayerData_Asset::UpdateAsset(const std::vector<AssetEnergyInfo>& infos) {
    for (const AssetEnergyInfo& info : infos) {
        AssetEnergy* energy = Find<AssetEnergy>(info.name);
        if (!energy) continue;
        energy->Apply_Set(info);
        if (info.name != AssetId::Asset_SlotTicket) continue;
        // This has to follow Apply_Set, because the time to full is worked out from the count,
        // cap, times and buff just stored.
        JLocalNotification::RemindAfter(energy->GetFullChargingTime(), JLocalNotification::LOCAL_PUSH_ID_CHARGE_KEY,
                                        Text(StringId::Str_Push_Desc_MaxSlotTicket_0));
    }
}

static PerWorld<Event<std::string_view>> onRefresh;

const Event<std::string_view>& SubPlayerData_Asset::OnRefresh() { return *onRefresh; }
