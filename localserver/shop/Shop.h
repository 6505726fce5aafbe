#pragma once

#include "localserver/realm/Account.h"

struct SubTableItem_Product;

/// Of each product that he has ever bought, how often in its present term.
std::vector<PruchaseHistory> PurchaseHistory(const Account& account);
int32_t BoughtInTerm(const Account& account, int64_t productId);

/// In the platform's store, where no server takes the price.
bool IsForMoney(const SubTableItem_Product& product);
/// Of any other product. False, and nothing is taken, when he has too little.
[[nodiscard]] bool PayFor(Account& account, const SubTableItem_Product& product, int32_t count);
/// Answers what he holds now. The rest waits in his mailbox: what the product sends there, and what only that can give.
std::vector<ItemInfo> HandOver(Account& account, const SubTableItem_Product& product, int32_t count);
bool NeedsMailbox(const Account& account, const ItemInfo& item);
