/*
 * Fills the store's sheet with a product and leaves the player's answer to PublisherScreen. Show
 * builds the sheet and takes the callback, then Offer sets the texts and hands each slot its good.
 */
#include "client/platform/publisher/local/StoreSheet.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

class StoreGood : public Component {
public:
    void Show(const ProductRewardItem& good) {
        const SubTableItem_Item* item = good.ToItem().GetSubTableItem();
        // A slot without an item is hidden whole, and its picture and count are left as they were.
        Object().SetActive(item);
        if (!item) return;
        icon->picture = ResourceManager::Get_Sprite(item->icon);
        countText->text = TimesText(good.ToItem().Worth(), "N0");
    }

private:
    Ref<Image> icon;
    Ref<Label> countText;

    FIELDS(StoreGood, icon, countText);
};
COMPONENT(StoreGood);

class StoreSheet : public PublisherScreen {
public:
    void Offer(const SubTableItem_Product& product, std::string_view price) {
        nameText->text = product.Name();
        aboutText->text = Text(product.str_desc);
        priceText->text = price;
        // Goes through the slots of the sheet, not the goods of the product. With four slots and
        // two goods, the last two slots get an empty good, so that they don't keep what the
        // template shows in them.
        for (size_t i = 0; i < goods.size(); ++i)
            goods[i]->Show(i < product.items.size() ? product.items[i] : ProductRewardItem());
    }

private:
    Ref<Label> nameText, aboutText, priceText;
    std::vector<Ref<StoreGood>> goods;

    FIELDS(StoreSheet, nameText, aboutText, priceText, goods);
};
COMPONENT(StoreSheet);

void ShowStoreSheet(const SubTableItem_Product& product, std::string_view price, PublisherScreen::Answer onAnswer) {
    PublisherScreen::Show<StoreSheet>(std::move(onAnswer))->Offer(product, price);
}
