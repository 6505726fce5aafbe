/*
 * Takes a battle through one stage, from Init to the end of the fight. CR_Start_Stage does the
 * opening in fixed steps: it swaps the ground where the map differs, prepares the field, shows the
 * synopsis and hands over to BeginPlay. Other components follow along through the events sent with
 * Tell, so the order of those calls is what they build on. StageSuccess and StageFail stop the
 * play and start a delayed routine that ends in CR_StageSuccess or CR_StageFail. _stageSerial goes
 * up with each start and travels with the delayed routine, which gives up if its stage is stale.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/kit/CompGuiSynopsis.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/JGameServer.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "engine/base/Log.h"

namespace {

constexpr double kEndDelay = 0.5;  // real seconds between a stage's stop and what follows
constexpr int32_t kFewCopies = 4;

}  // namespace

void CompBattleController::SetStageStatus(StageStatusType status) {
    _stageStatus = status;
    const Ref<JTouchInput> input = JTouchInput::Instance();
    // Stop leaves the input label as the status before it had set it; the other statuses add or
    // remove it.
    if (!input || status == StageStatusType::Stop) return;
    if (status == StageStatusType::InitializingStage)
        input->Add_DisallowUIInputLabel(InitializingStage);
    else
        input->Remove_DisallowUIInputLabel(InitializingStage);
}

// Start_Stage comes last: the routine it leads to reads worldId and sets its own status, which the
// None here would otherwise overwrite.
void CompBattleController::Init(std::string_view world) {
    worldId = world;
    CompActor::SetBASIC_SCALE(BaseScale());
    SetStageStatus(StageStatusType::None);
    LoadTamer();
    PauseGame(false);
    Start_Stage();
}

// The start

Routine CompBattleController::CR_Start_Stage(SharedStage stage) {
    if (!stage) {
        Log::Error("[CompBattleController] there is no stage " + std::to_string(stageIndex) + " in " + worldId);
        co_return;
    }
    if (JGameServer::IsNull() || !JGameServer::Instance()->StandsStill()) UserSettings::SetGameSpeed(1);
    _currentStageTable = stage;
    SetStageStatus(StageStatusType::InitializingStage);
    cancelStageSuccessAndFail = false;
    // Raised before the first wait, so that an ending still delayed from the stage before carries
    // an old number.
    ++_stageSerial;
    std::vector<Routine> before;
    // Listeners put routines into the list, and the opening goes on once they have finished one
    // after the other.
    OnBeforeStartStage_Coroutine.RaiseGuarded(before);
    for (Routine& routine : before) co_await std::move(routine);

    if (isFirstStage) Tell(&IBattleControllerEvent_OnInitFirstStage::OnInitFirstStage);
    // Compared before the name is overwritten, as the fades, the clearing and the resolution below
    // depend on whether the map is another one.
    const bool isChangedGround = groundSceneName != stage->map;
    groundSceneName = stage->map;
    stopStageTime = true;
    if (isChangedGround) co_await CR_ChangeGroundObject();
    Tell(&IBattleControllerEvent_OnSceneInitDone::OnSceneInitDone);
    Tell(&IBattleControllerEvent_OnInitEveryStage::OnInitEveryStage);
    // The old pools go first, because assets that their objects still use would not count as
    // unused.
    if (isChangedGround && NeedToClearPreviousResources()) {
        JPool::Instance()->Delete_PoolByLabelOnly(JPool::Label_Previous);
        co_await JResources::UnloadUnusedAssets();
    }

    PrepareField(isChangedGround);
    co_await CR_ShowSynopsis();
    // Both the change of ground and the synopsis can leave the screen covered, and this uncovers
    // it for either.
    if (JPop::Instance()->IsFadeIn()) co_await JPop::Instance()->CR_PopFaderFadeOut();
    if (isChangedGround && !isFirstStage) ShowUIUnlessCovered();
    if (isChangedGround || isFirstStage) co_await CR_ChangeGround(isFirstStage);
    BeginPlay();
}

Routine CompBattleController::CR_ChangeGround(bool) { co_await NextFrame(); }

/// One that is missing leaves the old ground.
Routine CompBattleController::CR_ChangeGroundObject() {
    if (!JPop::Instance()->IsFadeIn())
        co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::BlockColor);
    if (const Ref<GameObject> ground = JResources::Instance()->Load(groundSceneName, Object())) {
        if (bgGo) DestroyNow(bgGo);
        bgGo = ground;
    } else {
        Log::Error("[CompBattleController] there is no ground " + groundSceneName);
    }
    Tell(&IBattleControllerEvent_OnSceneChanged::OnSceneChanged);
    co_await CR_TellSceneChanged();
}

Routine CompBattleController::CR_TellSceneChanged() {
    // The walk goes by index and reads the size anew on each pass, because listeners may come or
    // go while one is being awaited.
    for (size_t i = 0; i < _listeners.InOrder().size(); ++i) {
        const Ref<Component> listening = _listeners.InOrder()[i];
        auto* listener = listening ? listening->As<IBattleControllerEvent_OnSceneChangedAfter>() : nullptr;
        if (listener) co_await listener->OnSceneChangedAfter();
    }
}

void CompBattleController::PrepareField(bool isChangedGround) {
    SetStageStatus(StageStatusType::PlayingBeforeFadeIn);
    Tell(&IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn::OnStagePlayBeforeBeforeFadeIn);
    isBossSpawn = false;
    Tell(&IBattleControllerEvent_OnStagePlayBeforeFadeIn::OnStagePlayBeforeFadeIn, isChangedGround && !isFirstStage);
    JPop::Instance()->PopLoadingClose();
    // The action is taken out of its field before it runs, so it runs once and may itself set a
    // new one.
    if (_isGamePaused) std::exchange(_pausedDoneAction, nullptr)();
    ShowUIUnlessCovered();

    if (compBattleGoodPartySpawn) {
        // Whatever the pools have out is taken back before the own team is spawned; the other way
        // round the new team would go too.
        JPool::Instance()->DespawnAll();
        compBattleGoodPartySpawn->SpawnGoodAlly();
    }
    const Ref<CompGameMain> main = CompGameMain::Instance();
    if (main && (isChangedGround || isFirstStage)) main->ChangeResoultion(false);
}

/// The opening story, for a new player.
Routine CompBattleController::CR_ShowSynopsis() {
    SubPlayerData_GameInfo& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
    if (!progress.IsNewUser()) co_return;
    // Cleared before the story is loaded, so a story that isn't there is not tried again for the
    // next stage.
    progress.Apply_NewUser(false);
    const Ref<GameObject> story = JResources::Instance()->LoadIfThere("PopSynopsis");
    if (!story) co_return;
    co_await JPop::Instance()->CR_PopFaderFadeOut();
    co_await story->GetComponent<CompGuiSynopsis>()->CR_Show();
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::WhiteColor);
    Destroy(story);
}

void CompBattleController::PlayMusic() const {
    if (_currentStageTable)
        JAudio::Instance()->PlayBGM(isMachineGolden ? SoundId::golden_spins : _currentStageTable->bgmIdx);
}

void CompBattleController::BeginPlay() {
    // A tutorial that takes over here keeps the spawning of the enemies from being announced; the
    // rest of the start is the same.
    if (!SetTriggerTutorial()) {
        Tell(&IBattleControllerEvent_OnStageEvilSpawnStart::OnStageEvilSpawnStart, worldId);
        isBossSpawn = false;
    }
    PlayMusic();
    SetStageStatus(StageStatusType::Playing);
    TutorialManager::SetNextStepPause(false);
    stageElapsedTime = 0;
    Tell(&IBattleControllerEvent_OnStageBeginPlay::OnStageBeginPlay);
    if (const auto main = CompGameMain::Instance()) main->isUnpausingAppFromOffline = false;
    if (damageMeter) damageMeter->Clear();
    MeterTeam();
    JPop::Instance()->PopScreenSaverSet(false);
}

void CompBattleController::MeterTeam() {
    if (damageMeter) damageMeter->Set(GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon));
}

// The end

void CompBattleController::StageSuccess() {
    // This part also runs when the battle is neither playing nor preparing; such a call protects
    // the living team but starts no second ending.
    isBossSpawn = false;
    stageFailType = StageFailType::None;
    Get_Ally(AllyFlagsType::Good)->ForEachMember([](PartyMember& member) {
        if (member.aliveStatus == AliveStatus::Alive && member.GetCompActor())
            member.GetCompActor()->ForceNoDamage = true;
    });
    if (!IsPlayingOrPreparing()) return;
    StopPlaying();
    StartRoutine(CR_DelayedSuccess(_stageSerial));
}

void CompBattleController::StageFail(StageFailType reason) {
    if (!IsPlayingOrPreparing()) return;
    stageFailType = reason;
    for (CompActor* actor : CompActor::Enabled()) actor->ForceNoDamage = true;  // what still flies comes too late
    StopPlaying();
    StartRoutine(CR_DelayedFail(_stageSerial));
}

Routine CompBattleController::CR_DelayedSuccess(int32_t stageSerial) {
    co_await NextFrame();
    co_await RealSeconds(kEndDelay);
    if (IsStale(stageSerial)) co_return;
    Tell(&IBattleControllerEvent_OnStageSuccess::OnStageSuccess, stageIndex);
    co_await CR_StageSuccess();
}

Routine CompBattleController::CR_DelayedFail(int32_t stageSerial) {
    co_await RealSeconds(kEndDelay);
    if (IsStale(stageSerial)) co_return;
    Tell(&IBattleControllerEvent_OnStageFail::OnStageFail, stageIndex);
    co_await CR_StageFail();
}

void CompBattleController::StopPlaying() {
    SetStageStatus(StageStatusType::StopPlaying);
    stageEndTime = stageElapsedTime;
    Stop_AllWeapon();
    Tell(&IBattleControllerEvent_OnStageStop::OnStageStop);
    // Changed after OnStageStop, so its listeners still see whether the stage that ends was the
    // first one.
    isFirstStage = false;
}

void CompBattleController::DespawnAll(bool changeLabelToPrevious, bool destroyToMinimum) {
    SetStageStatus(StageStatusType::InitializingStage);
    Tell(&IBattleControllerEvent_OnBeforeStageDespawnAll::OnBeforeStageDespawnAll);
    // Parties and health bars let go of the fighters before the pools take them back.
    for (const auto& ally : _ally_List) ally->party_List.clear();
    ReleaseDragonHpBars();
    JPool& pools = *JPool::Instance();
    // Pools relabelled here are the ones that CR_Start_Stage deletes after the ground has changed.
    if (changeLabelToPrevious) {
        pools.Change_Label(JPool::Label_Current, JPool::Label_Previous);
        pools.Change_Label(JPool::Label_MyDragon, JPool::Label_Previous);
    }
    if (!destroyToMinimum) return pools.DespawnAll();
    OnDespawnAllAndDestroyToCount();
    pools.DespawnAll_And_DestroyToCount(JPool::Label_MyDragon, kFewCopies);
}
