#pragma once

#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/layout/LayoutRole.h"
#include "engine/values/OrderedMap.h"

class CompGUIScrollPooling;
class Image;
class Label;
struct SubTableItem_SummonShardShop;

/// One of its wares.
class SummonDragonShopItem : public Component, public HasLayoutRole {
public:
    void SetData(const SubTableItem_SummonShardShop& row, int32_t currCnt, Callback<> buyComplete);

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    void ShowCount();
    Routine OnClick();

    Ref<Image> iconImg, dragonIconImg, price;
    Ref<Label> nameText, currCntText, costText;
    Ref<GameObject> buyCompletedObj;
    int32_t _currCnt = 0, _maxCnt = 0, _cost = 0, _itemId = 0;
    Callback<> _callBackBuyComplete;

    FIELDS(SummonDragonShopItem, iconImg, dragonIconImg, nameText, currCntText, price, costText, buyCompletedObj);
    ACTIONS(SummonDragonShopItem, OnClick);
};

/// What summon shards buy, so many times a week. It lies in the summoning circle.
class PopSummonDragonShop : public Component {
public:
    /// What he has bought by the numbers of the items, and those that he has bought once. The time is Unix
    /// milliseconds.
    void Show(const OrderedMap<std::string, int32_t>& fragmentBuyCnt, int64_t nextResetTime,
              const std::vector<int32_t>& buyFragmentDragons);

private:
    void SetLabel(int64_t remainMs);
    void BuyComplete();

    Ref<Label> reaminTimeText, currFragmentCnt;
    Ref<CompGUIScrollPooling> contentScroll;
    OrderedMap<int32_t, int32_t> _bought;  // this week, by item

    FIELDS(PopSummonDragonShop, reaminTimeText, currFragmentCnt, contentScroll);
};
