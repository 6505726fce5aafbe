#pragma once

#include "engine/base/Names.h"

enum class GuildJoinType { Open, Wait, Lock };
NAMES(GuildJoinType, Open, Wait, Lock);

enum class GuildStateType { Normal, Closure, Banned };
NAMES(GuildStateType, Normal, Closure, Banned);

/// How a battle of the guild conquest has ended.
enum class BattleEndType { None, Win, Lose, Giveup, Length };
NAMES(BattleEndType, None, Win, Lose, Giveup, Length);
