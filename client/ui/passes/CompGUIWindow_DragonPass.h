#pragma once

#include "client/net/commands/PassCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class Button;
class CompGUIScrollPooling;
class CompGUITabGroup;
class CompScrollSlider;
class DragonPassItem;
class DragonPassMissionItem;
class JShow3DPrefab;
class Label;
class RawImage;
class Slider;
struct SubTableItem_DragonPass;
struct SubTableItem_Product;

/// The season's pass: a road of steps with free and premium rewards, and the missions that earn its points. It keeps
/// the state that it was given, and changes that after its own answers.
class CompGUIWindow_DragonPass : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DragonPass;
    enum TabType : int32_t { Reward, Daily, Weekly, None = 99 };

    int32_t tabType = None;

    void SetData(const ResDragonPassInfo& passes, bool refreshTab);

    void Enter(bool isBack) override;
    void BeginDay() override { StartRoutine(CR_BeginDay()); }
    void ShowIncome() override;

private:
    using Steps = std::vector<const SubTableItem_DragonPass*>;

    Routine CR_BeginDay();
    Steps StepRows() const;
    const SubTableItem_Product* Product() const;

    // What is shown
    void RefreshAllPass();
    void SetUI();
    void ShowPoints(const Steps& steps);
    void SetFinalRewardPreview(const SubTableItem_DragonPass& last);
    void RefreshAllMission();
    void RefreshTimeText() const;
    void Refresh();
    void ShowCurrentStep() const;
    void OnSelectTab(int32_t index);
    void ToggleToolTip() const;

    // What the player does
    /// What he is about to take: that of a step, or all with kAllOfPass.
    bool IsSentByPost(int32_t index, int32_t kind) const;
    Routine ReceiveRewardItem(int32_t index, int32_t kind);
    Routine UnlockStep(int32_t index);
    Routine ReceiveMissionReward(Ref<DragonPassMissionItem> mission);
    Routine OnClickReceive();
    Routine ReceiveAllMissions();
    void TakeAnswer(const ResQuestInfo& answer);
    void OnClickBuyPass();
    void OnBought();

    std::vector<QuestInfo>& Quests() { return tabType == Weekly ? _passInfo.weekly : _passInfo.daily; }

    Ref<CompGUITabGroup> tapGroup;
    Ref<Label> missionsTitle;  // in the place of finalRewardTitle: whose time is shown
    Ref<Label> timeText, finalRewardTitle, finalRewardText, textThemaToolTip, pointText, currPointText, costText,
        currIdxText, nextIdxText;
    Ref<GameObject> ThemaItemToolTip, objPremiumBlock, objPassContent, objQuestContent;
    Ref<GameObject> allReached;  // the golden star of the last step
    Ref<Button> btnThemaItemToolTip, btnCloseThemaItemToolTip;
    Ref<JShow3DPrefab> finalRewardPrefab;
    Ref<RawImage> finalRewardBackImg, finalRewardFrontImg;  // the same, once as its shadow
    Ref<Slider> progressSlider, pointSlider, finalItemSlider;
    Ref<CompGUIScrollPooling> scrollPassItem, questContentScroll;
    Ref<CompScrollSlider> passCentering;
    Ref<DragonPassItem> finalReward;

    ResDragonPassInfo _passInfo;

    FIELDS(CompGUIWindow_DragonPass, tapGroup, missionsTitle, timeText, finalRewardTitle, finalRewardText,
           textThemaToolTip, ThemaItemToolTip, btnThemaItemToolTip, btnCloseThemaItemToolTip, pointText, currPointText,
           costText, currIdxText, nextIdxText, finalRewardPrefab, finalRewardBackImg, finalRewardFrontImg,
           progressSlider, pointSlider, finalItemSlider, objPremiumBlock, objPassContent, objQuestContent,
           scrollPassItem, questContentScroll, passCentering, finalReward, allReached);
    ACTIONS(CompGUIWindow_DragonPass, OnSelectTab, ReceiveRewardItem, ReceiveMissionReward, OnClickReceive,
            OnClickBuyPass, ToggleToolTip);
};
