#pragma once

#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"

class Button;
class CompGUITabGroup;
class Label;
struct PromotionBadgeInfo;
struct ResultAPI;

/// Which version this is, and whether there is a newer one.
class CompGUINotice : public Component {
public:
    /// Of "1.2.3" and the like; parts that are missing count as 0. Only a higher patch makes one newer.
    static std::string Get_HighestTableVersion(const std::vector<std::string>& versions);

    void Refresh();
    void OnTabSelected(int32_t tabIndex);

    void OnStart() override;

private:
    void Refresh_State();
    void OnGetRewardButtonClicked();
    void OnUpdateButtonClicked();

    Ref<Label> gameVersionText, registrationDateText, contentText, inspectionText;
    Ref<Button> getRewardButton;
    Ref<GameObject> updateButton;  // for a newer client in the store
    Ref<GameObject> rewardAssetGo, inspectionGo;
    GUIState normalState, gotRewardState;
    Ref<CompGUITabGroup> compGUITabGroup;
    int32_t _tabIndex = 0;
    bool _gotReward = false;
    SharedAsset _noticeRewardAsset;  // nothing gives one yet

    FIELDS(CompGUINotice, gameVersionText, registrationDateText, contentText, inspectionText, getRewardButton,
           updateButton, rewardAssetGo, inspectionGo, normalState, gotRewardState, compGUITabGroup, _tabIndex,
           _gotReward);
    ACTIONS(CompGUINotice, OnUpdateButtonClicked);
};

/// The red dots that the publisher's board lights.
class CompGUIOrlixNotice : public Component {
public:
    void onPromotionBadgeInfoCB(const ResultAPI& result, const std::vector<PromotionBadgeInfo>& badgeInfoList);

    void OnFrame() override;

private:
    Ref<GameObject> orlixNoticeNotiRedGo, mainMenuNotiRedGo;
    float orlixNoticeCheckInternval = 60;  // real seconds
    double orlixNoticeCheckNextTime = 0;

    FIELDS(CompGUIOrlixNotice, orlixNoticeNotiRedGo, mainMenuNotiRedGo, orlixNoticeCheckInternval);
};
