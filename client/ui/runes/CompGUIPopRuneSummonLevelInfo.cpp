/*
 * Fills a popup with two lists, the chances at a chosen summon level and the levels that bring a
 * reward. Open reads the level rows first, sorted by what they need, and the level lookup, the
 * upper limit and the differences between rows all build on that order. Levels are counted from 0
 * inside and shown one higher. Selecting a tab fills its list, and stepping the level refills the
 * chances alone.
 */
#include "client/ui/runes/CompGUIPopRuneSummonLevelInfo.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/data/tables/summons/SubTable_RuneSummonRateView.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIPopRuneSummonLevelInfo);
COMPONENT(CompGUIRuneRatioItem);
COMPONENT(CompGUIRuneLevelItem);

namespace {

constexpr int32_t kFirstRune = 90'000;

// A level past the end of the entry's list takes the last chance: with three chances, level 5
// reads index 2. The test for an empty list comes first, since clamp must not get an upper bound
// of -1.
float ChanceAt(const SubTableItem_RuneSummonRateView& entry, int32_t level) {
    if (entry.chances.empty()) return 0;
    return entry.chances[size_t(std::clamp(level, 0, int32_t(entry.chances.size()) - 1))];
}

}  // namespace

void CompGUIPopRuneSummonLevelInfo::CacheTables() {
    _levels = Tables().Get<SubTable_RuneSummonLevel>().SortedBy(&SubTableItem_RuneSummonLevel::needCount);
    // The last of the sorted rows gives the highest level. Without rows, size() - 1 would wrap
    // around, hence the 0.
    _maxLevelIndex = _levels.empty() ? 0 : SummonLevelOf(_levels, _levels.size() - 1);
}

void CompGUIPopRuneSummonLevelInfo::Open() {
    CacheTables();
    // Needs _maxLevelIndex from CacheTables. At the first opening _tabType is still None, so only
    // the label and the arrows are set here; the list follows with the tab.
    SetCurrentLevelIndex(_levels.empty() ? 0 : SummonLevelAt(_levels, MyRunes().SummonCount()));
    m_TabGroup->Select_Tab(0);
}

void CompGUIPopRuneSummonLevelInfo::OnSelectTab(int32_t index) {
    _tabType = static_cast<TabType>(index);
    Show(ratio_obj, _tabType == Ratio);
    Show(level_obj, _tabType == Level);
    if (_tabType == Level)
        RefreshLevelList();
    else
        RefreshRatioList();
}

void CompGUIPopRuneSummonLevelInfo::SetCurrentLevelIndex(int32_t index) {
    // The arrows pass the index without a check of their own. If the highest is 9, then 10 becomes
    // 9, the label reads "Lv. 10" and the next arrow is disabled.
    _currentLevelIndex = std::clamp(index, 0, _maxLevelIndex);
    txtSummonLevel->text = Format("Lv. {0}", {_currentLevelIndex + 1});
    prevStateGroup->Apply(_currentLevelIndex > 0 ? "Enable" : "Disable");
    nextStateGroup->Apply(_currentLevelIndex < _maxLevelIndex ? "Enable" : "Disable");
    // The list of levels doesn't depend on the chosen one, so it stays as it is.
    if (_tabType == Ratio) RefreshRatioList();
}

void CompGUIPopRuneSummonLevelInfo::RefreshRatioList() {
    std::vector<const SubTableItem_RuneSummonRateView*> entries;
    const int32_t level = _currentLevelIndex;
    for (const auto& entry : Tables().Get<SubTable_RuneSummonRateView>()) {
        // What can't come at this level is left out, so entries may appear or go as the player
        // steps through the levels.
        if (ChanceAt(entry, level) > 0) entries.push_back(&entry);
    }
    Fill(ratioScrollPooling, std::move(entries),
         [level](CompGUIRuneRatioItem& cell, const SubTableItem_RuneSummonRateView* entry) {
             cell.Set(*entry, ChanceAt(*entry, level));
         },
         {.isFromTop = true});
}

/// Each with what it needs beyond the one before.
void CompGUIPopRuneSummonLevelInfo::RefreshLevelList() {
    // Row numbers are kept rather than entries, because a cell also needs the row before its own,
    // even if that one has no reward.
    std::vector<size_t> rewarded;
    for (size_t row = 0; row < _levels.size(); ++row) {
        if (_levels[row]->rewardAssetItemCount > 0) rewarded.push_back(row);
    }
    Fill(levelScrollPooling, std::move(rewarded), [levels = _levels](CompGUIRuneLevelItem& cell, size_t row) {
        // With rows that need 0, 50 and 120 summons, the third shows 70, whether or not the second
        // is in the list.
        const int32_t before = row > 0 ? levels[row - 1]->needCount : 0;
        cell.Set(*levels[row], SummonLevelOf(levels, row) + 1, levels[row]->needCount - before);
    });
}

// The cells

void CompGUIRuneRatioItem::Set(const SubTableItem_RuneSummonRateView& entry, float chance) {
    const std::string percent = PercentText(chance);
    // An id below kFirstRune isn't a rune but the rarity itself, and is cast to one further down.
    const SubTableItem_Rune* rune = entry.id >= kFirstRune ? FindRuneRow(entry.id) : nullptr;
    stateGroup->Apply(rune ? "none" : "rarity");
    Draw(imgRune, rune ? ResourceManager::Get_Sprite(rune->iconName) : "");
    const std::string rarity = RarityText(rune ? rune->rarity : static_cast<RuneRarity>(entry.id));
    // A rarity carries its chance behind its name, while a rune has a label for it. The labels
    // that aren't needed are emptied, so that nothing remains from an earlier Set.
    txtRarityName->text = rune ? rarity : rarity + " " + percent;
    txtRuneName->text = rune ? Text(rune->name) : "";
    txtTierName->text = rune ? OrderText(rune->order) : "";
    txtChance->text = rune ? percent : "";
}

void CompGUIRuneLevelItem::Set(const SubTableItem_RuneSummonLevel& entry, int32_t levelValue, int32_t requiredCount) {
    txtTitle->text = Text(StringId::Str_PopRuneSummonLevelInfo_Level, levelValue);
    txtDesc->text = Text(StringId::Str_PopRuneSummonLevelInfo_Condition, requiredCount);
    // The list only asks for a count above 0, so the item id is tested here before the reward is
    // drawn.
    const bool hasReward = entry.rewardAssetItemId >= 1 && entry.rewardAssetItemCount > 0;
    Show(rewardItem, hasReward);
    if (hasReward) rewardItem->Set({entry.rewardAssetItemId, entry.rewardAssetItemCount}, {.showX = true});
}
