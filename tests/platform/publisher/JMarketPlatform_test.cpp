/*
 * Exercises JMarketPlatform with a scripted SDK that records each call and answers when a test
 * tells it to. A test starts an operation, supplies the result code, and then looks at the calls
 * that follow, at what the listener heard, and at whether the game quits or starts again. The
 * remaining tests set state directly and check the country code, the name of the provider, the
 * update window and the erasing of the stored account.
 */
#include "client/platform/publisher/JMarketPlatform.h"

#include "client/DOduradira/Util/EncodeUtil.h"
#include "engine/device/Preferences.h"
#include "tests/Game.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using testing::ElementsAre;
using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;

class MarketPlatform : public GameTest {
protected:
    MarketPlatform() { StartServices(); }

    /// Gives the calls that follow.
    std::vector<std::string> Answer(std::string_view operation, Code code, std::string_view keys = "{}") {
        // Drops the calls made before the answer, so that what is returned was set off by the
        // answer alone.
        sdk.TakeCalls();
        // Every refusal carries the same UNKNOWN error, so the different outcomes in the tests can
        // only come from the finer code.
        sdk.Answer(operation, keys, {code == Code::Success ? ErrorCode::SUCCESS : ErrorCode::UNKNOWN, code});
        Step();
        return sdk.TakeCalls();
    }

    // The default answer names player 77, who becomes the other account when the code reports a
    // conflict.
    std::vector<std::string> Connect(Code code, std::string_view keys = R"({"playerInfo":{"playerId":77}})") {
        JMarketPlatform::Instance()->OrlixConnectGoogle(ear.Any());
        return Answer("AuthV4Helper.connect", code, keys);
    }

    ScriptedSdk sdk;
    SdkEar ear;
};

TEST_F(MarketPlatform, KnowsOnlyRealCountries) {
    EXPECT_EQ(JMarketPlatform::CountryCode(), "KR");
    // The check minds the case: DE is kept, while de and an empty code both become ETC.
    for (const auto& [given, kept] : {std::pair("DE", "DE"), {"de", "ETC"}, {"", "ETC"}}) {
        JMarketPlatform::SetCountryCode(given);
        EXPECT_EQ(JMarketPlatform::CountryCode(), kept);
    }
}

TEST_F(MarketPlatform, AsksTheSdkWhichProvidersAreLinked) {
    EXPECT_FALSE(JMarketPlatform::IsGoogleLogIned());
    sdk.returns["AuthV4.getPlayerInfo"] =
        R"({"getPlayerInfo":{"providerInfoData":[{"providerType":1},{"providerType":9}]}})";
    EXPECT_FALSE(JMarketPlatform::IsGoogleLogIned());
    EXPECT_TRUE(JMarketPlatform::IsGameCenterLogIned());

    sdk.TakeCalls();
    // With linked providers on record, only the question about the player goes out and no connect
    // call follows it.
    JMarketPlatform::Instance()->OrlixConnectOrlix(ear.Any());
    EXPECT_THAT(sdk.TakeCalls(), ElementsAre("AuthV4.getPlayerInfo"));
}

TEST_F(MarketPlatform, NamesTheProviderThatSuitsTheDevice) {
    using enum OsType;
    using enum AuthV4::ProviderType;
    // Android prefers Google and iOS prefers Apple, whatever else is linked. On Android a lone
    // Apple link is still named, while on iOS a lone Google link yields the user id instead. A
    // lone ORLIX link yields no name.
    const struct {
        OsType os;
        std::vector<AuthV4::ProviderType> linked;
        std::optional<std::string> named;
    } cases[] = {{ANDROID, {SIGNIN_APPLE, GOOGLE}, "GOOGLE"},
                 {ANDROID, {SIGNIN_APPLE}, "SIGNIN_APPLE"},
                 {IOS, {GOOGLE, SIGNIN_APPLE}, "SIGNIN_APPLE"},
                 {IOS, {GOOGLE}, "user"},
                 {ANDROID, {ORLIX}, {}}};
    for (const auto& [os, linked, named] : cases) {
        AuthV4::PlayerInfo player;
        for (const AuthV4::ProviderType type : linked) player.providerInfoData[type].providerUserId = "user";
        // The system must be set before RecordSignIn, which chooses by it. One instance serves all
        // cases, so the last one also shows that an earlier name is cleared.
        JMarketPlatform::Instance()->osType = os;
        JMarketPlatform::Instance()->RecordSignIn(player);
        EXPECT_EQ(JMarketPlatform::Instance()->orlixProviderId, named);
    }
}

TEST_F(MarketPlatform, TellsHowLinkingHasEnded) {
    Connect(Code::Success);
    Connect(Code::AuthV4NetworkError);
    // A conflict that names no other player leaves nothing to choose between and ends as a plain
    // failure.
    Connect(Code::AuthV4ConflictPlayer, "{}");
    EXPECT_EQ(ear.Take(), "true\nfalse\nfalse");

    // A cancelled Apple login opens a dialog and a blacklisted player makes the game quit; in both
    // cases the listener hears nothing, as the empty ear shows at the end.
    EXPECT_THAT(Connect(Code::AuthV4AppleLoginCancel), ElementsAre("AuthV4Helper.showGameCenterLoginCancelDialog"));
    Connect(Code::AuthV4UserInBlacklist);
    Step(5);
    EXPECT_TRUE(Application::IsQuitting());
    EXPECT_EQ(ear.Take(), "");
}

TEST_F(MarketPlatform, InAConflictThePlayerStaysOrStartsAgainAsTheOther) {
    const Ref<JMarketPlatform> before = JMarketPlatform::Instance();
    EXPECT_THAT(Connect(Code::AuthV4ConflictPlayer),
                ElementsAre(R"(AuthV4Helper.showConflict {"playerData":{"player_id":77,"game_data":{"":""}}})"));
    // Resolved means that the player stays with the present account, so the linking itself has
    // failed and the listener hears false.
    Answer("AuthV4Helper.showConflict", Code::AuthV4PlayerResolved);
    EXPECT_EQ(ear.Take(), "false");

    Connect(Code::AuthV4ConflictPlayer);
    Answer("AuthV4Helper.showConflict", Code::AuthV4PlayerChange);
    Step(5);
    // The reference turns false once the platform object is gone, which shows that the game has
    // started again. The old listener is not called.
    EXPECT_FALSE(before);
    EXPECT_EQ(ear.Take(), "");
}

TEST_F(MarketPlatform, TheWindowOfANewVersionLeadsToTheStore) {
    JMarketPlatform::Lasting() = {.newestClientVersion = "2.0.0", .marketUrl = "market://details"};
    // The id appears in the window as the CSCode, so it has to be set before the window is shown.
    JMarketPlatform::Instance()->orlixPlayerId = 77;
    JMarketPlatform::Instance()->Show_UpdatePopup(true);
    Do("advance 0.5\nexpect messageText.text ~ Version 2.0.0 is here, and you have 1.0.0\nexpect messageText.text ~ "
       "CSCode : 77");
    Do("click buttons/confirmButton\nadvance 0.5");
    EXPECT_THAT(device.openedAddresses, ElementsAre("market://details"));
}

TEST_F(MarketPlatform, ForgetsTheStoredAccount) {
    // The entries are kept under the hash of their names. They are planted first, since otherwise
    // their absence at the end would prove nothing.
    for (const char* name : {"orlixPlayerId", "orlixPlayerToken"}) Preferences::SetString(EncodeUtil::Hash(name), "x");
    JMarketPlatform::DeleteOrlixID();
    JMarketPlatform::DeleteOrlixPlayerToken();
    for (const char* name : {"orlixPlayerId", "orlixPlayerToken"})
        EXPECT_FALSE(Preferences::HasKey(EncodeUtil::Hash(name)));
}

}  // namespace
