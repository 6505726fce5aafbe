/*
 * Lists the raid's tiers with what each needs and brings, for players or for clans. Open only
 * selects the remembered tab; OnTabSelected then sets the notice and refills the one scroll list
 * that both tabs share. Each table has its own setter on the line, and both setters prepare their
 * text and end in the same Show.
 */
#include "client/ui/raid/CompGUIPopClanRaidScore.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/raid/ClanRaidUICommonUtil.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIPopClanRaidScore);
COMPONENT(ClanRaidScoreItem);

namespace {

std::string PointsText(int64_t points) { return CompGUINumberSimplyManager::ApplyNumberSimply(points); }

}  // namespace

// A line

void ClanRaidScoreItem::SetSoloTier(const SubTableItem_ClanBossSoloTier* tier) {
    Show(tier->tier, Text(StringId::Str_Popup_ClanRaidRank_Desc_0, PointsText(tier->minPoint)), tier->Rewards());
}

void ClanRaidScoreItem::SetClanTier(const SubTableItem_ClanBossClanTier* tier) {
    const std::string points = PointsText(tier->minPoint);
    // A clan tier can ask for a rank besides the points. With needRank 0 the text names the points
    // alone, as for a player's tier.
    Show(tier->tier,
         tier->needRank > 0 ? Text(StringId::Str_Popup_ClanRaidRank_Desc_1, tier->needRank, points)
                            : Text(StringId::Str_Popup_ClanRaidRank_Desc_0, points),
         tier->Rewards());
}

void ClanRaidScoreItem::Show(std::string_view tier, std::string need, std::vector<ItemInfo> rewards) const {
    ClanRaidUICommonUtil::ApplyTierVisual(tier, imgTier, tierNameText);
    needPointText->text = std::move(need);
    ClanRaidUICommonUtil::ApplyRewardItems(std::move(rewards), rewardItemList);
}

// The popup

void CompGUIPopClanRaidScore::Open() { tabGroup->Select_Tab(tabType); }

void CompGUIPopClanRaidScore::OnTabSelected(int32_t index) {
    // An index that isn't ClanTier falls back to SoloTier, so tabType holds one of the two. Open
    // reads it again, which brings the player back to the tab he last used on this popup.
    tabType = index == ClanTier ? ClanTier : SoloTier;
    notice->text = Text(tabType == SoloTier ? StringId::Str_Popup_ClanRaid_SoloTierNotice_Desc
                                            : StringId::Str_Popup_ClanRaid_ClanTierNotice_Desc);
    if (tabType == SoloTier)
        Fill(scrollView, HighestFirst(Tables().Get<SubTable_ClanBossSoloTier>()), &ClanRaidScoreItem::SetSoloTier,
             {.isFromTop = true});
    else
        Fill(scrollView, HighestFirst(Tables().Get<SubTable_ClanBossClanTier>()), &ClanRaidScoreItem::SetClanTier,
             {.isFromTop = true});
}
