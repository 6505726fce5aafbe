/*
 * Shows the score, reward, best player and ranking of two competing teams side by side. Enter
 * draws what the store has and asks the server for more; a later OnChanged draws again through
 * RefreshUI, which calls ShowSide once per team. The first ranked result after an Enter also
 * scrolls the player's own team list to their place, with hasScrolledToMyRank keeping later
 * refreshes from moving it again.
 */
#include "client/ui/newyear/GUIWindow_NewyearTeamBattle.h"

#include "client/net/PacketEnum.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/newyear/NewYearUIUtil.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(GUIWindow_NewyearTeamBattle);

using NewYearUIUtil::Store;

void GUIWindow_NewyearTeamBattle::OnEnable() {
    CompGUIWindow::OnEnable();
    Listen(Store().OnChanged, &GUIWindow_NewyearTeamBattle::RefreshUI);
    StartRoutine(EverySecond([this] { UpdateRemainTime(); }));
}

void GUIWindow_NewyearTeamBattle::Enter(bool) {
    LeaveAtSeasonEnd(*this, NewYearUIUtil::SeasonEndOf(Store().TeamBattleInfo()));
    // Must come before RefreshUI, which reads the flag and may already start the scrolling from
    // stored data.
    hasScrolledToMyRank = false;
    RefreshUI();
    Store().NotifyNewYearAction(NewYearActionType::TeamMatchInfo, ActionPhase::BeforeSend);
    JGameServer::Instance()->Send<PacketEnum::NewyearTeamMatchInfo>();
}

void GUIWindow_NewyearTeamBattle::UpdateRemainTime() const {
    const NewYearTeamBattleInfo* info = Store().TeamBattleInfo();
    remainTimeText->text = NewYearUIUtil::SeasonRemainText(info);
}

void GUIWindow_NewyearTeamBattle::RefreshUI() {
    const NewYearTeamBattleInfo* info = Store().TeamBattleInfo();
    // Just the first team's percentage is asked for and the other is its complement, so the two
    // add up to 100. A share of 64 gives 64 and 36, a slider at 0.64 and a rest image filled to
    // 0.36.
    const int32_t share = std::clamp(Store().GetTeamScorePercent(NewYearTeamType::TeamA), 0, 100);
    teamA.percentText->text = PercentText(share);
    teamB.percentText->text = PercentText(100 - share);
    teamProgressSlider->Set(float(share) / 100);
    teamRestImage->fill = 1 - float(share) / 100;
    ShowSide(teamA, NewYearTeamType::TeamA, info);
    ShowSide(teamB, NewYearTeamType::TeamB, info);
    UpdateRemainTime();
    // The flag is exchanged last in the condition, so a refresh without a rank doesn't use up the
    // one scroll.
    if (info && info->myRank > 0 && !std::exchange(hasScrolledToMyRank, true)) StartRoutine(Co_ScrollToMyRank());
}

/// Equal scores make both of them winners.
void GUIWindow_NewyearTeamBattle::ShowSide(const Side& side, NewYearTeamType team,
                                           const NewYearTeamBattleInfo* info) const {
    // With a code other than 0 the scores are still shown, but neither side is marked as the
    // player's own or as winning.
    const bool isFirst = team == NewYearTeamType::TeamA, isKnown = info && info->code == 0;
    const int64_t own = !info ? 0 : isFirst ? info->teamAScore : info->teamBScore;
    const int64_t others = !info ? 0 : isFirst ? info->teamBScore : info->teamAScore;
    side.scoreText->text = FormatValue(own, "N0");
    side.stateGroup->Apply(isKnown && info->myTeam == team ? "My" : "Enemy");
    side.resultStateGroup->Apply(isKnown && own >= others ? "Win" : "Loose");
    // Hidden first because ShowReward may return without showing anything, which would leave the
    // reward of an earlier refresh.
    Hide(side.rewardItem);
    if (info) ShowReward(side, own >= others);

    const auto rankers = !info ? std::vector<NewYearRankerInfo>() : isFirst ? info->teamARankers : info->teamBRankers;
    ShowMvp(side, rankers, info);
    Fill(side.scrollPooling, SortedRankers(rankers),
         [eventId = info ? info->eventId : 0](CompGUINewyearRankingItem& row, const RankerInfoDto& ranker) {
             // The profile is looked up in the store when the row is drawn, while the event id is
             // a copy. Neither depends on the info pointer of this call.
             const NewYearTeamBattleInfo* present = Store().TeamBattleInfo();
             row.SetData(ranker, present ? present->GetProfile(ranker.uid) : nullptr,
                         RankRewardsOf(eventId, ranker.rank));
         });
}

void GUIWindow_NewyearTeamBattle::ShowReward(const Side& side, bool hasWon) {
    const auto& store = Store();
    const ItemInfo reward{hasWon ? store.WinnerRewardAssetId() : store.LoserRewardAssetId(),
                          hasWon ? store.WinnerRewardCount() : store.LoserRewardCount()};
    if (reward.itemId < 1 || reward.cnt < 1) return;
    side.rewardItem->Set(reward);
    Show(side.rewardItem);
}

/// Who has the first rank, or else the highest score.
void GUIWindow_NewyearTeamBattle::ShowMvp(const Side& side, const std::vector<NewYearRankerInfo>& rankers,
                                          const NewYearTeamBattleInfo* info) {
    auto best = std::ranges::find(rankers, 1, &NewYearRankerInfo::rank);
    // Without a rank of 1, the scores 300 and 500 make the second one best; among equals the first
    // is taken. An empty list gives end(), which leaves name and score blank below.
    if (best == rankers.end()) best = std::ranges::max_element(rankers, {}, &NewYearRankerInfo::score);
    const Profile* profile = info && best != rankers.end() ? info->GetProfile(best->uid) : nullptr;
    side.mvpProfile->SetData(profile ? profile->nick : "", profile ? std::optional(*profile) : std::nullopt);
    side.mvpScoreText->text = best != rankers.end() ? FormatValue(best->score, "N0") : "";
}

Routine GUIWindow_NewyearTeamBattle::Co_ScrollToMyRank() {
    co_await NextFrame();
    // Read again after the frame, since the store may have changed meanwhile.
    const NewYearTeamBattleInfo* info = Store().TeamBattleInfo();
    if (!info || info->myTeam == NewYearTeamType::None) co_return;
    const auto& list = info->myTeam == NewYearTeamType::TeamB ? teamB.scrollPooling : teamA.scrollPooling;
    const auto count = ItemsOf<RankerInfoDto>(*list).size();
    // Takes the rank as a place in the list: rank 26 of 101 rows is 25 / 100 of the way, so the
    // position is 0.75, where 1 is the top. A rank beyond the list ends at the bottom, and a
    // single row avoids dividing by 0.
    const float way = count > 1 ? float(std::max(info->myRank - 1, 0)) / float(count - 1) : 0;
    list->SetNormalizedPosition({0, 1 - std::clamp(way, 0.f, 1.f)});
}
