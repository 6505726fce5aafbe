/*
 * Loads small asset and shop tables from inline text and checks how their rows are joined, looked
 * up and reported. In the Tsv texts blanks part the cells, a semicolon with a blank after it ends
 * a line, and an underscore leaves a cell empty. LoadTables turns them into a finished Table, from
 * which the tests fetch sub-tables by type. Where messages matter, a HeardLog must exist before
 * the step that writes them, be it the load or Check.
 */
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_ChargeCost.h"
#include "client/data/tables/goods/SubTable_DailyPay.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_RelayShop.h"
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(AssetTables, TheIndexPrefersEnergiesAndItemsLeadToTheirOwnKindOfRow) {
    // "Both" stands in two tables, and the energy has to win. The number of "wide" is 2^32 + 3, so
    // cut to 32 bits it would pass for 3 and item 3 would find it ahead of "ember".
    const auto table = LoadTables({{"AssetMoney", Tsv("AssetId ItemId ListView; Gold 1 1; Both 2 0")},
                                   {"AssetEnergy", Tsv("AssetId ItemId; Both 2")},
                                   {"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum; wide 4294967299; ember 3")},
                                   {"Item", Tsv("Id Type; 1 0; 2 1; 3 2; 4 7")}});
    EXPECT_EQ(table->Get_AssetSubTableItem("Both")->AssetType(), AssetKind::Energy);
    const AssetSubTableItem* gold = table->Get_AssetSubTableItem("Gold");
    EXPECT_EQ(gold->isViewItem, 1);
    EXPECT_EQ(gold->UnitStrFormat(), "{0}");

    const auto& items = table->Get<SubTable_Item>();
    EXPECT_EQ(items.GetTableItem<AssetSubTableItem>(1), gold);
    // The type asked for must fit the row: item 1 is of type 0 and leads to an asset, so asking
    // for an energy gives null.
    EXPECT_EQ(items.GetTableItem<SubTableItem_AssetEnergy>(1), nullptr);
    EXPECT_EQ(items.GetTableItem<SubTableItem_AssetEnergy>(2)->assetId, "Both");
    EXPECT_EQ(items.GetTableItem<SubTableItem_EvolutionSet>(3)->evolutionSetId, "ember");
    // Null has two causes here: item 4 has type 7, which leads to no table, and item 5 does not
    // exist.
    EXPECT_EQ(items.GetTableItem<AssetSubTableItem>(4), nullptr);
    EXPECT_EQ(items.GetTableItem<AssetSubTableItem>(5), nullptr);
}

TEST(AssetTables, TheCheckNamesWhatIsMissingAndWhatSharesANumber) {
    const auto table =
        LoadTables({{"AssetMoney", Tsv("AssetId AssetNum StrId_Name ColonyAssetId; Gem 7 Str_Lost Free")},
                    {"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum; ember 7")}});
    // Made after the load, so that it hears just what Check says: a name without a string, a
    // colony asset that does not exist, and "ember" sharing number 7 with "Gem".
    HeardLog log;
    table->Check();
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Str_Lost"), HasSubstr("Free"), HasSubstr("ember")));
}

TEST(ShopTables, LaterChargesCostAsTheLast) {
    const auto table =
        LoadTables({{"ChargeCost", Tsv("Id CostAssetId CostAssetCount; A Gold 10; B Gold 1; A Gem 20")}});
    const auto& cost = *table->Get<SubTable_ChargeCost>().Get_Item("A");
    EXPECT_EQ(cost.Get_CostAssetCount(0), 10);
    // An index past the end takes the last cost, and the -1 below takes the first.
    EXPECT_EQ(cost.Get_CostAssetCount(9), 20);
    EXPECT_EQ(cost.Get_CostAssetId(1), "Gem");
    EXPECT_EQ(cost.Get_CostAssetId(-1), "Gold");
}

TEST(ShopTables, ProductsListTheirRewardsAndAreFoundByCategory) {
    const auto table = LoadTables(
        {{"Product", Tsv("product_id category idx items; 1 gem 0 1001;500,1002,x;3; 2 gem 5 _; 3 Gem 5 _")}});
    const auto& products = table->Get<SubTable_Product>();
    EXPECT_THAT(products.Get_Item(1)->items, ElementsAre(FieldsAre(1001, 500), FieldsAre(0, 0), FieldsAre(0, 3)));
    EXPECT_THAT(products.Get_Item(2)->items, IsEmpty());
    // An index with no product falls back to the first of the category: 9 gives product 1. A
    // category without products gives null.
    EXPECT_EQ(products.Get_ItemByCategory(eProductCategory::gem, 5)->id, 2);
    EXPECT_EQ(products.Get_ItemByCategory(eProductCategory::gem, 9)->id, 1);
    EXPECT_EQ(products.Get_ItemByCategory(eProductCategory::gold, 0), nullptr);
    // Two, not three: "Gem" with a capital is not read as gem.
    EXPECT_EQ(products.Get_ItemList(eProductCategory::gem).size(), 2);
}

TEST(ShopTables, AProductInTwoRelaysBelongsToTheEarlierGroup) {
    // The clash is told during the load, so the log must be listening before it.
    HeardLog log;
    const auto table = LoadTables({{"RelayShop", Tsv("Id Group ProductId; 1 1 6; 2 2 7; 3 1 7")}});
    // Product 7 is in row 2 of group 2 and row 3 of group 1. The smaller group wins over the
    // earlier row, and group 2 still keeps its row.
    EXPECT_EQ(table->Get<SubTable_RelayShop>().Get_ItemByProductId(7)->id, 3);
    EXPECT_EQ(table->Get<SubTable_RelayShop>().Get_Item(2).size(), 1);
    EXPECT_THAT(log.Take(), ElementsAre("have same product id : 7"));
}

TEST(ShopTables, EmptySlotsAreLeftOut) {
    const auto table = LoadTables(
        {{"RelayShopGroup", Tsv("Id RewardValue_01 RewardId_10 RewardValue_10; 1 4 500 3")},
         {"DailyPay", Tsv("Id PayAssetId0 PayAssetCount1 PayAssetId2 PayAssetMethod2; D Gem 5 Gold SendInbox")}});
    // A slot counts by its id: RewardValue_01 is 4 without an id and falls out. In the same way
    // the payment with just a count of 5 is left out below, and the two kept ones have count 0.
    EXPECT_THAT(table->Get<SubTable_RelayShopGroup>().Get_Item(1)->rewards, ElementsAre(ItemInfo{500, 3}));
    EXPECT_THAT(table->Get<SubTable_DailyPay>().Get_Item("D")->payments,
                ElementsAre(FieldsAre("Gem", 0, DailyPayPaymentMethodType::ImmediatelyPay),
                            FieldsAre("Gold", 0, DailyPayPaymentMethodType::SendInbox)));
}

TEST(ShopTables, TheOlderShopItemsGatherTheirPaymentsFromAllTheirLines) {
    TextsLoader loader(
        {{"ShopItem",
          Tsv("ShopItemId Cash SellAssetId DailyPayDayCount; A 0 _ 0; B 900 Gem 0; B 0 _ 30; B 0 Gold 0")}});
    // LoadAll leaves this table empty even though its text is there, so the test makes the
    // sub-table itself and names its file.
    EXPECT_TRUE(Table::LoadAll(loader)->Get<SubTable_ShopItem>().empty());

    const auto items = TableClass::Of<SubTable_ShopItem>().Make();
    constexpr std::string_view kFiles[] = {"ShopItem"};
    items->LoadFiles(loader, kFiles);
    // The cast holds because Of<SubTable_ShopItem> made the object. The item belongs to items,
    // which must outlive the reference.
    const auto& item = *static_cast<SubTable_ShopItem&>(*items).Get_Item("B");
    // Counts items, not lines: A is 0 and B, with three lines, is 1. Its cash and first asset come
    // from its first line; Gem and Gold make two payments, and the line with 30 days makes the
    // daily one.
    EXPECT_EQ(item.index, 1);
    EXPECT_TRUE(item.UseCash());
    EXPECT_EQ(item.sellAssetId, "Gem");
    EXPECT_EQ(item.payInfoList.size(), 2);
    EXPECT_EQ(item.dailyPayInfo_List.size(), 1);
}

}  // namespace
