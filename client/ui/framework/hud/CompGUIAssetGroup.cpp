/*
 * Shows a list of assets as a row of elements, tied together by position. Set stores the list and
 * calls Refresh, which asks the element group for as many elements as there are assets and binds
 * them in order.
 */
#include "client/ui/framework/hud/CompGUIAssetGroup.h"

#include <algorithm>

#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/ISet.h"

COMPONENT(CompGUIAssetGroup);

void CompGUIAssetGroup::Refresh() const {
    if (_asset_List) BindEach(Get_AssetElement_List(int32_t(_asset_List->size())), *_asset_List);
}

Ref<GameObject> CompGUIAssetGroup::AssetTemplate() const { return assetIconGroup->Template(); }

Ref<GameObject> CompGUIAssetGroup::Get_AssetElement(std::string_view assetId) const {
    if (!_asset_List) return nullptr;
    // The index found in the asset list is used as the element's index, so the list must not be
    // reordered without a Refresh. Null assets are passed over but still count as places.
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
