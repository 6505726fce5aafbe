#pragma once

#include "client/ui/framework/CompGUIPop.h"

/// Wares that are on sale for a while.
class CompGUIPop_LimitShop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::TimeLimmitShop;

    /// Those of the summon festival.
    void OnFestival();
    void OnWeekly();

    FIELDS(CompGUIPop_LimitShop);
};
