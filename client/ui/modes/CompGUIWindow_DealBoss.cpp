/*
 * Runs the window of the season's boss: Enter draws the boss, its reward and the team, then asks
 * for the ranking, and ShowRanking fills the board from the answer. The methods build Entry anew
 * when they need it, so ticket, team and lesson are judged on present data. A fight goes from the
 * helper popup to OnGameStartClicked, which fills the player's record before it asks the server. A
 * sweep skips the fight and pays at once. Rank and number of players are kept from the last answer
 * for the prize panel.
 */
#include "client/ui/modes/CompGUIWindow_DealBoss.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/control/BattlePause.h"
#include "client/battle/control/FirstTeam.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/league/CompGUIPop_RankingReward_Receive.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUI_Item.h"
#include "client/ui/windows/CompGUIGetBossReward.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIWindow_DealBoss);

namespace {

constexpr char rankRangeId[] = "DealBossRankRange";
constexpr int32_t kHelpersOfGiant = 3;
constexpr float kGiantRewardSeconds = 15;

/// From the middle of the screen, if there are pictures for it.
void SendToCounter(const ItemInfo& reward) {
    // The cap holds only for the pictures: 250 pieces are handed over as 250 with 10 pictures, 4
    // pieces with 4. The minimum is taken in 64 bits, so a count too large for int32_t is already
    // cut to 10 before the cast.
    constexpr int64_t kMostPictures = 10;
    const auto* item = Tables().Get<SubTable_Item>().Get_Item(reward.itemId);
    if (!item) return;
    const auto manager = CompGUIWindowManager::Instance();
    manager->GetViewPortToPosition({0.5f, 0.5f, 0});
    manager->popGetBossReward->SetData(AssetCountable::Create_Asset(item->assetId, reward.cnt, MyPlayerData()),
                                       int32_t(std::min<int64_t>(reward.cnt, kMostPictures)));
    manager->popGetBossReward->Play();
}

// Goes through ChangePlayerData because its callers write to the record; Entry only reads and
// takes MyPlayerData.
SubPlayerData_DealBoss& Giant() { return ChangePlayerData().Get<SubPlayerData_DealBoss>(); }

}  // namespace

void CompGUIWindow_DealBoss::OnAwake() {
    Hide(rankRewardPanel, popRankRewardReceive);
    // The button does no more than hide the popup, and that hiding is what CR_BeginDay waits for.
    popRankRewardReceive->receiveButton->onClick.Add(this, [this] { Hide(popRankRewardReceive); });
}

int32_t CompGUIWindow_DealBoss::BossId() {
    const auto* season = Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData();
    // The 0 goes on into StageIdx and both ShowOnly calls, which is why Enter and Entry allow for
    // a missing stage.
    return season ? season->dealBosdId : 0;
}

BattleEntry CompGUIWindow_DealBoss::Entry() {
    const auto* stage = MyPlayerData().Get<SubPlayerData_DealBoss>().SubTableItem_Stage();
    return {.mode = ModeId::DealBoss,
            .worldId = WorldId::DealBoss,
            .attributeId = stage ? std::string(stage->attributeId) : "",
            .ticketId = AssetId::Asset_DealBossTicket,
            .helpers = kHelpersOfGiant,
            .quests = {eTutorialQuest::DealBossDungeonClear, eTutorialQuest::DealDeckSetting}};
}

void CompGUIWindow_DealBoss::Enter(bool isBack) {
    // Coming back from the dragon's page leaves the window as it was: no fall back to NotReady, no
    // new team routine, no new question. CR_BeginDay passes false and is never stopped here.
    if (isBack && CompGUIWindowManager::Instance()->CurrentWindowId() == WindowId::DragonBookDetail) return;
    ShowOnly(monsterSpineObjs, BossId());
    ShowOnly(recommendDragonInfos, BossId());
    // Stays so until ShowRanking knows the score; a failed request leaves it NotReady.
    immediateClearStateGroup->Apply("NotReady");
    // Has to come before the stage is read below and before SetDeckInfo, whose Entry takes its
    // attribute from the player's stage.
    Giant().StageIdx = BossId();
    const auto* stage = Giant().SubTableItem_Stage();
    Show(rewardItem, stage);
    if (stage) {
        rewardItem->Set({stage->clearReward.assetID, stage->clearReward.value});
        attributeStateGroup->Apply(stage->attributeId);
    }
    StartRoutine(CR_BringTeam(WorldId::DealBoss));
    SetDeckInfo();
    if (!_question) _question = StartRoutine(Request_RankingInfo());  // the last season's prize is told only once
}

void CompGUIWindow_DealBoss::BeginDay() {
    // If a day began twice while the prize is open, two routines would wait and both would call
    // Enter. The string has to match the routine's name.
    StopRoutines("CR_BeginDay");
    StartRoutine(CR_BeginDay());
}

/// Which may bring the next giant. The last season's prize stays before his eyes until he has closed it.
Routine CompGUIWindow_DealBoss::CR_BeginDay() {
    co_await UntilHidden(popRankRewardReceive);
    Enter(false);
}

// Also the callback after the team was edited, so it reads the team afresh. One verdict drives
// both the hint and the colour of the power, so the two can't disagree.
void CompGUIWindow_DealBoss::SetDeckInfo() {
    const auto team = Entry().Team();
    const bool isWeak = IsMuchWeaker(*team, ModeId::DealBoss, Entry().attributeId);
    teamPresetName->text = team->name;
    Show(notTheBest, isWeak);
    teamPresetPower->SetValue(team->Get_TotalPowerAmount());
    teamPresetPower->GetComponent<Label>()->color = ColorOfPower(isWeak);
    compGUITeamPreset->Show(*team);
}

// The ranking

Routine CompGUIWindow_DealBoss::Request_RankingInfo() {
    // Lives in the routine until it ends, so it spans the wait for the answer and is let go after
    // a failure too.
    const BattlePause pause;
    ReqRanking request;
    request.mode = WorldId::DealBoss;
    request.rankRangeId = rankRangeId;
    request.end = RankingBoard::kLastPlace;
    request.isTutorial = Entry().IsLesson();
    const auto answer = co_await Ask<PacketEnum::RankingCurrentSeasonList>(std::move(request));
    if (answer) ShowRanking(*answer);
}

void CompGUIWindow_DealBoss::ShowRanking(const ResRankingBasic& ranking) {
    // Captures nothing, so the board can use it long after this method has returned; the player is
    // taken by value and moved on into the routine.
    const auto showTeam = [](CompGUIUserRankItem::Data player) {
        return CR_ShowTeamOf(std::move(player), WorldId::DealBoss);
    };
    board.Show(ranking, WorldId::DealBoss, {this, showTeam});
    // A player without an entry in the ranking counts as score 0 and rank 0, which gives
    // NeverCleared below. A score of 5000 gives Cleared and opens with rank and player count
    // stored for the prize panel.
    const int64_t score = ranking.myRankingInfo ? ranking.myRankingInfo->score : 0;
    _rank = ranking.myRankingInfo ? ranking.myRankingInfo->rankIndex : 0;
    _players = ranking.totalUser;
    Giant().SetBestScore(score);
    immediateClearStateGroup->Apply(score != 0 ? "Cleared" : "NeverCleared");
    // The table may not know the previous season; its start is then given as kMin.
    const auto* season = Tables().Get<SubTable_RankingSeason>().GetSeasonData(ranking.prevSeasonID);
    popRankRewardReceive->Announce("DealBoss", Text(StringId::Str_UI_DealBoss_RankingTitle), ranking,
                                   season ? season->startTime : DateTime::kMin);
}

void CompGUIWindow_DealBoss::OnRankRewardButtonClicked() {
    Show(rankRewardPanel);
    rankRewardPopup->Set(Tables().Get<SubTable_RankRange>().Get_Item(rankRangeId));
    // Relies on what the last ShowRanking stored. Before an answer has come, both numbers are 0.
    rankRewardPopup->ShowOwn(_rank, _players);
}
void CompGUIWindow_DealBoss::OnCloseRewardsClicked() { Hide(rankRewardPanel); }

void CompGUIWindow_DealBoss::BackWindow() {
    // With the prizes open, back closes only them; it takes a second one to leave the window.
    rankRewardPanel->IsActive() ? OnCloseRewardsClicked() : CompGUIWindow::BackWindow();
}

// Into the fight

void CompGUIWindow_DealBoss::OnPopDeckInfoTeamEditButtonClicked() {
    Entry().EditTeam({this, &CompGUIWindow_DealBoss::SetDeckInfo});
}

void CompGUIWindow_DealBoss::OpenHelperPopup() {
    // The fight isn't begun here: the chosen helpers are handed to OnGameStartClicked, which does
    // the checks.
    Entry().ChooseHelpers({this, &CompGUIWindow_DealBoss::OnGameStartClicked});
}

Routine CompGUIWindow_DealBoss::OnGameStartClicked(std::vector<HelperFriendInfo> helpers) {
    // Checked before anything is written or sent, so a refusal leaves the record untouched.
    if (!Entry().HasTicket() || !Entry().HasTeam()) co_return;
    Giant().SetHelperDragonList(std::move(helpers));
    // Looked up again, since the season may have changed after Enter set it.
    Giant().StageIdx = BossId();
    Giant().IsTutorial = Entry().IsLesson();
    ReqBeginGame request;
    request.mode = WorldId::DealBoss;
    request.index = 0;
    request.deckIndex = Entry().Team()->index;
    // Held over the wait and the change of mode, until the routine ends.
    const Departure departure;
    const auto answer = co_await Ask<PacketEnum::BeginStage>(std::move(request));
    const auto battle = CompBattleController_Main::Instance();
    // Without an answer, or without a battle controller, the mode isn't changed.
    if (answer && battle) battle->GoOtherMode(ModeId::DealBoss, {.woridId = WorldId::DealBoss});
}

/// As often as he has tickets for, it pays what his best fight did.
Routine CompGUIWindow_DealBoss::OnImmediateSuccessButtonClicked() {
    const auto count = co_await Ask<PopMinMaxBasic>({.assetId = AssetId::Asset_DealBossTicket,
                                                     .title = Text(StringId::Str_UI_DealBossPopSweep_Title),
                                                     .desc = Text(StringId::Str_UI_DailyBossPopSweep_Desc),
                                                     .button = Text(StringId::Str_PopCompleteImmediately_Confirm)});
    // No count chosen, so nothing is sent.
    if (!count) co_return;
    ReqSkipDealBoss request;
    request.count = *count;
    const auto answer = co_await Ask<PacketEnum::SkipDealBoss>(std::move(request));
    if (!answer) co_return;
    const Ref<GameObject> told =
        CompGUIWindowManager::PopGetReward({.title = Text(StringId::Str_UI_DealBoss_ResultGetReward),
                                            .rewards = answer->rewardAssets,
                                            .lifeTime = kGiantRewardSeconds});
    CompGUIAssetItem::RefreshAll();
    // The pictures wait until the reward popup is gone, whether he closes it or its time runs out.
    co_await UntilHidden(told);
    // Summed first, so that an item listed twice gets one run: 30 and 20 of it go as 50 with 10
    // pictures, not as two runs of 10.
    for (const ItemInfo& reward : SummedByItem(answer->rewardAssets)) SendToCounter(reward);
}
