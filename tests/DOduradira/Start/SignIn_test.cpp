/*
 * Drives the sign-in step of the title screen through success, cancellation, account conflict,
 * network failure and forced exit. SignInStep plays the SDK itself: it waits for the client's next
 * call, answers it, and measures how long the following call takes. Two parameterized suites run
 * tables of answers, one for roads that end with a signed-in player and one for answers that may
 * quit the game. The LocalSignIn tests use the local SDK instead, to see what survives a reset or
 * a sign-out.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "tests/DOduradira/Start/TitleTest.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;

constexpr char kOnlySignIn[] = "  _untilStartButtonStep_List = 1 JGameStarterStep_Orlix_Init\n";
constexpr char kSetUp[] = "AuthV4.setup", kAutomatic[] = "AuthV4Helper.signIn", kScreen[] = "AuthV4.showSignIn",
               kConflict[] = "AuthV4Helper.showConflict", kResolve[] = "AuthV4Helper.resolveConflict",
               kDialog[] = "AuthV4Helper.showGameCenterLoginCancelDialog", kPermission[] = "Push.requestPushPermission";
constexpr char kPlayer[] = R"({"playerInfo":{"playerId":7,"playerToken":"t","did":"d"}})";

ResultAPI Failure(Code code) { return {ErrorCode::UNKNOWN, code}; }
// Some codes report a choice rather than an error, so they come with SUCCESS. The client has to
// look at the code as well.
ResultAPI Chosen(Code code) { return {ErrorCode::SUCCESS, code}; }
const ResultAPI kMustExit{ErrorCode::NEED_EXIT, Code::AuthV4MaintenanceActionExit_DoExit};

/// The test plays the SDK.
class SignInStep : public TitleTest {
protected:
    /// The whole seconds until that call; -1 when it does not come.
    int SecondsUntil(std::string_view operation) {
        const double start = Time::Real();
        // Taking the calls first discards older ones, so only a call made from now on counts. The
        // search gives up after 12 seconds. Fractions are cut off, so 0 means within the first
        // second.
        for (sdk.TakeCalls(); Time::Real() < start + 12;) {
            Step();
            if (std::ranges::count(sdk.TakeCalls(), operation)) return int(Time::Real() - start);
        }
        return -1;
    }

    void GoToSetUp() {
        Launch(kOnlySignIn);
        ASSERT_NE(SecondsUntil(kSetUp), -1);
    }

    void GoToSignIn() {
        GoToSetUp();
        sdk.Answer(kSetUp);
        // The automatic sign-in has to follow the set-up within a second, or the test stops here.
        ASSERT_EQ(SecondsUntil(kAutomatic), 0);
    }

    ScriptedSdk sdk;
};

TEST_F(SignInStep, MakesItsCallsInOrderAndEndsWithTheInviter) {
    // Prepared before the launch, because this call returns its value directly instead of waiting
    // for an Answer.
    sdk.returns = {{"Configuration.getOrlixCountry", R"({"getOrlixCountry":"DE"})"}};
    Launch(kOnlySignIn);
    // Set before the first frames after the launch run, this is what selects the REAL zone and the
    // live server id checked below.
    DOduradiraConfig::Instance().connectType = eServerType::Live;
    Advance(4);
    // The list ends at the set-up because nothing has answered it yet; the rest must wait for that
    // answer.
    EXPECT_THAT(sdk.TakeCalls(),
                ElementsAre(R"(Configuration.setZone {"setZone":"REAL"})", HasSubstr(DOduradiraConfig::OrlixCertKey()),
                            R"(Configuration.setGameLanguage {"setGameLanguage":"en"})",
                            R"(Configuration.setUseLog {"setUseLog":false})", kSetUp));
    EXPECT_TRUE(UserSettings::isViewPermissionPopup.Value() && JPop::Instance()->IsPopWaitingShow());
    // Pausing stays disallowed until the sign-in is through, and is allowed again further down.
    EXPECT_FALSE(JKernel::Instance()->AllowOnApplicationPause());

    sdk.Answer(kSetUp);
    Step();
    EXPECT_THAT(
        sdk.TakeCalls(),
        ElementsAre("Configuration.getOrlixCountry", R"(Configuration.setServerId {"setServerId":"live"})",
                    HasSubstr("Push.setForegroundPush"), R"(AuthV4.checkMaintenance {"isShow":true})", kAutomatic));

    sdk.Answer(kAutomatic, kPlayer);
    Advance(1);
    EXPECT_THAT(sdk.TakeCalls(),
                ElementsAre("Configuration.getZone", kPermission, R"(Promotion.setEngagementReady {"isReady":true})",
                            "Promotion.getAppInvitationSenderInfo"));
    const JMarketPlatform& market = *JMarketPlatform::Instance();
    EXPECT_EQ(std::tuple(market.orlixPlayerId, market.orlixPlayerToken, market.orlixDid, market.orlixServerZoneType,
                         market.CountryCode()),
              std::tuple(7, "t", "d", "REAL", "DE"));
    EXPECT_EQ(market.logInAuthStatus, JMarketPlatform::LogInAuthStatus::Success);
    EXPECT_TRUE(JKernel::Instance()->AllowOnApplicationPause());

    // Being signed in is not enough: the step also waits for the answer about the inviter before
    // the start button appears.
    Do("expect no tapToStart");
    sdk.Answer("Promotion.getAppInvitationSenderInfo", R"({"senderInfo":{"vid":"55"}})");
    Do("wait within 1 tapToStart\nclick permissionCloseButton\nexpect no permissionCloseButton");
    EXPECT_EQ(JPlayerDataManager::ForLogin().inviterPlayerId, "55");
    EXPECT_TRUE(JPlayerDataManager::ForLogin().isInvited);
}

TEST_F(SignInStep, TriesTheSetUpAgainEverMoreSlowly) {
    GoToSetUp();
    // Each failure adds three seconds to the wait: 1, then 4, then 7.
    for (const int seconds : {1, 4, 7}) {
        sdk.Answer(kSetUp, "{}", Failure(Code::AuthV4InvalidServerResponse));
        EXPECT_EQ(SecondsUntil(kSetUp), seconds);
    }
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(SignInStep, WithoutANetworkAWindowComesFirst) {
    GoToSetUp();
    sdk.Answer(kSetUp, "{}", Failure(Code::AuthV4NetworkError));
    // No new attempt comes in the full 12 seconds, since the window is still waiting for the
    // player.
    EXPECT_EQ(SecondsUntil(kSetUp), -1);
    Do("click buttons/confirmButton");
    EXPECT_EQ(SecondsUntil(kSetUp), 1);

    sdk.Answer(kSetUp, "{}", Failure(Code::AuthV4NetworkError));
    // Nobody touches the second window. The next call comes 4 seconds after these 30, the second
    // wait of the series, so the wait starts when the window closes and not when the set-up fails.
    Advance(30);
    EXPECT_EQ(SecondsUntil(kSetUp), 4) << "it has answered itself";
}

/// An answer, and the call that it leads to after so many seconds.
struct Turn {
    ResultAPI result;
    const char* next;
    int seconds = 0;
};

struct SignInRoad {
    std::vector<Turn> turns;
    OsType os = OsType::ANDROID;
};

class SignInRoads : public SignInStep, public testing::WithParamInterface<SignInRoad> {};

TEST_P(SignInRoads, LeadToTheSignedInPlayer) {
    GoToSignIn();
    // Set before the first answer, because a cancelled Apple login leads to an extra dialog on
    // iOS.
    JMarketPlatform::Instance()->osType = GetParam().os;
    const char* asked = kAutomatic;
    for (const auto& [result, next, seconds] : GetParam().turns) {
        // Answers the call that is open and remembers the one that must follow, so each turn
        // starts where the last one ended.
        sdk.Answer(std::exchange(asked, next), "{}", result);
        ASSERT_EQ(SecondsUntil(next), seconds) << next << " after " << result.toString();
    }
    // None of the turns may count as a sign-in; the status changes only with the player sent next.
    EXPECT_EQ(JMarketPlatform::Instance()->logInAuthStatus, JMarketPlatform::LogInAuthStatus::None);
    sdk.Answer(asked, kPlayer);
    EXPECT_EQ(SecondsUntil(kPermission), 0);
    EXPECT_EQ(JMarketPlatform::Instance()->orlixPlayerId, 7);
}

const ResultAPI kCancel = Failure(Code::AuthV4CancelDialog), kAppleCancel = Failure(Code::AuthV4AppleLoginCancel);
const Turn kToConflict{Failure(Code::AuthV4ConflictPlayer), kConflict},
    kToResolve{Chosen(Code::AuthV4PlayerResolved), kResolve};

// The first cancel of the automatic sign-in or of a resolve opens the screen at once, and later
// cancels wait 1 and then 4 seconds. A cancelled Apple login waits 1 second from the start, but on
// iOS a dialog comes first, after which the screen follows at once and the next time after 1
// second. Cancelling the conflict itself also costs 1 second, while a plain success there opens
// the screen immediately.
const SignInRoad kRoads[] = {
    {{{kCancel, kScreen}, {kCancel, kScreen, 1}, {kCancel, kScreen, 4}}},
    {{{kAppleCancel, kScreen, 1}, {kAppleCancel, kScreen, 4}}},
    {{{kAppleCancel, kDialog}, {{}, kScreen}, {kAppleCancel, kDialog}, {{}, kScreen, 1}}, OsType::IOS},
    {{kToConflict, kToResolve}},
    {{kToConflict, kToResolve, {kCancel, kScreen}, kToConflict, kToResolve, {kCancel, kScreen, 1}}},
    {{kToConflict, {{}, kScreen}, kToConflict, {{}, kScreen, 1}}},
    {{kToConflict, {kCancel, kScreen, 1}}},
};
INSTANTIATE_TEST_SUITE_P(, SignInRoads, testing::ValuesIn(kRoads));

struct SignInEnd {
    std::vector<std::pair<const char*, ResultAPI>> answers;
    bool quits = true;
};

class SignInEnds : public SignInStep, public testing::WithParamInterface<SignInEnd> {};

TEST_P(SignInEnds, QuitTheGameOrDont) {
    GoToSignIn();
    for (const auto& [operation, result] : GetParam().answers) {
        // Checked before each answer, so in the longer cases it is the last answer that quits and
        // not an earlier one.
        EXPECT_FALSE(Application::IsQuitting());
        sdk.Answer(operation, "{}", result);
        Step(5);
    }
    EXPECT_EQ(Application::IsQuitting(), GetParam().quits);
}

// A maintenance check that demands an exit quits, but one that merely fails on the network does
// not. A blacklisted user quits from the automatic sign-in and from the screen alike.
const SignInEnd kEnds[] = {
    {{{"AuthV4.checkMaintenance", kMustExit}}},
    {{{"AuthV4.checkMaintenance", Failure(Code::AuthV4NetworkError)}}, false},
    {{{kAutomatic, Failure(Code::AuthV4UserInBlacklist)}}},
    {{{kAutomatic, kCancel}, {kScreen, Failure(Code::AuthV4UserInBlacklist)}}},
    {{{kAutomatic, kToConflict.result}, {kConflict, kMustExit}}},
};
INSTANTIATE_TEST_SUITE_P(, SignInEnds, testing::ValuesIn(kEnds));

TEST_F(SignInStep, ChoosingTheOtherPlayerStartsTheClientAgain) {
    GoToSignIn();
    const Ref<JGameStarter> title = JGameStarter::Instance();
    sdk.Answer(kAutomatic, "{}", kToConflict.result);
    Step();
    sdk.Answer(kConflict, "{}", Chosen(Code::AuthV4PlayerChange));
    EXPECT_NE(SecondsUntil(kSetUp), -1);
    // The reference has gone null because the old title was destroyed, so the set-up call above
    // came from a fresh start.
    EXPECT_FALSE(title);
}

TEST_F(SignInStep, ASuccessWithoutAPlayerIsNone) {
    HeardLog log;
    GoToSignIn();
    sdk.Answer(kAutomatic);
    // Without player data the success is treated like a cancelled automatic sign-in: the screen
    // opens at once.
    EXPECT_EQ(SecondsUntil(kScreen), 0);
    EXPECT_EQ(JMarketPlatform::Instance()->logInAuthStatus, JMarketPlatform::LogInAuthStatus::None);
    EXPECT_THAT(log.Take(), Contains("AuthV4.PlayerInfo isNULL"));
}

using LocalSignIn = TitleTest;

TEST_F(LocalSignIn, AResetKeepsPlayerAndCountryWithoutAnotherSetUp) {
    HeardLog log;
    LocalSdk::Keep("Configuration", "country", "DE");
    // A failed question about the inviter must not block the start; the player merely counts as
    // not invited.
    LocalSdk::Inject("Promotion.getAppInvitationSenderInfo", {.errorCode = ErrorCode::NETWORK});
    Launch(kOnlySignIn);
    Do("wait tapToStart");
    const int64_t playerId = JMarketPlatform::Instance()->orlixPlayerId;
    EXPECT_EQ(JMarketPlatform::Instance()->orlixServerZoneType, "SANDBOX");

    // From here every set-up would fail, so reaching the start button after the reset shows that
    // none was needed.
    LocalSdk::Inject(kSetUp, {.errorCode = ErrorCode::NETWORK, .times = 100});
    Reset();
    Do("wait tapToStart");
    EXPECT_EQ(JMarketPlatform::Instance()->orlixPlayerId, playerId);
    EXPECT_EQ(JMarketPlatform::CountryCode(), "DE");
    EXPECT_FALSE(JPlayerDataManager::ForLogin().isInvited);
    // The token must not appear in any log line of either start.
    EXPECT_THAT(log.Take(), testing::Not(Contains(HasSubstr(JMarketPlatform::Instance()->orlixPlayerToken))));
}

TEST_F(LocalSignIn, ThePlayerComesFromWhereHisDeviceOrItsLanguageDoes) {
    Launch(kOnlySignIn);
    Do("wait tapToStart");
    // The device's country wins over the language. Without one the language decides, by a mapping
    // and not by its letters: ko gives KR and en gives US.
    for (const auto& [ofDevice, language, expected] :
         {std::tuple("FR", "de", "FR"), {"", "de", "DE"}, {"", "ko", "KR"}, {"", "en", "US"}}) {
        device.facts.country = ofDevice;
        Configuration::setGameLanguage(language);
        EXPECT_EQ(Configuration::getOrlixCountry(), expected);
    }
}

TEST_F(LocalSignIn, AfterASignOutOnlyTheNewPlayerCounts) {
    Launch(kOnlySignIn);
    Do("wait tapToStart");
    const int64_t old = JMarketPlatform::Instance()->orlixPlayerId;
    AuthV4::Helper::signOut({});
    JMarketPlatform::Lasting().isAccountDelete = true;
    // The answer takes 10 seconds, so at 8 seconds no new player can be there yet. A status other
    // than None would mean that the old one was still being used.
    LocalSdk::Inject(kAutomatic, {.delay = 10});
    Reset();
    Do("advance 8");
    EXPECT_EQ(JMarketPlatform::Instance()->logInAuthStatus, JMarketPlatform::LogInAuthStatus::None);

    Do("wait tapToStart");
    // Zero would be no player at all, and the old id would be the one who signed out.
    EXPECT_THAT(JMarketPlatform::Instance()->orlixPlayerId, testing::Not(testing::AnyOf(0, old)));
    EXPECT_FALSE(JMarketPlatform::Lasting().isAccountDelete);
}

}  // namespace
