#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/math/Color.h"

class Animator;
class DataCharacter;
class DragonTreasureEffectView;
class Image;
class Label;
struct DragonTreasureUpgradeResultDto;
struct SubTableItem_TreasureEffect;
struct UpgradeCostInfo;

/// The next step of a dragon's treasure: what it gives and costs, and how likely it is to succeed.
class CompGUIPopTreasureUpgrade : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopTreasureUpgrade;

    /// `onRefresh` runs with the result, whatever that is.
    void Show(const DataCharacter& dragon, Callback<> onRefresh);

    void OnAwake() override;

private:
    void RefreshPopup();
    void RefreshCostSlots(const SubTableItem_TreasureEffect* nextRow);
    void RefreshUpgradePercent(const SubTableItem_TreasureEffect* nextRow);
    void RefreshUpgradeButtonState();
    Routine OnClickUpgrade();

    Ref<DragonTreasureEffectView> currentView, nextView;
    Ref<Image> upgradeItemImage0, upgradeItemImage1;
    Ref<Label> upgradeItemText0, upgradeItemText1;
    Ref<Button> treasureUpgradeButton;
    Ref<Label> upgradePercentText;

    Ref<const DataCharacter> dataCharacter;
    Callback<> _onRefresh;
    bool isUpgradePending = false;
    Color _costColors[2];  // of the two labels, as the template has them

    FIELDS(CompGUIPopTreasureUpgrade, currentView, nextView, upgradeItemImage0, upgradeItemText0, upgradeItemImage1,
           upgradeItemText1, treasureUpgradeButton, upgradePercentText);
    ACTIONS(CompGUIPopTreasureUpgrade, OnClickUpgrade);
};

/// It gleams, or it doesn't.
class CompGUIPopTreasureUpgradeResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopUpgradeResult;

    void SetData(const DragonTreasureUpgradeResultDto& result, const Callback<>& applyUiAction);

private:
    Ref<Image> treasureIcon;
    Ref<GameObject> good_obj, bad_obj;
    Ref<Animator> animator;

    FIELDS(CompGUIPopTreasureUpgradeResult, treasureIcon, good_obj, bad_obj, animator);
};
