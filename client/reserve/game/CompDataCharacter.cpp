/*
 * Registers the component, which carries one dragon and does nothing else.
 */
#include "client/reserve/game/CompDataCharacter.h"

COMPONENT(CompDataCharacter);
