#pragma once

#include "client/net/commands/LoginCommands.h"
#include "engine/values/DateTime.h"

class Table;

/// The answer to the login of the player of localserver/account/RichAccount.h, who finds all events running. The same
/// arguments give the same answer.
ResLogin RichLogin(const Table& table, DateTime time, int64_t uid = 100'001);
