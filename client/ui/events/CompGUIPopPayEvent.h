#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/AccumPaymentInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/layout/LayoutRole.h"

class CompElementGroup;
class CompGUIPayEventRankingItem;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUI_Item;
class Image;
class Label;
class ScrollView;
struct SubTableItem_PayEventStep;

/// What so many points of purchases earn, and whether the player has taken it.
class CompGUIPayEventRewardItem : public Component, public HasLayoutRole {
public:
    void SetData(const SubTableItem_PayEventStep& step, const AccumPaymentRewardDto& progress, int32_t nextNeedPoint);
    bool IsAvailable() const { return _isAvailable; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<CompGUIStateGroup> stateGroup;        // InProgress, Complete
    Ref<CompGUIStateGroup> rewardStateGroup;  // Locked, Available, Claimed
    std::vector<Ref<CompGUI_Item>> rewardItemViews;
    Ref<Label> stepText, needPointText;
    Ref<Button> btnReceive;
    Ref<Image> imgFilled;  // the way to the next step
    Ref<GameObject> progress_obj;
    bool _isAvailable = false;

    FIELDS(CompGUIPayEventRewardItem, stateGroup, rewardStateGroup, rewardItemViews, stepText, needPointText,
           btnReceive, imgFilled, progress_obj);
};

/// The event that thanks for purchases: steps that are taken one by one, and a ranking.
class CompGUIPopPayEvent : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopPayEvent;

    void Open() override;
    void BeginDay() override;

private:
    void RefreshUI();
    void ShowRanking();
    void ShowMyRank();
    void RefreshRewardStepItems();
    Routine CR_ShowStep(float place);
    void ShowTimes() const;
    Routine OnClickRewardReceive(Ref<CompGUIPayEventRewardItem> row);

    Ref<CompGUIScrollPooling> scrollPooling;                    // from the fourth rank on
    std::vector<Ref<CompGUIPayEventRankingItem>> rankingItems;  // of the first three
    Ref<CompGUIPayEventRankingItem> myRankingItem;
    Ref<ScrollView> rewardScrollView;
    Ref<CompElementGroup> rtReward;
    Ref<GameObject> empty_obj, settlement_obj;
    Ref<Label> txtRemainTime, txtSettlementTime;

    FIELDS(CompGUIPopPayEvent, scrollPooling, rankingItems, myRankingItem, rewardScrollView, rtReward, empty_obj,
           settlement_obj, txtRemainTime, txtSettlementTime);
    ACTIONS(CompGUIPopPayEvent, OnClickRewardReceive);
};
