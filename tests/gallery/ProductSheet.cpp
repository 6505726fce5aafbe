#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/ui/views/ISet.h"

namespace {

/// Products that are free, paid for in each way, limited and sold out; and what could be given for a summon.
class ProductSheet : public Component {
public:
    void OnStart() override {
        // No store sells anything here.
        JOrlixIAP::Instance()->iapV4ProductList = {{.marketPid = "embernest.gem.1012", .displayPrice = "9.99 €"}};
        auto& shop = ChangePlayerData().Get<SubPlayerData_Shop>();
        shop.Apply({.product_id = 1030, .buyCnt = 1});
        shop.Apply({.product_id = 1031, .buyCnt = 1});
        constexpr std::array kShown{1001, 1012, 1022, 1030, 1031};
        for (size_t i = 0; i < product.size(); ++i) Bind<const DataShopItem*>(*product[i], shop.GetItem(kShown.at(i)));
        Bind<const SubTableItem_Attribute*>(*material, &Tables().Get<SubTable_Attribute>().Rows()[1]);
    }

private:
    std::vector<Ref<GameObject>> product;
    Ref<GameObject> material;

    FIELDS(ProductSheet, product, material);
};
COMPONENT(ProductSheet);

}  // namespace
