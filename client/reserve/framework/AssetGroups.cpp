/*
 * Passes assets from the player's data to views. A group fills its elements from a list, which it
 * first builds when given ids and counts, and a single asset is fetched at start and handed to the
 * views on the same object. The icon takes its id and count through Set or Collect, and needs a
 * Refresh afterwards to show them.
 */
#include "client/reserve/framework/AssetGroups.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIAssetItemGroup);
COMPONENT(CompGUIAsset);
COMPONENT(CompGUIAssetIcon);
COMPONENT(CompGUIAssetInfoPanel);
COMPONENT(CompGUIAssetNewItem);

void CompGUIAssetItemGroup::SetAndRefresh(const AssetList& assets) {
    Fill(group, assets, [](CompGUIAssetItem& item, const std::shared_ptr<Asset>& asset) { item.SetAndRefresh(asset); });
}

void CompGUIAssetItemGroup::SetAndRefresh(const std::vector<std::string>& assetIds,
                                          const std::vector<int32_t>& counts) {
    SetAndRefresh(AssetCountable::CreateAssetList(assetIds, counts, MyPlayerData()));
}

void CompGUIAsset::OnStart() {
    const SharedCountable asset = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(assetId);
    if (!asset) return;
    for (const auto& view : Object().GetComponents<ISet<SharedCountable>>()) view->Set(asset);
}

void CompGUIAssetIcon::Set(SharedAsset asset) {
    // A null asset keeps the id and count from before.
    if (!asset) return;
    const AssetCountable* countable = AsCountable(asset.get());
    assetId = asset->assetId;
    // An asset that isn't countable gets a default BigInt, so that the count of the previous asset
    // doesn't linger.
    _count = countable ? countable->Count() : BigInt();
}

void CompGUIAssetIcon::Collect() {
    _count = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId);
}

void CompGUIAssetIcon::Collect(std::string id) {
    assetId = std::move(id);
    Collect();
}

void CompGUIAssetIcon::Refresh() const {
    if (assetIcon) assetIcon->picture = ResourceManager::GetSprite_AssetIcon(assetId);
    if (countText) countText->text = _count.ToString();
}

void CompGUIAssetInfoPanel::StateGroup(bool showsDescription) const {
    // Follows the argument and not _isDescription, so a caller that has toggled the flag must pass
    // it on.
    if (stateGroup) stateGroup->Apply(showsDescription ? "AssetInfo" : "HaveAsset");
}
