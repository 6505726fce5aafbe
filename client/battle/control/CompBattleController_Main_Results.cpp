#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/shots/CompShot.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/commands/StageCommands.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"

namespace {

constexpr double kChapterBannerSeconds = 2;
constexpr double kAfterFailure = 1;  // real seconds

bool IsCovered() { return CompGUIWindowManager::Instance()->IsShow() || JPop::Instance()->IsOpenPopup(); }

/// Their counts summed, in the order in which they first came.
std::vector<ItemInfo> MergedById(const std::vector<ItemInfo>& items) {
    std::vector<ItemInfo> merged;
    for (const ItemInfo& item : items) {
        const auto same = std::ranges::find(merged, item.itemId, &ItemInfo::itemId);
        if (same == merged.end())
            merged.push_back(item);
        else
            same->cnt += item.cnt;
    }
    return merged;
}

}  // namespace

// Victory

Routine CompBattleController_Main::CR_StageSuccess() {
    co_await CR_UntilNothingHolds();
    if (_nowGoOtherMode) co_return;

    const int32_t rankBefore = Progress().GetRanking(), totalBefore = Progress().TotalStarGauge();
    const bool isCampaign = worldId == WorldId::Campaign;
    const auto gauge = [=] { return isCampaign ? Progress().StarRoadGauge() : Progress().AncientRoadGauge(); };
    const int32_t gaugeBefore = gauge();
    ReqCampaignFinishGame request;
    request.mode = worldId;
    request.index = stageIndex;
    request.success = true;
    request.quickClear = stageEndTime < static_cast<float>(Tables().Get_ConfigInt(ConfigId::StageFastKillTime));
    request.dragonStats = GetUnCommonDragonStat();
    const auto answer = co_await Ask<PacketEnum::FinishStage>(std::move(request));
    if (compBattleGoodPartySpawn) co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    if (_nowGoOtherMode) co_return;
    if (!answer) {
        // The player was told. The idle battle goes on with the same stage.
        co_await CR_BeginAnew(JPopFaderMgr::eFadeType::Cloud);
        co_return;
    }

    _beforeRankInfo = {rankBefore, answer->GetInfo<Profile>()};
    const SharedStage played = GetCurrentStageTable();
    stageIndex = Progress().GetMaxClearStage(worldId);
    const SharedStage next = FindStage();
    if (!IsCovered() && _dieBoss) co_await CR_CollectReward(played, Progress().TotalStarGauge() - totalBefore);
    FinishStage(gaugeBefore, gauge());
    Invoke_OnRefrashUIEvent();
    TutorialManager::ClearQuest(eTutorialQuest::StageClear, 1);
    co_await CR_UntilNothingHolds();

    const bool isSameChapter = next && next->map == played->map;
    if (!isSameChapter)
        co_await CR_MoveToNextChapter();
    else if (!CompGUIWindowManager::Instance()->IsShow() && !answer->rewardAssets.empty())
        co_await CR_ShowSuccess(MergedById(answer->rewardAssets), played, next);
    co_await RealSeconds(stageClearDelayTime);
    co_await CR_UntilNothingHolds();
    SetStageStatus(StageStatusType::Stop);
    if (!isSameChapter) co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::Cloud);
    isSameCurrentChapterWithPrev = isSameChapter;
    DespawnAll(!isSameChapter, true);
    JAnalytics::Instance()->StarLoad(Progress().StarRoadGauge());
    Start_Stage();
}

Routine CompBattleController_Main::CR_UntilNothingHolds() {
    co_await Until([this] { return !HoldChangeStage() && !TutorialManager::IsFocusUI(); });
}

/// It flies from where the boss has fallen.
Routine CompBattleController_Main::CR_CollectReward(SharedStage, int32_t) {
    if (CompActor* boss = _dieBoss->GetCompActor()) boss->Despawn();
    co_return;
}

Routine CompBattleController_Main::CR_MoveToNextChapter() {
    co_await Until([] { return !CompGUIWindowManager::Instance()->IsShow(); });
    Show(chapterMove);
    co_await Seconds(kChapterBannerSeconds);
    Hide(chapterMove);
}

Routine CompBattleController_Main::CR_ShowSuccess(std::vector<ItemInfo>, SharedStage, SharedStage) { co_return; }

void CompBattleController_Main::ShowRankChange() {}

// Defeat

Routine CompBattleController_Main::CR_StageFail() {
    co_await CR_UntilNothingHolds();
    UserSettings::autoChallangeBoss.SetValue(false);
    if (compBattleGoodPartySpawn) co_await compBattleGoodPartySpawn->SaveCurrentDeck(true);
    if (!IsCovered()) co_await CR_ShowFailure();
    co_await RealSeconds(kAfterFailure);
    co_await CR_BeginAnew(JPopFaderMgr::eFadeType::Cloud);
}

Routine CompBattleController_Main::CR_ShowFailure() { co_return; }

void CompBattleController_Main::ShowFailMessage(std::string_view, float) {}

/// The same stage once more.
Routine CompBattleController_Main::CR_BeginAnew(JPopFaderMgr::eFadeType fade) {
    SetStageStatus(StageStatusType::Stop);
    co_await JPop::Instance()->CR_PopFaderFadeIn(fade);
    DespawnAll(false, true);
    JPop::Instance()->PopWaitingClose();
    Start_Stage();
}

// Another deck

void CompBattleController_Main::OnDataTeamSaved(std::string_view teamPresetId) {
    if (!WorldId::IsRestartDeckChanged(teamPresetId) || !IsPlayingOrPreparing()) return;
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
    stageFailType = StageFailType::None;
    cancelStageSuccessAndFail = true;
    StopPlaying();
    CompShot::DespawnAll_ShotTag();
    co_await CR_UntilNothingHolds();
    SetStageStatus(StageStatusType::InitializingStage);
    Toast(Text(StringId::Str_BattlePopup_StageRestart));
    JPop::Instance()->PopWaiting({.bgAlpha = 0});
    co_await CR_BeginAnew(JPopFaderMgr::eFadeType::BlockColor);
}
