#pragma once

#include "client/net/records/DragonInfo.h"
#include "engine/objects/Routine.h"
#include "engine/values/OrderedMap.h"

/// One result for each line of dragons, in the order in which the lines first appear.
std::vector<DragonGachaResult> CombineByEvolutionSet(const std::vector<DragonGachaResult>& results);

/// Shows each line in a popup of its own, and then brings it onto the field. It goes on when whoever awaits it is gone.
RoutineHandle PresentNewDragons(const std::vector<DragonGachaResult>& results,
                                const OrderedMap<std::string, int32_t>& awakenStones);
