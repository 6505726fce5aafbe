#include "client/reserve/kernel/LoginSimulatorNetwork.h"

#include "tests/Game.h"
#include "tests/support/HeardLog.h"
#include "tests/support/ScriptedHttp.h"

namespace {

using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::Not;

class LoginSimulatorTest : public GameTest, public Tracked {
protected:
    using Simulator = LoginSimulatorNetwork;

    LoginSimulatorTest() { Simulator::Instance()->host = "https://sandbox.test"; }

    std::optional<Simulator::SignInResponse> SignIn(ScriptedHttp::Reply reply) {
        std::optional<Simulator::SignInResponse> response;
        http.On("/game/auth/signin", [reply](const HttpRequest&) { return reply; });
        Simulator::Instance()->requestSignIn("app", "secret-key", {this, [&](const auto& got) { response = got; }});
        Step();
        return response;
    }

    ScriptedHttp http;
    HeardLog log;
};

TEST_F(LoginSimulatorTest, SignsInADeviceAndThenThePlayerWithoutLoggingASecret) {
    OrlixLogger::isEnabled() = true;
    const auto device = SignIn({R"({"result_code":0,"data":{"did":"12","player_id":9000000000,"idp_user_id":5}})",
                                200,
                                {{"Authorization", "secret-token"}}});
    ASSERT_TRUE(device && device->isSuccess());
    device->debug();
    EXPECT_EQ(std::tie(device->did, device->seq, device->idpUserId), std::tuple(12, -1, "5"));
    const JsonTree sent = JsonTree::Parse(http.requests.at(0).body);
    EXPECT_EQ(sent["orlix_certification_key"].AsText(), "secret-key");
    EXPECT_EQ(sent["did"].AsInt64() / 1'000'000'000, 1);

    http.On("signinplayer", R"({"result_code":3,"data":[{"seq":1,"idp_id":"guest"},7,{"seq":2}]})");
    std::optional<Simulator::SignInPlayerResponse> player;
    Simulator::Instance()->requestSignInPlayer("app", device->playerId, device->authorization,
                                               {this, [&](const auto& got) { player = got; }});
    Step();
    const HttpRequest& request = http.requests.at(1);
    EXPECT_EQ(request.url + request.body,
              R"(https://sandbox.test/game/auth/signinplayer{"appid":"app","player_id":9000000000})");
    EXPECT_EQ(HttpHeader::Find(request.headers, "authorization"), "secret-token");
    EXPECT_EQ(HttpHeader::Find(request.headers, "ISCRYPT"), "0");
    ASSERT_TRUE(player && !player->isSuccess());
    EXPECT_EQ(std::tuple(player->seq, player->idpId, player->dataDictionaryList.size()), std::tuple(2, "guest", 3));

    EXPECT_THAT(log.Take(), AllOf(Contains(HasSubstr("Key seq parse failed.")), Each(Not(HasSubstr("secret-")))));
}

TEST_F(LoginSimulatorTest, CallsNobodyWithoutAReadableAnswer) {
    for (const ScriptedHttp::Reply& reply : {ScriptedHttp::Reply{"{}", 0}, {"{}", 500}, {"{"}, {"[]"}}) {
        EXPECT_FALSE(SignIn(reply)) << reply.body << reply.status;
    }
    EXPECT_FALSE(SignIn({"{}"}).value().isSuccess());
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

}  // namespace
