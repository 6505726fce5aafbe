#pragma once

#include "client/net/commands/LoginCommands.h"
#include "engine/values/DateTime.h"

class Table;

/// What the server answers to the login of a player who has come far: he owns every dragon, tamer and rune of these
/// tables, has filled every deck, and finds all events running. The same arguments give the same answer.
ResLogin RichAccount(const Table& table, DateTime now, int64_t uid = 100'001);
