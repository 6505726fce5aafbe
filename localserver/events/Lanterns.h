#pragma once

#include "localserver/people/Boards.h"

struct NewYearRankerInfoDto;

/// The number of the season of an event that runs by weeks, back to its times.
Period WeekOf(const Realm& realm, int64_t number);
/// As players count them, from the first one.
int32_t SeasonNumberOf(const Period& week);
/// What the cards of a ranking show.
std::vector<ProfileDto> CardsOf(const Realm& realm, const std::vector<RankingUserInfo>& board);
/// On a board of those who have any score; 0 for none.
int32_t RankOn(const std::vector<RankingUserInfo>& board, int64_t uid);
