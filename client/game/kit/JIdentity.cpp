/*
 * Registers the component; its id is plain data without behaviour.
 */
#include "client/game/kit/JIdentity.h"

#include <algorithm>

COMPONENT(JIdentity);
