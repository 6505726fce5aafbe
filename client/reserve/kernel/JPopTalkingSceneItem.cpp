#include "client/reserve/kernel/JPopTalkingSceneItem.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPopItems.h"

COMPONENT(JPopTalkingSceneItem);
