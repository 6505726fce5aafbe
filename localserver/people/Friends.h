#pragma once

#include <cstdint>
#include <vector>

struct Account;
enum class eProfileState;

/// What that player is to him.
eProfileState StateOf(const Account& account, int64_t uid);
/// By uid.
std::vector<int64_t> FriendsOf(const Account& account);

/// A newcomer has come by this player's invitation, who is thanked by mail for some of them.
void CountInvited(Account& inviter);
