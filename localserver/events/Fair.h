#pragma once

#include "client/net/commands/EventCommands.h"
#include "localserver/events/Events.h"
#include "localserver/people/Boards.h"
#include "localserver/realm/Account.h"

/// What each player of a group gathers in a season of the fair.
struct Gathering {
    std::string_view name;               // also that of the rivals' luck
    double leastOfRivals, mostOfRivals;  // a day
    const SeasonScore& (*scoreOf)(const Account& player);

    std::vector<RankingUserInfo> Board(const Account& account, const Period& season) const;
};
/// The one that a SeasonScore names.
std::optional<Period> SeasonOfFair(const Account& account, std::string_view id);

/// What the screens of the winter fair know of the season of an event.
EventSeasonInfo SeasonInfoOf(const EventSeason& season, DateTime now);
EventRaceRankerInfo RankerOf(const RankingUserInfo& place);
/// All of a group with their cards, and that player's own place.
void TellGroup(const std::vector<RankingUserInfo>& board, int64_t uid, auto& answer) {
    for (const RankingUserInfo& place : board) {
        answer.entries.push_back(RankerOf(place));
        answer.profiles.push_back(*place.profile);
    }
    answer.me = RankerOf(*PlaceOf(board, uid));
}
/// By mail, for the place that he had among so many players of a season. Nothing for place 0.
void PostRankPrize(Account& account, MailType type, int64_t eventId, int64_t rank, int64_t players, double share = 1);

/// A spin brings a bauble for the group's tree, up to the day's limit.
void HangBaubles(Account& account, int32_t spins);
