#pragma once

#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/shop/OfferParts.h"

/// Offers a dragon's next great step as soon as the server does.
class PopJumpingPackage : public CompGUIPop {
public:
    /// `callback` runs after a purchase.
    void Show(const DataShopItem& product, int64_t productId, int32_t buyCount, TimeSpan refreshTime, int32_t evolVal,
              Callback<> callback);

    void Close() override;

private:
    void OnClickBuyButton();
    void Callback_BuyItem_Success();

    JumpSheet jump;
    int64_t _productId = 0;
    Callback<> _callback;
    RoutineHandle _countDown;

    FIELDS(PopJumpingPackage, jump);
    ACTIONS(PopJumpingPackage, OnClickBuyButton);
};
