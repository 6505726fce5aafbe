#pragma once

// Parts of rows that do nothing by themselves: their screens fill them.

#include "engine/Component.h"

class Button;
class CompElementGroup;
class CompGUIAbility;
class CompGUIAssetItem;
class CompGUIManageDeckItem;
class CompGUIStateGroup;
class DropDown;
class Image;
class Label;
class Slider;

// A weapon's next level

struct CompGUIWeaponIcon : Component {
    FIELDS(CompGUIWeaponIcon);
};

struct CompGUIPop_WeaponLevelUp_Item_Stat : Component {
    Ref<CompGUIAbility> currAbility, afterAbility;
    FIELDS(CompGUIPop_WeaponLevelUp_Item_Stat, currAbility, afterAbility);
};

/// What may come of it, and what has.
struct CompGUIPop_WeaponLevelUp_Item_UpgradeDirection : Component {
    Ref<CompGUIWeaponIcon> successWeaponIcon, failWeaponIcon;
    std::vector<Ref<CompGUIWeaponIcon>> directionWeaponIconList;
    Ref<CompGUIStateGroup> directionState, resultState;
    bool isSuccess = false;
    FIELDS(CompGUIPop_WeaponLevelUp_Item_UpgradeDirection, successWeaponIcon, failWeaponIcon, directionWeaponIconList,
           directionState, resultState, isSuccess);
};

// Boxes of rewards

struct CompGUIRewardBoxAutoOpenItem : Component {
    Ref<CompGUIStateGroup> rarityStateGroup;
    Ref<Image> rarityBoxImage;
    Ref<CompElementGroup> assetElementGroup;  // what the box brings
    Ref<Label> boxNameText, boxCountText;
    FIELDS(CompGUIRewardBoxAutoOpenItem, rarityStateGroup, rarityBoxImage, assetElementGroup, boxNameText,
           boxCountText);
};

struct CompGUIRewardBoxCharAlignDropdown : Component {
    Ref<DropDown> dropdown;
    FIELDS(CompGUIRewardBoxCharAlignDropdown, dropdown);
};

struct CompGUIRewardBoxSkillGroup : Component {
    FIELDS(CompGUIRewardBoxSkillGroup);
};

struct CompGUIRewardBoxCharItem : Component {
    Ref<CompGUIStateGroup> slotStateGroup, ableStateGroup;
    Ref<CompGUIManageDeckItem> manageDeckItem;
    Ref<CompGUIRewardBoxSkillGroup> rewardBoxSkillGroup;
    Ref<Label> curPointText, maxPointText;
    Ref<Slider> progressBarSlider;
    FIELDS(CompGUIRewardBoxCharItem, slotStateGroup, ableStateGroup, manageDeckItem, rewardBoxSkillGroup, curPointText,
           maxPointText, progressBarSlider);
};

struct CompGUIRewardBoxSkill : Component {
    Ref<Label> descText, countText;
    Ref<Image> icon;
    FIELDS(CompGUIRewardBoxSkill, descText, countText, icon);
};

struct CompRewardBoxAssetChanceInfo : Component {
    Ref<Label> nameText, chanceText, assetCountText;
    Ref<CompGUIStateGroup> compStateGoup;
    FIELDS(CompRewardBoxAssetChanceInfo, nameText, chanceText, assetCountText, compStateGoup);
};

// Other rewards

struct CompGUIRouletteListItem : Component {
    int32_t index = 0;
    Ref<Label> countText;
    Ref<Image> backgroundImage;
    Ref<CompGUIAssetItem> compAssetItem;
    FIELDS(CompGUIRouletteListItem, index, countText, backgroundImage, compAssetItem);
};

struct CompGUITimeRewardItem : Component {
    Ref<Label> titleText, rewardNumText, rewardDescText;
    Ref<CompGUIAssetItem> compAssetItem;
    Ref<CompGUIStateGroup> compAssetType, takenStateGroup, kindStateGroup;
    Ref<Button> codexButton;
    FIELDS(CompGUITimeRewardItem, titleText, rewardNumText, rewardDescText, compAssetItem, compAssetType,
           takenStateGroup, kindStateGroup, codexButton);
};

struct CompGUITimeRewardStarterCharItem : Component {
    Ref<Label> numberText;
    Ref<Image> selectedImage;
    Ref<CompGUIAssetItem> compAssetItem;
    Ref<CompGUIStateGroup> compStateReward, compStateProgressMark;
    Ref<Button> button;
    FIELDS(CompGUITimeRewardStarterCharItem, numberText, selectedImage, compAssetItem, compStateReward,
           compStateProgressMark, button);
};

/// The player's new level: what it has opened and brought, and what the next one needs.
struct CompUIPlayerLevelUp : Component {
    Ref<Label> stepTitleText, stepTitleSubText, clearStageText, clearStageSubText, stageTitleText, clearTimeText,
        messageText, levelText, preLevelLimitText, currLevelLimitText, levelRewardTitleText, nextLevelNeedStageText;
    Ref<CompElementGroup> contentElementGroup;
    Ref<GameObject> layOutGo, unlockLevelLimitGo, currLevelRewardGo, nextLevelRewardGo;
    std::vector<Ref<GameObject>> contentGoList;
    float MaintainTime = 0;  // seconds
    FIELDS(CompUIPlayerLevelUp, stepTitleText, stepTitleSubText, clearStageText, clearStageSubText, stageTitleText,
           clearTimeText, messageText, levelText, preLevelLimitText, currLevelLimitText, levelRewardTitleText,
           nextLevelNeedStageText, contentElementGroup, layOutGo, unlockLevelLimitGo, currLevelRewardGo,
           nextLevelRewardGo, contentGoList, MaintainTime);
};
