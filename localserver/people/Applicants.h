#pragma once

#include <vector>

struct Account;
struct Clan;

// Who asks to enter a clan, and how long he waits for its leader. All within a Change of the realm.

/// The clans that he waits for.
std::vector<Clan> ApplicationsOf(const Account& account);
/// Who has a clan, or leaves the game, asks no other any more, and their leaders hear nothing of him.
void DropApplications(Account& account);
