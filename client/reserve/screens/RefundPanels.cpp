/*
 * Shows the refund lists that its opener has filled, one group for each place the assets went, and
 * hides the groups with nothing to give back. Refresh reads the lists as they stand, so it must be
 * called again after they change.
 */
#include "client/reserve/screens/RefundPanels.h"

#include "client/data/player/goods/AssetCountable.h"
#include "client/reserve/framework/AssetGroups.h"
#include "client/reserve/views/ContentRows.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"

COMPONENT(CompGUIAllRefund);

namespace {

// Assets that are not countable, or that count 0, do not make a list worth showing.
bool HasAny(const AssetList& assets) {
    return std::ranges::any_of(assets, [](const auto& asset) {
        const auto* countable = dynamic_cast<const AssetCountable*>(asset.get());
        return countable && countable->Count() > 0;
    });
}

}  // namespace

void CompGUIAllRefund::Refresh() {
    // Ties each group to its list by pointer, without copying; a new kind of refund needs its own
    // line here.
    const std::pair<Ref<CompGUIAssetItemGroup>, const AssetList*> groups[] = {
        {levelAssetGroup, &levelAssets},
        {evolutionAssetGroup, &evolutionAssets},
        {enhanceAssetGroup, &enhanceAssets},
        {servantAssetGroup, &servantAssets},
        {awakeningLevelAssetGroup, &awakeningLevelAssets},
        {exceedAssetGroup, &exceedAssets},
        {weaponLevelUpAssetGroup, &weaponLevelUpAssets},
        {weaponOptionAssetGroup, &weaponOptionAssets},
        {constellationAssetGroup, &constellationAssets},
    };
    for (const auto& [group, assets] : groups) {
        const bool isShown = HasAny(*assets);
        Show(group, isShown);
        if (group && isShown) group->SetAndRefresh(*assets);
    }
    if (costAssetGroup) costAssetGroup->Set(costAssets);
    // An empty list has no front, so null is passed instead.
    if (devideGemActivator) devideGemActivator->Set(costAssets.empty() ? nullptr : costAssets.front());
}
