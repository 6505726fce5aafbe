#include "client/ui/shop/BuyPopups.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/shop/CompGUIPopEventPackage.h"
#include "client/ui/shop/CompGUIPopEventShop.h"
#include "client/ui/shop/ShopItems.h"
#include "tests/ScreenTest.h"

namespace {

class BuyPopups : public ScreenTest, public Tracked {
protected:
    BuyPopups() { CompGUIWindowManager::Create(); }

    static const DataShopItem* Ware(eProductCategory category) {
        const auto wares = MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(category);
        return wares.empty() ? nullptr : wares[0];
    }
    void Own(std::string_view assetId, int64_t count) {
        ChangePlayerData().Get<SubPlayerData_Asset>().Find(assetId)->Apply_Set(count);
    }
};

TEST_F(BuyPopups, LetThePlayerChooseOnlyWhatHeCanPay) {
    const DataShopItem* ware = Ware(eProductCategory::cherrycoinshop);
    ASSERT_TRUE(ware);
    int32_t bought = 0;
    const auto open = [&](int64_t coins) {
        Own(ware->tableItem->priceType, coins);
        const auto popup = ShowPopup<PopBuyWithAssetMinMax>();
        popup->Show({.item = ware}, {this, [&](int32_t count) { bought = count; }});
        Advance(0.7);
    };
    open(ware->tableItem->price * 2);
    SavePictures("buy/count");
    Tap("plusButton");
    EXPECT_EQ(TextOf("amountText"), "2");
    Tap("plusButton");
    EXPECT_EQ(TextOf("amountText"), "2");
    Tap("buy");
    Advance(0.5);
    EXPECT_EQ(bought, 2);

    bought = 0;
    open(0);
    EXPECT_EQ(TextOf("amountText"), "1");
    Tap("buy");
    Advance(0.5);
    EXPECT_EQ(bought, 0);
    EXPECT_FALSE(JPop::Instance()->IsOpenPopup(JPopupEnum::BuyPopupMinMax));
}

TEST_F(BuyPopups, SpendTicketsAndSayWhatTheyBring) {
    Own(AssetId::Asset_DailyBossTicket, 7);
    int32_t spent = 0;
    const auto popup = ShowPopup<PopMinMaxBasic>();
    popup->Show({.assetId = AssetId::Asset_DailyBossTicket,
                 .title = "Sweep",
                 .desc = "Win again at once.",
                 .onChangedValue = [](int32_t count) { return Format("{0} wins", {count}); }},
                {this, [&](int32_t count) { spent = count; }});
    Advance(0.7);
    Tap("maxButton");
    EXPECT_EQ(TextOf("subDescText"), "7 wins");
    SavePicture("buy/tickets");
    Tap("okButton");
    EXPECT_EQ(spent, 7);
}

TEST_F(BuyPopups, SellTicketsForGemsUpToTheDaysLimit) {
    CompGUIHUD::Create();
    const auto panel = CompGUIHUD::Instance()->Object().GetComponentInChildren<PopBuyWithGems>(Search::AlsoInactive);
    panel->Show(AssetId::Asset_DailyBossTicket);
    Advance(0.2);
    EXPECT_FALSE(panel->IsRunning());
    server.Sent<PacketEnum::GetBuyCount>();
    server.Answer(R"({"dailyBossTicket":1})");
    Advance(0.5);
    const auto buy = panel->Object().FindBelow("buy")->GetComponent<Button>();
    EXPECT_EQ(buy->look, "button_off") << "none chosen";
    Tap("maxButton");
    EXPECT_EQ(buy->look, "button_honey");
    SavePicture("buy/gems");
    const auto count = TextOf("amountText");
    Tap("buy");
    EXPECT_EQ(FormatValue(server.Sent<PacketEnum::BuyProduct>().count), count);
    server.Answer();
    Advance(0.5);
    EXPECT_FALSE(panel->IsRunning());
}

TEST_F(BuyPopups, ShowThePackagesOfAnEventAndHowLongTheyStay) {
    EXPECT_EQ(CountDownText({2, 5, 9}), "02H 05M 09S");
    EXPECT_EQ(CountDownText(TimeSpan::FromMilliseconds(59'420)), "00M 59S:42");
    EXPECT_EQ(CountDownText({100, 0, 0}), "100H 00M 00S");
    EXPECT_EQ(CountDownText({}), "");

    ShowPopup<CompGUIPopEventShop>()->Init(eProductCategory::cherrycoinshop, AssetId::Asset_CherryCoin);
    Advance(1);
    SavePictures("buy/event-shop");
}

TEST_F(BuyPopups, AStallCountsDownToItsEndWhenItIsSoldOut) {
    const struct {
        const char* data;
        eProductCategory category;
    } cases[] = {{"eventshop", eProductCategory::eventshop},
                 {"Package", eProductCategory::eventshop},
                 {"package", eProductCategory::package},
                 {"12", eProductCategory::package}};
    for (const int64_t id : {1090, 1091, 1092, 1100, 1101})
        ChangePlayerData().Get<SubPlayerData_Shop>().Apply({.product_id = id, .buyCnt = 5});
    Time::SetSpeed(0);  // which the time that is left doesn't heed
    for (const auto& [data, category] : cases) {
        EXPECT_EQ(CompGUIPopEventPackage::CategoryOf(data), category) << data;
        const auto stall = JPop::Instance()->ShowPopup(JPopupEnum::PopEventPackage).As<CompGUIPopEventPackage>();
        stall->Init(data, JTimer::Instance()->Get_UTCNow() + TimeSpan(92, 0, 0));
        const auto time = stall->Object().Find("emptyObj/time/words")->GetComponent<Label>();
        EXPECT_EQ(time->text, "92H 00M 00S") << data;
        Do("advance 1.5");
        EXPECT_EQ(time->text, "91H 59M 59S") << data;
        JPop::Instance()->ClosePopupAll();
    }
}

}  // namespace
