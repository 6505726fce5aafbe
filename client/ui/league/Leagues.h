#pragma once

#include <string>
#include <string_view>

enum class RankingPVPLeagueType;

// How a league is called and drawn. A group, such as "Gold", has three: III, II and I.

std::string NameOfLeagueGroup(std::string_view group);
/// "Gold II".
std::string NameOfLeague(RankingPVPLeagueType league);
std::string TrophyOf(std::string_view group);
/// The shield with its numeral. The highest league has that of a I.
std::string TierOf(RankingPVPLeagueType league);
