/*
 * Registers the component with the engine; nothing else is defined here.
 */
#include "client/game/kit/CompDataCharacter.h"

COMPONENT(CompDataCharacter);
