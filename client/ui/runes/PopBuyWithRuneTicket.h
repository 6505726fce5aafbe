#pragma once

#include "client/ui/shop/BuyPopups.h"

class CompGUIPopRuneSummon;

/// How many runes to summon at once. It lies hidden in the rune window.
class PopBuyWithRuneTicket : public BuyPanel {
public:
    /// The least is chosen first. The most is never below it.
    void Show(Ref<CompGUIPopRuneSummon> parentSummon, std::string_view assetId, int32_t min, int32_t max);

private:
    void Refresh();
    void OnClickBuy();
    void OnClickClose() { Object().SetActive(false); }
    Routine CR_Summon(int64_t itemId, int32_t count);

    Ref<Label> limitCurrText;
    Ref<Image> itemImg;  // of what pays
    Ref<CompGUIPopRuneSummon> _parentSummon;
    std::string _assetId;
    int32_t _costPerSummon = 0, _maxAmount = 0;

    FIELDS(PopBuyWithRuneTicket, limitCurrText, itemImg);
    ACTIONS(PopBuyWithRuneTicket, Refresh, OnClickBuy, OnClickClose);
};
