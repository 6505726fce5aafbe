#pragma once

#include "client/data/player/goods/Asset.h"
#include "engine/Component.h"

class CompGUIAssetGroup;
class CompGUIAssetItemGroup;
class CompGUIDevideGemActivator;

/// What a player would get back for all that he has put into a dragon. Its opener fills the lists, then says Refresh.
class CompGUIAllRefund : public Component {
public:
    /// By where it has gone.
    AssetList levelAssets, evolutionAssets, enhanceAssets, servantAssets, awakeningLevelAssets, exceedAssets,
        weaponLevelUpAssets, weaponOptionAssets, constellationAssets;
    AssetList costAssets;  // the first is what he pays

    void Refresh();

private:
    Ref<CompGUIAssetItemGroup> levelAssetGroup, evolutionAssetGroup, enhanceAssetGroup, servantAssetGroup,
        awakeningLevelAssetGroup, exceedAssetGroup, weaponLevelUpAssetGroup, weaponOptionAssetGroup,
        constellationAssetGroup;
    Ref<CompGUIAssetGroup> costAssetGroup;
    Ref<CompGUIDevideGemActivator> devideGemActivator;

    FIELDS(CompGUIAllRefund, levelAssetGroup, evolutionAssetGroup, enhanceAssetGroup, servantAssetGroup,
           awakeningLevelAssetGroup, exceedAssetGroup, weaponLevelUpAssetGroup, weaponOptionAssetGroup,
           constellationAssetGroup, costAssetGroup, devideGemActivator);
};
