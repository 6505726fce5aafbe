#pragma once

#include <vector>

struct Account;
struct CombineInfo;

/// Books the merges of common dragons that the client has made on the field, and counted already. What he can't pay is
/// cut.
void BookMerges(Account& account, const std::vector<CombineInfo>& merges);

/// After merges the client has numbers of its own. Without these records in what it knows, it is told all of them
/// again, also those that new dragons have made equal to the old ones.
void ForgetCommonDragons(Account& known);
