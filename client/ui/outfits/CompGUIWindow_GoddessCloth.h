/*
 * Keeps which outfit is selected and how many of its levels are raised but unsent; the rest of the
 * window is drawn from the player's wardrobe data. Another screen picks the outfit before Enter,
 * and the widgets reach the private handlers through ACTIONS.
 */
#pragma once

#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/Screen.h"

class CompGUIAssetGroup;
class CompGUIGoddessCloth;
class CompGUIStateGroup;
class DataGoddessCloth;
class Effect;
class JNoti;
class JRepeatButton;

/// One group of outfits: to unlock, to raise by holding the button, and to wear.
class CompGUIWindow_GoddessCloth : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::GoddessCloth;

    // Just stores the id, without sending counted levels as Select does, so it is meant for before
    // Enter, when none are pending.
    void SetSelectCloth(int32_t id) { _selectedClothId = id; }

    void Enter(bool isBack) override;
    void OnDisable() override;

private:
    void Refresh_GroupList();
    void OnClickItem(Ref<CompGUIGoddessCloth> item);
    void Select(int32_t id);
    void Refresh_ClothDetail() const;
    std::string_view DetailState(const DataGoddessCloth& cloth) const;
    void ShowHoldStats(const DataGoddessCloth& cloth) const;

    void OnLevelUpButtonClicked();
    // Does nothing at a count of 0, so it may be called at any end of a press.
    void RequestLevelUp();
    Routine OnUnLockButtonClicked();
    Routine OnEquipButtonClicked();

    Ref<CompElementGroup> tamerGroup;
    // An outfit that is both worn and at its highest level gets "MaxEquip".
    Ref<CompGUIStateGroup> detailStateGroup;  // "Lock", "Lock2", "Normal", "Equip", "Max"
    Ref<JShow3DPrefab> goddessShow3DPrefab;
    Ref<Label> levelText, nameText, descText, holdFxText;
    Ref<Image> holdFxImg;
    Ref<CompElementGroup> holdEffectGroup;
    Ref<CompGUIAssetGroup> unLockCostGroup, levelUpCostGroup;
    Ref<Button> unLockBtn;
    Ref<JRepeatButton> levelUpBtn;
    std::vector<Ref<Effect>> levelUpFxs;
    Ref<JNoti> noti;

    int32_t _selectedClothId = 0;
    // Goes up with each paid step and back to 0 when RequestLevelUp takes it.
    int32_t _levelUpSuccessCount = 0;  // of the selected one, which the server does not know yet

    FIELDS(CompGUIWindow_GoddessCloth, tamerGroup, detailStateGroup, goddessShow3DPrefab, levelText, nameText, descText,
           holdFxText, holdFxImg, holdEffectGroup, unLockCostGroup, levelUpCostGroup, unLockBtn, levelUpBtn, levelUpFxs,
           noti);
    ACTIONS(CompGUIWindow_GoddessCloth, OnClickItem, OnLevelUpButtonClicked, RequestLevelUp, OnUnLockButtonClicked,
            OnEquipButtonClicked);
};
