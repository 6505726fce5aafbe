/*
 * Draws a ranking from the server's answer and opens the team of a player picked from it. Show
 * turns each ranked player into a line, adds the player's own, and splits them again: the own line
 * goes to its separate item, the rest to the scrolling list, where his place is gilded and
 * followed. CR_ShowTeamOf is a routine of its own that a caller can hand in as the detail
 * callback.
 */
#include "client/ui/league/RankingBoard.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/OwnLine.h"
#include "client/ui/social/CompGUIPopUserInfo.h"

namespace {

using Line = CompGUIUserRankItem::Data;

Line OwnStanding(const ResRankingBasic& ranking) {
    // Stands for a player who is not ranked: the number of users, and -1 for his place.
    Line own{.totalUserCount = ranking.totalUser, .rank = -1};
    if (ranking.myRankingInfo) own = Line::Of(*ranking.myRankingInfo, ranking.totalUser);
    own.userName = MyPlayerData().profile.nick;
    // The profile in the answer comes first, the local one fills in; the name above is the local
    // one in either case.
    if (!own.profile) own.profile = MyPlayerData().profile;
    own.hideDetailView = own.usingUperCase = true;
    return own;
}

}  // namespace

void RankingBoard::Show(const ResRankingBasic& ranking, std::string_view worldId, Callback<Line> onDetail) const {
    std::vector<Line> lines;
    for (const RankingUserInfo& player : ranking.rankingList) lines.push_back(Line::Of(player, ranking.totalUser));
    // Joins the others so that the loop below treats it alike, then is taken off again before the
    // list is filled.
    lines.push_back(OwnStanding(ranking));
    for (Line& line : lines) {
        line.worldId = worldId;
        // Or-ed, so the own line stays without a detail view even where a callback is given.
        line.hideDetailView |= !onDetail;
    }

    myRankingItem->data = std::move(lines.back());
    myRankingItem->Refresh();
    lines.pop_back();
    // Takes a copy of the uid, since the rows and OwnLine keep this test beyond the call.
    const auto isHis = [uid = MyPlayerData().uid](const Line& line) { return line.uid == uid; };
    const auto fill = [onDetail, isHis](CompGUIUserRankItem& row, const Line& line) {
        row.data = line;
        row.OnClickDetailView = onDetail;
        row.Refresh();
        OwnLine::Gild(row, isHis(line));
    };
    Fill(scrollPooling, std::move(lines), fill, {.isFromTop = true});
    scrollPooling->GetComponent<OwnLine>()->Follow<Line>(isHis);
}

// Both parameters are taken by value, because the routine reads them after its wait, when the
// caller's own may be gone.
Routine CR_ShowTeamOf(Line player, std::string worldId) {
    const auto answer = co_await Ask<PacketEnum::GetNetDeck>({.targetUid = player.uid, .worldId = worldId});
    // Ends silently without a deck, whereas a bot's team is refused with a message.
    if (!answer || !answer->netDataDeck) co_return;
    if (answer->netDataDeck->userBasic && answer->netDataDeck->userBasic->isBot) {
        co_return Toast(Text(StringId::Str_UI_Friend_CantFindFriendCode));
    }
    const auto pop = ShowPopup<CompGUIPopUserInfo>();
    if (!pop) co_return;
    std::optional<std::vector<HelperFriendInfo>> helpers;  // only the giant is fought with them
    if (worldId == WorldId::DealBoss) helpers = answer->helperDragons;
    pop->Set({player.userName, player.rank, player.score}, *answer->netDataDeck, helpers);
}
