/*
 * Draws a line for a range of places or for a league, and fills a group with the lines of one
 * ranking. Each line keeps its table entry and draws it again on Refresh, where a league goes
 * before a range. The group's lines have to be filled before ShowOwn, which finds the player's
 * range and lets each line compare it with its own.
 */
#include "client/ui/league/CompGUIViewRankRangeRow.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/Leagues.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIViewRankRangeRow);
COMPONENT(CompGUIViewRankRangeRowGroup);

namespace {

using Row = SubTableElement_RankRangeRow;
using Leagues = SubTable_RankingPVPLeague;

// The pointer aims at the row but shares ownership of the root table, so the row stays valid for
// as long as a view holds it.
template <class T> std::shared_ptr<const T> Kept(const T* row) {
    return row ? std::shared_ptr<const T>(JTableManager::RootTable(), row) : nullptr;
}

std::string WordsOf(const Row& row) {
    const int32_t first = row.Get_RangeMin(), last = row.Get_RangeMax();
    if (row.rankRangeType == RankRangeType::Ratio) {
        return Text(StringId::Str_Word_RankRangeUpperclass) + " " + PercentText(first) + "~" + PercentText(last);
    }
    const std::string from = Text(StringId::Str_Word_Rank, first);
    // A range from 4 to 10 names both ends; one from 1 to 1 names its place once.
    return first == last ? from : from + "~" + Text(StringId::Str_Word_Rank, last);
}

void ShowAsset(const Ref<CompGUIAssetItem>& item, std::string_view assetId, int32_t count) {
    if (!item) return;
    Show(item, count > 0);
    item->SetAndRefresh(assetId, count);
}

}  // namespace

void CompGUIViewRankRangeRow::Set(const Row* row) {
    _row = Kept(row);
    Refresh();
}

void CompGUIViewRankRangeRow::Set(int64_t ownScore, const SubTableItem_RankingPVPLeague& league) {
    score = ownScore;
    _league = Kept(&league);
    Refresh();
}

void CompGUIViewRankRangeRow::Set_CurrentRank(const Row* row) {
    // Compares addresses, not contents, so the row must come from the same loaded table. The null
    // test keeps a line without a range from matching a player who has none.
    isCurrent = row && row == _row.get();
    Refresh();
}

void CompGUIViewRankRangeRow::Refresh() {
    // The look is applied last because ShowLeague works out isCurrent itself. With nothing set
    // yet, the line is left untouched.
    if (_league)
        ShowLeague(*_league);
    else if (_row)
        ShowRange(*_row);
    else
        return;
    (isCurrent ? currentRankState : normalState).Apply();
}

void CompGUIViewRankRangeRow::ShowRange(const Row& row) const {
    std::vector<ItemInfo> rewards;
    // The clan's reward comes before the player's, and an amount of 0 leaves no empty item.
    if (row.clanAssetValue > 0) rewards.push_back({row.clanAssetId, row.clanAssetValue});
    if (row.itemValue > 0) rewards.push_back({row.itemId, row.itemValue});
    if (rewardItemGroup) rewardItemGroup->Set(std::move(rewards));
    Write(rankRangeText, WordsOf(row));
}

void CompGUIViewRankRangeRow::ShowLeague(const SubTableItem_RankingPVPLeague& league) {
    const auto& leagues = Tables().Get<Leagues>();
    Write(rankLeagueText, NameOfLeague(league.leagueType));
    Apply(rankingPVPStateGroup, leagues.GetGradeName(league.minPoint));
    const auto ladder = leagues.GetEnabledLeagueTypeList();
    // The first enabled league shows only its lower bound, as in 3000~, while another shows both,
    // as in 2000~2999. It is known by its address, so league must be the table's own entry.
    const bool isTop = !ladder.empty() && ladder.front() == &league;
    Write(rankRangeText, Format(isTop ? "{0:N0}~" : "{0:N0}~{1:N0}", {league.minPoint, league.maxPoint}));
    ShowAsset(seasonRewardAsset, league.seasonRewardAssetId, league.seasonRewardAssetValue);
    ShowAsset(achieveRewardAsset, league.achieveRewardAssetId, league.achieveRewardAssetValue);
    ShowAsset(seasonClanRewardAsset, league.rewardClanAssetId, league.rewardClanPoint);
    // Found anew from the score at each Refresh, so on a league line this replaces whatever
    // Set_CurrentRank stored.
    isCurrent = !ladder.empty() && leagues.GetLeagueTypeByScore(score) == league.leagueType;
}

std::vector<std::string> CompGUIViewRankRangeRowGroup::rankRangeIdArray() {
    std::vector<std::string> ids;
    for (const auto& ranking : Tables().Get<SubTable_RankRange>()) ids.emplace_back(ranking.rankRangeId);
    return ids;
}

void CompGUIViewRankRangeRowGroup::Set(const SubTableItem_RankRange* ranking) {
    rankRangeId = ranking ? ranking->rankRangeId : "";
    Refresh();
}

void CompGUIViewRankRangeRowGroup::ShowOwn(int64_t rank, int64_t players) const {
    const auto* ranking = Tables().Get<SubTable_RankRange>().Get_Item(rankRangeId);
    const Row* own = ranking ? ranking->Get_SatisfiedRow(rank, players) : nullptr;
    // Null is passed on as well, which takes the mark off the line that had it. Binding a new row
    // doesn't reset the mark, so call this again after the lines are refilled.
    for (const auto& row : elementGroup->Get_Element_List<CompGUIViewRankRangeRow>(true)) row->Set_CurrentRank(own);
}

void CompGUIViewRankRangeRowGroup::Refresh() { ShowRankRanges(elementGroup, rankRangeId); }

void ShowRankRanges(const Ref<CompElementGroup>& group, std::string_view rankRangeId) {
    const auto* ranking = Tables().Get<SubTable_RankRange>().Get_Item(rankRangeId);
    if (!ranking) return;
    std::vector<const Row*> rows;
    // Takes the address of each table row rather than a copy, as Set_CurrentRank later matches by
    // address.
    for (const Row& row : ranking->row_List) rows.push_back(&row);
    Fill(group, std::move(rows), [](GameObject& element, const Row* row) { Bind<const Row*>(element, row); });
}
