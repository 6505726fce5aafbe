#pragma once

#include <vector>

struct Account;
struct CombineInfo;

/// Books the merges of common dragons that the client has made on the field, and counted already. What he can't pay is
/// cut.
void BookMerges(Account& account, const std::vector<CombineInfo>& merges);

/// After merges the client has numbers of its own. So it counts as knowing none of them, and is told all again, also
/// where new dragons have brought a number back to the old one.
void ForgetCommonDragons(Account& known);
