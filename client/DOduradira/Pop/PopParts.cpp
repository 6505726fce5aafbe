#include "client/DOduradira/Pop/PopParts.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(PopCover);
COMPONENT(PopFrame);
