/*
 * Keeps a ranking as row data and draws one page of it. Set replaces the data without drawing,
 * Refresh fills the rows of the current page, and the two buttons go through Turn, which refreshes
 * only when the page changes. The player's own line is drawn separately by SetMyRank.
 */
#include "client/reserve/screens/CompGUIUserRankPages.h"

#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIUserRankPages);

void CompGUIUserRankPages::OnAwake() {
    prevPageButton->onClick.Add(this, [this] { Turn(-1); });
    nextPageButton->onClick.Add(this, [this] { Turn(1); });
}

// totalUserCount has to be set first, since it goes into the data of each row here.
void CompGUIUserRankPages::Set(const std::vector<RankingUserInfo>& ranking) {
    userRankItemDataList.clear();
    for (const RankingUserInfo& player : ranking)
        userRankItemDataList.push_back(CompGUIUserRankItem::Data::Of(player, totalUserCount));
    // Keeps the reader's page when the ranking is replaced, unless the new one is too short for
    // it.
    currentRankingPageIndex = std::min(currentRankingPageIndex, MaxPageIndex());
}

void CompGUIUserRankPages::SetMyRank(bool hasRank, CompGUIUserRankItem::Data own) {
    if (!myRankRoot || !myRankItem) return;
    Show(myRankRoot, hasRank);
    if (!hasRank) return;
    myRankItem->data = std::move(own);
    myRankItem->Refresh();
}

void CompGUIUserRankPages::Refresh() {
    if (useChannelRanking) Apply(totalRankingOpenStateGroup, "Lock");
    Write(currentPageNumText, FormatValue(currentRankingPageIndex + 1));
    Show(noUserNoticeGo, userRankItemDataList.empty());
    // The page index must be within the list, or this iterator runs past its end; Set and Turn see
    // to that.
    const auto first = userRankItemDataList.begin() + currentRankingPageIndex * userCountInPage;
    const auto left = userRankItemDataList.end() - first;
    Fill(userRankViewGroup, std::vector(first, first + std::min<std::ptrdiff_t>(userCountInPage, left)),
         [](CompGUIUserRankItem& row, const CompGUIUserRankItem::Data& player) {
             row.data = player;
             row.Refresh();
         });
}

int32_t CompGUIUserRankPages::MaxPageIndex() const {
    const auto count = int32_t(userRankItemDataList.size());
    // Subtracting 1 keeps a full last page from adding an empty one: at 10 a page, 20 players give
    // index 1 and 21 give 2.
    return count == 0 || userCountInPage == 0 ? 0 : (count - 1) / userCountInPage;
}

void CompGUIUserRankPages::Turn(int32_t pages) {
    const int32_t page = std::clamp(currentRankingPageIndex + pages, 0, MaxPageIndex());
    if (std::exchange(currentRankingPageIndex, page) != page) Refresh();
}
