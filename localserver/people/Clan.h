#pragma once

#include "client/net/records/Profile.h"

struct Account;

/// A clan that a player has founded or changed. Who is a member stands in his card.
struct Clan {
    ClanInfo info;
    std::vector<int64_t> rivals;      // those of its members whom the server plays
    std::vector<int64_t> applicants;  // players and rivals
    FIELDS(Clan, info, rivals, applicants);
};

/// The one clan that there is takes him in, or expels him. He hears of it at once.
void SetClanMember(Account& account, bool isMember);
