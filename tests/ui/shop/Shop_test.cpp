#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

using TabType = CompGUIWindow_Shop::TabType;
constexpr int64_t kFreeSpins = 1001, kSpins = 1002, kGemPouch = 1010, kHourOfGold = 1021, kThreePips = 1033,
                  kLivingLegend = 1032, kKeepersKit = 1101;

class Shop : public ScreenTest {
protected:
    Shop() { CompGUIWindowManager::Create(); }

    void ConnectStore() {
        ORLIXEnginePlugin::InitPlugin();
        JOrlixIAP::Instance()->OnTableInitialized();
        Do("advance 0.5");
        ASSERT_TRUE(JOrlixIAP::IsInitialized());
    }

    void Open(TabType tab) {
        ShowWindow<CompGUIWindow_Shop>([tab](auto& shop) { shop.tabType = tab; });
        Do("advance 1");
    }

    static const DataShopItem& Product(int64_t id) { return *MyPlayerData().Get<SubPlayerData_Shop>().GetItem(id); }
    static bool IsHeld() {
        return !JTouchInput::Instance()->AllowUIInput() || !JKernel::Instance()->AllowOnApplicationPause();
    }

    void Buy(int64_t id, bool showNoti = true, int32_t count = 1) {
        QVIap::PuchaseProduct(*Product(id).tableItem, {&_screen, [this](const std::string& id) { ends += id + " "; }},
                              {&_screen, [this] { ends += "failed "; }}, showNoti, count);
        Do("advance 0.2");
    }

    std::string ends;

private:
    Tracked _screen;
};

TEST_F(Shop, ShowsEachKindOfPrice) {
    EXPECT_EQ(QVIap::GetPriceText(nullptr), "CHECK_TABLE");
    EXPECT_EQ(QVIap::GetPriceText(Product(kGemPouch).tableItem), "CHECK ORLIX");
    ConnectStore();

    Open(TabType::None);
    SavePictures("shop_spins");
    EXPECT_EQ(TextOf("itemPrototype[0]/onBuyBtn/costText"), "FREE");
    EXPECT_EQ(TextOf("itemPrototype[0]/stock/buyCntText"), "1/1");
    EXPECT_EQ(TextOf("itemPrototype[1]/onBuyBtn/costAssetItem/countTmpText"), "60");
    EXPECT_FALSE(IsShown("itemPrototype[1]/onBuyBtn/costText"));
    EXPECT_FALSE(IsShown("itemPrototype[1]/stock/buyCntText"));

    Tap("tab[1]");
    Do("advance 1");
    SavePictures("shop_gems");
    EXPECT_THAT(TextOf("itemPrototype[0]/onBuyBtn/costText"), testing::HasSubstr("0.99"));
    EXPECT_EQ(TextOf("itemPrototype[2]/stage/countText"), "1,200");
    EXPECT_FALSE(IsShown("itemPrototype[0]/stage/bonusObj"));
    EXPECT_THAT(TextOf("itemPrototype[2]/stage/bonusObj/bonusText"), testing::HasSubstr("200"));
}

TEST_F(Shop, HidesATabWithoutProductsAndOpensAgainWhereItWasLeft) {
    for (const int64_t id : {1030, 1031, 1032, 1033, 1034})
        ChangePlayerData().Get<SubPlayerData_Shop>().Apply({.product_id = id, .buyCnt = 3});
    Open(TabType::Gold);
    EXPECT_FALSE(IsShown("tab[3]"));
    Tap("tab[4]");

    CompGUIWindowManager::Instance()->Close_Window();
    ShowWindow<CompGUIWindow_Shop>();
    Do("advance 1");
    EXPECT_EQ(TextOf("itemPrototype[0]/nameText"), "Lantern Spins");
}

TEST_F(Shop, SaysUntilWhenALimitHolds) {
    const auto buy = [](int64_t id, int32_t count) {
        ChangePlayerData().Get<SubPlayerData_Shop>().Apply({.product_id = id, .buyCnt = count});
    };
    buy(kLivingLegend, 0);
    Open(TabType::Key);
    EXPECT_EQ(TextOf("itemPrototype[0]/stock/termText"), "Left today:");
    Open(TabType::Dragon);
    SavePictures("shop_dragons");
    EXPECT_EQ(TextOf("itemPrototype[0]/stock/termText"), "Left this week:");
    EXPECT_EQ(TextOf("itemPrototype[1]/stock/termText"), "Left this month:");

    for (const int64_t id : {1030, 1031, 1032, 1033, 1034}) buy(id, 3);
    Tap("tab[3]");
    Do("advance 1\nexpect tabScroll.emptyText ~ this week");
    SavePicture("shop_sold_out");
}

TEST_F(Shop, TurnsToTheTabThatIsAskedForWhileItIsOpen) {
    Open(TabType::Key);
    Open(TabType::Dia);
    EXPECT_EQ(TextOf("itemPrototype[0]/nameText"), "Gem Pouch");
}

TEST_F(Shop, TakesASoldOutProductOffTheShelf) {
    Open(TabType::Key);
    Tap("itemPrototype[0]/onBuyBtn");
    EXPECT_EQ(server.Sent<PacketEnum::BuyProduct>().product_id, kFreeSpins);
    server.Answer(R"({"pruchaseHistory":{"product_id":1001,"buyCnt":1}})");

    EXPECT_EQ(TextOf("itemPrototype[0]/nameText"), "Handful of Spins");
    Do("advance 0.3");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_BuyingProduct_Mail_Success, "10 Spins"));
}

TEST_F(Shop, SaysThatTicketsAreFullWhenGemsComeInTheirPlace) {
    const SubTableItem_Product& haste = *Tables().Get<SubTable_Product>().Get_Item(1091);
    QVIap::PuchaseProduct(haste, {});
    server.Answer(R"({"rewardItems":[{"itemId":10002,"cnt":10}]})");
    Do("advance 0.3");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_SlotMachine_SpeedTicketMax, "Gems", 10));
}

TEST_F(Shop, ThanksWithWhatCameInPlaceOfGoodsWithoutRoom) {
    Open(TabType::Key);
    Tap("itemPrototype[0]/onBuyBtn");
    server.Answer(R"({"rewardItems":[{"itemId":10002,"cnt":10},{"itemId":10010,"cnt":1}]})");
    Do("advance 0.3");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_BuyingProduct_Mail_Success, "10 Gems, 1 Haste Ticket"));
}

TEST_F(Shop, SellsNothingThatHasJustMovedUnderTheFinger) {
    Open(TabType::Key);
    const Vector2 second = Canvas::RectOf(*ShownAt("itemPrototype[1]/onBuyBtn")).Center();
    Tap("itemPrototype[0]/onBuyBtn");
    server.Answer(R"({"pruchaseHistory":{"product_id":1001,"buyCnt":1}})");
    server.http.requests.clear();
    Do(fmt::format("advance 0.1\ntap {} {}", second.x, second.y));
    EXPECT_THAT(server.http.requests, testing::IsEmpty());
    Do(fmt::format("advance 0.5\ntap {} {}", second.x, second.y));
    EXPECT_THAT(server.http.requests, testing::SizeIs(1));
}

TEST_F(Shop, GivesLongThanksAboveItsTabsUntilAPopupNeedsTheRoom) {
    Open(TabType::Gold);
    Toast(Text(StringId::Str_BuyingProduct_Mail_Success, "8,726,400 Gold"));
    const auto plate = [] { return Canvas::RectOf(*ShownAt("baseImage_List")); };
    Do("advance 0.5");
    const Rect tab = Canvas::RectOf(*ShownAt("tab[3]"));
    EXPECT_GE(plate().y, tab.y + tab.height);
    const float width = plate().width;
    JPop::Instance()->PopWindow({.message = "Leave the shop?"});
    Do("advance 0.1");
    EXPECT_LT(plate().width, width);
}

TEST_F(Shop, AsksBeforeItSellsIncomeAsGold) {
    const std::string gold = FormatValue(int64_t(MyPlayerData().Get<SubPlayerData_GameInfo>().GetGPS() * 3600), "N0");
    Open(TabType::Gold);
    EXPECT_EQ(TextOf("itemPrototype[1]/stage/countText"), gold);

    Tap("itemPrototype[1]/onBuyBtn");
    Do("advance 1");
    SavePicture("shop_question");
    EXPECT_EQ(TextOf("content"), "Take " + gold + " gold? Price: 50 gems.");
    Do("back\nadvance 0.5");
    EXPECT_THAT(server.http.requests, testing::IsEmpty());

    Tap("itemPrototype[0]/onBuyBtn");
    Do("advance 0.5");
    EXPECT_THAT(TextOf("content"), testing::EndsWith(" gold? It's free."));
    Do("back\nadvance 0.5");

    Tap("itemPrototype[1]/onBuyBtn");
    Do("advance 0.5\nclick confirmButton");
    EXPECT_EQ(server.Sent<PacketEnum::BuyProduct>().product_id, kHourOfGold);
}

TEST_F(Shop, GoldIsWorthMoreOnceAStageWasWonBehindIt) {
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    const auto winStages = [&] {
        User user = *progress.UserInfo();
        user.gameInfo.clearStagesInfo[WorldId::Campaign] += 10;
        ChangePlayerData().Get<SubPlayerData_GameInfo>().Apply_UserInfo(user);
        Do("advance 0.5");
        return FormatValue(int64_t(progress.GetGPS() * 3600), "N0");
    };
    Open(TabType::Gold);
    const std::string gold = winStages();
    EXPECT_EQ(TextOf("itemPrototype[1]/stage/countText"), gold);

    Tap("itemPrototype[1]/onBuyBtn");
    Do("advance 0.5");
    EXPECT_THAT(TextOf("content"), testing::HasSubstr(gold));
    const std::string more = winStages();
    Do("click confirmButton\nadvance 0.5");
    EXPECT_THAT(server.http.requests, testing::IsEmpty());
    EXPECT_THAT(TextOf("content"), testing::HasSubstr(more));
    Do("click confirmButton");
    EXPECT_EQ(server.Sent<PacketEnum::BuyProduct>().product_id, kHourOfGold);
}

TEST_F(Shop, AListKeepsTheDataThatItsProductsLieIn) {
    const auto list = Build<CompGUIScrollPooling>();
    const std::weak_ptr<const PlayerData> before = JPlayerDataManager::Root();
    Fill(list, std::vector{&Product(kSpins)}, [](GameObject&, const DataShopItem*) {});
    LogInRichPlayer();
    Do("advance 0.1");
    ASSERT_FALSE(before.expired());
    EXPECT_EQ(ItemsOf<const DataShopItem*>(*list).at(0)->productId, kSpins);

    DestroyNow(list->Object());
    Do("advance 0.1");
    EXPECT_TRUE(before.expired());
}

TEST_F(Shop, LeadsToTheMailbox) {
    Open(TabType::Dia);
    EXPECT_EQ(TextOf("postButton/words"), Text("Str_Caption_Post"));
    Tap("postButton");
    server.Sent<PacketEnum::MailInfo>();
    server.Answer(R"({"mailList":[{"umid":"a","title":"Hello"}]})");
    Do("wait titleText.text = Hello");
}

TEST_F(Shop, BuysForAnAssetFromTheServer) {
    Buy(kSpins, false, 5);
    EXPECT_EQ(server.Sent<PacketEnum::BuyProduct>().count, 5);
    server.Answer();
    EXPECT_FALSE(JPop::Instance()->IsPopMessageRiseShow());

    Buy(kSpins);
    server.Answer(R"({"status":780,"message":"Asset_Gem"})");
    EXPECT_EQ(ends, "1002 failed ");
}

TEST_F(Shop, SendsToThePostWhoWillFindSomethingThere) {
    for (const auto& [id, isInPost] : {std::pair(kSpins, false), std::pair(kThreePips, true)}) {
        Buy(id);
        server.Answer();
        Do("advance 0.3");
        EXPECT_EQ(TextOf("message").ends_with("Look in your post."), isInPost) << TextOf("message");
    }
}

TEST_F(Shop, HoldsInputWhileTheStoreSellsAndRefusesASecondPurchaseMeanwhile) {
    ConnectStore();
    Buy(kGemPouch);
    AgreeToPay();
    Buy(kKeepersKit);
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_FailBuyProduction_ExistingPurchasePending));
    EXPECT_TRUE(IsHeld());

    EXPECT_EQ(server.Sent<PacketEnum::Iap>().product_id, kGemPouch);
    server.Answer();
    Do("advance 1");
    EXPECT_THAT(TextOf("message"), testing::EndsWith("Look in your post."));
    EXPECT_EQ(ends, "failed 1010 ");
    EXPECT_FALSE(IsHeld());
}

TEST_F(Shop, SaysWhyTheStoreHasNotSoldAndLetsGo) {
    const auto expectFailure = [&](std::string_view excuse) {
        Do("advance 0.3");
        EXPECT_EQ(TextOf("message"), Text(excuse));
        EXPECT_EQ(std::exchange(ends, {}), "failed ");
        EXPECT_FALSE(IsHeld());
    };
    Buy(kGemPouch);
    expectFailure(StringId::Str_System_ErrorNetworkShopInit);

    ConnectStore();
    for (const char* refusal : {"click StoreSheet/paper/cancel", "back"}) {
        Buy(kGemPouch);
        SavePicture("shop_sheet");
        EXPECT_TRUE(IsHeld());
        Do(refusal);
        expectFailure(StringId::Str_ToastMsg_CancelBuyProduction);
    }
}

TEST_F(Shop, APackageListsItsRewardsAndCountsDownUntilItIsWithdrawn) {
    const auto cell =
        BuildObject("ShopItemEventPackage", Make<Canvas>()->Object())->GetComponent<ShopItemEventPackage>();
    cell->SetData(&Product(kKeepersKit));
    EXPECT_TRUE(IsShown("itemGroup/template[2]"));

    const std::pair<double, const char*> cases[] = {
        {360'000, "100H 00M 00S"}, {59.42, "00M 59S:42"}, {-1, "00M 59S:42"}, {7509.5, "02H 05M 09S"}};
    for (const auto& [seconds, text] : cases) {
        cell->SetResetTime(JTimer::Instance()->Get_UTCNow().AddSeconds(seconds));
        EXPECT_EQ(TextOf("resetTimeText"), text);
    }
    Do("advance 2.1");
    EXPECT_EQ(TextOf("resetTimeText"), "02H 05M 07S");
    SavePicture("shop_package");
}

}  // namespace
