#pragma once

#include "client/data/tables/goods/SubTable_Product.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/states/GUIState.h"
#include "engine/values/DateTime.h"

class CompGUIScrollPooling;
class Label;

/// Packages that are on sale for a while. Newcomers and those who come back have popups of their own.
class CompGUIPopEventPackage : public CompGUIPop {
public:
    /// `data` is the name or the number of that of the products; another text stands for the event shop's.
    static eProductCategory CategoryOf(std::string_view data);
    void Init(std::string_view data, DateTime withdrawn);
    void BeginDay() override { Refresh(); }
    void ShowIncome() override { Refresh(); }

private:
    void Refresh();
    void ShowRemindTime();
    void OnClickBuyItem(int64_t productId);

    Ref<CompGUIScrollPooling> shopItemGroup;
    Ref<GameObject> emptyObj, notEmptyObj;
    GUIState moneyLook;         // of a market where no coins are taken
    Ref<Label> remindTimeText;  // until there are others
    eProductCategory category = eProductCategory::eventshop;
    DateTime resetTime;

    FIELDS(CompGUIPopEventPackage, shopItemGroup, emptyObj, notEmptyObj, moneyLook, remindTimeText);
    ACTIONS(CompGUIPopEventPackage, OnClickBuyItem);
};
