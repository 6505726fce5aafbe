#pragma once

#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/modes/BattleEntry.h"

class Button;
class CompGUIStateGroup;
class CompGUITeamPreset;
class CompGUITextAnim;
class CompGUI_Item;
class DataTeamPreset;
class Image;
class Label;
struct SubTableItem_StageData;

/// A lair: how deep to go, with which team and whose help. Depths that were beaten can be swept without a fight.
class CompGUIWindow_DailyBossStepSelect : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DailyBossStepSelect;

    std::string worldId;  // from its opener

    void Enter(bool isBack) override;
    void BeginDay() override { ShowStep(selectStageIndex); }
    /// Counts from 0. One that doesn't exist gives the nearest.
    void ShowStep(int32_t index);

private:
    void OnExpandLeftSnapCountClicked() { ShowStep(selectStageIndex - 1); }
    void OnExpandRightSnapCountClicked() { ShowStep(selectStageIndex + 1); }
    void OnClickHelperSetting();
    void OnImmediateSuccessButtonClicked() { StartRoutine(CR_Sweep()); }
    void OnTeamEditButtonClicked();

    void ShowLair();
    void ShowTeam(const DataTeamPreset& team);
    /// The first depth that he has not beaten.
    int32_t NextStep() const;
    bool IsOpenToday() const;
    /// Null where the tables end.
    const SubTableItem_StageData* Stage() const;
    BattleEntry Entry() const;

    void OnEnterButtonClicked(std::vector<HelperFriendInfo> helpers);
    Routine CR_Begin(int32_t step, std::vector<HelperFriendInfo> helpers);
    Routine CR_Sweep();

    Ref<Label> nameText, descText, bossSkillDesc, recommendAttributeDesc, stepText, deckNameText;
    Ref<Image> boss, recommendAttributeIcon, bossSkillIcon;
    Ref<CompGUIStateGroup> attributeStateGroup;  // by AttributeId
    Ref<CompGUITextAnim> teamPowerText, recommendedPowerText;
    Ref<CompGUITeamPreset> compGUITeamPreset;
    Ref<CompGUI_Item> rewardAsset;
    Ref<Button> buttonPlay, buttonAutoPlay;
    Ref<GameObject> lockPlayButton, notTheBest;
    Ref<CompGUIStateGroup> prevExpandState, nextExpandState;  // Enable, Disable
    int32_t maxStepCount = 10, selectStageIndex = 0;
    int64_t _power = 0;  // of the team shown

    FIELDS(CompGUIWindow_DailyBossStepSelect, nameText, descText, bossSkillDesc, recommendAttributeDesc, stepText,
           deckNameText, boss, recommendAttributeIcon, bossSkillIcon, attributeStateGroup, teamPowerText,
           recommendedPowerText, compGUITeamPreset, rewardAsset, buttonPlay, buttonAutoPlay, lockPlayButton, notTheBest,
           prevExpandState, nextExpandState);
    ACTIONS(CompGUIWindow_DailyBossStepSelect, OnExpandLeftSnapCountClicked, OnExpandRightSnapCountClicked,
            OnClickHelperSetting, OnImmediateSuccessButtonClicked, OnTeamEditButtonClicked);
};
