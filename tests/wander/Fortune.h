#pragma once

#include <cstdint>

struct Account;

/// What befalls the wanderer's account at the server, so that he meets more than his own deeds lead to.
struct Fortune {
    /// What he needs to evolve his dragons, master them, raise his runes and sit in the hall of a clan. Clan 0 is none.
    static void Equip(Account& account, int64_t clanId);
    /// Enough for the games of a festival, which count it.
    static void SpinOften(Account& account);
    /// What he finds when he comes back.
    static void PrepareReturn(Account& account);
    /// So that he is offered more.
    static void Impoverish(Account& account);
};
