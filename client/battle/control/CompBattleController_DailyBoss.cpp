/*
 * Runs one boss fight against the clock, from reading the chosen stage out of
 * SubPlayerData_DailyBoss to opening the next window. Start_Stage hands the spawner its team and
 * starts the stage routine; a second after play begins, GoPlayWeapon arms whoever is on the field.
 * Deaths then decide the fight: a fully fallen team calls StageFail, an enemy side with nobody
 * alive calls StageSuccess. Both end routines report to the server and show their screens one
 * after another. They share isTutorialMode, which CountForTutorial may still switch on, so
 * WindowAfter has to be asked after it.
 */
#include "client/battle/control/CompBattleController_DailyBoss.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"
#include "client/ui/results/CompGUIPopRequestFriend.h"
#include "client/ui/results/CompGUIStageResult.h"

COMPONENT(CompBattleController_DailyBoss, BattleOrder::kMode);

namespace {

constexpr float kRewardSeconds = 15, kTriumph = 1.5f;
// The position is the index into bossFxList, so the order here must match the order in which the
// effects are assigned.
constexpr std::array kWorldsByEffect{WorldId::DailyBoss_Neutral, WorldId::DailyBoss_Fire, WorldId::DailyBoss_Water,
                                     WorldId::DailyBoss_Tree};

const SubPlayerData_DailyBoss& Chosen() { return MyPlayerData().Get<SubPlayerData_DailyBoss>(); }

}  // namespace

void CompBattleController_DailyBoss::OnAwake() {
    CompBattleController::OnAwake();
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::DailyBossMode_TimeLimit));
    isTutorialMode = Chosen().IsTutorial;
    Hide(popRequestFriend, resultDamage);
    // One label is prepared here because SetDragonHpBars later takes the dragons' bars from this
    // very pool.
    JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_GUIInGameDragonDetail(), 1, {}, Label());
}

// The fight

void CompBattleController_DailyBoss::Start_Stage() {
    stageIndex = Chosen().StageIdx;
    // The spawner gets its preset and helpers before the stage routine is started, which may need
    // them from its first step.
    compBattleGoodPartySpawn->teamPresetId = worldId;
    compBattleGoodPartySpawn->SetSuportDragonList(Chosen().HelperDragons());
    ShowElement();

    const std::shared_ptr<const Table>& table = JTableManager::RootTable();
    const auto* row = table->Get<SubTable_StageTable>().Get_Stage(worldId, stageIndex);
    // Without a row for this world and stage nothing is started, and the player is sent straight
    // on.
    if (!row) return Go_Campaign(WindowAfter());
    // The row belongs to the table, so a share of the table travels with it and keeps the row
    // valid for as long as the routine runs.
    StartRoutine(CR_Start_Stage({table, row}));
}

void CompBattleController_DailyBoss::ShowElement() const {
    for (size_t i = 0; i < bossFxList.size(); ++i) {
        // The index is tested first because the list of effects may be longer than the array;
        // effects beyond it are hidden. In the Fire world only entry 1 is shown, and entries 0, 2
        // and 3 are hidden.
        Show(bossFxList[i], i < kWorldsByEffect.size() && kWorldsByEffect[i] == worldId);
    }
}

Routine CompBattleController_DailyBoss::GoPlayWeapon() {
    co_await Seconds(1);
    ArmAll();
}

// This event also arrives while the stage is being prepared. Actors who come alive that early are
// left alone here and get their weapons from ArmAll; later ones, such as the revived, are armed at
// once.
void CompBattleController_DailyBoss::OnCompActorAlive(ActorUid uid) {
    CompActor* actor = CompActor::Get_CompActor(uid);
    if (actor && IsPlaying()) Arm(*actor);
}

// The two sides are judged differently: the team must be dead as a whole by its Ally's count,
// while for the enemy it is enough that no actor on the field is alive.
void CompBattleController_DailyBoss::OnCompActorDeath(ActorUid uid) {
    const CompActor* actor = CompActor::Get_CompActor(uid);
    if (!actor || !IsPlayingOrPreparing()) return;
    const AllyFlagsType side = actor->GetPartyMember()->myAlly;
    if (side == AllyFlagsType::Good && Get_Ally(side)->IsAllDeath()) StageFail(StageFailType::AllDead);
    if (side == AllyFlagsType::Evil && !IsAtLeastOne_CompActor(side)) StageSuccess();
}

// The ways out

void CompBattleController_DailyBoss::GiveUp() { AskToGoBack(WindowId::DailyBossStepSelect); }

WindowId CompBattleController_DailyBoss::WindowAfter() const {
    return isTutorialMode ? WindowId::Empty : WindowId::DailyBossStepSelect;
}

/// The lesson may have begun only as he left for the fight.
void CompBattleController_DailyBoss::CountForTutorial() {
    // The flag is only ever added to here, so a lesson known since OnAwake stays one even if the
    // current quest has moved on.
    isTutorialMode |= TutorialManager::GetQuest() == eTutorialQuest::DailyDungeonClear;
    if (!isTutorialMode) return;
    TutorialManager::SetNextStepPause(true);
    TutorialManager::ClearQuest(eTutorialQuest::DailyDungeonClear, 1);
}

// Both endings pass through here, so that nobody goes on shooting and no bar hangs over the field
// behind the result screens.
void CompBattleController_DailyBoss::EndFight() {
    Stop_AllWeapon();
    ReleaseDragonHpBars();
}

// Defeat

Routine CompBattleController_DailyBoss::CR_StageFail() {
    co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    EndFight();
    ReqFinishGame request;
    request.mode = worldId;
    request.index = stageIndex;
    co_await Ask<PacketEnum::FinishStage>(std::move(request));  // the defeat is shown, whatever the answer
    co_await CR_ShowFailure();
    co_await CR_ShowRanking("Lose");
    CountForTutorial();
    co_await Seconds(1);
    Go_Campaign(WindowAfter());
}

Routine CompBattleController_DailyBoss::CR_ShowFailure() {
    // Any other reason for the failure leaves the message blank.
    resultFail->Set_Message(stageFailType == StageFailType::TimeOver  ? Text(StringId::Str_StageResult_FailTimeOver)
                            : stageFailType == StageFailType::AllDead ? Text(StringId::Str_StageResult_FailAllDead)
                                                                      : "");
    // The duration is scaled to a tenth for display: 605 is shown as 60.5.
    resultFail->Set_Time(float(MultipliedStageClearDuration()) * 0.1f);
    resultFail->Show();
    co_await Until([this] { return !resultFail->IsShow(); });
}

Routine CompBattleController_DailyBoss::CR_ShowRanking(std::string look) {
    // The ranking draws on this list, so it is filled in before Show.
    resultDamage->partyMember_List = Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List();
    resultDamage->Show(look);
    co_await UntilHidden(resultDamage);
}

// Victory

Routine CompBattleController_DailyBoss::CR_StageSuccess() {
    EndFight();
    LetTeamCheer();
    auto request = ReportStage<ReqDailyBossFinishGame>();
    request.helperUids = Chosen().HelperUids();
    const auto answer = co_await Ask<PacketEnum::FinishStage>(std::move(request));
    // Without an answer there are no rewards to show: ranking, friend request and tutorial step
    // are all skipped, and the player returns to the step selection after a second.
    if (!answer) {
        co_await Seconds(1);
        co_return Go_Campaign(WindowId::DailyBossStepSelect);
    }
    // A copy of its own, which can later be moved into the reward window.
    std::vector<ItemInfo> rewards = answer->rewardAssets;
    // Leaves the cheering team one and a half seconds before the ranking covers it.
    co_await Seconds(kTriumph);
    co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    if (damageMeter) damageMeter->Stop();
    co_await CR_ShowRanking("Win");
    co_await Seconds(1);
    if (popRequestFriend && Chosen().IsEnableFriendRequest())
        co_await popRequestFriend->CR_Offer(Chosen().GetFriendRequestUidList());
    // Comes before Go_Campaign, since a lesson noticed here changes the window that WindowAfter
    // returns.
    CountForTutorial();
    const Ref<GameObject> window = CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_PopTitle_Reward), .rewards = std::move(rewards), .lifeTime = kRewardSeconds});
    co_await UntilHidden(window);  // another message may take its place, and then nobody confirms it
    Go_Campaign(WindowAfter());
}
