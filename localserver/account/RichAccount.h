#pragma once

#include "client/net/commands/LoginCommands.h"
#include "engine/values/DateTime.h"

class Table;

/// What a player has who has come far: every dragon, tamer and rune of these tables, and all decks filled.
ResLogin RichAccount(const Table& table, DateTime now, int64_t uid);
