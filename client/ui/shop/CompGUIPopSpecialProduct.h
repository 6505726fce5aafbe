#pragma once

#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/shop/OfferParts.h"

/// Puts one offer before the player at the moment when it matters: when gems or spins have run out, or when the menu
/// has one to announce.
class CompGUIPopSpecialProduct : public CompGUIPop {
public:
    /// Who opens it; 3 and 4 have the look of weekly offers.
    enum class Kind { NoGem = 1, NoKey, Weekly, Rune };

    /// `callback` runs after a purchase.
    void Show(const DataShopItem& data, int64_t productId, int32_t buyCount, int32_t maxCnt, TimeSpan refreshTime,
              int32_t type, Callback<> callback);

    void Close() override { OnClickClose(); }

    // The weekly reset, which is on Sunday at midnight in Seoul. No screen starts its countdown.

    void StartRestTimeCountdown();
    void StopRestTimeCountdown() { _restTime.Stop(); }
    static TimeSpan GetTimeUntilNextWeeklyReset();
    static DateTime GetNextWeeklyResetLocal(DateTime localNow);

private:
    bool IsWeekly() const { return _type == Kind::Weekly || _type == Kind::Rune; }
    void ShowCounts(const DataShopItem& data, int32_t buyCount) const;
    void OnClickBuyButton();
    void Callback_BuyItem_Success();
    void OnClickClose();
    void UpdateRestTimeLabel(TimeSpan remain) const;

    OfferSheet offer;
    int64_t _productId = 0;
    Kind _type = Kind::NoGem;
    Callback<> _callback;
    RoutineHandle _countDown, _restTime;

    FIELDS(CompGUIPopSpecialProduct, offer);
    ACTIONS(CompGUIPopSpecialProduct, OnClickBuyButton);
};
