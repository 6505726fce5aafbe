#pragma once

#include "localserver/realm/Account.h"

/// Of each product that he has ever bought, how often in its present term.
std::vector<PruchaseHistory> PurchaseHistory(const Account& account);
