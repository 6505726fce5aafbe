/*
 * Shows the ranking that the opener hands over, then asks the server for the list of each other
 * tab as it is chosen and draws it on the same board.
 */
#include "client/ui/league/CompGUIPop_LeaderBoard.h"

#include "client/net/PacketEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(CompGUIPop_LeaderBoard);

namespace {

constexpr int32_t kFriendsTab = 1;

}  // namespace

void CompGUIPop_LeaderBoard::Init(std::string_view world, const ResRankingBasic& ranking) {
    worldId = world;
    // Set before the tab is selected: should that selection come back to OnTabSelected with 0, it
    // finds nothing changed and asks for nothing.
    _shownTab = 0;
    tabGroup->Select_Tab(0);
    board.Show(ranking, worldId);
}

void CompGUIPop_LeaderBoard::OnTabSelected(int32_t index) {
    if (std::exchange(_shownTab, index) != index) StartRoutine(CR_GetRankingList(index == kFriendsTab));
}

Routine CompGUIPop_LeaderBoard::CR_GetRankingList(bool ofFriends) {
    const ReqRanking request{.mode = worldId, .end = RankingBoard::kLastPlace};
    const auto ranking = ofFriends ? co_await ::Ask<PacketEnum::RankingFriendList>(request)
                                   : co_await ::Ask<PacketEnum::RankingCurrentSeasonList>(request);
    if (ranking) board.Show(*ranking, worldId);
}
