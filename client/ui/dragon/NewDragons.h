#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/net/Records.h"
#include "client/net/records/DragonInfo.h"
#include "engine/objects/Routine.h"
#include "engine/values/OrderedMap.h"

/// One result for each line of dragons, in the order in which the lines first appear.
std::vector<DragonGachaResult> CombineByEvolutionSet(const std::vector<DragonGachaResult>& results);

/// None for no results.
RarityId HighestRarity(const std::vector<DragonGachaResult>& results);

/// Remembers to ask for a review, if that was a legendary dragon and nobody has asked at such a moment yet.
void AskForReviewOf(RarityId highest, eReviewType moment);

/// Shows it fully grown, in a popup. Goes on when the player has closed that.
Routine CR_ShowNewDragon(DragonGachaResult result, int32_t awakenStones, std::string message);

/// Those of the answer's dragons who have joined the team that fights walk onto the field as soon as no window covers
/// it.
void LetNewcomersEnter(const ResUpdateBasic& answer);

/// Those that are among the gifts, one after the other.
Routine CR_ShowDragonsOf(std::vector<ItemInfo> gifts);

/// Shows each line in a popup of its own, and then brings it onto the field. It goes on when whoever awaits it is gone.
RoutineHandle PresentNewDragons(const std::vector<DragonGachaResult>& results,
                                const OrderedMap<std::string, int32_t>& awakenStones);
