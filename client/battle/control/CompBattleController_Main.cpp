/*
 * Takes a stage from its preparation through play to the verdict. Before each stage
 * CR_StartProcess wipes what the last one left, then CR_Start_Stage reports the stage to the
 * server and hands over to the base class. Once play begins the team is armed, and OnFrame judges
 * the stage until it is won or lost. Deaths don't end a stage directly: they only leave _dieBoss
 * or _needCheckStageResult behind, which JudgeStage reads in a later frame. Advice and restarts
 * that a window holds up are kept in flags and made good when it closes.
 */
#include "client/battle/control/CompBattleController_Main.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_Chapter.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/battle/CompBattleUIGetDragon.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"
#include "client/ui/results/CompGUIPop_ChapterChange.h"
#include "client/ui/results/CompGUIRankChange.h"
#include "client/ui/results/CompGUIStageResult.h"

COMPONENT(CompBattleController_Main, BattleOrder::kMode);

namespace {

constexpr Vector3 kDeathFxOffset{-1, 0, 0}, kFlat{1, 1, 0};
constexpr int32_t kMonsterDeaths = 10, kDespawns = 3;  // at the same time

}  // namespace

void CompBattleController_Main::OnAwake() {
    CompBattleController::OnAwake();
    JPool::Instance()->Create_Pool(monsterDieFX, kMonsterDeaths, {}, Label());
    JPool::Instance()->Create_Pool(despawnsFX, kDespawns, {}, Label());
    // One actor is pooled for each row, under the pool name that belongs to its CharacterID.
    for (const auto& step : Tables().Get<SubTable_CharacterGradeCommonStep>().Rows()) {
        JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_Actor(step.CharacterID()), 1, {}, Label());
    }
    Hide(chapterMove, draonGetNoti);
    FollowDragons();
    JGameServer::Instance()->AddListener(this);
}

void CompBattleController_Main::Init(std::string_view world) {
    // The world's name is also the key of its team preset; AskToBegin looks the deck up by worldId
    // in the same way.
    if (compBattleGoodPartySpawn) compBattleGoodPartySpawn->teamPresetId = world;
    CompBattleController::Init(world);
}

const SubPlayerData_GameInfo& CompBattleController_Main::Progress() {
    return MyPlayerData().Get<SubPlayerData_GameInfo>();
}

Ref<CompBattleGameCamera_SkyAndGround> CompBattleController_Main::FieldCamera() const {
    return compBattleGameCamera.As<CompBattleGameCamera_SkyAndGround>();
}

// The start of a stage

Routine CompBattleController_Main::CR_StartProcess() {
    // A boss left over from the last stage has already disappeared, so JudgeStage would declare
    // the new stage won in the first frame it judges.
    _needCheckStageResult = false;
    _dieBoss = nullptr;
    _isVictoryTold = false;
    Remove_HoldTutorialTriggerLabel(kBoss);
    _reserveStageRestartOnWindowClosed = false;  // this stage begins with the new team
    _reservedNextUserAction.Clear_ReservedNextAction();
    co_await NextFrame();
    const Callback<std::vector<Routine>&> fade(this, &CompBattleController_Main::FadeBefore);
    // Removed first in any case: the handler is then registered at most once however many stages
    // follow, and not at all when the ground stays.
    OnBeforeStartStage_Coroutine.Remove(fade);
    if (NeedToClearPreviousResources()) OnBeforeStartStage_Coroutine.Add(fade);
}

void CompBattleController_Main::FadeBefore(std::vector<Routine>& routines) {
    routines.push_back(CR_FadeOutIfNeedToClearPreviousResources());
}

Routine CompBattleController_Main::CR_FadeOutIfNeedToClearPreviousResources() {
    // Where the fader is in already, because someone else has faded, the stage goes on without a
    // second fade.
    if (!JPop::Instance()->IsFadeIn())
        co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::BlockColor);
}

// Walks down from stageIndex to the nearest row that exists, and leaves stageIndex there, so that
// AskToBegin names the stage that is really played. With rows up to 49 and stageIndex 50, the
// first lookup fails, row 49 is returned and stageIndex is 49. In a world without rows the index
// ends at 0 and the answer is null.
SharedStage CompBattleController_Main::FindStage() {
    const std::shared_ptr<const Table>& table = JTableManager::RootTable();
    const SubTableItem_StageData* row = nullptr;
    for (; stageIndex >= 0; --stageIndex) {
        row = table->Get<SubTable_StageTable>().Get_Stage(worldId, stageIndex);
        if (row) return {table, row};
    }
    stageIndex = 0;
    return nullptr;
}

Routine CompBattleController_Main::CR_Start_Stage(SharedStage stage) {
    SetStageStatus(StageStatusType::InitializingStage);
    // A request for a fight elsewhere may still be open. Telling the server of a new stage must
    // wait until the kDeparture label is gone.
    co_await Until([this] { return !IsDeparting(); });
    _isBegun = bool(co_await AskToBegin());  // As designed: the stage begins, whatever the answer
    co_await CompBattleController::CR_Start_Stage(std::move(stage));
}

// Needs a team preset under worldId, whose index goes out as the deck. FindStage may have lowered
// stageIndex, so it has to run before this.
PendingReply<ResBeginStage> CompBattleController_Main::AskToBegin() const {
    ReqBeginGame request;
    request.mode = worldId;
    request.index = stageIndex;
    request.deckIndex = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId)->index;
    return Ask<PacketEnum::BeginStage>(std::move(request));
}

void CompBattleController_Main::OnStagePlayBeforeFadeIn(bool) {
    Hide(chapterMove);
    if (stageResultSuccess) stageResultSuccess->Hide();
    if (stageResultFail) stageResultFail->Hide();
    if (damageMeter) damageMeter->Hide();
}

void CompBattleController_Main::OnStageBeginPlay() {
    for (CompActor* actor : CompActor::Enabled()) actor->BeginGame();
    ArmTeam();
    // stageFailType still tells how the previous stage ended. The debt is noted before ShowAdvice
    // is called, because that method shows nothing unless it finds the flag set.
    _owesAdvice = stageFailType != StageFailType::None;
    if (_owesAdvice) {
        ShowAdvice();
    } else {
        ShowRankChange();
        AskForReview();
    }
    // Dropped after a loss as well, so that an old rank isn't compared in some later stage.
    _beforeRankInfo = {};
}

void CompBattleController_Main::ArmTeam() {
    for (CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->myAlly != AllyFlagsType::Good) continue;
        // Uncommon dragons fight in any case; for the others the star road gauge decides.
        if (actor->GetPartyMember()->CharacterType() == CharacterType::Uncommon)
            actor->Play_Weapon();
        else
            Check_And_PlayWeapon_CommonDragon(*actor);
    }
}

/// What would help against a stage that was lost. Behind a window it waits for the player.
void CompBattleController_Main::ShowAdvice() {
    // The exchange comes last on purpose: the debt is cleared only if all other conditions hold
    // and the advice really appears. Otherwise it stays, and OnWindowShowStateChanged tries again.
    if (!stageResultFailGuide || !IsActiveUI() || !IsPlaying() || !std::exchange(_owesAdvice, false)) return;
    stageResultFailGuide->Show({this, &CompBattleController_Main::OfferLevelUp});
}

void CompBattleController_Main::OfferLevelUp() {
    if (const auto menu = GetComponent<CompBattleUIMenu>()) menu->ShowQuickLevelUp();
}

void CompBattleController_Main::AskForReview() {
    const SubTableItem_Chapter* first = Tables().Get<SubTable_Chapter>().Get_Item(1);
    // Only past the last stage of chapter 1: if that ends at index 10, index 10 doesn't ask yet
    // and 11 does. What is set here is merely a mark in the player's data.
    if (modeId == ModeId::Campaign && first && GetCurrentStageTable()->index > first->lastStageIndex &&
        UserSettings::IsOpenEnableReviewPopup(eReviewType::StageClear)) {
        ChangePlayerData().showReviewType = eReviewType::StageClear;
    }
}

// While it is played

void CompBattleController_Main::OnFrame() {
    if (!IsPlaying()) return;
    // The stage is won already, so the fight runs on without being judged again.
    if (_isFightingOn) return CompBattleController::OnFrame();
    // A reserved action goes before everything else. Until the server's queue is empty it waits,
    // and meanwhile neither the verdict nor the base class's frame runs.
    if (_reservedNextUserAction.CanPlayAction()) {
        if (!JGameServer::Instance()->IsWait()) _reservedNextUserAction.Play_Action();
        return;
    }
    if (IsBossFalling()) return;  // nobody loses to him any more
    JudgeStage();
    CompBattleController::OnFrame();
}

void CompBattleController_Main::JudgeStage() {
    // Victory is tested first, so a team that falls together with the boss has still won. It
    // counts only once the boss has left the field, not at the moment of death.
    if (_dieBoss && (_dieBoss->aliveStatus == AliveStatus::Disappeared || _dieBoss->aliveStatus == AliveStatus::None))
        return StageSuccess();
    // Asked before the flag is looked at, so the interval is consulted in each call and isn't
    // skipped after a death.
    const bool isDue = _checkStageInterval.IsOnTime(float(Time::Game()));
    // The team is examined right after a death, on either side, or when the interval is up. The
    // exchange uses the mark up, so one death causes one check.
    if (!std::exchange(_needCheckStageResult, false) && !isDue) return;
    if (IsAllActorDeath(AllyFlagsType::Good)) StageFail(StageFailType::AllDead);
}

void CompBattleController_Main::OnCompActorDeath(ActorUid uid) {
    CompActor* actor = CompActor::Get_CompActor(uid);
    if (!actor) return;
    _needCheckStageResult = true;
    if (actor->GetPartyMember()->myAlly == AllyFlagsType::Evil) OnEnemyDeath(*actor);
}

void CompBattleController_Main::OnEnemyDeath(CompActor& enemy) {
    const std::shared_ptr<PartyMember> member = enemy.GetPartyMember();
    const Vector3 place = enemy.Object().Position();
    TutorialManager::ClearQuest(eTutorialQuest::KillMon, 1);
    if (member->CharacterType() == CharacterType::Boss) {
        JAudio::Instance()->PlaySFX(SoundId::boss_die);
        _monsterKillGauge = 0;
        // The party member is kept rather than the actor: its aliveStatus can still be read when
        // the actor is gone.
        _dieBoss = member;
        // The boss takes the other enemies along. Leaving here means that he brings neither a
        // stage reward nor points for the gauge.
        return Kill_Ally(AllyFlagsType::Evil);
    }
    ChangePlayerData().Get<SubPlayerData_GameInfo>().UpdateStageReward();
    JAudio::Instance()->PlaySFX(SoundId::die);
    SpawnFx(monsterDieFX, place + kDeathFxOffset, {}, {.scale = kFlat});
    Invoke_ReflashReward();
    // Only this one statId counts as small; every other enemy brings the big points. At 5 points
    // each, for example, 20 small ones would make up the 100 of kFullGauge.
    const bool isSmall = member->subTableItem->statId == "Stat_Enemy_small";
    Apply_AddMonsterGauge(
        Tables().Get_ConfigInt(isSmall ? ConfigId::CampaignEnemySmallPoint : ConfigId::CampaignEnemyBigPoint));
}

void CompBattleController_Main::OnWindowShowStateChanged(bool isWindowShow) {
    CompGUIAssetItem::RefreshAll();
    if (isWindowShow) return;
    // Used up by the first window that closes. A restart takes the place of the tutorial trigger,
    // which would otherwise start in a stage about to end.
    if (std::exchange(_reserveStageRestartOnWindowClosed, false))
        Try_StageRestart();
    else
        SetTriggerTutorial();
    ReloadTamer(AllyFlagsType::Good);
    ReflashAllyDragon(eReason::None);
    Hide(rankChangeUI);
    TutorialManager::SetNextStepPause(false);
    PlayMusic();
    JAudio::Instance()->MuteSFX = false;
    // The second chance for advice that could not be shown when the stage began.
    ShowAdvice();
}
