/*
 * Brings assets and the player's amounts of them into widgets. The two groups take a whole list:
 * one fills item components directly, the other binds each asset to the views of the element at
 * the same position. The single helpers read the player's holding by asset id; CompGUIAsset passes
 * it on once at start, while CompGUIAssetIcon keeps a copy of the count until it is told to draw.
 */
#include "client/ui/framework/hud/AssetGroups.h"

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
COMPONENT(CompGUIAssetGroup);
COMPONENT(CompGUIAsset);
COMPONENT(CompGUIAssetIcon);
COMPONENT(CompGUIAssetInfoPanel);
COMPONENT(CompGUIAssetNewItem);

void CompGUIAssetItemGroup::SetAndRefresh(const AssetList& assets) {
    Fill(group, assets, [](CompGUIAssetItem& item, const std::shared_ptr<Asset>& asset) { item.SetAndRefresh(asset); });
}

void CompGUIAssetItemGroup::SetAndRefresh(const std::vector<std::string>& assetIds,
                                          const std::vector<int32_t>& counts) {
    // The ids and counts become assets first, so both overloads end in the same Fill.
    SetAndRefresh(AssetCountable::CreateAssetList(assetIds, counts, MyPlayerData()));
}

void CompGUIAssetGroup::Refresh() const {
    // The elements are asked for by the size of the list, so that element i belongs to asset i.
    // Get_AssetElement relies on this order.
    if (_asset_List) BindEach(Get_AssetElement_List(int32_t(_asset_List->size())), *_asset_List);
}

Ref<GameObject> CompGUIAssetGroup::AssetTemplate() const { return assetIconGroup->Template(); }

Ref<GameObject> CompGUIAssetGroup::Get_AssetElement(std::string_view assetId) const {
    if (!_asset_List) return nullptr;
    // A null asset in the list is skipped here but keeps its place, so the positions behind it
    // still match their elements.
    const auto found =
        std::ranges::find_if(*_asset_List, [&](auto& asset) { return asset && asset->assetId == assetId; });
    if (found == _asset_List->end()) return nullptr;
    return assetIconGroup->Get_Element(int32_t(found - _asset_List->begin()), true);
}

std::vector<Ref<GameObject>> CompGUIAssetGroup::Get_AssetElement_List() const {
    return assetIconGroup->Get_Element_List(false);
}

std::vector<Ref<GameObject>> CompGUIAssetGroup::Get_AssetElement_List(int32_t count) const {
    return assetIconGroup->Get_Element_List(count, false, true);
}

void CompGUIAsset::OnStart() {
    const SharedCountable asset = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(assetId);
    if (!asset) return;
    // Each view on the object that takes a countable asset gets the same shared one. This runs
    // only at start, so a later change of assetId does not reach them.
    for (const auto& view : Object().GetComponents<ISet<SharedCountable>>()) view->Set(asset);
}

void CompGUIAssetIcon::Set(SharedAsset asset) {
    if (!asset) return;
    const AssetCountable* countable = AsCountable(asset.get());
    assetId = asset->assetId;
    // An asset that can't be counted gets zero, so no count of an earlier asset stays behind.
    _count = countable ? countable->Count() : BigInt();
}

void CompGUIAssetIcon::Collect() {
    // Replaces the count given by Set with what the player holds now; the label keeps its old text
    // until Refresh.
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
    if (stateGroup) stateGroup->Apply(showsDescription ? "AssetInfo" : "HaveAsset");
}
