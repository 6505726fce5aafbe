/*
 * Registers the marker, which has no fields or behaviour.
 */
#include "client/reserve/game/CompTutorialQuestDisallow.h"

COMPONENT(CompTutorialQuestDisallow);
