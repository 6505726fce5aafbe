/*
 * Follows a player from the start button through login into the main scene, with the failures that
 * can happen between. ColdStarts talks to a test server that can be ordered to drop, cut, garble,
 * repeat or refuse requests, and checks what that server has kept. LogInStep scripts the HTTP
 * answers instead, so it can check the exact requests and hold single answers back. Purchases that
 * the server has refused stay pending on the client and are reported again after the next login,
 * which ties the shop tests to the login.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "tests/DOduradira/Start/TitleTest.h"
#include "tests/OnlineTest.h"
#include "tests/RichLogin.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class ColdStarts : public OnlineTest {
protected:
    static BigInt Gems() {
        return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(AssetId::Asset_Gem);
    }
    void StartAgain() {
        Reset();
        PressStart();
        AwaitMainScene();
    }
};

TEST_F(ColdStarts, WhatAPlayerHasWonOrPaidForIsThereAfterBothHaveRestarted) {
    ColdStart();
    EXPECT_EQ(Kept().user.playerid, JMarketPlatform::Instance()->orlixPlayerId);
    // The refusal is ordered before the purchase, so the product is paid for but stays pending
    // when the server restarts.
    Order("mail 10002 50\nrefuse shop/iap Fail");
    Ask<PacketEnum::MailReceive>({.isAll = true});
    bool hasFailed = false;
    JOrlixIAP::Instance()->Initiate_PurchaseProduct("1010", "embernest.gem.1010", {},
                                                    {JOrlixIAP::Instance(), [&](auto) { hasFailed = true; }});
    AgreeToPay();
    // A fatal failure inside StepUntil only leaves that helper, so the macro is needed to stop
    // this test too.
    ASSERT_NO_FATAL_FAILURE(StepUntil([&] { return hasFailed; }));
    EXPECT_THAT(Kept().mails, IsEmpty());

    const HeardLog lostPushLink;
    RestartServer();
    StartAgain();
    EXPECT_EQ(Gems(), 150);
    // The mailbox was empty before the restart, so this mail has arrived since. With the pending
    // product gone, it shows that the second start completed the purchase.
    EXPECT_THAT(Kept().mails, SizeIs(1));
    EXPECT_FALSE(JOrlixIAP::Instance()->IsExistPendingProduct());
}

TEST_F(ColdStarts, ALoginThatFailsEndsInAWindowThatTriesAgain) {
    ReachTitle();
    // Each trouble must outlast the client's own attempts to get as far as the window. Three cut
    // answers do, while the next test gets in despite two drops.
    const std::pair<const char*, const char*> cases[] = {
        {"drop user/login 99", "Str_System_Server_Delay_Content"},  // the transport makes attempts of its own
        {"cut user/login 3", "Str_System_Server_Delay_Content"},
        {"garble user/login 3", "Str_System_Server_Delay_Content"},
        {"refuse user/login 12345", "Str_System_Server_Delay_Content"},
        {"refuse user/login Maintenance", "Str_ErrorString_MAINTENANCE"},
        {"refuse user/login Fail", "Str_ErrorString_417"}};  // for which the error table has only a toast
    for (const auto& [trouble, textId] : cases) {
        SCOPED_TRACE(trouble);
        Order(trouble);
        PressStart();
        Do("wait buttons/confirmButton\nadvance 1");
        // Both must hold: the title is still there, and no half-made player data has been left
        // behind.
        EXPECT_TRUE(JGameStarter::Instance() && JPlayerDataManager::IsNull());
        EXPECT_THAT(Do("tree"), testing::HasSubstr(JTableManager::Get_String(textId).substr(0, 20)));
        // Healed before the click, because the confirmation leads back to the title, and leftover
        // trouble would spoil the next round.
        Order("mend");
        Do("click buttons/confirmButton\nwait scene EmptyScene");
    }
    PressStart();
    Do("wait scene GameMain");
    // Six failed rounds and one good one leave a single account, so repeated attempts must not
    // create players.
    EXPECT_THAT(server->GetRealm().Uids(), SizeIs(1));
}

TEST_F(ColdStarts, ALoginThatStumblesHappensOnce) {
    ReachTitle();
    int32_t logins = 0;
    for (const char* trouble :
         {"drop user/login 2", "cut user/login\ngarble user/login", "repeat user/login", "delay user/login 0.3"}) {
        SCOPED_TRACE(trouble);
        // The first round uses the title that ReachTitle has just brought up. Later rounds have to
        // leave the main scene first.
        if (logins > 0) Reset();
        Order(trouble);
        PressStart();
        Do("wait scene GameMain");
        // The server's own count must rise by exactly one each round, even when the request
        // reached it several times.
        EXPECT_EQ(Kept().logins, ++logins);
        // A further request shows that the session is usable after the stumble, not merely that
        // the scene changed.
        EXPECT_TRUE(Ask<PacketEnum::MailInfo>());
    }
}

TEST_F(ColdStarts, APlayerOfNoKnownCountryComesIn) {
    QuickStart();
    ReqLogin login = LoginOf();
    login.country = "ETC";
    EXPECT_TRUE(Ask<PacketEnum::Login>(login));
}

TEST_F(ColdStarts, ALineThatBreaksAgainAndAgainStillBringsTheDownload) {
    // Ordered before ReachTitle, so that everything fetched on the way there meets the breaking
    // line. Getting through is the whole check.
    Order("break 600000");
    ReachTitle();
}

class LogInStep : public TitleTest {
protected:
    /// Paid for in the store, but refused by the server.
    void LeaveOpen(std::initializer_list<std::pair<const char*, const char*>> purchases) {
        // Status 417 refuses the report, which keeps a paid product pending.
        http.On("shop/iap", R"({"status":417})");
        for (const auto& [row, product] : purchases) {
            JOrlixIAP::Instance()->Initiate_PurchaseProduct(row, product, {}, {});
            AgreeToPay();
            // Gives each purchase time to be reported and refused before the next one starts.
            Do("advance 0.5");
        }
        // Forgets the refused reports, so that Commands starts counting at the login.
        http.requests.clear();
    }

    // Cuts each URL down to what follows the host's .test/ ending, six characters long, and keeps
    // three commands. Other traffic therefore cannot disturb the exact sequences that the tests
    // expect.
    std::vector<std::string> Commands() const {
        std::vector<std::string> paths;
        for (const HttpRequest& request : http.requests) {
            const std::string path = request.url.substr(request.url.find(".test/") + 6);
            if (path == "user/login" || path == "shop/iap" || path == "event/relayshop") paths.push_back(path);
        }
        return paths;
    }

    void ReachStartButton() {
        Launch();
        Press("downloadButton");
        Do("wait tapToStart");
    }
};

TEST_F(LogInStep, WaitsForTheSignInAndSaysWhoAndWhereThePlayerIs) {
    ReachStartButton();
    const Ref<JMarketPlatform> market = JMarketPlatform::Instance();
    // Put back to Waiting by hand, so the press must hold the login until the status changes
    // below.
    market->logInAuthStatus = JMarketPlatform::LogInAuthStatus::Waiting;
    // Changes the reported store to Apple, while os still says ANDROID: the two fields come from
    // different sources.
    Application::Info().platform = RuntimePlatform::IPhone;
    // Without an answer the client stays at the login, which keeps that request the last one for
    // the comparison of its body.
    http.LeaveOpen("user/login");
    Press("tapToStartButton");
    Do("advance 2");
    EXPECT_THAT(Commands(), IsEmpty());

    market->logInAuthStatus = JMarketPlatform::LogInAuthStatus::Success;
    Step(3);
    ASSERT_THAT(Commands(), ElementsAre("user/login"));
    // Empty values would make the comparison below pass without proving that the player's identity
    // was sent.
    ASSERT_FALSE(market->orlixPlayerToken.empty() || market->orlixDid.empty());
    EXPECT_EQ(http.requests.back().body, ToJson(ReqLogin{.appid = "test.game",
                                                         .glang = "en",
                                                         .os = "ANDROID",
                                                         .country = JMarketPlatform::CountryCode(),
                                                         .device = "Test phone",
                                                         .store = "Apple",
                                                         .app_ver = "1.0.0",
                                                         .playerid = market->orlixPlayerId,
                                                         .token = market->orlixPlayerToken,
                                                         .did = market->orlixDid,
                                                         .provider = market->orlixProviderId,
                                                         .zone = "SANDBOX",
                                                         .adid = device.ids.advertisingId}));
}

TEST_F(LogInStep, AnAnswerThatCannotBeAppliedLeavesNoPlayerAndEndsInAWindowThatTriesAgain) {
    ReachStartButton();
    const HeardLog log;
    // Impossible dates end it before the player is made and while he is; a listener does when his stores are empty.
    for (const char* json :
         {R"({"user":{"uid":1,"gameInfo":{}},"serverTime":9000000000000000})",
          R"({"user":{"uid":1,"timestamp":9000000000000000,"gameInfo":{}}})", R"({"user":{"uid":2,"gameInfo":{}}})"}) {
        SCOPED_TRACE(json);
        http.On("user/login", json);
        Do("wait tapToStart");
        // Tied to the current title and added again each round. It throws for uid 2 only, so the
        // first two answers have to fail through their dates alone.
        JPlayerDataManager::OnPlayerDataInitialized().Add(JGameStarter::Instance(), [] {
            if (MyPlayerData().uid == 2) throw std::runtime_error("half-way");
        });
        Press("tapToStartButton");
        Do("wait buttons/confirmButton\nadvance 5");
        // For the third answer the player existed when the listener threw, so IsNull shows that he
        // was taken away again.
        EXPECT_TRUE(JGameStarter::Instance() && JPlayerDataManager::IsNull());
        EXPECT_THAT(Do("tree"), testing::HasSubstr("could not read your"));
        Do("click buttons/confirmButton\nwait scene EmptyScene");
    }
    HostsAreWell();
    Press("tapToStartButton");
    Do("wait scene GameMain");
}

TEST_F(LogInStep, ANewAccountDoesNotForgetTheRowOfAPurchaseThatStaysOpen) {
    ReachStartButton();
    LeaveOpen({{"1010", "embernest.gem.1010"}});
    // A new account is the risky case here: the row remembered for a product must survive whatever
    // the client clears for a new player.
    http.On("user/login", R"({"user":{"uid":1,"gameInfo":{}},"isNew":true})");
    // The report gets no answer, so the purchase is still open when the device restarts.
    http.LeaveOpen("shop/iap");
    Press("tapToStartButton");
    Do("advance 2");
    ASSERT_THAT(Commands(), ElementsAre("user/login", "shop/iap"));
    device.Restart();
    EXPECT_EQ(JOrlixIAP::GetProductQuorvInfo("embernest.gem.1010"), "1010");
}

TEST_F(LogInStep, NobodyIsKeptOutByAPurchaseThatTheServerLeavesOpen) {
    ReachStartButton();
    LeaveOpen({{"1010", "embernest.gem.1010"}, {"1011", "embernest.gem.1011"}});
    http.On("user/login", ToJson(RichLogin(Tables(), device.clock.UtcNow())));
    http.LeaveOpen("shop/iap");
    Press("tapToStartButton");
    // Neither report is answered, so the way into the game must not depend on them. The limit
    // leaves room for the client to give up waiting.
    Do("wait within 60 scene GameMain");
    for (const char* row : {"1010", "1011"}) {
        // Reports outlive the wait: each row stays pending until its own answer arrives, 1010
        // first and then 1011.
        EXPECT_TRUE(JOrlixIAP::Instance()->IsPurchasedPendingProduct(row));
        EXPECT_TRUE(http.AnswerOpen("shop/iap", {"{}"})) << "each is reported to its end";
        Do("advance 1");
        EXPECT_FALSE(JOrlixIAP::Instance()->IsPurchasedPendingProduct(row));
    }
}

TEST_F(LogInStep, CompletesOpenPurchasesInTurnAndCountsOnlyThoseThatTheServerTakes) {
    ReachStartButton();
    LeaveOpen({{"1303", "embernest.relaya.1303"},
               {"1306", "embernest.relaya.1306"},
               {"1140", "embernest.timelimitpackage.1140"}});
    ResLogin login = RichLogin(Tables(), device.clock.UtcNow());
    // Product 1140 stands in two lists with different limits, so one purchase has to update both.
    login.timeLimitPackage = SpecialProducts{{1, {.productId = 1140, .buyCnt = 2, .maxBuyCnt = 3, .state = 1}}};
    login.weeklyPackage = SpecialProducts{{1, {.productId = 1140, .buyCnt = 2, .maxBuyCnt = 5, .state = 1}},
                                          {2, {.productId = 1306, .maxBuyCnt = 1, .state = 1}}};
    http.On("user/login", ToJson(login));
    http.On("shop/iap", [](const HttpRequest& request) {
        const auto report = ReadJsonInText<ReqIap>(request.body);
        // Purchases completed at login are marked as restored.
        EXPECT_TRUE(report.restore);
        if (report.product_id == 1306) return ScriptedHttp::Reply{R"({"status":417})"};
        const std::string product = std::to_string(report.product_id);
        return ScriptedHttp::Reply{R"({"pruchaseHistory":{"product_id":)" + product + R"(,"buyCnt":3}})"};
    });
    http.On("event/relayshop", [](const HttpRequest& request) {
        EXPECT_EQ(request.body, R"({"uid":100001,"eventId":1,"group":1,"step":3,"productid":0})");
        return ScriptedHttp::Reply{"{}"};
    });
    Press("tapToStartButton");
    Do("wait scene GameMain");

    // Purchases go in the order in which they were made: 1303 with its relay step, then the
    // refused 1306, then 1140. The refusal must not stop the one after it.
    EXPECT_THAT(Commands(), ElementsAre("user/login", "shop/iap", "event/relayshop", "shop/iap", "shop/iap"));
    const auto countAndState = [](const SpecialProduct& package) { return std::pair(package.buyCnt, package.state); };
    // The answer's count of 3 reaches the limit of 3 here, so the state becomes 100. In the weekly
    // list the same count stays below 5 and the state remains 1.
    EXPECT_EQ(countAndState(MyPlayerData().timeLimitPackage->At(1)), std::pair(3, 100));
    EXPECT_EQ(countAndState(MyPlayerData().weeklyPackage->At(1)), std::pair(3, 1));
    EXPECT_EQ(countAndState(MyPlayerData().weeklyPackage->At(2)), std::pair(0, 1));
    // Refused again, so it counts nowhere and remains pending for a later try.
    EXPECT_TRUE(JOrlixIAP::Instance()->IsPurchasedPendingProduct("1306"));
}

}  // namespace
