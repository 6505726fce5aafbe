#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/AssetEnergy.h"
#include "client/data/player/goods/AssetMoney.h"

struct AssetMoneyInfo;

/// The player's currencies and energies: one for each row of their tables, which stays the same object for good.
///
/// To pay, a screen asks IsEnoughAsset, says ConsumeAsset, sends its request, and says ResetConsume with the same cost
/// when the answer is there, whatever its status.
class SubPlayerData_Asset : public SubPlayerData {
public:
    void SetInitialData() override;
    bool AddDataFromTable(const Table& table) override;
    void Contract_PlayerData() override;

    /// Null when the tables have no such T.
    template <class T = AssetCountable> T* Find(std::string_view assetId) {
        return dynamic_cast<T*>(_asset_Dic.ValueOr(assetId));
    }
    template <class T = AssetCountable> const T* Find(std::string_view assetId) const {
        return dynamic_cast<const T*>(_asset_Dic.ValueOr(assetId));
    }
    /// Find for screens, which may keep it.
    template <class T = AssetCountable> std::shared_ptr<const T> GetAsset(std::string_view assetId) const {
        return playerData->Keep(Find<T>(assetId));
    }
    /// Those that the lists of items show.
    std::vector<std::shared_ptr<const AssetCountable>> GetViewAssetList() const;

    /// 0 for an asset that the tables lack. The first saturates.
    int64_t GetAssetValue(std::string_view assetId) const { return GetAssetBigIntegerValue(assetId).ToInt64(); }
    BigInt GetAssetBigIntegerValue(std::string_view assetId) const;

    /// False for an asset that the tables lack.
    bool IsEnoughAsset(std::string_view assetId, const BigInt& value) const;
    /// A cost that is null, or has no count, is none.
    bool IsEnoughAsset(const Asset* cost) const;
    bool IsEnoughAsset(const AssetList& costs) const;

    void ConsumeAsset(std::string_view assetId, const BigInt& value);
    void ConsumeAsset(const Asset* cost);
    void ConsumeAsset(const AssetList& costs);
    void ResetConsume(const Asset* cost);
    void ResetConsume(const AssetList& costs);
    void ResetConsume();

    /// A record for an asset that the tables lack is passed over, and so is an energy's that names a currency.
    void UpdateAsset(const std::vector<AssetMoneyInfo>& infos);
    void UpdateAsset(const std::vector<AssetEnergyInfo>& infos);

    /// Who shows this asset draws it again, and all do for an empty id. Changes of a count have events of their own.
    static const Event<std::string_view>& OnRefresh();

private:
    void Add(Asset::Row row);

    OrderedMap<std::string, std::unique_ptr<AssetMoney>> _money;
    OrderedMap<std::string, std::unique_ptr<AssetEnergy>> _energies;
    OrderedMap<std::string_view, AssetCountable*> _asset_Dic;  // both, in the order of the tables' index
    FIELDS(SubPlayerData_Asset, _money, _energies);
};
