/*
 * Draws tiers, standings and rewards for the raid's views. A tier's text is first checked and cut
 * down to its group, from which both its name and its trophy are found; ClanRaidStanding adds
 * place and points.
 */
#include "client/ui/raid/ClanRaidUICommonUtil.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/SharedWithServer/Define/RankTypes.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/Leagues.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/values/Format.h"

namespace {

/// "Hero" of "HeroII"; empty for a text that is no tier.
std::string_view GroupOf(std::string_view tier) {
    ClanRaidScoreType type;
    // Only whether the text parses matters; the parsed value isn't used.
    return ParseValue(tier, type) ? SubTable_RankingPVPLeague::ExtractLeaguePrefix(tier) : std::string_view();
}

}  // namespace

std::string ClanRaidUICommonUtil::TryGetTierLocalizedName(std::string_view tier) {
    const std::string_view group = GroupOf(tier);
    // "HeroII" becomes the name of the group "Hero" followed by "II".
    return group.empty() ? "" : NameOfLeagueGroup(group).append(tier.substr(group.size()));
}

void ClanRaidUICommonUtil::ApplyTierVisual(std::string_view tier, const Ref<Image>& badge, const Ref<Label>& name) {
    const std::string_view group = GroupOf(tier);
    Write(name, TryGetTierLocalizedName(tier));
    Show(badge, !group.empty());
    Draw(badge, TrophyOf(group));
}

void ClanRaidUICommonUtil::ApplyRewardItems(std::vector<ItemInfo> rewards,
                                            const std::vector<Ref<CompGUI_Item>>& slots) {
    // Removed before filling, so no slot stays empty between two rewards: counts of 5, 0 and 2
    // take the first two slots.
    std::erase_if(rewards, [](const ItemInfo& reward) { return reward.itemId < 1 || reward.cnt < 1; });
    Fill(slots, rewards);
}

void ClanRaidStanding::Show(std::string_view tier, int64_t rank, std::string score) const {
    ClanRaidUICommonUtil::ApplyTierVisual(tier, imgTier, tierNameText);
    // Checked after ApplyTierVisual, which leaves the name empty for a text that is no tier.
    if (tierNameText->text.empty()) tierNameText->text = "-";
    rankText->text = PlaceText(rank);
    scoreText->text = std::move(score);
}
