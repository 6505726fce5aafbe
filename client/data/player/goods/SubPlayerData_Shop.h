#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/tables/goods/SubTable_Product.h"

/// A product, and how often the player has bought it.
struct DataShopItem {
    /// Not when it is sold out. One that follows another waits only for that to be sold out, any other for its dragon.
    bool IsOpen() const;
    /// He owns the dragon that it asks for, if any, with enough stars.
    bool CheckOpenCondition() const;

    int64_t productId = 0;
    int32_t buyCount = 0;  // only the server counts and resets it
    const SubTableItem_Product* tableItem = nullptr;
    const DataShopItem* requiredShopItem = nullptr;
    std::vector<ProductRewardItem> items;  // those given at once, then those sent by mail
    const PlayerData* playerData = nullptr;
    FIELDS(DataShopItem, productId, buyCount, items);
};

struct DataShopItemGroup {};

/// One purchase in the platform's store.
struct DataPurchaseInfo {
    std::string shopItemId, transactionId;
    DateTime purchaseUtcTime, expireUtcTime;
    bool isRefund = false;
    std::vector<std::string> inboxUid_List;
    FIELDS(DataPurchaseInfo, shopItemId, transactionId, purchaseUtcTime, expireUtcTime, isRefund, inboxUid_List);
};

/// A record for each product.
class SubPlayerData_Shop : public SubPlayerData {
public:
    /// All counts start at 0.
    void Contract_Data() override;

    // Products that are not named keep their counts, and unknown ones are passed over.
    void Apply(const std::vector<PruchaseHistory>& history);
    void Apply(const PruchaseHistory& purchase);

    const DataShopItem* GetItem(int64_t productId) const { return dicDataShop.Find(productId); }
    /// Those on offer, by rising `ui_priority`.
    std::vector<const DataShopItem*> GetItemList(eProductCategory category) const;
    bool HasFreeItem(eProductCategory category) const;

    Event<> OnOffersChanged;  // those that PlayerData has: the server has made others, or one is bought

private:
    OrderedMap<int64_t, DataShopItem> dicDataShop;

    FIELDS(SubPlayerData_Shop, dicDataShop);
};
