#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

class CompGUI_Item;

/// What the screens of the clan's raid share.
namespace ClanRaidUICommonUtil {

/// Empty for a text that is no tier, as are its badge and its name.
std::string TryGetTierLocalizedName(std::string_view tier);
/// Either may be missing.
void ApplyTierVisual(std::string_view tier, const Ref<Image>& badge, const Ref<Label>& name);

/// Those that are something, in the first slots.
void ApplyRewardItems(std::vector<ItemInfo> rewards, const std::vector<Ref<CompGUI_Item>>& slots);

}  // namespace ClanRaidUICommonUtil

/// How a player or a clan stands, or stood at the end: trophy, tier, place and points.
struct ClanRaidStanding {
    void Show(std::string_view tier, int64_t rank, std::string score) const;

    Ref<Image> imgTier;
    Ref<Label> tierNameText, rankText, scoreText;

    FIELDS(ClanRaidStanding, imgTier, tierNameText, rankText, scoreText);
};
