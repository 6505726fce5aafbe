#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"

class Button;
class CompGUIAssetItem;
class CompGUIStateGroup;
struct SubTableItem_Awaken;

/// Asks whether dream stones shall make up for the copies that a dragon lacks. It lies in the page.
class CompGUIPopAskAwaken : public Component {
public:
    void Show(const DataCharacter& dataCharacter, int64_t stones, Callback<> onComfirmAction);

private:
    void OnClickConfirm();
    void OnClickClose();

    Ref<Image> dragonIcon;
    Ref<Label> dragonCntText;
    Ref<CompGUIAssetItem> awakenAssetItem;
    Ref<Button> comfirmBtn, closeBtn;
    Callback<> onComfirmAction;

    FIELDS(CompGUIPopAskAwaken, dragonIcon, dragonCntText, awakenAssetItem, comfirmBtn, closeBtn);
    ACTIONS(CompGUIPopAskAwaken, OnClickConfirm, OnClickClose);
};

/// How a dragon with all its stars grows on: for copies of it and dream stones.
class CompGUIDragonAwaken : public CompGUIDragonDetailBasic {
public:
    DragonDock DockType() const override { return DragonDock::Awaken; }
    void Set() override;

    void OnEnable() override;

private:
    struct AwakenCostInfo {
        Ref<Image> icon;
        Ref<Label> needCntText, haveCntText;
        FIELDS(AwakenCostInfo, icon, needCntText, haveCntText);
    };

    /// Null when it is wide awake.
    const SubTableItem_Awaken* NextStep() const;
    /// What its copies are worth.
    int64_t PointsOfCopies() const;
    /// In place of copies that are missing.
    int64_t NeededStones() const;
    bool IsEnableAwaken() const;
    bool IsUsingAwakenStone() const;
    void OnClickAwaken();
    Routine OnClickEvolution();

    Ref<Label> beforeAwakeText, afterAwakeText;
    std::vector<StatInfo> statInfos;  // attack, health
    Ref<Button> awakenBtn;
    AwakenCostInfo awakenCostInfo;
    Ref<Label> needStonesText;
    Ref<CompGUIStateGroup> awakenEnableState;  // Enable, Disable
    Ref<CompGUIStateGroup> awakenMaxState;     // Basic, Max
    Ref<CompGUIPopAskAwaken> awakenAskPopup;

    FIELDS(CompGUIDragonAwaken, beforeAwakeText, afterAwakeText, statInfos, awakenBtn, awakenCostInfo, needStonesText,
           awakenEnableState, awakenMaxState, awakenAskPopup);
    ACTIONS(CompGUIDragonAwaken, OnClickAwaken);
};
