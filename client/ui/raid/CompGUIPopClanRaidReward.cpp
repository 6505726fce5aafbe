/*
 * Shows how the player and his clan ended the previous raid season and what each was rewarded.
 * SetData fills the view, and Open locks the close button until the opening animation is over or
 * the time limit has passed.
 */
#include "client/ui/raid/CompGUIPopClanRaidReward.h"

#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIPopClanRaidReward);

namespace {

constexpr double kLongestLock = 5;  // real seconds

}  // namespace

void CompGUIPopClanRaidReward::SetData(const ClanRaidInfoDto& info) {
    // The tiers are worked out from the prev fields, not from those of the running season.
    const auto* tier = Tables().Get<SubTable_ClanBossSoloTier>().FindSoloTierWithLowestFallback(info.prevMyBestScore);
    const auto* clanTier = Tables().Get<SubTable_ClanBossClanTier>().FindClanTierWithNeedRankDemotionAndLowestFallback(
        info.prevClanScore, info.prevClanRank);
    my.Show(tier ? tier->tier : "", info.prevMyRank, FormatValue(info.prevMyScore, "N0"));
    clan.Show(clanTier ? clanTier->tier : "", info.prevClanRank, FormatValue(info.prevClanScore, "N0"));
    ClanRaidUICommonUtil::ApplyRewardItems(info.userReward, myRewardItemList);
    ClanRaidUICommonUtil::ApplyRewardItems(info.clanReward, clanRewardItemList);
}

void CompGUIPopClanRaidReward::Open() {
    // Asked anew at each attempt to go back, so that way is locked just as long as the button.
    termsOnBack = [this] { return closeBtn->interactable; };
    StartRoutine(CR_WaitOpenAnimationCompleted());
}

Routine CompGUIPopClanRaidReward::CR_WaitOpenAnimationCompleted() {
    closeBtn->interactable = false;
    // Without an animator the wait ends at once; the limit keeps a stuck animation from locking
    // the player in.
    co_await UntilOrTimeOut([this] { return !animator || !animator->Now(); }, kLongestLock);
    closeBtn->interactable = true;
}

/// The next one begins anew.
void CompGUIPopClanRaidReward::OnDisable() {
    // The popup may be disabled during the wait, so the lock is lifted here too.
    closeBtn->interactable = true;
    CompGUIPop::OnDisable();
}
