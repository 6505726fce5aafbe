/*
 * Registers the popup, which has fields but no behaviour.
 */
#include "client/reserve/battle/InGameCheat.h"

#include "engine/Widgets.h"

COMPONENT(InGameCheatPopup);
