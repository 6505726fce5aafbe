#pragma once

#include <cstdint>

struct Account;

/// That some step of its dragon still asks for more of this treasure than he has. What belongs to no dragon always is.
bool IsTreasureWanted(const Account& account, int32_t itemId);
