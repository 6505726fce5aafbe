#pragma once

#include <span>
#include <string>
#include <vector>

#include "client/data/player/dragons/EvolSetFilterType.h"

class DataEvolutionSet;
class DataTeamPreset;

/// Which dragons a list is about, before the player's filter.
enum class EvolSetFilterGroup { All, UnCommon, Common, Have, NotHave };
NAMES(EvolSetFilterGroup, All, UnCommon, Common, Have, NotHave);

/// The filters of the dragon lists.
struct FilterUtil {
    using Lines = std::span<const DataEvolutionSet* const>;

    /// In their own order, but OnlyTeam in that of the team.
    static std::vector<const DataEvolutionSet*> ToFilter(Lines lines, EvolSetFilterGroup group,
                                                         EvolSetFilterType filter, const DataTeamPreset& team);
    /// OnlyTeam counts the whole team, among these or not.
    static int32_t GetFilterCount(EvolSetFilterType filter, Lines lines, const DataTeamPreset& team);
    /// Among the player's own lines that are not common.
    static int32_t GetFilterCount(EvolSetFilterType filter, const DataTeamPreset& team);
    static std::string GetFilterName(EvolSetFilterType filter);
};
