#pragma once

#include "client/ui/shop/BuyPopups.h"

/// Sells a product for the arena's coins. It lies hidden in its screen.
class PopBuyWithPVPCoin : public BuyPanel {
public:
    void Show(const DataShopItem& product);

private:
    const SubTableItem_Product* Row() const;
    void Refresh();
    void OnClickBuy();
    void OnClickClose() { Object().SetActive(false); }

    Ref<Label> itemAmountText;
    int64_t _productId = 0;

    FIELDS(PopBuyWithPVPCoin, itemAmountText);
    ACTIONS(PopBuyWithPVPCoin, Refresh, OnClickBuy, OnClickClose);
};
