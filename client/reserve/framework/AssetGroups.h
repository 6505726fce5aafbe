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
