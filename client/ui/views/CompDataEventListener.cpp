/*
 * Connects a bound asset to the views beside it. Set looks up the player's own asset by id and
 * subscribes to it, and each change goes out through Tell.
 */
#include "client/ui/views/CompDataEventListener.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/views/ISet.h"

COMPONENT(CompDataEventListener);

namespace {

// Of one record

/// Bound to any asset, a price too, it follows the player's own of that id, and tells of it at once.
class CompDataEventListenerAssetCountable : public CompDataEventListener, public ISet<SharedAsset> {
    void Set(SharedAsset asset) override {
        // Without this, changes of the asset bound before would still be heard.
        Clear_Event();
        _data = asset ? MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(asset->assetId) : nullptr;
        // While it isn't running, OnEnable subscribes later. Doing it here as well would report
        // each change twice.
        if (_data && IsRunning()) Add_Event();
        OnCountChanged();
    }
    bool HasPublisher() const override { return _data != nullptr; }
    void Add_Event() override {
        Follow(_data.get());
        // A change of either colony asset is told too, but the views still receive _data itself.
        if (const auto* money = dynamic_cast<const AssetMoney*>(_data.get())) {
            Follow(money->ColonyAsset1());
            Follow(money->ColonyAsset2());
        }
    }
    void Follow(const AssetCountable* asset) {
        if (asset) Hear(asset->OnApplied_CountChanged_Safe, [this] { OnCountChanged(); });
    }
    void OnCountChanged() const {
        Tell(&IDataEventAssetCountable_CountChanged::OnAssetCountableChanged, onCountChanged, _data);
    }

    SharedCountable _data;
    Event<> onCountChanged;
    FIELDS(CompDataEventListenerAssetCountable, onCountChanged);
};
COMPONENT(CompDataEventListenerAssetCountable);

}  // namespace
