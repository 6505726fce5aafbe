#pragma once

#include "client/net/commands/PassCommands.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/passes/EventPassItems.h"

class Button;
class CompElementGroup;
class CompGUIScrollPooling;
class CompGUITabGroup;
class CompScrollSlider;
class JNoti;
class Label;
class Slider;
struct SubTableItem_Product;

/// The pass of an event, with a free track and two premium ones: either that of the present event, whose state it was
/// given and keeps, or one of several that run side by side, whose state is the player's data.
class CompGUIWindow_EventPass : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::EventPass;

    // Before it is opened
    void Set(std::optional<ResPassEventInfo> response);
    void SetMultiPass(int64_t passId);
    bool IsMultiMode() const { return multiPassId > 0; }

    void Enter(bool isBack) override;
    void BeginDay() override;
    void ShowIncome() override { currentTab == 0 ? InitPass() : InitMission(); }

private:
    // Where its state comes from
    std::vector<PassStep> Steps() const;
    /// None while that is unknown.
    std::optional<EventPassProgress> Progress() const;
    std::optional<MultiEventPassListItemDto> PassEntry() const;
    int64_t GetDisplayRemainEndTime() const;
    bool IsOwnWeek() const;
    /// It is about to be left.
    bool HasEnded() const;
    const SubTableItem_Product* ProductOf(int32_t premiumIndex) const;

    // What is shown
    Routine CR_BeginDay();
    void UpdatePassNotiIds() const;
    void ShowLastDay() const;
    void SelectTab(int32_t index);
    void InitPass();
    void ShowCurrentStep() const;
    void InitMission();
    void UpdatePassInfo();
    void ShowNextOpening(const std::vector<PassStep>& steps, const EventPassProgress& progress) const;
    void UpdateRemainTimeText() const;
    void UpdatePremiumPriceTexts(const EventPassProgress& progress) const;
    void ShowUnlocked() const;

    // What the player does
    void OnClickPassItem(int32_t type, int32_t step);
    /// What he is about to take: that of a step, or all with kAllOfPass.
    bool IsSentByPost(int32_t type, int32_t step) const;
    Routine RequestRewardPassItem(int32_t type, int32_t step);
    Routine RequestUnLockPassItem(int32_t step);
    Routine OnClickMissionReceiveItem(Ref<CompGUIEventMissionItem> mission);
    Routine ReceiveMissions(int32_t qid, int32_t type);
    void OnClickReceiveAll();
    Routine OnClickPremiumBuy(int32_t premiumIndex);
    Routine OnBought(int32_t premiumIndex);
    void TakeAnswer(const ResEventQuestInfo& answer);

    std::vector<Ref<Label>> premiumPriceTexts;  // by premium track
    Ref<Label> currentPassPointText, goalPassPointText, currentPassIdxText, nextPassIdxText, goalPassIdxText,
        remainTimeText, passNameText, lastDayText;
    Ref<Label> nextOpeningText;       // how to open the next step without its points
    Ref<GameObject> season, lastDay;  // hold remainTimeText and lastDayText
    Ref<GameObject> allReached;       // the golden star of the last step
    Ref<Slider> passGauge;
    Ref<CompGUITabGroup> tabGroup;
    std::vector<Ref<GameObject>> tabRoots;
    Ref<CompGUIScrollPooling> passElementGroup, missionElementGroup;
    Ref<CompScrollSlider> passCentering;
    Ref<CompGUIEventPassItem> finalPassReward;
    Ref<JNoti> rewardRedDotNoti, missionReDdotNoti;

    std::optional<ResPassEventInfo> responseInfo;
    int64_t multiPassId = 0;
    int32_t currentTab = 0;
    int64_t _seasonEnd = 0;  // of the pass that he has entered, in Unix milliseconds; 0: never

    FIELDS(CompGUIWindow_EventPass, premiumPriceTexts, currentPassPointText, goalPassPointText, currentPassIdxText,
           nextPassIdxText, goalPassIdxText, remainTimeText, passNameText, lastDayText, nextOpeningText, season,
           lastDay, passGauge, tabGroup, tabRoots, passElementGroup, missionElementGroup, passCentering,
           finalPassReward, rewardRedDotNoti, missionReDdotNoti, allReached);
    ACTIONS(CompGUIWindow_EventPass, SelectTab, OnClickPassItem, OnClickMissionReceiveItem, OnClickReceiveAll,
            OnClickPremiumBuy);
};
