#pragma once

#include <optional>
#include <vector>

#include "localserver/people/Clan.h"

// Rivals who join the clans that players have founded.

/// Who comes next to the clan of that player, if anybody is free: in no clan, or in a founded one without players.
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
