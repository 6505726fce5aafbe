#include "client/platform/publisher/local/StoreSheet.h"

#include "client/DOduradira/Text.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/widgets/Label.h"

class StoreSheet : public PublisherScreen {
public:
    void Offer(const SubTableItem_Product& product, std::string_view price) {
        std::vector<ItemInfo> items;
        for (const ProductRewardItem& one : product.items) items.push_back({one.assetId, one.ToItem().Worth()});
        const SubTableItem_Item* first = items.empty() ? nullptr : items.front().GetSubTableItem();
        nameText->text = Text(product.str_name, first ? first->Name() : "");  // some are named after their dragon
        aboutText->text = Text(product.str_desc);
        priceText->text = price;
        Fill(goods, items, [](CompGUI_ItemBasic& cell, const ItemInfo& item) { cell.Set(item, true); });
    }

private:
    Ref<Label> nameText, aboutText, priceText;
    std::vector<Ref<CompGUI_ItemBasic>> goods;

    FIELDS(StoreSheet, nameText, aboutText, priceText, goods);
};
COMPONENT(StoreSheet);

void ShowStoreSheet(const SubTableItem_Product& product, std::string_view price, PublisherScreen::Answer onAnswer) {
    PublisherScreen::Show<StoreSheet>(std::move(onAnswer))->Offer(product, price);
}
