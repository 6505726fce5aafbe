#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/framework/Screen.h"

class CompGUIManageEvolSetItem;
class CompGUIStateGroup;
class Effect;

/// Whose dragons come along to a boss: those of friends, and of keepers whom the server proposes.
class CompGUIPopHelperDeckSetting : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::HelperDeckSetting;
    struct Param {
        std::vector<HelperFriendInfo> friendList, recommandFriendList;
        std::string attributeId;  // of the battle
        int32_t openSlotCount = 1;
        int64_t teamPower = 0;  // of the player's own dragons
        bool isLesson = false;  // which leads on to the fight: the strongest are chosen already
    };
    using OnConfirm = Callback<std::vector<HelperFriendInfo>>;

    void Set(Param opened, OnConfirm onComfirm);

    void OnStart() override;

private:
    void SetDataEvoSet();
    void UpdateDeckInfo();
    void DrawSlot(size_t position);
    void DrawRow(CompGUIManageEvolSetItem& row, const HelperFriendInfo& helper) const;
    bool IsChosen(const HelperFriendInfo& helper) const;
    bool CanJoin(const HelperFriendInfo& helper) const;

    void OnClickDeckItem(Ref<CompGUIManageEvolSetItem> slot);
    void OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row);
    void OnClickAuto();
    void OnClickConfirm();
    void OnClickGoAlone() { _onComfirm(currentDeckInfo); }
    void OnClickStay();
    void OnClickDontWarn();
    void OnChangeNotifi();

    std::vector<Ref<CompGUIManageEvolSetItem>> deckItemList;
    std::vector<Ref<Effect>> equipFxList;  // of each place, when somebody takes it
    Ref<CompGUIScrollPooling> scrollPoolingSimple;
    Ref<GameObject> isEmptyFriendObj, popHelperInfo;
    Ref<Button> buttonComfirm, buttonAutoSetting, popupComfirmBtn, popupCheckBtn;
    Ref<CompGUIStateGroup> popupCheckState;  // On, Off
    Ref<Label> teamPowerText, helperTeamPowerText, remindTime;

    Param _param;
    std::vector<HelperFriendInfo> currentFriendList, currentDeckInfo;  // all, and the chosen ones
    OnConfirm _onComfirm;

    FIELDS(CompGUIPopHelperDeckSetting, deckItemList, equipFxList, scrollPoolingSimple, isEmptyFriendObj, popHelperInfo,
           buttonComfirm, buttonAutoSetting, popupComfirmBtn, popupCheckBtn, popupCheckState, teamPowerText,
           helperTeamPowerText, remindTime);
    ACTIONS(CompGUIPopHelperDeckSetting, OnClickDeckItem, OnClickInventoryItem, OnClickStay);
};
