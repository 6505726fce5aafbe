/*
 * Registers the market's classes, so that templates can name them.
 */
#include "tests/engine/templates/Stalls.h"

COMPONENT(StallSign);
COMPONENT(NeonSign);
COMPONENT(StallLinks);
COMPONENT(StallBell);
COMPONENT(StallKeeper);
COMPONENT(Stall);
COMPONENT(StallRow);
COMPONENT(StallChain);
COMPONENT(StallFrame);
