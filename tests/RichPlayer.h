#pragma once

/// All that a player would download is there, and all tables are loaded from it.
void UseRealTables();

/// With the real tables, and without a server: the player of localserver/account/RichAccount.h. The services must run.
void LogInRichPlayer();
