#pragma once

#include "client/ui/shop/CompGUIPop_LimitShop.h"
#include "client/ui/shop/OfferParts.h"

/// An offer in the shop of passing offers. It hides when it is sold out.
class LimitPackageGroup : public Component {
public:
    void SetData(const DataShopItem& product, const SpecialProduct& specialProduct, CompGUIPop_LimitShop::TabType type);

    void OnEnable() override { CountDown(); }

private:
    void OnClickBuyButton();
    void Callback_BuyItem_Success();
    void CountDown();

    OfferSheet offer;
    SpecialProduct _specialProduct;
    RoutineHandle _countDown;

    FIELDS(LimitPackageGroup, offer);
    ACTIONS(LimitPackageGroup, OnClickBuyButton);
};

/// One that sells a dragon's next great step. It hides after one purchase, whatever its limit.
class JumpingPackageGroup : public Component {
public:
    /// False for a dragon or a star that there isn't.
    bool SetData(const DataShopItem& product, const SpecialProduct& specialProduct, int32_t evolVal);

    void OnEnable() override { CountDown(); }

private:
    void OnClickBuyButton();
    void Callback_BuyItem_Success();
    void CountDown();

    JumpSheet jump;
    SpecialProduct _specialProduct;
    RoutineHandle _countDown;

    FIELDS(JumpingPackageGroup, jump);
    ACTIONS(JumpingPackageGroup, OnClickBuyButton);
};
