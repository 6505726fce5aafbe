/*
 * Runs a damage race against a single giant who grows stronger whenever he is worn down, and
 * settles the score afterwards. Start_Stage takes stage, best score and helpers from
 * SubPlayerData_DealBoss. During play OnBossHit adds up the damage and calls RaisePhase when the
 * giant's life runs low, which moves currentPhase on and with it his level and strength. Time
 * running out and the team's death lead to the same CR_StageEnd: save the team, report phase and
 * score, show the result, then leave.
 */
#include "client/battle/control/CompBattleController_DealBoss.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/tables/battles/SubTable_DealBoss.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/WindowId.h"
#include "client/ui/league/ScoreResults.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"
#include "client/ui/results/CompGUIPopRequestFriend.h"

COMPONENT(CompBattleController_DealBoss, BattleOrder::kMode);

namespace {

// The giant is never brought down to death, so a hit that leaves him with 1 hit point or less
// counts as the end of a life; at 1.5 he fights on.
constexpr double kWornDown = 1;  // hit points

const SubPlayerData_DealBoss& Season() { return MyPlayerData().Get<SubPlayerData_DealBoss>(); }

}  // namespace

void CompBattleController_DealBoss::OnAwake() {
    CompBattleController_DamageRace::OnAwake();
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::DealBossMode_TimeLimit));
    isTutorialMode = Season().IsTutorial;
    Hide(popRequestFriend);
}

void CompBattleController_DealBoss::Start_Stage() {
    stageIndex = Season().StageIdx;
    // Clears damage and phase before any actor spawns, because OnCompActorSpawned derives the
    // giant's level from the phase.
    Reset(Season().BestScore());
    compBattleGoodPartySpawn->teamPresetId = worldId;
    compBattleGoodPartySpawn->SetSuportDragonList(Season().HelperDragons());
    const auto* row = Season().SubTableItem_Stage();
    // Without a stage row no fight is started, and the player goes back to the mode's window.
    if (!row) return Go_Campaign(WindowId::DealBoss);
    StartRoutine(CR_Start_Stage({JTableManager::RootTable(), row}));
}

/// His level counts his lives from the first one on. It is the others, who show it, that hear of him later.
void CompBattleController_DealBoss::OnCompActorSpawned(CompActor& actor) {
    PartyMember& member = *actor.GetPartyMember();
    // In phase 0 he therefore appears at level 1.
    if (member.myAlly == AllyFlagsType::Evil) member.level = currentPhase + 1;
}

// The damage

void CompBattleController_DealBoss::OnBossHit(const DamageResultInfo& hit) {
    // The hit that wears him down still counts in full: RaisePhase changes the giant, not the
    // damage already noted in the hit.
    if (hit.behitter->GetPartyMember()->hp <= kWornDown) RaisePhase(*hit.behitter);
    Count(hit.finalDamage);
}

/// Beyond its last life in the tables it only gets well again.
void CompBattleController_DealBoss::RaisePhase(CompActor& giant) {
    PartyMember& member = *giant.GetPartyMember();
    // Raised before the lookup, so the first rise reads entry 1 of the table and shows level 2. It
    // goes on rising past the last entry as well, while the level then stays put, and the report
    // carries this higher number.
    ++currentPhase;
    if (const auto* life = Tables().Get<SubTable_DealBoss>().Get_Item(currentPhase)) {
        member.level = currentPhase + 1;
        Strengthen(member, *life);
    } else {
        // Healing by his whole maximum fills him up whatever he has left; his stats stay those of
        // the last life found.
        giant.RecoveryHP(member.maxHp, false);
    }
    giant.Play_Weapon();
    // Told last, so that listeners find the new level and strength already in place.
    Invoke_OnSummonBoss();
}

// The end

/// The run is lost, but not its ticket.
void CompBattleController_DealBoss::GiveUp() { AskToGoBack(WindowId::DealBoss); }

Routine CompBattleController_DealBoss::CR_StageEnd() {
    Stop_AllWeapon();
    // The bars go before the first wait, so they don't linger while the team is saved and the
    // server answers.
    ReleaseDragonHpBars();
    // The lesson may have begun only as he left for the fight.
    isTutorialMode |= TutorialManager::GetQuest() == eTutorialQuest::DealBossDungeonClear;
    // The team is saved first, so it is kept even if the report below gets no answer.
    co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    auto request = ReportStage<ReqDealBossFinishGame>();
    request.phase = currentPhase;
    request.score = CurrentScore();
    request.helperUids = Season().HelperUids();
    request.isTutorial = isTutorialMode;
    const auto answer = co_await Ask<PacketEnum::FinishStage>(std::move(request));
    // With no answer there is nothing to show as a reward. The player leaves after a second, and
    // the tutorial quest stays uncleared.
    if (!answer) {
        co_await Seconds(1);
        co_return Go_Campaign(WindowId::DealBoss);
    }
    co_await CR_ShowResult(answer->rewardAssets);
    // Cleared only once the server has answered and the player has closed the result.
    if (isTutorialMode) {
        TutorialManager::SetNextStepPause(true);
        TutorialManager::ClearQuest(eTutorialQuest::DealBossDungeonClear, 1);
    }
    if (popRequestFriend && Season().IsEnableFriendRequest())
        co_await popRequestFriend->CR_Offer(Season().GetFriendRequestUidList());
    // In a lesson no window is named.
    Go_Campaign(isTutorialMode ? WindowId::Empty : WindowId::DealBoss);
}

Routine CompBattleController_DealBoss::CR_ShowResult(std::vector<ItemInfo> rewards) {
    const Ref<GameObject> panel = Instantiate(resultPrefab, Object());
    // Both parts are searched for among inactive objects too, since they may lie hidden in the
    // prefab until Show and Play.
    const auto score = panel->GetComponentInChildren<CompGUIBattleTotalDamageResult>(Search::AlsoInactive);
    const auto ranking = panel->GetComponentInChildren<CompGUIPartyMemberDamageRanking>(Search::AlsoInactive);
    ranking->partyMember_List = Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List();
    ranking->Show("Win");
    score->prevBestScore = Season().BestScore();
    score->currentScore = CurrentScore();
    score->rewards = std::move(rewards);
    score->Play();
    // Score and ranking share the panel, but closing the ranking is what lets the routine go on.
    co_await UntilHidden(ranking);
}
