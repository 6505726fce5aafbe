#pragma once

#include "client/data/player/goods/Asset.h"
#include "client/ui/views/DataEvents.h"
#include "engine/Component.h"

class CompElementGroup;

/// One element for each asset, which goes to whatever views that has.
class CompGUIAssetGroup : public Component {
public:
    void Set(SharedAsset asset) { Set(std::array{std::move(asset)}); }
    template <std::ranges::range Assets> void Set(const Assets& assets) {
        _asset_List.emplace(assets.begin(), assets.end());
        Refresh();
    }
    /// Nothing before the first Set.
    void Refresh() const;

    Ref<GameObject> AssetTemplate() const;
    /// Of the first with this id; empty when there is none.
    Ref<GameObject> Get_AssetElement(std::string_view assetId) const;
    /// Those that are shown.
    std::vector<Ref<GameObject>> Get_AssetElement_List() const;
    /// Shows exactly so many.
    std::vector<Ref<GameObject>> Get_AssetElement_List(int32_t count) const;

private:
    Ref<CompElementGroup> assetIconGroup;
    std::optional<std::vector<SharedAsset>> _asset_List;

    FIELDS(CompGUIAssetGroup, assetIconGroup);
};
