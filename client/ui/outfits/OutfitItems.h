#pragma once

#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/ui/framework/Screen.h"

class CompGUIAssetGroup;
class CompGUIStateGroup;
class DataGoddessCloth;
class JNoti;
struct SubTableItem_PureStat;

/// He has come far enough on the star road to unlock it.
bool IsWithinReach(const DataGoddessCloth& cloth);

/// A group of the keeper's outfits, led by its base outfit: to be bought, or to be looked at.
class CompGUIGoddessSelectItem : public Component {
public:
    void Set(const DataGoddessCloth* item, bool isEquip);

    Ref<CompTutorialGuideSetter> tutorialGuideSetter;

private:
    void UpdateCost(const DataGoddessCloth& cloth) const;

    Ref<CompGUIStateGroup> stateGroup;  // "Selectable", "Equipped", "Lock"
    std::vector<Ref<Image>> tamerImgs;
    Ref<Label> tamerName;
    Ref<GameObject> openUnLockRoot;  // the stars that it takes
    Ref<Label> openStarPointText;
    Ref<Button> buy;
    Ref<CompGUIAssetGroup> costAssetGroup;
    Ref<JNoti> noti;

    FIELDS(CompGUIGoddessSelectItem, tutorialGuideSetter, stateGroup, tamerImgs, tamerName, openUnLockRoot,
           openStarPointText, buy, costAssetGroup, noti);
};

/// An outfit of a group.
class CompGUIGoddessCloth : public Component {
public:
    void Set(const DataGoddessCloth* data, bool isEquip);
    void UpdateSelected(bool isSelected) const { Show(selectedObj, isSelected); }

private:
    Ref<Image> iconImage;
    Ref<CompGUIStateGroup> levelStateGroup;  // "Lock", "Normal", "Max"
    Ref<CompGUIStateGroup> putOnStateGroup;  // "Enable" while it is worn, else "Disable"
    Ref<GameObject> selectedObj;
    Ref<JNoti> noti;

    FIELDS(CompGUIGoddessCloth, iconImage, levelStateGroup, putOnStateGroup, selectedObj, noti);
};

/// A bonus, and the level that brings it.
class CompGUIGrowPairValue : public Component {
public:
    void Refresh(const SubTableItem_PureStat* subTableItem, int32_t level, std::string_view state);

private:
    Ref<Label> activeLvText, descText;
    Ref<CompGUIStateGroup> stateGroup;  // Enable, Next, Disable

    FIELDS(CompGUIGrowPairValue, activeLvText, descText, stateGroup);
};
