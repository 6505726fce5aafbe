/*
 * Builds an entry for each product row and tells which are on offer, judging by purchase counts, a
 * required product or the player's dragons. Contract_Data has to run before Apply, because it
 * clears the entries and with them the counts that Apply has set. IsOpen works from the present
 * counts at each call, so a new purchase shows in the next list.
 */
#include "client/data/player/goods/SubPlayerData_Shop.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "engine/values/StableSort.h"

STORE(SubPlayerData_Shop);

bool DataShopItem::IsOpen() const {
    // A limit of 0 means none; with a limit of 3, the third purchase closes the product.
    if (tableItem->max_buy_count != 0 && buyCount >= tableItem->max_buy_count) return false;
    // A required product decides alone, without the dragon check. It must be bought up to its own
    // limit, so one with a limit of 0 opens this at once.
    if (requiredShopItem) return requiredShopItem->buyCount >= requiredShopItem->tableItem->max_buy_count;
    return CheckOpenCondition();
}

bool DataShopItem::CheckOpenCondition() const {
    if (tableItem->feature_1 != eProductFeature::dragonid) return true;
    const auto* row = playerData->table->Get<SubTable_EvolutionSet>().Get_ItemByItemId(tableItem->feature_value_1);
    if (!row) return false;
    const DataEvolutionSet* line = playerData->Get<SubPlayerData_Character>().Get_DataEvolutionSet(row->evolutionSetId);
    if (!line || !line->isHave) return false;
    // With a required evolution of 3, a dragon line at 2 keeps the product closed and one at 3
    // opens it.
    return tableItem->feature_2 != eProductFeature::evolution || line->evolution >= tableItem->feature_value_2;
}

void SubPlayerData_Shop::Contract_Data() {
    dicDataShop.clear();
    for (const auto& row : playerData->table->Get<SubTable_Product>()) {
        DataShopItem& item = dicDataShop[row.id];
        item = {.productId = row.id, .tableItem = &row, .items = row.items, .playerData = playerData};
        item.items.insert(item.items.end(), row.items_mail.begin(), row.items_mail.end());
    }
    // A required product can come later in the table, so the links are made once the entries are
    // there.
    for (auto& [id, item] : dicDataShop) {
        if (const int64_t required = item.tableItem->required_product_id) item.requiredShopItem = GetItem(required);
    }
}

void SubPlayerData_Shop::Apply(const std::vector<PruchaseHistory>& history) {
    for (const PruchaseHistory& purchase : history) Apply(purchase);
}

void SubPlayerData_Shop::Apply(const PruchaseHistory& purchase) {
    // The history gives a total, not an increase, so applying the same record twice changes
    // nothing.
    if (DataShopItem* item = dicDataShop.Find(purchase.product_id)) item->buyCount = purchase.buyCnt;
}

std::vector<const DataShopItem*> SubPlayerData_Shop::GetItemList(eProductCategory category) const {
    std::vector<const DataShopItem*> offered;
    for (const auto& [id, item] : dicDataShop) {
        if (item.tableItem->category == category && item.IsOpen()) offered.push_back(&item);
    }
    // Products of equal priority keep the order of the dictionary. The pointers are good until
    // Contract_Data clears the entries.
    StableSort(offered, [](const DataShopItem* item) { return item->tableItem->ui_priority; });
    return offered;
}

bool SubPlayerData_Shop::HasFreeItem(eProductCategory category) const {
    for (const auto& [id, item] : dicDataShop) {
        if (item.tableItem->category == category && item.tableItem->priceType == "Free" && item.IsOpen()) return true;
    }
    return false;
}
