#pragma once

#include <optional>
#include <vector>

#include "localserver/people/Clan.h"

// Rivals who join the clans that players have founded. Whoever founds one is given them by and by: first those who have
// no clan, and then some of those whom others have drawn, until all have about as many.

/// Who comes next to his clan, if anybody does.
std::optional<int64_t> PickFollower(Account& member);
/// He asks that clan to take him, and no other any more.
void AskClan(Realm& realm, int64_t clanId, int64_t rival);
void AskNoClan(Realm& realm, int64_t rival);
/// He becomes a member there, and leaves any other.
void TakeRival(Realm& realm, int64_t clanId, int64_t rival);
/// Nothing when he is no member.
void DropRival(Realm& realm, int64_t clanId, int64_t rival);
/// When each rival has been in that clan, also if he has left it since.
std::vector<Clan::Stay> StaysIn(const Clan& clan);
