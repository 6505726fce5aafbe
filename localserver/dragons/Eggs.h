#pragma once

struct Account;

/// An egg whose opening the player never heard of, as his line was broken until this login, lies in the basket again.
/// When he opens it, he sees the dragons that he has had from it. `known` is what his client last knew.
void LayBackUnseenEgg(Account& account, const Account& known);
