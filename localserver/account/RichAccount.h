#pragma once

#include "engine/values/DateTime.h"

class Table;
struct Account;

/// He has come far: he owns every dragon, tamer and rune of these tables, and has filled all decks.
void MakeRich(Account& account, const Table& table, DateTime now);
