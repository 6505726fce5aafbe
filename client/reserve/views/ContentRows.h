#pragma once

// Parts of rows on the screens of several contents, with a little behaviour of their own.

#include "engine/Component.h"

class Animator;
class Button;
class CompGUIAssetItem;
class CompGUIDevideAssetGem;
class CompGUIEvolutionSet;
class CompGUIStateGroup;
class CompElementGroup;
class Effect;
class Image;
class Label;
class Asset;

/// What a wheel may bring, how much of it, and how likely.
class CompGUIRouletteChanceItem : public Component {
public:
    std::string chanceAssetName, assetId;
    int32_t chanceAssetAmount = 0;
    float chanceValue = 0;  // percent

    /// An empty name and an amount of 0 leave their labels as they are.
    void Refresh() const;

private:
    Ref<Image> iconImage;
    Ref<Label> chanceAssetNameText, chanceAssetAmountText, chanceValueText;
    std::string chanceFormat = "{0:#,0.###}%";

    FIELDS(CompGUIRouletteChanceItem, chanceAssetName, assetId, chanceAssetAmount, chanceValue, iconImage,
           chanceAssetNameText, chanceAssetAmountText, chanceValueText, chanceFormat);
};

class CompGUIRewardBoxManageEvolSetItem : public Component {
public:
    Ref<CompGUIEvolutionSet> compEvolSet;
    Ref<GameObject> selectMark, teamMark;
    Ref<CompGUIStateGroup> unusableStateGroup;

    void SetActiveShake(bool shakes) const;

private:
    Ref<Effect> shakeEffect;

    FIELDS(CompGUIRewardBoxManageEvolSetItem, compEvolSet, selectMark, teamMark, unusableStateGroup, shakeEffect);
};

/// A place for a relic, which lights up when it gets one.
class CompHalidomManageSlotItem : public Component {
public:
    int64_t uid = 0;
    int32_t index = 0;

    void PlayEquipEffect();
    void StopEquipEffect();

private:
    Routine CR_Light();

    Ref<GameObject> effectEquip;
    float effectTime = 2;  // seconds of real time
    RoutineHandle _light;

    FIELDS(CompHalidomManageSlotItem, index, effectEquip, effectTime);
};

class CompGUIWorldBossItem : public Component {
public:
    void Refresh(int32_t chosenIndex) const;

private:
    Ref<CompGUIStateGroup> stateGroup;  // Select, UnSelect
    Ref<Image> lockImage;
    int32_t itemIndex = 0;

    FIELDS(CompGUIWorldBossItem, stateGroup, lockImage, itemIndex);
};

/// A wheel of worlds, which tells what the player has chosen. It doesn't turn yet.
class CompGUIWorldSelector : public Component {
public:
    static Ref<CompGUIWorldSelector> Instance() { return nullptr; }  // nobody has set one yet

    Event<std::string_view /*worldId*/> OnWorldSelected;

    FIELDS(CompGUIWorldSelector, OnWorldSelected);
};

/// The points that something has brought. Its screen shows the right ones, and they are gone when it closes.
class CompGUITotalPointReward : public Component {
public:
    Ref<GameObject> guildPointGo, guildCoinGo, BattlePassPointGo, DragonPassPointGo, StarPointGo;

    void OnDisable() override;

    FIELDS(CompGUITotalPointReward, guildPointGo, guildCoinGo, BattlePassPointGo, DragonPassPointGo, StarPointGo);
};

/// Leads to a page of the publisher, who has one for Korea only.
class CompGUIShowOrlixCustomViewButton : public Component {
public:
    void OnAwake() override;

private:
    void OnClick() const;

    std::string customViewConfigId;  // of the page's id
    Ref<Button> button;

    FIELDS(CompGUIShowOrlixCustomViewButton, customViewConfigId, button);
    ACTIONS(CompGUIShowOrlixCustomViewButton, OnClick);
};

/// The banner of a side quest, which slides in.
class CompGUISubTutorialQuest : public Component {
public:
    void Set() { SetShown(true); }
    /// Out and in again.
    Routine CR_Refresh();
    void ObjectSetActive(bool isActive) const;

    void OnEnable() override { SetShown(true); }

private:
    void SetShown(bool isShown) const;
    void OnRewardPopConfirmButtonClicked() const;

    Ref<Animator> animator;  // IsShow
    Ref<Label> descText;
    Ref<GameObject> subQuestOb;
    float animationDelay = 0.3f;  // seconds

    FIELDS(CompGUISubTutorialQuest, animator, descText, subQuestOb, animationDelay);
    ACTIONS(CompGUISubTutorialQuest, OnRewardPopConfirmButtonClicked);
};

/// How a price in gems would be paid, where the law wants that to be shown.
class CompGUIDevideGemActivator : public Component {
public:
    void Set(const std::shared_ptr<Asset>& asset) const;

private:
    Ref<CompGUIDevideAssetGem> compGUIDevideAssetGem;

    FIELDS(CompGUIDevideGemActivator, compGUIDevideAssetGem);
};

class CompSelectableWeaponTicketItem : public Component {
public:
    Event<std::string_view /*trackId*/> selectButtonClickAction;

    void Initialize(std::string_view newTrackId);
    void SelectCheckEffect(bool isActive) const;

private:
    void OnClickSelect() { selectButtonClickAction.Raise(trackId); }

    Ref<GameObject> selectCheckEffect;
    std::string trackId;

    FIELDS(CompSelectableWeaponTicketItem, selectButtonClickAction, selectCheckEffect);
    ACTIONS(CompSelectableWeaponTicketItem, OnClickSelect);
};

/// The first gifts for a new dragon.
class CompGUINewCharRewardPanel : public Component {
public:
    Ref<Button> getRewardButton;

    void Set(const std::vector<std::pair<std::string, int64_t>>& rewards) const;

private:
    Ref<CompElementGroup> rewardItemGroup;

    FIELDS(CompGUINewCharRewardPanel, getRewardButton, rewardItemGroup);
};
