#pragma once

#include "engine/Component.h"

/// What the buttons for all rewards of a list do: the battle stands still meanwhile, and then their panel hides.
/// No list has a reward to give yet.
Routine CR_TakeAll(Ref<GameObject> panel);
