#pragma once

#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "engine/math/Color.h"

class Animator;
class Button;
class CompGUINewyearRankingItem;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUI_Item;
class Image;
class Label;
class RawImage;
class Slider;

/// A pouch that the player opens now, or dares to let grow; and the ranking of what pouches have brought.
///
/// From a tap until its result has been seen, the window is busy: nothing can be pressed, nobody can leave, and the
/// pouch keeps its look, whatever the server has said by then.
class GUIWindow_NewyearLuckyPouch : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::NewyearLuckyPouch;

    void Enter(bool isBack) override;
    void BackWindow() override;

    void OnEnable() override;
    void OnDisable() override;

private:
    // What is shown
    void RefreshUI();
    void ApplyStepInfo(int32_t step, const NewYearBagInfo* info) const;
    void UpdateRankings(const NewYearBagInfo* info) const;
    void UpdateButtons(const NewYearBagInfo* info) const;
    void ApplyPouch(int32_t step) const;
    void UpdateRemainTime() const;

    // What the player does
    /// The pouch, if it can be played with now. Says why it can't.
    const NewYearBagInfo* PlayableBag() const;
    Routine OnStartPouch();
    Routine OnOpen();
    Routine OnUpgrade();
    Routine ShowResult(bool isSuccess, std::vector<ItemInfo> rewards);
    void SetBusy(bool isBusy);

    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<CompGUINewyearRankingItem> myRankingItem;
    Ref<Button> btnStart, btnOpen, btnUpgrade;
    Ref<Animator> animator;      // Default, Success, Failed
    Ref<Animator> openAnimator;  // Open
    Ref<Label> nameText, progressText, bulletCountText, remainTimeText, successRateText;
    Ref<Slider> progressSlider;
    std::vector<Ref<CompGUI_Item>> successRewardItemList, upgradePreviewRewardItemList;
    Ref<RawImage> imgPouch, imgOpenPouch;
    Ref<GameObject> openPouch_obj;
    std::vector<std::string> luckyPouchSprites;                // by step
    std::vector<Color> clothColors;                            // the same
    std::vector<Ref<Image>> cloths;                            // what is left of one that bursts
    Ref<CompGUIStateGroup> startStateGroup;                    // Start, Normal
    Ref<CompGUIStateGroup> upgradeStateGroup;                  // Normal, Disabled
    std::vector<Ref<CompGUIStateGroup>> indicatorStateGroups;  // by step: Active, Lock
    float pouchChangeDelay = 0.5f;                             // seconds

    bool _isBusy = false;

    FIELDS(GUIWindow_NewyearLuckyPouch, scrollPooling, myRankingItem, btnStart, btnOpen, btnUpgrade, animator,
           openAnimator, nameText, progressText, bulletCountText, remainTimeText, successRateText, progressSlider,
           successRewardItemList, upgradePreviewRewardItemList, imgPouch, imgOpenPouch, openPouch_obj,
           luckyPouchSprites, clothColors, cloths, startStateGroup, upgradeStateGroup, indicatorStateGroups,
           pouchChangeDelay);
    ACTIONS(GUIWindow_NewyearLuckyPouch, OnStartPouch, OnOpen, OnUpgrade);
};
