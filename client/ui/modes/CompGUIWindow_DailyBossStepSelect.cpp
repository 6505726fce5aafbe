/*
 * Lets the player look through the steps of one daily boss lair, set his team, and fight a step or
 * sweep the beaten ones. The window before sets worldId, from which Enter loads the lair, the team
 * and the next unbeaten step. ShowStep is the centre of the display: a change of step or team ends
 * there, and it works from maxStepCount and _power, which must be set before. A fight goes from
 * the choice of helpers through the checks of team and ticket to CR_Begin, while CR_Sweep asks
 * only for a count.
 */
#include "client/ui/modes/CompGUIWindow_DailyBossStepSelect.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/control/FirstTeam.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/main/JAction.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIWindow_DailyBossStepSelect);

namespace {

constexpr int32_t kHelpers = 1;
constexpr float kRewardSeconds = 15;

}  // namespace

// What is seen

void CompGUIWindow_DailyBossStepSelect::Enter(bool) {
    // The lair comes first because it sets maxStepCount, to which ShowStep confines its index.
    // ShowTeam draws the step chosen before, now with the right power, and the last call moves on
    // to the next unbeaten one.
    ShowLair();
    StartRoutine(CR_BringTeam(worldId));
    ShowTeam(*Entry().Team());
    ShowStep(NextStep());
}

void CompGUIWindow_DailyBossStepSelect::ShowLair() {
    const auto* lair = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(WorldId::GetAttributeId(worldId));
    // An unknown lair has no steps: texts are emptied, pictures stay as they were, and ShowStep
    // settles on index 0.
    maxStepCount = lair ? lair->maxStepCount : 0;
    nameText->text = lair ? lair->Name() : "";
    descText->text = lair ? lair->Description1() : "";
    bossSkillDesc->text = lair ? lair->Description2() : "";
    if (recommendAttributeDesc) recommendAttributeDesc->text = lair ? lair->Description3() : "";
    if (!lair) return;
    boss->picture = ResourceManager::Get_Sprite(lair->mainIconSpriteName);
    recommendAttributeIcon->picture = ResourceManager::Get_Sprite(lair->recommendAttributeIcon);
    bossSkillIcon->picture = ResourceManager::Get_Sprite(lair->bossSkillIcon);
    attributeStateGroup->Apply(lair->attributeId);
}

void CompGUIWindow_DailyBossStepSelect::ShowTeam(const DataTeamPreset& team) {
    // The power must be stored before ShowStep is called at the end, for it is compared there with
    // what the step recommends.
    _power = team.Get_TotalPowerAmount();
    teamPowerText->SetValue(_power);
    compGUITeamPreset->Show(team);
    ShowStep(selectStageIndex);
}

int32_t CompGUIWindow_DailyBossStepSelect::NextStep() const {
    // Steps count from 0, so the number beaten is the index of the next: after three victories it
    // is 3, shown as step 4. With all beaten it lies one past the last.
    return MyPlayerData().Get<SubPlayerData_GameInfo>().GetMaxClearStage(worldId);
}

bool CompGUIWindow_DailyBossStepSelect::IsOpenToday() const {
    const auto* lair = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(WorldId::GetAttributeId(worldId));
    return lair && lair->IsEnableDay(JTimer::Instance()->Get_ServerLocalNow().Weekday());
}

const SubTableItem_StageData* CompGUIWindow_DailyBossStepSelect::Stage() const {
    // Null when the table has no such step, so whoever calls this has to check.
    return Tables().Get<SubTable_StageTable>().Get_Stage(worldId, selectStageIndex);
}

BattleEntry CompGUIWindow_DailyBossStepSelect::Entry() const {
    // Built afresh at each call from the present world and step, so a kept copy would go stale
    // once the player moves on. Without a stage the element is empty and the suggested power 0.
    return {.mode = ModeId::DailyBoss,
            .worldId = worldId,
            .attributeId = Stage() ? std::string(Stage()->attributeId) : "",
            .ticketId = AssetId::Asset_DailyBossTicket,
            .suggestedPower = Stage() ? Stage()->recommendedPower : 0,
            .helpers = kHelpers,
            .quests = {eTutorialQuest::DailyDungeonClear, eTutorialQuest::DailyDeckSetting}};
}

void CompGUIWindow_DailyBossStepSelect::ShowStep(int32_t index) {
    // With ten steps an index of 10 becomes 9, and -1 becomes 0. The outer max comes last so that
    // a lair of no steps gives 0 and not -1.
    selectStageIndex = std::max(0, std::min(index, maxStepCount - 1));
    stepText->text = Text(StringId::Str_UI_DailyBoss_Step, selectStageIndex + 1);
    const SubTableItem_StageData* stage = Stage();
    recommendedPowerText->SetValue(stage ? stage->recommendedPower : 0);
    const bool isWeak = stage && _power < stage->recommendedPower;
    teamPowerText->GetComponent<Label>()->color = ColorOfPower(isWeak);
    const auto team = Entry().Team();
    deckNameText->text = team->name;
    // The warning needs more than a lack of power: IsMuchWeaker must agree as well. It is asked
    // only when isWeak holds, which also guarantees that stage is not null.
    Show(notTheBest, isWeak && IsMuchWeaker(*team, ModeId::DailyBoss, stage->attributeId));
    Show(rewardAsset, stage);
    if (stage) rewardAsset->Set({stage->clearReward.assetID, stage->clearReward.value});
    // Open are the beaten steps and the one after them: with three beaten, the indices 0 to 3 can
    // be played and 4 is locked.
    const bool isOpen = stage && NextStep() >= selectStageIndex;
    // Sweeping needs at least one beaten step, so the button is missing for a newcomer even though
    // the first step is open.
    Show(buttonAutoPlay, isOpen && NextStep() > 0);
    buttonAutoPlay->caption = Text(StringId::Str_UI_DailyBossPopSweep_Title, NextStep());  // not the depth shown
    buttonPlay->interactable = isOpen;
    // A closed day changes only the look of the buttons, not whether they can be pressed;
    // OnClickHelperSetting and CR_Sweep then tell the player why nothing begins.
    buttonPlay->look = IsOpenToday() ? "button_honey" : "button_off";
    buttonAutoPlay->look = IsOpenToday() ? "button_lilac" : "button_off";
    Show(lockPlayButton, !isOpen);
    prevExpandState->Apply(index < 1 ? "Disable" : "Enable");
    nextExpandState->Apply(index < maxStepCount - 1 ? "Enable" : "Disable");
}

void CompGUIWindow_DailyBossStepSelect::OnTeamEditButtonClicked() {
    Entry().EditTeam({this, [this](const DataTeamPreset& team) {
                          // The team is saved before it is shown, and ShowTeam then brings power,
                          // colour and warning up to date for the step in view.
                          ActionItem_Character_SaveTeam save;
                          JAction::Run(save);
                          ShowTeam(team);
                      }});
}

// Into the fight

void CompGUIWindow_DailyBossStepSelect::OnClickHelperSetting() {
    // The day is checked before the helpers are chosen, so nobody picks them in vain. The fight
    // itself starts from the callback, with the helpers he has picked.
    if (!IsOpenToday()) return Toast(Text(StringId::Str_UI_DailyBoss_UnusableDay), ToastLook::Fail);
    Entry().ChooseHelpers({this, &CompGUIWindow_DailyBossStepSelect::OnEnterButtonClicked});
}

void CompGUIWindow_DailyBossStepSelect::OnEnterButtonClicked(std::vector<HelperFriendInfo> helpers) {
    // The ticket is looked at only if there is a team. The step is handed over by value, so
    // browsing on does not change which one is fought.
    if (Entry().HasTeam() && Entry().HasTicket()) StartRoutine(CR_Begin(selectStageIndex, std::move(helpers)));
}

Routine CompGUIWindow_DailyBossStepSelect::CR_Begin(int32_t step, std::vector<HelperFriendInfo> helpers) {
    // A copy, because the window's worldId may be another by the time the server answers.
    const std::string world = worldId;
    SubPlayerData_DailyBoss& chosen = ChangePlayerData().Get<SubPlayerData_DailyBoss>();
    // Lesson and helpers are stored before the request, world and step only after its success. A
    // refused start therefore leaves the last two untouched.
    chosen.IsTutorial = Entry().IsLesson();
    chosen.SetHelperDragonList(std::move(helpers));
    ReqBeginGame request;
    request.mode = world;
    request.index = step;
    request.deckIndex = Entry().Team()->index;
    // Lives until the routine ends, and so spans the request and the change of mode; it is
    // released on the early return too.
    const Departure departure;
    const auto answer = co_await Ask<PacketEnum::BeginStage>(std::move(request));
    const auto battle = CompBattleController_Main::Instance();
    // The battle controller is looked up after the wait and may be absent, in which case the start
    // ends here without a change of mode.
    if (!answer || !battle) co_return;
    // Fetched anew after the wait and not carried over from above, so that the data written to is
    // the present one.
    SubPlayerData_DailyBoss& begun = ChangePlayerData().Get<SubPlayerData_DailyBoss>();
    begun.WorldId = world;
    begun.StageIdx = step;
    battle->GoOtherMode(ModeId::DailyBoss, {.woridId = world});
}

/// The server sweeps the deepest that he has beaten.
Routine CompGUIWindow_DailyBossStepSelect::CR_Sweep() {
    if (!IsOpenToday()) co_return Toast(Text(StringId::Str_UI_DailyBoss_UnusableDay), ToastLook::Fail);
    const auto count =
        co_await Ask<PopMinMaxBasic>({.assetId = AssetId::Asset_DailyBossTicket,
                                      .title = Text(StringId::Str_UI_DailyBossPopSweep_Title, NextStep()),
                                      .desc = Text(StringId::Str_UI_DailyBossPopSweep_Desc),
                                      .button = Text(StringId::Str_PopCompleteImmediately_Confirm)});
    // Closing the popup without a count ends it here, before anything is sent.
    if (!count) co_return;
    // The request names the lair and the count but no step, so the step in view has no bearing on
    // the rewards.
    ReqSkipDailyBoss request;
    request.worldId = worldId;
    request.count = *count;
    const auto answer = co_await Ask<PacketEnum::SkipDailyBoss>(std::move(request));
    if (!answer) co_return;
    CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_PopTitle_Reward), .rewards = answer->rewardAssets, .lifeTime = kRewardSeconds});
    // Tickets have been spent and rewards gained, so the counters on display are renewed; after a
    // failed request this is not reached.
    CompGUIAssetItem::RefreshAll();
}
