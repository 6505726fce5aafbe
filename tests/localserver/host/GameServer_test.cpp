// What the real client never does, on the bare wire.

#include "localserver/host/GameServer.h"

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/JsonInText.h"
#include "client/net/commands/LoginCommands.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "engine/values/Strings.h"
#include "localserver/LocalServer.h"
#include "localserver/Orders.h"
#include "localserver/realm/Realm.h"
#include "tests/localserver/BareRequests.h"
#include "tests/localserver/ServerCommands.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

namespace {

using AssetId::Asset_SlotTicket;

constexpr char kBuySpins[] = R"({"uid":100001,"product_id":1002})";

eStatus StatusOf(const HttpRequest& request) {
    ResBasic answer;
    EXPECT_TRUE(FromJson(Await(Http::Send(request)).body, answer) && answer.serverTime > 0);
    return answer.GetResult();
}

class GameServerTest : public testing::Test {
protected:
    BigInt Spins() const { return server.GetRealm().Find(100'001)->Count("Asset_SlotTicket"); }

    TestDevice device;
    const LocalServerSettings settings{.stateFile = device.dataFolder / "state.db", .newPlayer = NewPlayer::Rich};
    LocalServer server{settings};
};

TEST_F(GameServerTest, ServesOnlyWhoHasSignedAndHoldsTheLatestKeyOfThatPlayer) {
    const std::string oldKey = LogIn(server).session_key, key = LogIn(server).session_key;
    const std::string othersKey = LogIn(server, 2).session_key;
    const HttpRequest good = Signed(server, "shop/buy_product", kBuySpins, key);
    const auto with = [&](auto change) {
        HttpRequest request = good;
        change(request);
        return request;
    };
    const std::pair<HttpRequest, eStatus> cases[] = {
        {with([](auto& request) { request.body += ' '; }), eStatus::InvalidHmac},
        {with([](auto& request) { request.url = ReplaceAll(request.url, "buy_product", "iap"); }),
         eStatus::InvalidHmac},
        {with([](auto& request) { request.headers[0].value = ""; }), eStatus::InvalidHmac},
        {with([](auto& request) { request.headers.erase(request.headers.begin() + 1); }), eStatus::Unauthorized},
        {with([&](auto& request) { request.headers[1].value = oldKey; }), eStatus::Unauthorized},
        {with([&](auto& request) { request.headers[1].value = othersKey; }), eStatus::Unauthorized},
        {Signed(server, "shop/buy_product", R"({"uid":7,"product_id":1002})", ""), eStatus::Unauthorized},
        {Signed(server, "shop/buy_product", R"({"uid":100001,"count":[]})", key), eStatus::BadRequest},
        {Signed(server, "shop/buy_product", "{", key), eStatus::BadRequest},
        {Login(server, 1, ""), eStatus::Unauthorized},
        {Login(server, 1, TokenOf(2)), eStatus::Unauthorized},
        {Login(server, 1, PlayerToken("another key", 1)), eStatus::Unauthorized},
        {Login(server, 0, TokenOf(0)), eStatus::Unauthorized}};
    const BigInt before = Spins();
    for (const auto& [request, status] : cases) EXPECT_EQ(StatusOf(request), status) << request.body;
    EXPECT_EQ(Spins(), before);
    EXPECT_EQ(StatusOf(good), eStatus::Success);
}

TEST_F(GameServerTest, EveryCommandGetsAnAnswerThatKeepsTheClientsClockAndRanking) {
    const ResLogin login = LogIn(server);
    for (int32_t number = 1; number < int32_t(PacketEnum::__MAX__); ++number) {
        const std::string_view path = ContentsPacketUtil::GetCommand(static_cast<PacketEnum>(number));
        if (path.empty() || path == "user/login") continue;
        const std::string body = Await(Http::Send(Signed(server, path, R"({"uid":100001})", login.session_key))).body;
        const auto [read, answer] = ContentsPacketUtil::Parse(path, body);
        ASSERT_TRUE(answer) << path << ": " << read.error;
        EXPECT_EQ(answer->serverTime, login.serverTime) << path;
        EXPECT_EQ(ReadJsonInText<ResUpdateBasic>(body).ranking, login.ranking) << path;
    }
}

TEST_F(GameServerTest, AnAnswerThatIsLostOnTheWayOrComesTooLateIsKeptForTheNextAttempt) {
    const std::string key = LogIn(server).session_key;
    const HttpRequest buy = Signed(server, "shop/buy_product", kBuySpins, key);
    const BigInt before = Spins();

    CarryOut(server, "delay shop/buy_product 0.4");
    HttpTransfer first = Http::Send(buy);
    ASSERT_TRUE(Eventually([&] { return Spins() == before + 30; }));
    first.Cancel();
    CarryOut(server, "delay polling/status 0.5");  // which outlasts the first attempt, and must not displace it
    for (const char* beside : {"polling/status", "user_profile/read_whisper"})
        EXPECT_EQ(StatusOf(Signed(server, beside, R"({"uid":100001})", key)), eStatus::Success);

    for (int attempt = 2; attempt <= 3; ++attempt) {
        EXPECT_EQ(StatusOf(buy), eStatus::Success);
        EXPECT_EQ(Spins(), before + 30);
    }
    EXPECT_EQ(StatusOf(Signed(server, "shop/buy_product", kBuySpins, key)), eStatus::Success);
    for (int later = 0; later < 9; ++later) {
        StatusOf(buy);  // of an attempt that comes so late that nobody listens
        EXPECT_EQ(StatusOf(Signed(server, "user/alive", R"({"uid":100001})", key)), eStatus::Success);
    }
    EXPECT_EQ(Spins(), before + 60);
}

TEST_F(GameServerTest, ALoginThatNobodyHasHeardIsRepeatedForItsNextAttemptAndToldByTheNextLogin) {
    constexpr double kAway = 7200, kMostPaid = 18'000;
    const struct {
        int32_t secondsLater;
        bool isRepeated;
        double away;
    } cases[] = {{30, true, kAway}, {600, false, kAway}, {90'000, false, kMostPaid}};
    LogIn(server);
    for (const auto& [secondsLater, isRepeated, away] : cases) {
        CarryOut(server, "advance 7200");
        CarryOut(server, "cut user/login");
        const HttpRequest first = Login(server, 1, TokenOf(1));
        EXPECT_FALSE(Await(Http::Send(first)).IsSuccess());
        const BigInt paid = server.GetRealm().Find(100'001)->Count("Asset_Gold");
        CarryOut(server, fmt::format("advance {}", secondsLater));
        const bool isNextAttempt = secondsLater != 600;
        const HttpRequest next = isNextAttempt ? first : Login(server, 1, TokenOf(1));
        const auto heard = ReadJsonInText<ResLogin>(Await(Http::Send(next)).body);
        EXPECT_EQ(heard.serverTime - heard.user->timestamp, isRepeated ? secondsLater * 1000 : 0);
        EXPECT_EQ(heard.lastRewardGapTime, away) << secondsLater;
        EXPECT_EQ(server.GetRealm().Find(100'001)->Count("Asset_Gold") == paid, isRepeated);
        EXPECT_EQ(StatusOf(Signed(server, "user/alive", R"({"uid":100001})", heard.session_key)), eStatus::Success);
    }
}

TEST_F(GameServerTest, ALoginThatComesLateSignsNobodyOut) {
    const HttpRequest login = Login(server, 1, TokenOf(1));
    Await(Http::Send(login));
    const std::string key = LogIn(server).session_key;
    for (int command = 0; command < 6; ++command) {
        EXPECT_EQ(StatusOf(login), eStatus::Unauthorized);
        EXPECT_EQ(StatusOf(Signed(server, "user/alive", R"({"uid":100001})", key)), eStatus::Success);
    }
}

TEST_F(GameServerTest, TwoServersShareNeitherPlayersNorTime) {
    const LocalServer apart;
    CarryOut(server, "advance 60");
    const ResLogin here = LogIn(server), there = LogIn(apart, 2);
    EXPECT_EQ(here.user->uid, there.user->uid);
    EXPECT_EQ(here.serverTime, there.serverTime + 60'000);
}

TEST_F(GameServerTest, AWebPageCanNeitherGiveOrdersNorOpenALink) {
    LogIn(server);
    const std::string base = "http://" + server.Address();
    for (const char* origin : {"https://example.com", "null"}) {
        const std::vector<HttpHeader> headers = {{"Origin", origin}};
        EXPECT_EQ(Await(Http::Send({base + "/orders", HttpMethod::Post, headers, "attack"})).status, 403);
        EXPECT_EQ(Await(Http::Send({base + "/push/100001", HttpMethod::Get, headers})).status, 403);
    }
    EXPECT_TRUE(server.GetRealm().Find(100'001)->plunderLogs.empty());
}

TEST_F(GameServerTest, TakesOrdersOnLoopbackAndSaysWhichItCanNotCarryOut) {
    const auto order = [&](std::string text) {
        return Await(Http::Send({"http://" + server.Address() + "/orders", HttpMethod::Post, {}, text})).status;
    };
    for (const char* wrong :
         {"drop", "drop user/logon", "spill any", "drop any twice", "delay any -1", "delay any nan", "refuse any 0",
          "mail 5 1", "mail 10002 -1", "give 5 1", "stage 0", "attack now", "advance 1e300"}) {
        EXPECT_EQ(order(wrong), 400) << wrong;
    }
    EXPECT_EQ(order("refuse user/login Maintenance 2\nrefuse any 901"), 200);
    for (const eStatus status : {eStatus::Maintenance, eStatus::Maintenance, eStatus::Block, eStatus::Success}) {
        EXPECT_EQ(LogIn(server).GetResult(), status);
    }
}

TEST_F(ServerCommands, ASecondAttemptIsServedOnceAndASecondWishTwice) {
    Gets("10003 9000");
    int64_t spins = Has(Asset_SlotTicket);
    for (const char* trouble : {"mend", "mend", "drop any 2", "cut any 2", "garble any 2", "repeat any",
                                "delay any 0.05", "garble any\ndrop any", "drop any\nrefuse any Fail"}) {
        Order(trouble);
        EXPECT_EQ(Buy(kSpinsFor60Gems), eStatus::Success) << trouble;
        EXPECT_EQ(Has(Asset_SlotTicket), spins += 30) << trouble;
    }
}

}  // namespace
