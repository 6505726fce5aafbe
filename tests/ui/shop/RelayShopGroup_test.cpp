#include "client/net/commands/EventCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/CompGUIWindow_RelayShop.h"
#include "tests/ScreenTest.h"

namespace {

struct RelayShop : ScreenTest {
    RelayShop() {
        CompGUIWindowManager::Create();
        ORLIXEnginePlugin::InitPlugin();
        JOrlixIAP::Instance()->OnTableInitialized();
        server.http.On("shop/iap", "{}");
        server.http.On("event/relayshop", R"({"status":417})");
        Do("advance 0.5");
    }

    /// The trail whose third step is for sale in the store, as the server tells it.
    void Open(int32_t lastStep = 2) {
        ShowWindow<CompGUIWindow_RelayShop>([=](auto& shop) { shop.SetData(1, {{.group = 1, .step = lastStep}}); });
        Do("advance 1");
    }
    void Close() { Do("back\nadvance 1"); }
    /// How often it has heard of money, and how often of a step.
    std::pair<int, int> Heard() const {
        const auto count = [this](std::string_view path) {
            return int(std::ranges::count_if(server.http.requests,
                                             [=](const HttpRequest& sent) { return sent.url.ends_with(path); }));
        };
        return {count("shop/iap"), count("event/relayshop")};
    }
    void Buy() {
        Tap("itemGroup/template[0]/buy");
        Do("advance 0.1");
        if (IsShown("StoreSheet")) AgreeToPay();
        Do("advance 2");
    }
};

/// The window, and with it all that it knew, may have gone meanwhile.
TEST_F(RelayShop, AsksOnceMoreForAPaidStepBeforeItIsSoldAgain) {
    server.http.On("relayshopInfo", R"({"eventInfo":[{"group":1,"step":2}]})");
    Open();
    Buy();
    EXPECT_EQ(Heard(), std::pair(1, 1));
    Close();
    Open();
    Buy();
    EXPECT_EQ(Heard(), std::pair(1, 2));
    Buy();
    EXPECT_EQ(Heard(), std::pair(2, 3));

    // The server has given it, and when the trail comes by again, it is for sale.
    Close();
    Open(3);
    Close();
    Open();
    Buy();
    EXPECT_EQ(Heard(), std::pair(3, 4));
}

TEST_F(RelayShop, NeverSellsAStepAgainThatTheServerHasGivenWithARefusal) {
    server.http.On("relayshopInfo", R"({"eventInfo":[{"group":1,"step":3}]})");
    Open();
    Buy();
    Buy();
    EXPECT_EQ(Heard(), std::pair(1, 2));
    Buy();  // the next one, which isn't for sale in the store
    EXPECT_EQ(Heard(), std::pair(1, 3));
}

}  // namespace
