#pragma once

#include <cstdint>
#include <vector>

struct Account;

/// By uid.
std::vector<int64_t> FriendsOf(const Account& account);
