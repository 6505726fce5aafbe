/*
 * Declares a popup with two tabs, one for summon chances and one for level rewards, and the cells
 * of both lists. The popup holds the sorted level rows, the chosen level and the open tab. The
 * cells look nothing up in the level rows: the popup works out the chance, the level and the
 * count, and hands them over through Set.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/runes/Runes.h"

class CompGUIScrollPooling;
class CompGUITabGroup;
class CompGUI_Item;
struct SubTableItem_RuneSummonLevel;
struct SubTableItem_RuneSummonRateView;

/// What summons bring at each level, and what the levels themselves bring.
class CompGUIPopRuneSummonLevelInfo : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::RuneSummonLevelInfo;

    /// At the player's level.
    void Open() override;

private:
    // OnSelectTab casts the index of the tab to this, so Ratio and Level must stand in the order
    // of the tabs. With None, a change of level refills no list.
    enum TabType { None = -1, Ratio, Level };

    void CacheTables();
    void OnSelectTab(int32_t index);
    void SetCurrentLevelIndex(int32_t index);
    // May ask for -1 at the lowest level; SetCurrentLevelIndex brings it back into range.
    void OnPrevLevel() { SetCurrentLevelIndex(_currentLevelIndex - 1); }
    void OnNextLevel() { SetCurrentLevelIndex(_currentLevelIndex + 1); }
    void RefreshRatioList();
    void RefreshLevelList();

    Ref<CompGUITabGroup> m_TabGroup;
    Ref<GameObject> ratio_obj, level_obj;
    Ref<CompGUIScrollPooling> ratioScrollPooling, levelScrollPooling;
    Ref<Label> txtSummonLevel;
    Ref<CompGUIStateGroup> prevStateGroup, nextStateGroup;  // Enable, Disable

    // Points at rows that the table owns.
    std::vector<const SubTableItem_RuneSummonLevel*> _levels;  // in the order of what they need
    // Both count from 0. CacheTables sets the maximum, which has to happen before a level is
    // chosen.
    int32_t _currentLevelIndex = 0, _maxLevelIndex = 0;
    TabType _tabType = None;

    FIELDS(CompGUIPopRuneSummonLevelInfo, m_TabGroup, ratio_obj, level_obj, ratioScrollPooling, levelScrollPooling,
           txtSummonLevel, prevStateGroup, nextStateGroup);
    ACTIONS(CompGUIPopRuneSummonLevelInfo, OnSelectTab, OnPrevLevel, OnNextLevel);
};

/// The chance of a rarity, or of one rune.
class CompGUIRuneRatioItem : public Component {
public:
    // The chance comes separately because the entry holds a whole list of them, one for each
    // level.
    void Set(const SubTableItem_RuneSummonRateView& entry, float chance);

private:
    Ref<CompGUIStateGroup> stateGroup;  // rarity, none
    Ref<Image> imgRune;
    Ref<Label> txtRarityName, txtRuneName, txtTierName, txtChance;

    FIELDS(CompGUIRuneRatioItem, stateGroup, imgRune, txtRarityName, txtRuneName, txtTierName, txtChance);
};

/// A level with a reward.
class CompGUIRuneLevelItem : public Component {
public:
    // levelValue is the number as shown, from 1 up, and requiredCount is the step from the row
    // before, not the total in the entry.
    void Set(const SubTableItem_RuneSummonLevel& entry, int32_t levelValue, int32_t requiredCount);

private:
    Ref<Label> txtTitle, txtDesc;
    Ref<CompGUI_Item> rewardItem;

    FIELDS(CompGUIRuneLevelItem, txtTitle, txtDesc, rewardItem);
};
