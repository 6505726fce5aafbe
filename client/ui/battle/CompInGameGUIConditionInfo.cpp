/*
 * Applies the COMPONENT macro to CompInGameGUIConditionInfo and defines nothing else.
 */
#include "client/ui/battle/CompInGameGUIConditionInfo.h"

#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompInGameGUIConditionInfo);
