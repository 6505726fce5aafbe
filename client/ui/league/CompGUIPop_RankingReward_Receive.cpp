/*
 * Takes a season's result and draws it in one of three layouts. Announce copies the server's
 * answer into the fields and calls Refresh, which writes the common texts and then goes by the
 * words found in stateName: a season, several contents or a board of ranges. The fields it reads
 * are public, so they have to be filled before Refresh is called.
 */
#include "client/ui/league/CompGUIPop_RankingReward_Receive.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/net/commands/RankingCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIPop_RankingReward_Receive);

namespace {

std::string SeasonOf(DateTime start) {
    return Text(StringId::Str_UI_RankRewardPop_SeasonNum, MyPlayerData().ToLocalTime(start).ToString("yyyy-MM-dd"));
}

// Rank 5 of 200 gives 2.5 percent. A ranking without players gives 0 instead of a division by
// zero.
std::string ShareOf(int64_t rank, int64_t players) {
    return Text(StringId::Str_Word_Upperclass, players == 0 ? 0 : float(rank) / float(players) * 100);
}

/// The range of this rank between its neighbours. Rows of a rank that has no range stay as they are.
void ShowRanges(const std::vector<Ref<CompGUIViewRankRangeRow>>& rows, std::string_view id, int64_t rank,
                int64_t players) {
    const auto* ranking = Tables().Get<SubTable_RankRange>().Get_Item(id);
    const auto* own = ranking ? ranking->Get_SatisfiedRow(rank, players) : nullptr;
    if (!own) return;
    // The position comes from the distance between two addresses, so Get_SatisfiedRow must return
    // a row that lies in row_List itself, not a copy.
    const std::ptrdiff_t place = own - ranking->row_List.data();
    for (size_t i = 0; i < rows.size(); ++i) {
        // Shifted by one, so that the second line holds the player's own range. At place 0 the
        // lines ask for -1, 0 and 1, and the first is hidden.
        const std::ptrdiff_t at = place - 1 + std::ptrdiff_t(i);
        const bool exists = at >= 0 && at < std::ssize(ranking->row_List);
        Show(rows[i], exists);
        if (exists) rows[i]->Set(&ranking->row_List[size_t(at)]);
    }
}

}  // namespace

void CompGUIPop_RankingReward_Receive::Announce(std::string kind, std::string ranking, const ResRankingBasic& answer,
                                                DateTime seasonStart) {
    // Without rewards it hides and leaves early, with its fields as they were and no sound played.
    Object().SetActive(!answer.rewardAssets.empty());
    if (answer.rewardAssets.empty()) return;
    JAudio::Instance()->PlaySFX(SoundId::reward);
    stateName = std::move(kind);
    title = std::move(ranking);
    prevSeasonID = answer.prevSeasonID;
    rewardUtcTime = seasonStart;
    myPrevRankingInfo = answer.myPrevRankingInfo;
    rewardAssetList = answer.rewardAssets;
    // Stays 0 when the answer has no earlier result of the player, which makes his share 0 too.
    rankNum = myPrevRankingInfo ? myPrevRankingInfo->rankIndex : 0;
    totalUserCount = answer.prevTotalUser;
    Refresh();
}

void CompGUIPop_RankingReward_Receive::Refresh() {
    Apply(stateGroup, stateName);
    WriteOrHide(titleText, title.empty() ? "" : Text(StringId::Str_UI_RankRewardPop_TitleText, title));
    WriteOrHide(descText, desc);
    WriteOrHide(rankingDateText, rewardUtcTime == DateTime::kMin ? "" : SeasonOf(rewardUtcTime));
    // These two are tested first, so a stateName with one of them gets the season layout even if
    // it also holds "Stage".
    if (Says("DealBoss") || Says("RankingPVP")) return ShowSeason();
    Says("Stage") ? ShowStages() : ShowBoard();
}

void CompGUIPop_RankingReward_Receive::RankInfo::Show() const {
    Apply(stateGroup, isExistData ? "Active" : "None");
    if (!isExistData) return;
    Write(rankText, PlaceText(rankNum));
    Write(ratioText, ShareOf(rankNum, totalUserCount));
    Write(seasonTimeText, rewardUtcTime == DateTime::kMin ? "" : SeasonOf(rewardUtcTime));
    // One item has room for a single reward, so it takes the last of the list.
    if (item && !rewardAssetList.empty()) item->Set(rewardAssetList.back());
}

void CompGUIPop_RankingReward_Receive::ShowSeason() {
    // The totals of the popup are copied into the first entry, since RankInfo::Show reads only its
    // own fields. The reward list below is filled even when this is skipped.
    if (myPrevRankingInfo && !rankInfoList.empty()) {
        RankInfo& season = rankInfoList.front();
        season.isExistData = true;
        season.rankNum = rankNum;
        season.totalUserCount = totalUserCount;
        season.rewardUtcTime = rewardUtcTime;
        season.rewardAssetList = rewardAssetList;
        season.Show();
        if (Says("RankingPVP"))
            Apply(gradeStateGroup, Tables().Get<SubTable_RankingPVPLeague>().GetGradeName(myPrevRankingInfo->score));
    }
    Fill(rewardItemList, rewardAssetList);
}

void CompGUIPop_RankingReward_Receive::ShowStages() const {
    std::vector<ItemInfo> rewards;
    // Draws each content and gathers its rewards on the way; one without data shows its empty look
    // and adds none.
    const auto show = [&rewards](const std::vector<RankInfo>& contents) {
        for (const RankInfo& content : contents) {
            content.Show();
            if (content.isExistData) std::ranges::copy(content.rewardAssetList, std::back_inserter(rewards));
        }
    };
    // The totals go first, so their rewards also lead the common list.
    if (Says("Open")) show(totalRankInfoList);
    show(rankInfoList);
    Fill(rewardItemList, rewards);
}

void CompGUIPop_RankingReward_Receive::ShowBoard() const {
    WriteOrHide(rankNumText, FormatValue(rankNum));
    WriteOrHide(rankRatioText, ShareOf(rankNum, totalUserCount));
    Fill(rewardItemList, rewardAssetList);
    // With a channel ranking, the total ranges appear only in an "Open" look; without one they are
    // the only ranges, so they are drawn in any case.
    if (!useChannelRanking || Says("Open")) ShowRanges(totalRankRangeRowList, rankRangeId, rankNum, totalUserCount);
    if (!useChannelRanking) return;
    WriteOrHide(channelRankNumText, FormatValue(channelRankNum));
    WriteOrHide(channelRankRadioText, ShareOf(channelRankNum, channelTotalUserCount));
    ShowRanges(rankRangeRowList, channelRankRangeId, channelRankNum, channelTotalUserCount);
}
