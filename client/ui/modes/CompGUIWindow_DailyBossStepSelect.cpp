#include "client/ui/modes/CompGUIWindow_DailyBossStepSelect.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/dragon/CompGUIPopHelperDeckSetting.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIWindow_DailyBossStepSelect);

namespace {

constexpr int32_t kHelpers = 1;
constexpr float kRewardSeconds = 15;

std::shared_ptr<const DataTeamPreset> TeamOf(std::string_view worldId) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId);
}

/// Says so, too.
bool IsTooSmall(const DataTeamPreset& team) {
    if (team.Count() >= SubPlayerData_Character::Get_UncommonEnterMinCount(ModeId::DailyBoss)) return false;
    JPop::Instance()->PopMessageRise(eStatus::NotEnoughTeamPreset);
    return true;
}

bool IsLesson() {
    const eTutorialQuest quest = TutorialManager::GetQuest();
    return quest == eTutorialQuest::DailyDungeonClear || quest == eTutorialQuest::DailyDeckSetting;
}

}  // namespace

// What is seen

void CompGUIWindow_DailyBossStepSelect::Enter(bool) {
    ShowLair();
    ShowTeam(*TeamOf(worldId));
    ShowStep(NextStep());
}

void CompGUIWindow_DailyBossStepSelect::ShowLair() {
    const auto* lair = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(WorldId::GetAttributeId(worldId));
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
    teamPowerText->SetValue(team.Get_TotalPowerAmount());
    deckNameText->text = team.name;
    const auto dragons = team.Get_DataCharacter_List();
    compGUITeamPreset->Set({dragons.begin(), dragons.end()});
    compGUITeamPreset->Refresh();
}

int32_t CompGUIWindow_DailyBossStepSelect::NextStep() const {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().GetMaxClearStage(worldId);
}

const SubTableItem_StageData* CompGUIWindow_DailyBossStepSelect::Stage() const {
    return Tables().Get<SubTable_StageTable>().Get_Stage(worldId, selectStageIndex);
}

std::string CompGUIWindow_DailyBossStepSelect::Element() const {
    return Stage() ? std::string(Stage()->attributeId) : "";
}

void CompGUIWindow_DailyBossStepSelect::ShowStep(int32_t index) {
    selectStageIndex = std::max(0, std::min(index, maxStepCount - 1));
    stepText->text = Text(StringId::Str_UI_DailyBoss_Step, selectStageIndex + 1);
    const SubTableItem_StageData* stage = Stage();
    recommendedPowerText->SetValue(stage ? stage->recommendedPower : 0);
    Show(rewardAsset, stage);
    if (stage) rewardAsset->Set({stage->clearReward.assetID, stage->clearReward.value});
    const bool isOpen = stage && NextStep() >= selectStageIndex;
    Show(buttonAutoPlay, isOpen);
    buttonPlay->interactable = isOpen;
    Show(lockPlayButton, !isOpen);
    prevExpandState->Apply(index < 1 ? "Disable" : "Enable");
    nextExpandState->Apply(index < maxStepCount - 1 ? "Enable" : "Disable");
}

void CompGUIWindow_DailyBossStepSelect::OnTeamEditButtonClicked() {
    const auto editor = ShowPopup<CompGUIPopDeckSetting>();
    if (!editor) return;
    const auto onComfirm = [this, editor](const DataTeamPreset& team) {
        ShowTeam(team);
        editor->Close();
    };
    editor->Set({.modeId = ModeId::DailyBoss, .teamPresetId = worldId, .attributeId = Element()}, {this, onComfirm});
}

// Into the fight

void CompGUIWindow_DailyBossStepSelect::OnClickHelperSetting() {
    const auto team = TeamOf(worldId);
    if (IsTooSmall(*team)) return;
    const auto go = [this] { StartRoutine(CR_ChooseHelpers()); };
    if (!IsLesson() && team->HasInjuryDragon())
        team->RecoveryTeam({this, go});
    else
        go();
}

Routine CompGUIWindow_DailyBossStepSelect::CR_ChooseHelpers() {
    const auto answer = co_await Ask<PacketEnum::HelperFriendList>();
    if (!answer) co_return;
    const auto picker = ShowPopup<CompGUIPopHelperDeckSetting>();
    if (!picker) co_return;
    picker->Set({.friendList = answer->friendList,
                 .recommandFriendList = answer->recommandFriendList,
                 .attributeId = Element(),
                 .openSlotCount = kHelpers,
                 .teamPower = TeamOf(worldId)->Get_TotalPowerAmount()},
                {this, &CompGUIWindow_DailyBossStepSelect::OnEnterButtonClicked});
}

void CompGUIWindow_DailyBossStepSelect::OnEnterButtonClicked(std::vector<HelperFriendInfo> helpers) {
    if (IsTooSmall(*TeamOf(worldId))) return;
    if (MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_DailyBossTicket) < 1) {
        return JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, AssetId::Asset_DailyBossTicket);
    }
    StartRoutine(CR_Begin(selectStageIndex, std::move(helpers)));
}

Routine CompGUIWindow_DailyBossStepSelect::CR_Begin(int32_t step, std::vector<HelperFriendInfo> helpers) {
    const std::string world = worldId;
    SubPlayerData_DailyBoss& chosen = ChangePlayerData().Get<SubPlayerData_DailyBoss>();
    chosen.IsTutorial = IsLesson();
    chosen.SetHelperDragonList(std::move(helpers));
    ReqBeginGame request;
    request.mode = world;
    request.index = step;
    request.deckIndex = TeamOf(world)->index;
    const auto answer = co_await Ask<PacketEnum::BeginStage>(std::move(request));
    const auto battle = CompBattleController_Main::Instance();
    if (!answer || !battle) co_return;
    SubPlayerData_DailyBoss& begun = ChangePlayerData().Get<SubPlayerData_DailyBoss>();
    begun.WorldId = world;
    begun.StageIdx = step;
    battle->GoOtherMode(ModeId::DailyBoss, {.woridId = world});
}

/// The server sweeps the deepest that he has beaten.
Routine CompGUIWindow_DailyBossStepSelect::CR_Sweep() {
    const auto count =
        co_await Ask<PopMinMaxBasic>({.assetId = AssetId::Asset_DailyBossTicket,
                                      .title = Text(StringId::Str_UI_DailyBossPopSweep_Title, NextStep()),
                                      .desc = Text(StringId::Str_UI_DailyBossPopSweep_Desc),
                                      .button = Text(StringId::Str_PopCompleteImmediately_Confirm)});
    if (!count) co_return;
    ReqSkipDailyBoss request;
    request.worldId = worldId;
    request.count = *count;
    const auto answer = co_await Ask<PacketEnum::SkipDailyBoss>(std::move(request));
    if (!answer) co_return;
    CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_PopTitle_Reward), .rewards = answer->rewardAssets, .lifeTime = kRewardSeconds});
    CompGUIAssetItem::RefreshAll();
}
