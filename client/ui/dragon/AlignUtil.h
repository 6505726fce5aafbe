#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Names.h"
#include "engine/objects/GameObject.h"

class DataEvolutionSet;
class DataTeamPreset;

enum class CharSortingDropType {
    PowerDesc,
    PowerAsce,
    RarityDesc,
    RarityAsce,
    LevelDesc,
    LevelAsce,
    NameAsce,
    NameDesc,
    TakeDesc,  // these two keep the order that there is
    TakeAsce,
    Length
};
NAMES(CharSortingDropType, PowerDesc, PowerAsce, RarityDesc, RarityAsce, LevelDesc, LevelAsce, NameAsce, NameDesc,
      TakeDesc, TakeAsce, Length);

/// The orders in which screens list dragon lines. Equal ones keep their places.
struct AlignUtil {
    using Lines = std::vector<const DataEvolutionSet*>;

    /// First the selected one (by number; 0 for none), then owned ones, then those of the team, which may be null.
    static Lines ToAlign(Lines lines, CharSortingDropType type, const DataTeamPreset* team = nullptr,
                         int64_t selectedNum = 0);
    /// Who beats this element comes first, unless others are six times as strong; then who is not beaten by it.
    static Lines ToAlign(Lines lines, std::string_view attributeId);
    /// Shows those of an element; all for an empty one.
    static void Align(std::string_view attributeId,
                      const std::vector<std::pair<const DataEvolutionSet*, Ref<GameObject>>>& objects);
};
