/*
 * Swaps the flying symbol's picture by name; mainImg must be set first.
 */
#include "client/reserve/screens/CompInGameGUISlotResult.h"

#include "engine/widgets/Image.h"

COMPONENT(CompInGameGUISlotResult);

void CompInGameGUISlotResult::ChangImage(std::string sprite) { mainImg->picture = std::move(sprite); }
