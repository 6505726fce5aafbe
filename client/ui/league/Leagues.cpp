/*
 * Turns a league or its group into the text and the picture names shown for it, splitting a league
 * into group and stage by the table's own helpers; an empty group gives an empty string.
 */
#include "client/ui/league/Leagues.h"

#include "client/DOduradira/Text.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"

std::string NameOfLeagueGroup(std::string_view group) {
    return group.empty() ? "" : Text("Str_UI_RankingPvp_League_" + std::string(group));
}

std::string NameOfLeague(RankingPVPLeagueType league) {
    const std::string_view stage = SubTable_RankingPVPLeague::GetLeagueStageString(league);
    const std::string name = NameOfLeagueGroup(SubTable_RankingPVPLeague::ExtractLeaguePrefix(NameOf(league)));
    return stage.empty() ? name : name + " " + std::string(stage);
}

std::string TrophyOf(std::string_view group) { return group.empty() ? "" : "league/trophy_" + std::string(group); }

std::string TierOf(RankingPVPLeagueType league) {
    const int32_t offset = SubTable_RankingPVPLeague::GetLeagueStageOffset(league);
    // Offsets 0, 1 and 2 give tier_3, tier_2 and tier_1; a negative one, a league without stages,
    // gives tier_1 too.
    return "league/tier_" + std::to_string(offset < 0 ? 1 : 3 - offset);
}
