/*
 * Declares two guild enums; each NAMES list repeats the enumerators, so change both together.
 */
#pragma once

#include "engine/base/Names.h"

enum class GuildJoinType { Open, Wait, Lock };
NAMES(GuildJoinType, Open, Wait, Lock);

enum class GuildStateType { Normal, Closure, Banned };
NAMES(GuildStateType, Normal, Closure, Banned);
