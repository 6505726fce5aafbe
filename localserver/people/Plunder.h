#pragma once

struct Account;
enum class eReason;

/// One of the tables' rivals attacks his first dragon, which a shield wards off, or with `Raid` takes a tenth of his
/// gold. He hears of it at once, and the log waits to be fetched. Throws when he has no dragon to attack.
void PlunderPlayer(Account& victim, eReason reason);
