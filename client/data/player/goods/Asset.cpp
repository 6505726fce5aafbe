/*
 * Creates assets from their table rows and answers with names and sprites read from the row.
 */
#include "client/data/player/goods/Asset.h"

#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/AssetEnergy.h"
#include "client/data/player/goods/AssetMoney.h"
#include "client/data/tables/goods/AssetSubTableItem.h"

// assetId is declared before _row, so it is read from the row before the row is moved away.
Asset::Asset(Row row) : assetId(row->assetId), _row(std::move(row)) {}

Asset::Row Asset::FindRow(std::string_view assetId, const std::shared_ptr<const Table>& table) {
    const AssetSubTableItem* row = table->Get_AssetSubTableItem(assetId);
    // Points to the row but shares ownership of the whole table, which keeps the row alive.
    return row ? Row(table, row) : nullptr;
}

std::shared_ptr<Asset> Asset::Create(Row row) {
    if (!row) return nullptr;
    if (row->AssetType() == AssetKind::Energy) return std::make_shared<AssetEnergy>(std::move(row));
    // Every kind other than Energy becomes an AssetMoney.
    return std::make_shared<AssetMoney>(std::move(row));
}

const std::shared_ptr<const Table>& Asset::TableOf(const PlayerData& player) { return player.table; }

std::string_view Asset::BgSpriteName() const { return _row->bgSpriteName; }
std::string_view Asset::IconSpriteName() const { return _row->iconName; }
std::string Asset::AssetName() const { return _row->AssetName(); }
