/*
 * Reads the products of the shops, and answers what a product is called, what it costs and which
 * one stands for a group. Cells with rewards are split into items by ParseRewards, and the first
 * of these items lends its name to that of the product.
 */
#include "client/data/tables/goods/SubTable_Product.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/goods/SubTable_Item.h"

/// "1001;500,1002;3". An entry without an amount is no item, but keeps its place.
static std::vector<ProductRewardItem> ParseRewards(std::string_view cell) {
    std::vector<ProductRewardItem> rewards;
    for (const std::string_view entry : SplitCell(cell, ',')) {
        // Added before its parts are checked: in "1001;500,1002,1003;3" the middle entry stays at
        // 0 and 0, and the third keeps index 2.
        ProductRewardItem& reward = rewards.emplace_back();
        const auto parts = SplitCell(entry, ';');
        if (parts.size() >= 2) reward = {ParseInt(parts[0]), ParseInt(parts[1])};
    }
    return rewards;
}

// Both columns of items have the name of their field and are listed for their parser, which must
// be declared above.
TABLE(SubTable_Product, .columns = {{"product_id", "id"},
                                    {"StrId_Name", "str_name"},
                                    {"StrId_Desc", "str_desc"},
                                    {"items", "items", As<ParseRewards>},
                                    {"items_mail", "items_mail", As<ParseRewards>},
                                    {"market_pid", "marketpId"},
                                    {"price_type", "priceType"},
                                    {"category_id", "categoryId"},
                                    {"price_type_id", "priceTypeId"},
                                    {"date_min", "dateMin", As<ParseTimeStamp>},
                                    {"date_max", "dateMax", As<ParseTimeStamp>},
                                    {"open_condition", "openCondition"},
                                    {"open_condition_value", "openConditionValue"}});

std::string SubTableItem_Product::Name() const {
    // A product without items, or whose first item is unknown, passes an empty name to its text.
    const SubTableItem_Item* first = items.empty() ? nullptr : items[0].ToItem().GetSubTableItem();
    return Text(str_name, first ? first->Name() : "");
}

std::shared_ptr<AssetCountable> SubTableItem_Product::GetCostAsset() const {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    // Create_Asset takes the player by reference, so the pointer has to be tested first.
    return player ? AssetCountable::Create_Asset(priceType, price, *player) : nullptr;
}

const SubTableItem_Product* SubTable_Product::Get_ItemByCategory(eCategory category, int32_t group) const {
    const Row* inGroup = FindIf([&](const Row& row) { return row.category == category && row.idx == group; });
    // If group 3 has no row, the first product of the category is returned, so the result can
    // belong to another group. It is null only when the category has no row at all.
    return inGroup ? inGroup : Get_ItemByCategory(category);
}
