/*
 * Registers InGameCheatPopup as a component through the COMPONENT macro.
 */
#include "client/battle/control/InGameCheat.h"

#include "engine/Widgets.h"

COMPONENT(InGameCheatPopup);
