/*
 * Checks which products the shop offers, and in what order, as purchases and dragons change. Each
 * test writes its own product rows, feeds purchase counts to the shop through Apply or changes a
 * dragon's data directly, and reads the gem products back through Offered. Every step builds on
 * the state that the steps before it left.
 */
#include "client/data/player/goods/SubPlayerData_Shop.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;

namespace {

std::vector<int64_t> Offered(const TestPlayer& player) {
    std::vector<int64_t> ids;
    for (const auto* item : player.Get<SubPlayerData_Shop>().GetItemList(eProductCategory::gem))
        ids.push_back(item->productId);
    return ids;
}

}  // namespace

TEST(SubPlayerData_Shop, OffersByPriorityUntilSoldOut) {
    const TestPlayer player(
        {{"Product", Tsv("product_id category price_type max_buy_count ui_priority items items_mail; "
                         "9 gem iap 0 5 1;10 2;20; 8 gem Free 3 1 _ _; 7 gem iap 1 5 _ _; "
                         "6 gold Free 0 0 _ _")}});
    auto& shop = player.Get<SubPlayerData_Shop>();
    shop.Apply({{9, 100}, {8, 2}, {404, 1}});
    // The lowest ui_priority comes first; 9 and 7 share 5 and keep their order in the table. A
    // max_buy_count of 0 sets no limit, so 9 stays after 100 purchases, and the unknown 404 is
    // passed over.
    EXPECT_THAT(Offered(player), ElementsAre(8, 9, 7));
    EXPECT_TRUE(shop.HasFreeItem(eProductCategory::gem));
    EXPECT_THAT(shop.GetItem(9)->items, ElementsAre(FieldsAre(1, 10), FieldsAre(2, 20)));

    shop.Apply(PruchaseHistory{8, 3});
    // A list changes only the products it names: 8 stays sold out.
    shop.Apply(std::vector<PruchaseHistory>{{7, 0}});
    EXPECT_THAT(Offered(player), ElementsAre(9, 7));
    EXPECT_FALSE(shop.HasFreeItem(eProductCategory::gem));
}

TEST(SubPlayerData_Shop, AProductWaitsForTheOneBeforeOrElseForItsDragon) {
    const TestPlayer player(
        {{"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum; ember 10")},
         {"Product", Tsv("product_id category max_buy_count required_product_id feature_1 feature_value_1 feature_2 "
                         "feature_value_2; 1 gem 1 2 dragonid 404 _ 0; 2 gem 2 404 dragonid 10 _ 9; "
                         "3 gem 0 0 dragonid 10 evolution 3; 4 gem 0 0 dragonid 404 _ 0")}});
    DataEvolutionSet& ember = *player.Get<SubPlayerData_Character>().Get_DataEvolutionSet("ember");
    ember.evolution = 3;
    EXPECT_THAT(Offered(player), ElementsAre());
    ember.isHave = true;
    EXPECT_THAT(Offered(player), ElementsAre(2, 3));
    ember.evolution = 2;
    player.Get<SubPlayerData_Shop>().Apply(PruchaseHistory{2, 1});
    EXPECT_THAT(Offered(player), ElementsAre(2));
    player.Get<SubPlayerData_Shop>().Apply(PruchaseHistory{2, 2});
    // Product 2 is sold out at 2 of 2, which opens 1. The unknown dragon 404 does not hold 1 back,
    // because a required product that exists decides alone. Product 2 itself requires an unknown
    // product and so went by its dragon.
    EXPECT_THAT(Offered(player), ElementsAre(1));
}
