#pragma once

#include "client/ui/framework/CompGUIWindow.h"
#include "engine/math/Color.h"

class Button;
class CompElementGroup;
class CompGUIStateGroup;
class CompGUI_Item;
class CompTutorialGuideSetter;
class Image;
class Label;
struct SubTableItem_DailyBossAttribute;

/// The door to one lair: whose it is, what it hoards, how deep the player is, and when it is open.
class CompGUIDailyBossAttributeItem : public Component {
public:
    void Set(const SubTableItem_DailyBossAttribute* row);

private:
    void ShowDepth(const SubTableItem_DailyBossAttribute& row) const;
    void ShowWeek(const SubTableItem_DailyBossAttribute& row, int32_t today) const;
    void OnButtonClicked();

    Ref<CompGUIStateGroup> enterableStateGroup;  // Enable, Disable
    Ref<CompGUIStateGroup> landStateGroup;       // by element
    Ref<Label> nameText, currentStepText;
    Ref<Image> mainIcon, attributeIcon;
    std::vector<Ref<Image>> rewardIconImage_Array;
    std::vector<Ref<Label>> rewardNameText_Array, dayOfWeekText_Array;  // Sunday first
    Ref<GameObject> todayMarker;
    Color enableDayColor, disableDayColor;
    Ref<CompTutorialGuideSetter> tutorialSetter;
    Ref<CompGUI_Item> compAssetItem;  // what the next victory brings
    std::string _worldId;

    FIELDS(CompGUIDailyBossAttributeItem, enterableStateGroup, landStateGroup, nameText, currentStepText, mainIcon,
           attributeIcon, rewardIconImage_Array, rewardNameText_Array, dayOfWeekText_Array, todayMarker, enableDayColor,
           disableDayColor, tutorialSetter, compAssetItem);
    ACTIONS(CompGUIDailyBossAttributeItem, OnButtonClicked);
};

/// The lairs, one of each element.
class CompGUIWindow_BossAttributeSelect : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DailyBossAttributeSelect;

    void Enter(bool isBack) override;
    void BeginDay() override { Enter(false); }

private:
    Ref<CompElementGroup> attributeButtonGroup;
    Ref<CompGUIStateGroup> rewardEventStateGroup;  // the banner of an event: NotInPeriod

    FIELDS(CompGUIWindow_BossAttributeSelect, attributeButtonGroup, rewardEventStateGroup);
};
