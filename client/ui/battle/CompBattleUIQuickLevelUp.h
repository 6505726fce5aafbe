#pragma once

#include "client/ui/dragon/HoldSpend.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Animator;
class Button;
class CompBattleController;
class CompGUIAssetGroup;
class CompGUIManageEvolSetItem;
class CompGUIStateGroup;
class CompGUITextAnim;
class DataCharacter;
class Effect;
class JRepeatButton;
class Label;

/// A dragon of the team with the button that raises its level, again and again while it is held.
class CompBattleUIQuickLevelUpItem : public Component, public HasLayoutRole {
public:
    using OnLevelUp = Callback<CompBattleUIQuickLevelUpItem&, bool>;  // a level, or the end of a press

    void Set(const DataCharacter& shown, OnLevelUp onLevelUp);
    void Refresh(bool isLevelUp);
    const DataCharacter* Dragon() const { return _dragon.Get(); }

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }
    void OnAwake() override;

private:
    Ref<CompGUIManageEvolSetItem> dragonSet;
    Ref<Label> levelText;
    Ref<CompGUIAssetGroup> costAssetGroup;
    Ref<JRepeatButton> levelUpBtn;
    Ref<CompGUIStateGroup> stateGroup;  // EnableLevel, DisableLevel, MaxLevel
    std::vector<Ref<Effect>> fx;
    Ref<const DataCharacter> _dragon;
    OnLevelUp _onLevelUp;

    FIELDS(CompBattleUIQuickLevelUpItem, dragonSet, levelText, costAssetGroup, levelUpBtn, stateGroup, fx);
};

/// The team in a row. Levels are raised at once, and those of one press go to the server together.
class CompBattleUIQuickLevelUp : public Component {
public:
    bool IsShow() const { return _isShow; }
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    void Toogle() { SetShown(!_isShow); }
    void Refresh() { SettingDragonInfo(); }
    void SettingDragonInfo();

    void OnAwake() override;
    void OnFrame() override;

private:
    void SetShown(bool isShown);
    Routine CR_PutAway();
    void RefreshItem(const CompBattleUIQuickLevelUpItem* levelUpItem);
    void UpdateTeamPower(bool fixedValue, bool showFX);
    void OnRequestLevelUp(CompBattleUIQuickLevelUpItem& item, bool isLocal);
    void OnClickLevelUp(CompBattleUIQuickLevelUpItem& item);
    void SendLevels(Ref<CompBattleUIQuickLevelUpItem> item);
    void OpenDeckSetting();

    Ref<Animator> animator;  // its object is what is seen
    std::vector<Ref<CompBattleUIQuickLevelUpItem>> levelUpDragonList;
    Ref<CompGUITextAnim> teamPowerText;
    std::vector<Ref<Effect>> levelUpFxs;
    Ref<Button> deckSettingBtn;
    Ref<Label> maxDragonLevelText;

    bool _isShow = false;
    float _refreshTime = 0;  // game seconds
    HeldSteps _pending;

    FIELDS(CompBattleUIQuickLevelUp, animator, levelUpDragonList, teamPowerText, levelUpFxs, deckSettingBtn,
           maxDragonLevelText);
    ACTIONS(CompBattleUIQuickLevelUp, Hide);
};
