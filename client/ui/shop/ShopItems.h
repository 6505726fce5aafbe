#pragma once

#include "client/ui/framework/Screen.h"
#include "engine/values/DateTime.h"

class CompGUIAssetItem;
class CompGUIEvolutionSet;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUI_ItemGroup;
struct DataShopItem;
struct ItemInfo;

/// "02H 05M 09S", or "59M 07S:42" below an hour. Empty when nothing is left.
std::string CountDownText(TimeSpan left);

/// A product's name, limit and price. Its screen's template says what a purchase does: `itemPrototype -> OnBuyItem`.
class ShopItemBasic : public Component {
public:
    virtual void SetData(const DataShopItem* product);

    Event<int64_t /*productId*/> onClickBuyAction;

private:
    void BuyItem();

    Ref<Label> nameText, descText, termText, buyCntText;  // each may be left out
    Ref<Button> onBuyBtn;
    Ref<CompGUIStateGroup> costStateGroup;
    Ref<Label> costText;
    Ref<CompGUIAssetItem> costAssetItem;
    int64_t _productId = 0;

    FIELDS(ShopItemBasic, onClickBuyAction, nameText, descText, termText, buyCntText, onBuyBtn, costStateGroup,
           costText, costAssetItem);
    ACTIONS(ShopItemBasic, BuyItem);
};

/// Shows them on a shelf that says when it is sold out.
void FillShelf(const Ref<CompGUIScrollPooling>& shelf, std::vector<const DataShopItem*> wares);

/// With its picture, and the amount of its first reward.
class ShopItemNormal : public ShopItemBasic {
public:
    void SetData(const DataShopItem* product) override;

private:
    Ref<Image> prductRawImg;
    Ref<Label> countText, bonusText;
    Ref<GameObject> bonusObj;

    FIELDS(ShopItemNormal, prductRawImg, countText, bonusText, bonusObj);
};

/// With the dragon that it brings, as many cards as copies, and what comes with him.
class ShopItemDragon : public ShopItemBasic {
public:
    void SetData(const DataShopItem* product) override;

private:
    void ShowDragon(const ItemInfo& dragon);

    Ref<Image> prductRawImg;                 // of what brings none by itself, such as a ticket
    Ref<GameObject> threeRoot, sixteenRoot;  // few cards, or many small ones
    std::vector<Ref<CompGUIEvolutionSet>> threeGroups, sixTeenGroups;
    Ref<CompGUI_ItemGroup> itemGroup;
    Ref<Label> countText;

    FIELDS(ShopItemDragon, prductRawImg, threeRoot, sixteenRoot, threeGroups, sixTeenGroups, itemGroup, countText);
};

/// With all its rewards, and the time until it is withdrawn.
class ShopItemEventPackage : public ShopItemBasic {
public:
    void SetData(const DataShopItem* product) override;
    void SetResetTime(DateTime resetTime);

    void OnEnable() override;

private:
    void UpdateRemindTime();

    Ref<Image> bgimg;
    Ref<CompGUI_ItemGroup> itemGroup;
    Ref<Label> resetTimeText;
    DateTime _resetTime;

    FIELDS(ShopItemEventPackage, bgimg, itemGroup, resetTimeText);
};
