#pragma once

// Several assets in a row, and the small helpers that hand one to the views beside them.

#include "client/data/player/goods/Asset.h"
#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"
#include "engine/values/BigInt.h"

class CompElementGroup;
class CompGUIAssetItem;
class CompGUIStateGroup;
class Image;
class Label;

/// One CompGUIAssetItem for each asset.
class CompGUIAssetItemGroup : public Component {
public:
    void SetAndRefresh(const AssetList& assets);
    void SetAndRefresh(std::shared_ptr<Asset> asset) { SetAndRefresh(AssetList{std::move(asset)}); }
    void SetAndRefresh(const std::vector<std::string>& assetIds, const std::vector<int32_t>& counts);

private:
    Ref<CompElementGroup> group;

    FIELDS(CompGUIAssetItemGroup, group);
};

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

/// Hands what the player has of one asset to the views on its object.
class CompGUIAsset : public Component {
public:
    std::string assetId;

    void OnStart() override;

    FIELDS(CompGUIAsset, assetId);
};

/// An icon and a count in plain digits. Only Refresh draws.
class CompGUIAssetIcon : public Component, public ISet<SharedAsset> {
public:
    void Set(SharedAsset asset) override;
    /// Takes the player's count.
    void Collect();
    void Collect(std::string id);
    void Refresh() const;

private:
    Ref<Image> assetIcon;
    Ref<Label> countText;
    std::string assetId;
    BigInt _count;

    FIELDS(CompGUIAssetIcon, assetIcon, countText, assetId);
};

/// Shows either what the player has, or what it is for.
class CompGUIAssetInfoPanel : public Component {
public:
    std::vector<Ref<CompGUIAssetItem>> haveAssetItemList;
    std::vector<Ref<GameObject>> assetDescriptionList;

    bool IsDescription() const { return _isDescription; }
    void Set() { _isDescription = false; }
    void DescriptionOnButtonClicked() { _isDescription = !_isDescription; }
    void StateGroup(bool showsDescription) const;

private:
    Ref<CompGUIStateGroup> stateGroup;
    bool _isDescription = false;

    FIELDS(CompGUIAssetInfoPanel, haveAssetItemList, assetDescriptionList, stateGroup);
    ACTIONS(CompGUIAssetInfoPanel, DescriptionOnButtonClicked);
};

/// Marks an element whose asset is new to the player.
class CompGUIAssetNewItem : public Component {
    FIELDS(CompGUIAssetNewItem);
};
