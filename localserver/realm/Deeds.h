#pragma once

#include "client/data/tables/system/SubTable_Tutorial.h"

/// What players are counted for: by the numbers that missions name, which are the tutorial's quests, and these.
using Deed = eTutorialQuest;

inline constexpr Deed kDragonsSpun{1001}, kEggsSpun{1002}, kCentsPaid{1003};
