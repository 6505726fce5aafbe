/*
 * Registers a component that has no behaviour of its own here.
 */
#include "client/ui/labels/CompInGameGUIConditionInfo.h"

#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompInGameGUIConditionInfo);
