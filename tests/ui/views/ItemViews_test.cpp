/*
 * Checks what item, price, stock and reward views write for given amounts. Some views are handed
 * an item or a number directly, others are bound to an asset, which is either a price made for the
 * test or the player's own holding. Tests change the holding through its Apply methods and then
 * read the texts and looks, so those with a listener in the template also prove that the view
 * follows without a new binding. Tables of cases sit on the borders where a text or look changes.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "client/reserve/views/CompGUIDevideAssetGem.h"
#include "client/ui/framework/widgets/CompGUIToolTipItem.h"
#include "client/ui/views/CompGUIView.h"
#include "client/ui/views/CompGUI_Item.h"
#include "client/ui/views/PopAlarm.h"
#include "client/ui/views/PopAssetList.h"
#include "client/ui/views/SymbolEventItem.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

constexpr int32_t kGold = AssetItemId::Gold, kRune = 90000, kDragon = 39001, kTreasure = 80000;

struct ItemViews : ScreenTest {
    // The player's real record, open to change. The result of Find is dereferenced at once, so the
    // id must be one that the player's data knows.
    static AssetCountable& Own(std::string_view assetId) {
        return *ChangePlayerData().Get<SubPlayerData_Asset>().Find(assetId);
    }
    // A separate asset with a count of its own; changing what the player owns does not alter it.
    static SharedAsset Price(std::string_view assetId, int64_t count) {
        return AssetCountable::Create_Asset(assetId, count, MyPlayerData());
    }
    // Wraps the player's own record, so a view bound to it shows later changes of the holding.
    static SharedAsset Held(std::string_view assetId) { return MyPlayerData().Keep(&Own(assetId)); }
    // A dash stands for a hidden text, which keeps it apart from one that is shown but empty.
    std::string TextIfShown(std::string_view path) { return IsShown(path) ? TextOf(path) : "-"; }
};

// Gold and the rune write on the icon, the dragon and the treasure on the art, and the other text
// stays hidden. Short numbers are cut, not rounded: 82,499 becomes 82.4K. The art ignores the
// short form and drops the comma after an X. A count of 0 hides both texts, and 5,000,000,000
// proves that counts go beyond 32 bits.
TEST_F(ItemViews, AnItemShowsItsCountOnTheLookOfItsKind) {
    const struct {
        ItemInfo item;
        CompGUI_Item::GUIFormat format;
        std::string_view onIcon, onArt;
    } kCases[] = {
        {{kGold, 2500}, {.showX = true}, "X2,500", "-"},
        {{kDragon, 2500}, {.showX = true}, "-", "X2500"},
        {{kGold, 82'499}, {true, true}, "X82.4K", "-"},
        {{kTreasure, 82'499}, {.simpleCount = true}, "-", "82,499"},
        {{kDragon, 0}, {}, "-", "-"},
        {{kGold, 0}, {}, "-", "-"},
        {{kRune, 5'000'000'000}, {}, "5,000,000,000", "-"},
        {{123, 4}, {}, "5,000,000,000", "-"},
    };
    // One view serves all the cases, and the order matters: item 123 leaves the view as it was, so
    // its row repeats what the rune before it wrote.
    const auto view = Build<CompGUI_Item>();
    for (const auto& [item, format, onIcon, onArt] : kCases) {
        view->Set(item, format);
        EXPECT_EQ(TextIfShown("countText"), onIcon) << item.itemId;
        EXPECT_EQ(TextIfShown("dragonCountText"), onArt) << item.itemId;
    }
    // Still the rune's picture, as the item after it changed nothing.
    EXPECT_EQ(ShownAt("iconImg")->GetComponent<Image>()->picture, "rune/neutral_0");
    view->Set({kDragon, 1});
    EXPECT_EQ(ShownAt("iconRawImg")->GetComponent<RawImage>()->ShownName(), "face/dragon-tree-hatchling");
    EXPECT_EQ(view->GetComponent<CompGUIToolTipItem>()->itemId, kDragon);
}

TEST_F(ItemViews, AGroupBindsAsManyElementsAsItHasItems) {
    const auto group = Build<CompGUI_ItemGroup>();
    // A refresh before anything was set has to get through.
    group->Refresh();
    group->Set({{kGold, 1}, {kGold, 2}, {kGold, 3}});
    EXPECT_EQ(TextOf("template[2]/iconLook/countText"), "3");
    // A single item goes through the same group and takes the place of the three.
    group->Set(ItemInfo{kGold, 9});
    EXPECT_EQ(TextOf("countText"), "9");
}

TEST_F(ItemViews, ABasicItemHasItsName) {
    // Millions keep two decimals in the short form, where thousands keep one.
    Build<CompGUI_ItemBasic>("\n  useSimpleNum = true")->Set({kGold, 1'500'000}, true);
    EXPECT_EQ(TextOf("nameText") + " " + TextOf("countText"), "Gold X1.50M");
}

TEST_F(ItemViews, GemsArePaidFromTheFreeOnesFirst) {
    Own(AssetId::Asset_GemFree).Apply_Set(100);
    Own(AssetId::Asset_GemCash).Apply_Set(50);
    const auto view = Build<CompGUIDevideAssetGem>();
    // Each text tells what would be left after paying. With 100 free and 50 paid gems, a price of
    // 130 uses up the free ones and takes 30 paid, which leaves 20. At 151 one gem is missing and
    // a message replaces the number.
    const std::pair<int, std::string_view> kCases[] = {
        {80, "20 50"}, {130, "0 20"}, {150, "0 0"}, {151, "0 Not enough gems"}};
    for (const auto& [price, left] : kCases) {
        view->Set(price);
        EXPECT_EQ(TextOf("freeNeedCountText") + " " + TextOf("paidNeedCountText"), left);
    }
    // What the player has is shown untouched by the price.
    EXPECT_EQ(TextOf("freeHaveCountText") + " " + TextOf("paidHaveCountText"), "100 50");
}

TEST_F(ItemViews, ASymbolStepIsReceivedOnceItIsPassedOrIsTheLast) {
    const auto view = Build<SymbolEventItem>();
    // A step is ticked once the current one lies beyond it. Step 10 is ticked already while it is
    // current, being the last; step 9 in the same position is not.
    const std::tuple<int, int, bool> kCases[] = {{3, 4, true}, {4, 4, false}, {9, 9, false}, {10, 10, true}};
    for (const auto& [step, current, isReceived] : kCases) {
        view->SetData({.step = step, .needPoint = 1200, .itemId = kRune, .rewardCount = 3}, current);
        EXPECT_EQ(IsShown("tick"), isReceived) << step;
    }
    EXPECT_EQ(TextOf("goalCntText") + " " + TextOf("rewardCntText"), "1,200 3");

    // For gold the count multiplies the player's income. Income above 1 is asserted so that the
    // product cannot be mistaken for the plain 600.
    view->SetData({.itemId = kGold, .rewardCount = 600}, 1);
    const float income = MyPlayerData().Get<SubPlayerData_GameInfo>().GetGPS();
    ASSERT_GT(income, 1);
    EXPECT_EQ(TextOf("rewardCntText"), FormatValue(income * 600, "N0"));
}

TEST_F(ItemViews, TheBagListsTheViewableAssetsWithTheirToolTips) {
    const auto bag = Build<PopAssetList>();
    bag->Show();
    const auto tips = bag->Object().GetComponentsInChildren<CompGUIToolTipItem>();
    const auto assets = MyPlayerData().Get<SubPlayerData_Asset>().GetViewAssetList();
    ASSERT_EQ(tips.size(), assets.size());
    // Compares place by place, so the order of the bag is checked as well.
    for (size_t i = 0; i < tips.size(); ++i) EXPECT_EQ(tips[i]->itemId, assets[i]->SubTableItem().itemId);
}

TEST_F(ItemViews, ADailyPayIsNamedWithItsAmount) {
    DailyPayInfo info;
    info.table = &Tables();
    info.assetId = AssetId::Asset_Gem;
    info.assetCount = 30;
    // This string has a place for a number, so the result shows that the amount is written into
    // the name.
    info.strId_Name = StringId::Str_Word_LevelShort;
    DataDailyPay pay;
    pay.Contract_PlayerData(MyPlayerData());
    pay.Contract_DailyPayInfo(info);
    // Bound by address, so pay has to live until the text is read.
    Bind<const DataDailyPay*>(*BuildObject("CompGUIViewDailyPayName"), &pay);
    EXPECT_EQ(TextOf("nameText"), "Lv. 30");
}

TEST_F(ItemViews, AnAlarmRunsItsCallbackOnlyWhenConfirmed) {
    int confirmed = 0;
    for (const char* button : {"closeButton", "confirmButton"}) {
        // The callback holds a reference to the local counter. Both rounds end with the alarm
        // closed before the next begins, and the sum of 1 proves that closing alone does not run
        // it.
        JPop::Instance()->ShowAlarm("Sell it?", {JPop::Instance(), [&] { ++confirmed; }});
        Advance(1);
        EXPECT_EQ(TextOf("content"), "Sell it?");
        Tap(button);
        Advance(1);
        EXPECT_FALSE(IsShown("content"));
    }
    EXPECT_EQ(confirmed, 1);
}

TEST_F(ItemViews, AssetViewsWriteWhatTheirTemplatesAsk) {
    // The first field completes the component's name and may add lines that set its fields. With a
    // format and the short form together, the short number goes into the format's place: "+12.3K".
    const std::tuple<std::string, int64_t, std::string_view> kCases[] = {
        {"Count", 12'345, "12,345"},
        {"Count\n  useSimpleNum = true", 12'345, "12.3K"},
        {"Count\n  useFormat = true\n  format = +{0:N0}", 12'345, "+12,345"},
        {"Count\n  useFormat = true\n  format = +{0:N0}\n  useSimpleNum = true", 12'345, "+12.3K"},
        {"Count\n  showFreeOnZero = true", 0, "Free"},
        {"NameAndCount\n  isHideCountIfOne = true", 1, "Gold"},
        {"NameAndCount\n  isHideCountIfOne = true", 2, "Gold 2"},
        {"NameAndCount\n  isSelective = true", 2, "Gold"},
        {"EnergyMaxCountByTime", 2, ""},
    };
    for (const auto& [lines, count, text] : kCases) {
        const auto row = BuildObject("CompGUIViewAsset" + lines);
        Bind<SharedAsset>(*row, Price(AssetId::Asset_Gold, count));
        EXPECT_EQ(row->GetComponentInChildren<Label>()->text, text) << lines;
    }
}

// The gem asset counts free and paid gems together, 150 at first. The row that receives events
// follows a change of either part, to 151 and 152, while the other keeps its 150.
TEST_F(ItemViews, ACountFollowsItsCompanionsWhenAskedAndElseWhenShownAgain) {
    Own(AssetId::Asset_GemFree).Apply_Set(100);
    Own(AssetId::Asset_GemCash).Apply_Set(50);
    const auto rows = BuildObject(R"(rows
  row : CompDataEventListenerAssetCountable, CompGUIViewAssetCount x2
    receiveEvent = true | false)");
    BindEach(rows->Children(), std::vector(2, Held(AssetId::Asset_Gem)));
    Own(AssetId::Asset_GemFree).Apply_Add(1);
    EXPECT_EQ(TextOf("row[0]/countText"), "151");
    Own(AssetId::Asset_GemCash).Apply_Add(1);
    EXPECT_EQ(TextOf("row[0]/countText") + " " + TextOf("row[1]/countText"), "152 150");

    // Binding null does not make the view forget its asset: shown again, it draws the sum of
    // today.
    Bind<SharedAsset>(*rows->Child(1), nullptr);
    rows->SetActive(false);
    rows->SetActive(true);
    EXPECT_EQ(TextOf("row[1]/countText"), "152");
}

TEST_F(ItemViews, APriceIsComparedWithWhatThePlayerHas) {
    const auto row = BuildObject(R"(row : CompGUIViewEnoughCost, CompDataEventListenerAssetCountable
  enoughState = -lack
  notEnoughState = lack
  lack hidden)");
    Own(AssetId::Asset_Gold).Apply_Set(99);
    // The row is bound to the price, yet it has to react when the player's own gold changes.
    // Having exactly the price is enough.
    Bind<SharedAsset>(*row, Price(AssetId::Asset_Gold, 100));
    EXPECT_TRUE(IsShown("lack"));
    Own(AssetId::Asset_Gold).Apply_Add(1);
    EXPECT_FALSE(IsShown("lack"));
}

TEST_F(ItemViews, AnEnergyShowsHowFullItIs) {
    const auto row = BuildObject(
        "row : CompDataEventListenerAssetCountable, CompGUIViewAssetEnergyState, CompGUIViewAssetCountState, "
        R"(CompGUIViewAssetEnergyCountAndMaxCountByTime
  normalState = -full
  fullCountByTimeState = full
  zeroState = drained
  positiveState = -drained
  full
  drained)");
    AssetCountable& spins = Own(AssetId::Asset_SlotTicket);
    spins.Apply_SetMaxCount(5);
    Bind<SharedAsset>(*row, Held(AssetId::Asset_SlotTicket));
    // Full begins at the maximum and holds above it, where the text reads "7/5". Drained is the
    // state of 0 alone.
    for (const int count : {0, 3, 5, 7}) {
        spins.Apply_Set(count);
        EXPECT_EQ(TextOf("row/text"), FormatValue(count) + "/5");
        EXPECT_EQ(IsShown("full"), count >= 5);
        EXPECT_EQ(IsShown("drained"), count == 0);
    }
}

TEST_F(ItemViews, AProductClosesWhenItIsSoldOut) {
    constexpr int64_t kWithLimit = 1030;
    auto& shop = ChangePlayerData().Get<SubPlayerData_Shop>();
    const auto row = BuildObject(R"(row : CompGUIViewShopItemRemainStock, CompGUIViewShopItemStockState
  open
  closed
  openState = open, -closed
  closedState = closed, -open)");
    shop.Apply({.product_id = kWithLimit, .buyCnt = 1});
    Bind<const DataShopItem*>(*row, shop.GetItem(kWithLimit));
    EXPECT_EQ(TextOf("stockText"), "2/3");
    EXPECT_TRUE(IsShown("open"));
    shop.Apply({.product_id = kWithLimit, .buyCnt = 3});
    // The row has no shop listener, so both views are told by hand. Until then they keep the old
    // stock.
    for (const auto& view : row->GetComponents<IDataEventShop_RefreshAll>()) view->OnRefreshAll();
    EXPECT_EQ(TextOf("stockText"), "0/3");
    EXPECT_TRUE(IsShown("closed"));
}

}  // namespace
