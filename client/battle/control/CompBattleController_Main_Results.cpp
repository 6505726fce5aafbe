#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/shots/CompShot.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"
#include "client/ui/results/CompGUIRankChange.h"
#include "client/ui/results/CompGUIStageResult.h"
#include "engine/Effect.h"

namespace {

constexpr double kChapterBannerSeconds = 2;
constexpr double kAfterFailure = 1;  // real seconds
constexpr double kBetweenStars = 0.2;
constexpr int32_t kGoldItem = 10000;
constexpr float kGroundSpeedAfterFailure = 3;

bool IsCovered() { return CompGUIWindowManager::Instance()->IsShow() || JPop::Instance()->IsOpenPopup(); }

}  // namespace

// Victory

Routine CompBattleController_Main::CR_StageSuccess() {
    const int32_t rankBefore = Progress().GetRanking(), totalBefore = Progress().TotalStarGauge();
    const bool isCampaign = worldId == WorldId::Campaign;
    const auto gauge = [=] { return isCampaign ? Progress().StarRoadGauge() : Progress().AncientRoadGauge(); };
    const int32_t gaugeBefore = gauge();
    co_await CR_TellVictory();
    const int32_t gaugeAfter = gauge(), starPoints = Progress().TotalStarGauge() - totalBefore;

    co_await CR_UntilNothingHolds(true);  // a spin may bring the golden machine
    co_await CR_FightOnWhileGolden();
    co_await CR_UntilNothingHolds();
    if (compBattleGoodPartySpawn) co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    if (!_victory) {
        // The player was told. The idle battle goes on with the same stage.
        co_await CR_BeginAnew(JPopFaderMgr::eFadeType::Cloud);
        co_return;
    }

    const Profile overtaken = _victory->GetInfo<Profile>();
    _beforeRankInfo = {rankBefore, overtaken.nick.empty() ? std::nullopt : std::optional(overtaken)};
    const SharedStage played = GetCurrentStageTable();
    stageIndex = Progress().GetMaxClearStage(worldId);
    const SharedStage next = FindStage();
    if (!IsCovered() && _dieBoss) co_await CR_CollectReward(played, starPoints);
    FinishStage(gaugeBefore, gaugeAfter);
    Invoke_OnRefrashUIEvent();
    TutorialManager::ClearQuest(eTutorialQuest::StageClear, 1);
    co_await CR_UntilNothingHolds();
    co_await CR_GoOn(played, next, SummedByItem(_victory->rewardAssets));
}

/// At once, whatever holds the next stage back: the player may leave meanwhile.
Routine CompBattleController_Main::CR_TellVictory() {
    if (!_isBegun) _isBegun = bool(co_await AskToBegin());
    _isVictoryTold = true;
    auto answer = co_await Ask<PacketEnum::FinishStage>(ReportVictory());
    if (!answer && answer.IsAnswered()) answer = co_await Ask<PacketEnum::FinishStage>(ReportVictory());
    _victory = answer ? std::optional(*answer) : std::nullopt;
}

/// The result would lie across it.
void CompBattleController_Main::FoldMenu() const {
    if (const auto menu = GetComponent<CompBattleUIMenu>()) menu->SetMenuShow(false);
}

ReqCampaignFinishGame CompBattleController_Main::ReportVictory() const {
    auto report = ReportStage<ReqCampaignFinishGame>();
    report.quickClear = stageEndTime < float(Tables().Get_ConfigInt(ConfigId::StageFastKillTime));
    return report;
}

/// To the stage that follows the one that was won, with its rewards.
Routine CompBattleController_Main::CR_GoOn(SharedStage played, SharedStage next, std::vector<ItemInfo> rewards) {
    const bool isSameChapter = next && next->map == played->map;
    FoldMenu();
    if (!isSameChapter)
        co_await CR_MoveToNextChapter();
    else if (!CompGUIWindowManager::Instance()->IsShow())
        co_await CR_ShowSuccess(std::move(rewards), played, next);
    co_await RealSeconds(stageClearDelayTime);
    co_await CR_UntilNothingHolds();
    SetStageStatus(StageStatusType::Stop);
    if (!isSameChapter) co_await CR_CoverField(JPopFaderMgr::eFadeType::Cloud);
    isSameCurrentChapterWithPrev = isSameChapter;
    DespawnAll(!isSameChapter, true);
    JAnalytics::Instance()->StarLoad(Progress().StarRoadGauge());
    Start_Stage();
}

Routine CompBattleController_Main::CR_UntilNothingHolds(bool staysInStage) {
    co_await Until([=, this] {
        const auto machine = GetComponent<CompBattleEggSpawn>();
        // The spin that waits for his toss holds the stage, too. Only a won stage goes on meanwhile: a lost one would
        // begin anew with the dragon for whom he still tosses.
        const bool awaitsToss = _isVictoryTold && machine && machine->IsAwaitingToss();
        const size_t allowed = staysInStage && isMachineGolden ? 1 + size_t(awaitsToss) : 0;
        const auto menu = GetComponent<CompBattleUIMenu>();
        return _holdChangeStage.size() <= allowed && !JGameServer::Instance()->IsWait() &&
               !TutorialManager::IsFocusUI() && !TutorialManager::IsTaskLeaving() && !(menu && menu->HasJustOpened());
    });
}

/// The player may take any time over his free spins. Until then more of the stage's enemies come.
Routine CompBattleController_Main::CR_FightOnWhileGolden() {
    if (!isMachineGolden) co_return;
    _isFightingOn = true;
    stopStageTime = true;
    SetStageStatus(StageStatusType::Playing);
    if (compBattleEvilPartySpawn) compBattleEvilPartySpawn->Spawn();
    ArmTeam();
    co_await Until([this] { return !isMachineGolden; });
    _isFightingOn = false;
    StopPlaying();
}

/// The reward and the points for the road fly off from where the boss has fallen. The last stage brings them only once.
Routine CompBattleController_Main::CR_CollectReward(SharedStage played, int32_t starPoints) {
    CompActor* boss = _dieBoss->GetCompActor();
    if (!boss) co_return;
    if (starPoints < 1) {
        boss->Despawn();
        co_return;
    }
    const auto* item = Tables().Get<SubTable_Item>().Get_Item(played->clearReward.assetID);
    const bool isGold = played->clearReward.assetID == kGoldItem;
    if (item && !isGold) {
        const std::string_view thing = item->icon.substr(item->icon.find('/') + 1);
        ShowEffect(Format("won-{0}", {thing}), boss->ConditionOptionPivot());
    }
    const Playing reward = ShowEffect(isGold ? goldRewardFX : itemRewardFX, boss->ConditionOptionPivot());
    const Vector2 place = JUI_WorldToCanvasCoord::WorldToCanvsCoord(boss->ConditionOptionPivot()->Position());
    StartRoutine(CR_CountReward(reward));
    boss->Despawn();
    co_await CR_ShowStarRoadFX(starPoints, place);
}

Routine CompBattleController_Main::CR_CountReward(Playing reward) {
    co_await reward;
    CompGUIAssetItem::RefreshAll();
}

Routine CompBattleController_Main::CR_ShowStarRoadFX(int32_t count, Vector2 place) {
    const size_t flying = std::min<size_t>(std::max(0, count), starRoadNormalFX.size());
    for (size_t i = 0; i < flying; ++i) {
        if (i > 0) co_await Seconds(kBetweenStars);
        starRoadNormalFX[i]->Go(place);
    }
    if (flying > 0) co_await Until([this, flying] { return !starRoadNormalFX[flying - 1]->IsRunning(); });
}

Routine CompBattleController_Main::CR_MoveToNextChapter() {
    co_await Until([] { return !CompGUIWindowManager::Instance()->IsShow(); });
    const auto banner = chapterMove ? chapterMove->GetComponent<CompGUIStageResultMove>() : nullptr;
    if (banner && _dieBoss) banner->SetBoss(*_dieBoss->subTableItem);
    Show(chapterMove);
    LetTeamCheer();
    co_await Seconds(kChapterBannerSeconds);
    Hide(chapterMove);
}

Routine CompBattleController_Main::CR_ShowSuccess(std::vector<ItemInfo> rewards, SharedStage played, SharedStage next) {
    if (!stageResultSuccess) co_return;
    stageResultSuccess->Set_Time(ClearSeconds());
    stageResultSuccess->SetReward(std::move(rewards));
    stageResultSuccess->SetIncome(SubPlayerData_GameInfo::IncomeAsset(worldId));
    stageResultSuccess->SetStageInfo(*played, *next);
    stageResultSuccess->Show();
    LetTeamCheer();
    co_await Until([this] { return !stageResultSuccess->IsShow(); });
}

/// No rank counts as worse than any.
void CompBattleController_Main::ShowRankChange() {
    const int32_t rank = Progress().GetRanking(), before = _beforeRankInfo.rank;
    if (!_beforeRankInfo.profile || !rankChangeUI || CompGUIWindowManager::Instance()->IsShow()) return;
    if (rank > 0 && (before == 0 || rank < before)) rankChangeUI->Show(*_beforeRankInfo.profile, before, rank);
}

// Defeat

Routine CompBattleController_Main::CR_StageFail() {
    co_await CR_UntilNothingHolds(true);
    UserSettings::autoChallangeBoss.SetValue(false);
    if (compBattleGoodPartySpawn) co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    if (const auto camera = FieldCamera(); camera && camera->GroundFieldCamera())
        camera->GroundFieldCamera()->Set_SpeedAnimation(kGroundSpeedAfterFailure, 1, CurveType::EaseInOutSine);
    if (!IsCovered()) co_await CR_ShowFailure();
    co_await RealSeconds(kAfterFailure);
    co_await CR_BeginAnew(JPopFaderMgr::eFadeType::Cloud);
}

Routine CompBattleController_Main::CR_ShowFailure() {
    const std::string_view text = stageFailType == StageFailType::GiveUp     ? StringId::Str_StageResult_FailGiveUp
                                  : stageFailType == StageFailType::TimeOver ? StringId::Str_StageResult_FailTimeOver
                                                                             : StringId::Str_StageResult_FailAllDead;
    FoldMenu();
    ShowFailMessage(Text(text), 1);
    co_await Until([this] { return !stageResultFail || !stageResultFail->IsShow(); });
}

void CompBattleController_Main::ShowFailMessage(std::string_view message, float seconds) {
    if (!stageResultFail) return;
    stageResultFail->Set_Message(message);
    stageResultFail->SetDelay(seconds);
    stageResultFail->Set_Time(ClearSeconds());
    stageResultFail->Show();
}

/// The same stage once more.
Routine CompBattleController_Main::CR_BeginAnew(JPopFaderMgr::eFadeType fade) {
    SetStageStatus(StageStatusType::Stop);
    co_await CR_CoverField(fade);
    DespawnAll(false, true);
    Start_Stage();
}

/// But not what he is reading.
Routine CompBattleController_Main::CR_CoverField(JPopFaderMgr::eFadeType fade) {
    using Depth = JPopFaderMgr::Depth;
    return JPop::Instance()->CR_PopFaderFadeIn(fade, IsCovered() ? Depth::BelowWindows : Depth::OverAll);
}

// Another deck

void CompBattleController_Main::OnDataTeamSaved(std::string_view teamPresetId) {
    if (!WorldId::IsRestartDeckChanged(teamPresetId) || !IsPlayingOrPreparing() || _isFightingOn || HasWon()) return;
    if (CompGUIWindowManager::Instance()->IsShow())
        Reserve_StageRestartOnWindowClosed();
    else
        Try_StageRestart();
}

void CompBattleController_Main::Try_StageRestart() {
    _reservedNextUserAction.Set_ReservedNextAction(ReservedNextActionType::ReStart,
                                                   {this, &CompBattleController_Main::CR_StageRestart});
}

Routine CompBattleController_Main::CR_StageRestart() {
    if (_nowGoOtherMode || HasWon()) co_return;  // a won stage is the last with the old team
    stageFailType = StageFailType::None;
    cancelStageSuccessAndFail = true;
    StopPlaying();
    CompShot::DespawnAll_ShotTag();
    co_await CR_UntilNothingHolds(true);
    SetStageStatus(StageStatusType::InitializingStage);
    Toast(Text(StringId::Str_BattlePopup_StageRestart));
    const InputHold hold("StageRestart");
    co_await CR_BeginAnew(JPopFaderMgr::eFadeType::BlockColor);
}
