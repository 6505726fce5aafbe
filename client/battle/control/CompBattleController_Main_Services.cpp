#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/results/CompGUIStageResult.h"

namespace {

// The rows of the tutorial up to which the gauge can't fill, and from which on the boss comes.
constexpr int32_t kLastRowBeforeFullGauge = 100100, kFirstRowWithBoss = 100103;

TipType TipOf(ModeId mode) {
    switch (mode) {
        case ModeId::DailyBoss: return TipType::DailyBoss;
        case ModeId::DealBoss: return TipType::DealBoss;
        case ModeId::RankingPVP: return TipType::RankingPVP;
        default: return TipType::Default;
    }
}

}  // namespace

// What others hold back

bool CompBattleController_Main::IsHeld(const OrderedSet<std::string>& labels) {
    return !labels.empty() || JGameServer::Instance()->IsWait();
}

bool CompBattleController_Main::IsHoldButton(eButtonLock button) const {
    const OrderedSet<std::string>* labels = _holdButtonMenu.Find(button);
    return IsHeld(labels ? *labels : OrderedSet<std::string>());
}

void CompBattleController_Main::Add_HoldButtonLabel(eButtonLock button, std::string_view label) {
    _holdButtonMenu[button].Add(label);
}

void CompBattleController_Main::Remove_HoldButtonLabel(eButtonLock button, std::string_view label) {
    _holdButtonMenu[button].Remove(label);
}

// The boss

void CompBattleController_Main::Apply_AddMonsterGauge(int32_t points) {
    if (IsSummonBoss() || _isFightingOn) return;
    // As designed: the boss comes at the full gauge, even if the tables ask for less.
    const int32_t need = std::max(kFullGauge, Tables().Get_ConfigInt(ConfigId::CampaignBossChallengeNeedPoint));
    // The lesson that asks for the boss has seen the gauge full, and a stage that began since starts without him.
    const bool isAskedFor = TutorialManager::GetQuest() == eTutorialQuest::ChallengeBoss;
    _monsterKillGauge += isAskedFor ? need : points;
    if (TutorialManager::GetTutorialTableIdx() <= kLastRowBeforeFullGauge)
        _monsterKillGauge = std::min(_monsterKillGauge, need - 1);
    if (_monsterKillGauge < need) return;
    _monsterKillGauge = need;
    if (!HoldTutorialTrigger() && !CompGUIWindowManager::Instance()->IsShow() && !JPop::Instance()->IsOpenPopup())
        TutorialManager::SetTriggerEvent(eTutorialTrigger::FillBossGauge, 0);
    if (UserSettings::autoChallangeBoss.Value()) SummonBoss();
}

bool CompBattleController_Main::IsSummonBoss() const {
    return compBattleEvilPartySpawn && compBattleEvilPartySpawn->IsSummonBoss();
}

void CompBattleController_Main::SummonBoss() {
    if (_monsterKillGauge < kFullGauge || IsSummonBoss() || IsDeparting() || !compBattleEvilPartySpawn ||
        TutorialManager::GetTutorialTableIdx() < kFirstRowWithBoss || TutorialManager::IsLeadingToAnotherFight()) {
        return;
    }
    Add_HoldTutorialTriggerLabel(kBoss);
    TutorialManager::ClearQuest(eTutorialQuest::ChallengeBoss, 1);
    compBattleEvilPartySpawn->SpawnBoss();
    if (const auto drag = GetComponent<CompBattleDrag>()) drag->Clear_Selected();
    for (CompActor* actor : CompActor::Enabled()) {
        const PartyMember& member = *actor->GetPartyMember();
        if (member.myAlly == AllyFlagsType::Good && member.subTableItem->rarityId != RarityId::None &&
            member.IsHealthy())
            SetDragonHpBars(*actor);
    }
    Invoke_OnSummonBoss();
}

// The tutorial

void CompBattleController_Main::SummonMon(int32_t group) {
    if (group != 0 && compBattleEvilPartySpawn) compBattleEvilPartySpawn->SetTutorialMonsterSpawnInfo(group);
}

void CompBattleController_Main::RefreshSummonMon() {
    if (compBattleEvilPartySpawn) compBattleEvilPartySpawn->ReflashStageMonster(true);
}

void CompBattleController_Main::HideTutorialActiveUI() {
    if (stageResultFailGuide) stageResultFailGuide->Hide();
    if (const auto menu = GetComponent<CompBattleUIMenu>()) menu->HideTutorialMenu();
    if (const auto chat = ChatController::Instance()) chat->HideChatPop();
    if (damageMeter) damageMeter->Hide();
    JPop::Instance()->ClosePopupAll({JPopupEnum::ModeChange});
}

// Other modes

void CompBattleController_Main::GoOtherMode(ModeId mode, CompGameMain::ChageModeInfo changeInfo,
                                            const std::function<bool()>& enterAction) {
    if (_nowGoOtherMode) return;
    _nowGoOtherMode = true;
    if (enterAction && !enterAction()) {
        _nowGoOtherMode = false;
        return;
    }
    StopAllRoutines();  // whatever would have led on to another stage
    if (StageStatus() != StageStatusType::StopPlaying) StopPlaying();
    StartRoutine(CR_GoOtherMode(mode, std::move(changeInfo)));
}

Routine CompBattleController_Main::CR_GoOtherMode(ModeId mode, CompGameMain::ChageModeInfo changeInfo) {
    if (HasWon() && !_isVictoryTold) co_await CR_TellVictory();
    if (!JPop::Instance()->IsScreenCovered()) {
        const auto isDark = std::make_shared<bool>(false);
        JPop::Instance()->PopLoading({.onDark = {this, [isDark] { *isDark = true; }},
                                      .text = Text(StringId::Str_System_Loading0),
                                      .tipType = TipOf(mode)});
        co_await Until([isDark] { return *isDark || !JPop::Instance()->IsPopLoadingShow(); });
    }
    if (compBattleGoodPartySpawn) co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    CompGUIWindowManager::Instance()->Close_Window();
    PauseGame(true, {this, [=] { CompGameMain::Instance()->Change_Mode(mode, changeInfo); }});
}

/// Merges go with the next request. He may never come back, so that is now: beginning the same stage again does nothing
/// else.
void CompBattleController_Main::PauseApp() {
    CompBattleController::PauseApp();
    const bool hasMerged = !MyPlayerData().Get<SubPlayerData_Character>().ClientCombineList.empty();
    if (hasMerged && IsPlaying() && _isBegun && !_isVictoryTold) AskToBegin();
}

void CompBattleController_Main::UnpauseApp() {
    CompBattleController::UnpauseApp();
    if (CompGameMain::Instance()->needsNewStart) JKernel::Instance()->ResetAll();
}

// The lucky slot machine

void CompBattleController_Main::Invoke_EnterLuckySlotMachine(bool isEnter) {
    Tell(&IBattleControllerEvent_EnterLuckySlotMachine::EnterLuckySlotMachine, isEnter);
}

/// Only the fight with the boss is timed.
void CompBattleController_Main::EnterLuckySlotMachine(bool isEnter) {
    isMachineGolden = isEnter;
    stopStageTime = isEnter || !isBossSpawn;
}
