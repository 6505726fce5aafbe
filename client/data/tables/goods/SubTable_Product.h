#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/Table.h"

class AssetCountable;

enum class eProductCategory {
    none,
    key,
    gem,
    gold,
    dragon,
    lunarcoinshop,
    cherrycoinshop,
    dragonpass,
    relayA,
    surprise,
    festival_pack,
    continue_key,
    package,
    ornamentshop,
    PVPCoin,
    eventpass0,
    eventpass1,
    timelimitpackage,
    eventshop,
    eventcoin,
    newuser,
    returnuser,
    treasureshardshop
};
NAMES(eProductCategory, none, key, gem, gold, dragon, lunarcoinshop, cherrycoinshop, dragonpass, relayA, surprise,
      festival_pack, continue_key, package, ornamentshop, PVPCoin, eventpass0, eventpass1, timelimitpackage, eventshop,
      eventcoin, newuser, returnuser, treasureshardshop);

enum class eProductFeature { none, no_key, limit_time, reopen_time, dragonid, evolution };
NAMES(eProductFeature, none, no_key, limit_time, reopen_time, dragonid, evolution);

struct ProductRewardItem {
    int32_t assetId = 0;  // an item number
    int32_t value = 0;
    ItemInfo ToItem() const { return {assetId, value}; }
    FIELDS(ProductRewardItem, assetId, value);
};

/// Something that a shop sells.
struct SubTableItem_Product {
    int64_t id = 0;
    std::string_view manage_name;  // for the operators only
    std::string_view str_name, str_desc;
    std::string_view bonus_mark;
    int32_t bonus_count = 0;
    std::vector<ProductRewardItem> items, items_mail;
    std::string_view marketpId;  // what the platform's store calls it
    int32_t price = 0;
    eProductCategory category = eProductCategory::none;
    std::string_view priceType;  // an asset id, or "iap" for real money
    int32_t categoryId = 0, priceTypeId = 0;
    int32_t idx = 0;            // its group within the category
    DateTime dateMin, dateMax;  // of the sale; the minimum for none
    std::string_view max_buy_term;
    int32_t max_buy_count = 0;        // in each term
    int64_t required_product_id = 0;  // must be bought first
    bool buy_bundle = false;
    std::string_view bg_image, res_icon, res_ui, res_ui_buy;
    int32_t ui_priority = 0;
    std::string_view openCondition;
    int32_t openConditionValue = 0;
    eProductFeature feature_1 = {}, feature_2 = {}, feature_3 = {}, feature_4 = {};
    int32_t feature_value_1 = 0, feature_value_2 = 0, feature_value_3 = 0, feature_value_4 = 0;

    /// Some are named after the dragon that they bring.
    std::string Name() const;
    /// The price as an amount that nobody owns. Null when it is not paid in an asset, and before the login.
    std::shared_ptr<AssetCountable> GetCostAsset() const;
    FIELDS(SubTableItem_Product, id, manage_name, str_name, str_desc, bonus_mark, bonus_count, items, items_mail,
           marketpId, price, category, priceType, categoryId, priceTypeId, idx, dateMin, dateMax, max_buy_term,
           max_buy_count, required_product_id, buy_bundle, bg_image, res_icon, res_ui, res_ui_buy, ui_priority,
           openCondition, openConditionValue, feature_1, feature_2, feature_3, feature_4, feature_value_1,
           feature_value_2, feature_value_3, feature_value_4);
};

class SubTable_Product : public KeyedTable<&SubTableItem_Product::id> {
public:
    using eCategory = eProductCategory;
    using eFeature = eProductFeature;

    /// The first of this category, or null.
    const Row* Get_ItemByCategory(eCategory category) const { return Find(&Row::category, category); }
    /// The first of this group in it, else as above.
    const Row* Get_ItemByCategory(eCategory category, int32_t group) const;
    std::vector<const Row*> Get_ItemList(eCategory category) const { return FindAll(&Row::category, category); }
};
