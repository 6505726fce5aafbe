#pragma once

#include "client/ui/framework/CompGUIWindow.h"

class Button;
class CompGUIItem_StarRoad;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUITabGroup;
class CompScrollSlider;
class Label;
class SubTable_StarRoad;
struct ResStarRoadReward;
struct SubTableItem_StarRoad;

/// The roads of rewards, which open most contents of the game: one for the stars of the campaign, one for the floors of
/// the ancient ruins. It shows the steps around the player, and one tap collects all that he has reached.
class CompGUIWindow_StarRoad : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::StarRoad;

    int32_t tutorialGuideId = 0;  // the step to which the tutorial points; 0: none

    void Enter(bool isBack) override;
    void SelectTab(int32_t index);

    void OnAwake() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    bool IsAncient() const { return currentTabIdx == 1; }
    int32_t Points() const;
    int32_t LastTaken() const;
    int32_t LastReached() const;
    const SubTable_StarRoad& Road() const;
    void SetTableList();
    void Refresh();
    /// Without moving the road.
    void ShowSteps();
    void SetGauge(float point);
    void OnUpdateScrollItem(CompGUIItem_StarRoad& cell, const SubTableItem_StarRoad* step, int32_t index);
    void OnClickStarRoadItem(Ref<CompGUIItem_StarRoad> clicked);
    Routine CR_Collect();
    void ShowRewardFX(const ResStarRoadReward& response);
    void MoveCurtain(bool isIn, float seconds);

    Ref<GameObject> starRoadPointSlider, travelled, keeper;  // the road, which runs below the list, and how far he is
    Ref<Label> rankLabelText, rankText, pointText, startRoadPointText, anchentRoadPointText;
    Ref<Button> rankButton;
    Ref<GameObject> lastCurtain;  // over the end of the list
    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<CompScrollSlider> scrollSlider;
    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIStateGroup> tapState;  // Campaign, Ancient

    int32_t _shownPoints = 0;
    int32_t currentTabIdx = 0;       // 0: star road, 1: ancient road
    int32_t receiveEnableIndex = 0;  // the last step that he has reached
    std::vector<const SubTableItem_StarRoad*> tableList;
    bool isShowCurtain = false;
    float _keepersWay = 0;  // from his home, in units

    FIELDS(CompGUIWindow_StarRoad, starRoadPointSlider, travelled, keeper, rankLabelText, rankText, pointText,
           startRoadPointText, anchentRoadPointText, rankButton, lastCurtain, scrollPooling, scrollSlider, tabGroup,
           tapState);
    ACTIONS(CompGUIWindow_StarRoad, SelectTab);
};
