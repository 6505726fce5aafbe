/*
 * Shows one page of level rewards at a time, drawing all its data from the callbacks that Init
 * stores. Init must come first, because it also reads the reward level from which the first page
 * is chosen. Refresh then creates the tiers, applies their states or scrolls, as its flags ask.
 * Taking rewards opens a window and redraws the present tiers in place; confirming that window
 * starts the animation to the next page if this one is done. curRewardLevel and the last entry of
 * tierItemList together tell whether a page is waiting to be turned.
 */
#include "client/reserve/screens/CompGUILevelReward.h"

#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/reserve/screens/CompGUIPassTier.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/CompScrollSlider.h"
#include "engine/motion/Animator.h"

COMPONENT(CompGUILevelReward);

namespace {

constexpr float kRewardSeconds = 15;
constexpr float kHurry = 100;  // times the speed of turning a page

}  // namespace

void CompGUILevelReward::Init(Owner owner) {
    _owner = std::move(owner);
    // An empty title or description leaves the label's own text standing.
    if (titleText && !_owner.title.empty()) titleText->text = _owner.title;
    if (toNextLevelDescText && !_owner.toNextLevelDesc.empty()) toNextLevelDescText->text = _owner.toNextLevelDesc;
    curLevel = _owner.getCurLevel();
    // Refresh creates tiers before it reads the levels anew, so the first page depends on the
    // value stored here.
    curRewardLevel = _owner.getCurRewardLevel();
}

/// The levels with a reward in the block that holds the present one. The first block begins with the first of them.
std::vector<int32_t> CompGUILevelReward::LevelsOfPage() const {
    // At least 1, since the size is used as a divisor below.
    const int32_t size = std::max(levelRewardItemCount, 1);
    // A multiple of size closes its block and does not open the next. With size 10, level 20
    // counts as 19 and gives first = 11, while level 21 gives 21.
    const int32_t present = curRewardLevel % size == 0 ? curRewardLevel - 1 : curRewardLevel;
    int32_t first = size * (present / size) + 1;
    // Beyond the last level the last block stays: with maxLevel 20, level 21 gives 21 first and
    // falls back to 11.
    if (first > _owner.maxLevel) first -= size;
    std::vector<int32_t> levels;
    for (int32_t level = std::max(first, 1); level <= _owner.maxLevel && std::ssize(levels) < size; ++level) {
        if (!_owner.hasReward(level)) continue;
        levels.push_back(level);
        if (level % size == 0) break;
    }
    return levels;
}

void CompGUILevelReward::CreateTiers() {
    tierItemList.clear();
    const std::vector<int32_t> levels = LevelsOfPage();
    Fill(levelRewardAssetCompElementGroup, levels, [this](CompGUIPassTier& tier, const int32_t& level) {
        tierItemList.push_back({&tier, level});
        for (const auto& asset : _owner.getAssetList(level)) tier.normalRewardInfo.assetItem->SetAndRefresh(asset);
        if (_owner.setItemTitleText) {
            _owner.setItemTitleText(level, *tier.tierNameText, *tier.needPointText);
        } else {
            tier.needPointText->text = FormatValue(level);
        }
        Event<>& onClick = tier.normalRewardInfo.button->onClick;
        onClick.Clear();
        // The level is captured by value, as the list it comes from ends with this method.
        // Clearing first keeps a tier that is filled again from also reporting its earlier level.
        onClick.Add(this, [this, level] { _owner.onTakeButtonClicked(level); });
    });
    if (toGoTierText && !levels.empty()) {
        toGoTierText->text =
            Text(StringId::Str_UI_PlayerLevelReward_SuccessMsgGetStepReward, levels.front(), levels.back());
    }
}

void CompGUILevelReward::Refresh(uint32_t flags) {
    if (toGoTierAnimator) toGoTierAnimator->Play("None");
    // Uses curRewardLevel as it was before this call, because the new value is read two lines
    // further down.
    if (flags & CreateTierItemList) CreateTiers();
    curLevel = std::min(_owner.getCurLevel(), _owner.maxLevel);
    curRewardLevel = _owner.getCurRewardLevel();
    if (flags & Etc) {
        const bool isAllTaken = _owner.isTakeReward(_owner.maxLevel);
        // Nothing is left to take when the next reward lies above the player's level, as with
        // level 12 and reward level 13, or when the reward of the last level is taken.
        allRewardTakenStateGroup->Apply(curLevel < curRewardLevel || isAllTaken ? "Taken" : "Takable");
        for (const TierItem& tier : tierItemList) ShowTier(tier, isAllTaken);
    }
    // Scrolling needs a tier with exactly this level. If the level has no reward or is on another
    // page, the list stays where it is.
    const auto present = std::ranges::find(tierItemList, curRewardLevel, &TierItem::rewardLevel);
    if (!(flags & ScrollToCurrentTier) || !compScrollSlider || present == tierItemList.end()) return;
    compScrollSlider->targetRt = &present->comp->Object();
    compScrollSlider->MoveToTarget();
}

void CompGUILevelReward::ShowTier(const TierItem& tier, bool isAllTaken) const {
    const int32_t level = tier.rewardLevel;
    const bool isReached = curLevel >= level;
    // With curLevel 12, level 13 is Normal, and level 10 is Takable until the owner reports it as
    // taken.
    const char* state = !isReached ? "Normal" : isAllTaken || _owner.isTakeReward(level) ? "Taken" : "Takable";
    Apply(tier.comp->typeStateGroup, level % 10 == 0 ? "Special" : "Normal");
    Apply(tier.comp->pointStateGroup, isReached ? "Enough" : "NotEnough");
    Apply(tier.comp->normalRewardInfo.stateGroup, state);
    Apply(tier.comp->passRewardInfo.stateGroup, state);
}

// After a reward was taken

void CompGUILevelReward::OnTakeReward(int32_t level, std::string title, std::vector<ItemInfo> rewards,
                                      std::span<const EnterBattleCharacterInfo> entering) {
    // The page is done when its last tier is taken: on a page from 11 to 20, level 20 turns it and
    // level 14 does not. The last level is copied now, so a list rebuilt before the confirmation
    // does not change the answer.
    ShowRewards(std::move(title), std::move(rewards), entering,
                [level, last = GetLastTierItemLevel()] { return level >= last; });
}

void CompGUILevelReward::OnTakeAllReward(std::string title, std::vector<ItemInfo> rewards,
                                         std::span<const EnterBattleCharacterInfo> entering) {
    const int32_t last = GetLastTierItemLevel();
    // Holds when an earlier call has moved curRewardLevel beyond this page, for example to 21 with
    // 20 as the last tier. No second window opens then.
    if (last < curRewardLevel) {  // the page is being turned already
        if (toGoTierAnimator) toGoTierAnimator->speed = kHurry;
        return;
    }
    curRewardLevel = _owner.getCurRewardLevel();
    // Reads curRewardLevel when the window is confirmed, but compares it with the last tier of the
    // page that was shown at the call.
    ShowRewards(std::move(title), std::move(rewards), entering, [this, last] { return curRewardLevel >= last; });
}

void CompGUILevelReward::ShowRewards(std::string title, std::vector<ItemInfo> rewards,
                                     std::span<const EnterBattleCharacterInfo> entering,
                                     std::function<bool()> isPageDone) {
    const auto turnPage = [this, isPageDone = std::move(isPageDone)] {
        if (!toGoTierAnimator || !isPageDone()) return;
        // Undoes kHurry, which would otherwise carry over to this turn.
        toGoTierAnimator->speed = 1;
        toGoTierAnimator->Play("NextLevel");
    };
    CompGUIWindowManager::PopGetReward({.title = std::move(title),
                                        .rewards = std::move(rewards),
                                        .onConfirm = {this, turnPage},
                                        .lifeTime = kRewardSeconds});
    const auto battle = CompBattleController_Main::Instance();
    if (battle && battle->compBattleGoodPartySpawn) {
        battle->compBattleGoodPartySpawn->Add_EnterBattleCharacterInfo_For_ShowFromBack(entering);
    }
    // Default creates no tiers, so the old page shows its new states behind the window until it is
    // turned.
    Refresh(Default);
}

void CompGUILevelReward::Clear() {
    // The entries refer to elements of the group, so they go together with them.
    // GetLastTierItemLevel gives 0 from here on.
    tierItemList.clear();
    levelRewardAssetCompElementGroup->Clear();
}
