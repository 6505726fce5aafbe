#pragma once

#include <vector>

struct Account;
struct CombineInfo;

/// Books the merges of common dragons that the client has made on the field, and counted already. What he can't pay is
/// cut.
void BookMerges(Account& account, const std::vector<CombineInfo>& merges);
