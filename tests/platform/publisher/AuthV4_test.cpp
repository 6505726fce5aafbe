/*
 * Checks the account calls of the publisher SDK from both sides. With the scripted SDK, a row of
 * Check compares the request sent, then feeds in an answer and compares what the listener hears.
 * With the local SDK, whole stories are played through: guests, linked providers, conflicts and
 * stored players, where each step builds on the state left by the one before. That state has to
 * outlast Restart, so most stories sign in again and compare player ids.
 */
#include "client/platform/publisher/sdk/AuthV4.h"

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "engine/content/Content.h"
#include "engine/templates/Scene.h"
#include "tests/platform/publisher/SdkTest.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Key;
using testing::StartsWith;
using Helper = AuthV4::Helper;
using enum AuthV4::ProviderType;

using AccountService = SdkTest;

// The two answers carry the same player under different keys: a sign-in has playerInfo, a refused
// link has conflictPlayer. Either must reach the listener as kPlayer.
const std::string kSignedIn = R"({"playerInfo":{"playerId":7}})", kConflict = R"({"conflictPlayer":{"playerId":7}})";
// Only the id was answered, so the other fields show the defaults they are filled with.
const std::string kPlayer = R"(ok {"playerId":7,"playerName":"","playerImageUrl":"","accessToken":"","playerToken":"",)"
                            R"("did":"","providerInfoData":{},"customProviderInfoData":{}})";

TEST_F(AccountService, SetUpIsRefusedBeforeTheFirstScene) {
    HeardLog log;
    AuthV4::setup(Listener());
    // The refusal comes with its code and with empty values, so the listener is not left waiting.
    // The SDK itself must not be asked.
    EXPECT_EQ(ear.Take(), R"(-13/-13 false "" [])");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("after the scene is loaded")));

    Content::Put("scenes/Nothing.txt", "Nothing");
    Scene::Load("Nothing");
    // The loaded scene counts only after a frame, and setup would be refused again without it.
    Step();
    // Providers are read by name: GOOGLE becomes 3, while the unknown "NEW" and the digit in
    // quotes both become 0 and keep their places in the list.
    Check({{[&] { AuthV4::setup(Listener()); }, "AuthV4.setup",
            R"({"isAutoSignIn":true,"did":"d","providerTypeList":["GOOGLE","NEW","3"]})", R"(ok true "d" [3,0,0])"}});
}

// A playerInfo without an id is heard as null, not as a player with id 0. Unknown numbers, such as
// action 9 in the maintenance list, are passed on as they came.
TEST_F(AccountService, SigningInAndOut) {
    // One listener serves all rows, as each answer is checked before the next call. The stored id
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so ids must be read as whole
    // numbers all the way.
    const auto l = Listener();
    // clang-format off
    Check({
        {[&] { AuthV4::signIn(GOOGLE, l); }, R"(AuthV4.signIn {"providerType":"GOOGLE"})", kSignedIn, kPlayer},
        {[&] { AuthV4::signIn(GUEST, l); }, R"(AuthV4.signIn {"providerType":"GUEST"})", R"({"playerInfo":{}})", "ok null"},
        {[&] { AuthV4::signInWithAuthKey("k", l); }, R"(AuthV4.signInWithAuthKey {"authKey":"k"})", kSignedIn, kPlayer},
        {[&] { AuthV4::showSignIn(l); }, "AuthV4.showSignIn", kSignedIn, kPlayer},
        {[&] { AuthV4::signOut(l); }, "AuthV4.signOut", "{}", "ok"},
        {[&] { AuthV4::playerDelete(l); }, "AuthV4.playerDelete", "{}", "ok"},
        {[&] { AuthV4::setAutoLoginEnabled(true, l); }, R"(AuthV4.setAutoLoginEnabled {"enabled":true})", R"({"enabled":true})", "ok true"},
        {[&] { AuthV4::getProfile({5, 12}, l); }, R"(AuthV4.getProfile {"playerIdList":["5","12"]})",
         R"({"profileInfoList":[{"playerId":5,"playerName":"A"}]})", R"(ok [{"playerId":5,"playerName":"A","playerImageUrl":""}])"},
        {[&] { AuthV4::refreshAccessToken(l); }, "AuthV4.refreshAccessToken", R"({"accessToken":"t"})", R"(ok "t")"},
        {[&] { AuthV4::signInWithStoredPlayerId(7, true, l); }, R"(AuthV4.signInWithStoredPlayerId {"playerId":7,"useAutoSignIn":true})", kSignedIn, kPlayer},
        {[&] { AuthV4::getStoredPlayerIdList(l); }, "AuthV4.getStoredPlayerIdList", R"({"playerIdList":[9007199254740993]})", "ok [9007199254740993]"},
        {[&] { AuthV4::storeCurrentPlayerId(l); }, "AuthV4.storeCurrentPlayerId", "{}", "ok"},
        {[&] { AuthV4::deleteStoredPlayerId(7, l); }, R"(AuthV4.deleteStoredPlayerId {"playerId":7})", "{}", "ok"},
        {[&] { AuthV4::checkMaintenance(true, l); }, R"(AuthV4.checkMaintenance {"isShow":true})",
         R"({"AuthV4MaintenanceInfoList":[{"title":"t","action":9,"remainingTime":60,"exButtons":[{"action":1,"url":"u"}]}]})",
         R"(ok [{"title":"t","message":"","button":"","action":9,"url":"","remainingTime":60,"startDate":"","endDate":"",)"
         R"("customerButton":"","customerLink":"","exButtons":[{"action":1,"url":"u","button":""}]}])"},
        {[&] { AuthV4::checkBlacklist(false, l); }, R"(AuthV4.checkBlacklist {"isShow":false})", "{}", "ok []"},
    });
    // clang-format on
}

// The connect rows answer with a conflicting player and expect him to be handed over, as the game
// needs him to offer a choice. Missing or empty objects, as in the first permission row and the
// last age row, are heard as null. A permission without a category gets 99999.
TEST_F(AccountService, ProvidersScreensAndAge) {
    const auto l = Listener();
    // These answers name every field in the order it is printed, so they can serve both as the
    // SDK's answer and as the expected text.
    const std::string age =
        R"({"userStatus":1,"ageLower":13,"ageUpper":15,"mostRecentApprovalDate":"d","ageRangeId":"i"})";
    const std::string identity = R"({"phoneNumber":"1","phoneCode":"2","dateOfBirth":"3","hashedDi":"4"})";
    // clang-format off
    Check({
        {[&] { AuthV4::connect(LINE, l); }, R"(AuthV4.connect {"providerType":"LINE"})", kConflict, kPlayer},
        {[&] { AuthV4::connectWithAuthKey("k", l); }, R"(AuthV4.connectWithAuthKey {"authKey":"k"})", kConflict, kPlayer},
        {[&] { AuthV4::disconnect(X, l); }, R"(AuthV4.disconnect {"providerType":"X"})", "{}", "ok"},
        {[&] { AuthV4::disconnectWithName("n", l); }, R"(AuthV4.disconnectWithName {"providerName":"n"})", "{}", "ok"},
        {[&] { AuthV4::checkProvider(GOOGLE, l); }, R"(AuthV4.checkProvider {"providerType":"GOOGLE"})", R"({"providerInfo":{"providerType":3}})",
         R"(ok {"providerType":3,"providerName":"","providerUserId":"","providerEmail":""})"},
        {[&] { AuthV4::getProviderFriendsList(VK, l); }, R"(AuthV4.getProviderFriendsList {"providerType":"VK"})",
         R"({"providerType":"VK","providerUserIdList":{"a":5}})", R"(ok 6 {"a":5})"},
        {[&] { AuthV4::selectConflict(7, l); }, R"(AuthV4.selectConflict {"selectedPlayerId":7})", kSignedIn, kPlayer},
        {[&] { AuthV4::showConflictSelection(JsonTree::Object({{"a", 1}}), JsonTree::Object(), l); },
         R"(AuthV4.showConflictSelection {"currentPlayerData":{"a":1},"conflictPlayerData":{}})", kSignedIn, kPlayer},
        {[&] { AuthV4::resolveConflict(l); }, "AuthV4.resolveConflict", "{}", "ok"},

        {[&] { AuthV4::showProfile(7, l); }, R"(AuthV4.showProfile {"playerId":7})", "{}", "ok"},
        {[&] { AuthV4::showInquiry(l); }, "AuthV4.showInquiry", "{}", "ok"},
        {[&] { AuthV4::showMyInquiry(l); }, "AuthV4.showMyInquiry", "{}", "ok"},
        {[&] { AuthV4::showChatbotInquiry("i", l); }, R"(AuthV4.showChatbotInquiry {"additionalInfo":"i"})", "{}", "ok"},
        {[&] { AuthV4::showTerms(l); }, "AuthV4.showTerms", "{}", "ok"},
        {AuthV4::resetAgreement, "AuthV4.resetAgreement"},
        {[&] { AuthV4::showDeviceManagement(l); }, "AuthV4.showDeviceManagement", "{}", "ok"},
        {[&] { AuthV4::requestPermissionViewData(l); }, "AuthV4.requestPermissionViewData", "{}", "ok null"},
        {[&] { AuthV4::requestPermissionViewData(l); }, "AuthV4.requestPermissionViewData", R"({"data":{"commons":[{}]}})",
         R"(ok {"contents":"","permissions":[],"commons":[{"title":"","contents":"","nativePermissionName":"","permissionCategory":99999}]})"},
        {[&] { AuthV4::showGameCenterLoginCancelDialog(l); }, "AuthV4.showGameCenterLoginCancelDialog", R"({"isDismiss":false})", "true"},

        {[&] { AuthV4::showAdultConfirm(l); }, "AuthV4.showAdultConfirm", "{}", "ok"},
        {[&] { AuthV4::checkAgeGate(true, l); }, R"(AuthV4.checkAgeGate {"useCloseButton":true})", R"({"dateOfBirth":"d"})", R"(ok "d")"},
        {[&] { AuthV4::getHashedDi(l); }, "AuthV4.getHashedDi", R"({"hashedDi":"h"})", R"(ok "h")"},
        {[&] { AuthV4::showIdentityVerification(l); }, "AuthV4.showIdentityVerification", R"({"identity":)" + identity + "}", "ok " + identity},
        {[&] { AuthV4::getAgeRange(l); }, "AuthV4.getAgeRange", R"({"ageRange":)" + age + "}", "ok " + age},
        {[&] { AuthV4::showAgeRangeUpdatePermission("d", l); }, R"(AuthV4.showAgeRangeUpdatePermission {"description":"d"})", R"({"ageRange":{}})", "ok null"},
    });
    // clang-format on
}

// The helper's listeners take a player with the result, so even signOut ends in "ok null" where
// AuthV4 gives a plain "ok". The two forms of achievementsIncrement send the id under different
// keys, and only the one with a listener uses incrementalAchievementId.
TEST_F(AccountService, TheHelper) {
    const auto l = Listener();
    Helper::ConflictSingleViewInfo view{77};
    view.setValue("level", 1);
    view.setValue("name", "A");
    // Sets a name that is already there, so the value is replaced in its place and not added
    // twice. All values are sent as text: 12 becomes "12" and 0.5 becomes "0.5".
    view.setValue("level", 12);
    view.setValue("rate", 0.5);
    // clang-format off
    Check({
        {[&] { Helper::signIn(l); }, "AuthV4Helper.signIn", kSignedIn, kPlayer},
        {[&] { Helper::signOut(l); }, "AuthV4Helper.signOut", "{}", "ok null"},
        {[&] { Helper::playerDelete(l); }, "AuthV4Helper.playerDelete", "{}", "ok null"},
        {[&] { Helper::syncAccount(QQ, l); }, R"(AuthV4Helper.syncAccount {"providerType":"QQ"})", kSignedIn, kPlayer},
        {[&] { Helper::connect(ORLIX, l); }, R"(AuthV4Helper.connect {"providerType":"ORLIX"})", kSignedIn, kPlayer},
        {[&] { Helper::disconnect(ORLIX, l); }, R"(AuthV4Helper.disconnect {"providerType":"ORLIX"})", kSignedIn, kPlayer},
        {[&] { Helper::showGameCenterLoginCancelDialog(l); }, "AuthV4Helper.showGameCenterLoginCancelDialog", "{}", "false"},
        {[&] { Helper::showConflict(l); }, "AuthV4Helper.showConflict", kSignedIn, kPlayer},
        {[&] { Helper::showConflict(view, l); },
         R"(AuthV4Helper.showConflict {"playerData":{"player_id":77,"game_data":{"level":"12","name":"A","rate":"0.5"}}})", kSignedIn, kPlayer},
        {[&] { Helper::switchAccount(l); }, "AuthV4Helper.switchAccount", kSignedIn, kPlayer},
        {[&] { Helper::resolveConflict(l); }, "AuthV4Helper.resolveConflict", kSignedIn, kPlayer},
        {[&] { Helper::showLeaderboard(l); }, "AuthV4Helper.showLeaderboard", kSignedIn, kPlayer},
        {[&] { Helper::leaderboardsSubmitScore("b", 5); }, R"(AuthV4Helper.leaderboardsSubmitScore {"leaderboardId":"b","score":5})"},
        {[&] { Helper::showAchievements(l); }, "AuthV4Helper.showAchievements", kSignedIn, kPlayer},
        {[&] { Helper::achievementsReveal("a"); }, R"(AuthV4Helper.achievementsReveal {"achievementId":"a"})"},
        {[&] { Helper::achievementsUnlock("a", l); }, R"(AuthV4Helper.achievementsUnlock {"achievementId":"a"})", kSignedIn, kPlayer},
        {[&] { Helper::achievementsIncrement("a", 2); }, R"(AuthV4Helper.achievementsIncrement {"achievementId":"a","value":2})"},
        {[&] { Helper::achievementsIncrement("a", 2, l); }, R"(AuthV4Helper.achievementsIncrement {"incrementalAchievementId":"a","value":2})", kSignedIn, kPlayer},
    });
    // clang-format on
}

TEST_F(AccountService, GettersReadTheImmediateAnswer) {
    // Covers three ways to get nothing: an empty player, an answer that is no JSON, and calls with
    // no answer at all. All of them must give the default without throwing.
    sdk.returns = {{"AuthV4.getPlayerInfo", R"({"getPlayerInfo":{}})"}, {"AuthV4.isAutoSignIn", "garbage"}};
    EXPECT_FALSE(AuthV4::getPlayerInfo() || AuthV4::isAutoSignIn() || AuthV4::getAgeGateU13() ||
                 AuthV4::getParentalConsentInfo());
    EXPECT_THAT(Helper::getIDPList(), ElementsAre());

    // The provider maps are keyed by what the entries say, not by how they arrive. The entry under
    // "any" is filed by its providerType 9 as SIGNIN_APPLE, and the custom list, which has no
    // keys, by providerName.
    sdk.returns = {{"AuthV4.getPlayerInfo", R"({"getPlayerInfo":{"playerToken":"t","did":"d",
                        "providerInfoData":{"any":{"providerType":9}},"customProviderInfoData":[{"providerName":"own"}]}})"},
                   {"AuthV4.isAutoSignIn", R"({"isAutoSignIn":true})"},
                   {"AuthV4.getAgeGateU13", R"({"ageGateU13":true})"},
                   {"AuthV4.getParentalConsentInfo", R"({"getParentalConsentInfo":{"guardianEmail":"e"}})"},
                   {"AuthV4Helper.getIDPList", R"({"idpList":["STEAM"]})"}};
    const AuthV4::PlayerInfo player = AuthV4::getPlayerInfo().value();
    EXPECT_EQ(player.playerToken + player.did, "td");
    EXPECT_THAT(player.providerInfoData, ElementsAre(Key(SIGNIN_APPLE)));
    EXPECT_THAT(player.customProviderInfoData, ElementsAre(Key("own")));
    EXPECT_TRUE(AuthV4::isAutoSignIn() && AuthV4::getAgeGateU13());
    EXPECT_EQ(AuthV4::getParentalConsentInfo().value().guardianEmail, "e");
    EXPECT_THAT(Helper::getIDPList(), ElementsAre(STEAM));
}

TEST_F(AccountService, TheLatestListenerHearsEveryChangeOfProviders) {
    SdkEar replaced;
    AuthV4::setProviderChangedListener(replaced.Any());
    // Takes the place of the listener before it, which hears nothing from now on. Unlike the
    // listener of a single call, it stays and hears all three answers below.
    AuthV4::setProviderChangedListener(Listener());
    // A handler that is missing, 0 or null must make no difference to who is told.
    for (const char* keys : {"{}", R"({"handler":0})", R"({"handler":null})"}) {
        sdk.Answer("AuthV4.setProviderChangedListener", keys);
        Step();
        EXPECT_THAT(ear.Take(), StartsWith("ok {"));
    }
    EXPECT_EQ(replaced.Take(), "");
}

class LocalAccount : public LocalSdkTest {
protected:
    // Plays a new start of the game. The key has to be set before setup, and setup has to come
    // before signIn. The player is read right afterwards without a frame, so this relies on the
    // local SDK answering at once; value() throws and fails the test if nobody is signed in.
    AuthV4::PlayerInfo StartAndSignIn() {
        Restart();
        Configuration::setOrlixCertificationKey("key");
        AuthV4::setup({});
        Helper::signIn({});
        return AuthV4::getPlayerInfo().value();
    }
};

TEST_F(LocalAccount, NothingWorksBeforeItsTime) {
    Helper::signIn(Listener());
    AuthV4::connect(GOOGLE, Listener());
    // Both calls come before any set-up, yet they are refused with different codes, and neither
    // leaves a player behind.
    EXPECT_EQ(Heard(), "-7/-1200012 null\n-9/-1200058 null");
    EXPECT_FALSE(AuthV4::getPlayerInfo());
}

TEST_F(LocalAccount, TheGuestOutlastsARestartAndNoFileHoldsHisToken) {
    // The declarations run from left to right, so there is a restart between the two players.
    const AuthV4::PlayerInfo first = StartAndSignIn(), again = StartAndSignIn();
    EXPECT_EQ(JsonTree::From(first), JsonTree::From(again));
    // An empty token is part of any text, so the search in the file below would mean nothing
    // without this check.
    ASSERT_NE(first.playerToken, "");
    // The same token came back after a restart, so it is kept in some form, but it must not stand
    // readable in this file.
    EXPECT_THAT(Files::Read(Application::DataFolder("publisher") + "/AuthV4.json").value(),
                testing::Not(HasSubstr(first.playerToken)));

    // Signing out gives up the guest for good, so the next start makes a new player with a new
    // token. Only did stays, as it doesn't belong to the player.
    Helper::signOut({});
    const AuthV4::PlayerInfo next = StartAndSignIn();
    EXPECT_NE(next.playerId, first.playerId);
    EXPECT_NE(next.playerToken, first.playerToken);
    EXPECT_EQ(next.did, first.did);
}

TEST_F(LocalAccount, AProviderBringsItsPlayerBackUntilHeIsDeleted) {
    const int64_t linked = StartAndSignIn().playerId;
    // The link is what makes the difference to the guest above: after signing out, the next
    // sign-in finds the same player again.
    Helper::connect(GOOGLE, {});
    Helper::signOut({});
    EXPECT_EQ(StartAndSignIn().playerId, linked);
    EXPECT_THAT(AuthV4::getPlayerInfo()->providerInfoData, ElementsAre(Key(GOOGLE)));

    // Deleting has to remove the link as well, or the next sign-in would bring the deleted player
    // back.
    Helper::playerDelete({});
    EXPECT_NE(StartAndSignIn().playerId, linked);
}

TEST_F(LocalAccount, TheAccountOfAnotherPlayerIsAConflict) {
    const int64_t owner = StartAndSignIn().playerId;
    // Ties "key" to the owner. The sign-in with another key then makes a different player the
    // current one, which sets up the conflict.
    AuthV4::connectWithAuthKey("key", {});
    AuthV4::signInWithAuthKey("another key", {});
    EXPECT_NE(LocalSdk::PlayerId(), owner);

    AuthV4::connectWithAuthKey("key", Listener());
    EXPECT_THAT(Heard(), StartsWith(R"(-11/-1200007 {"playerId":)" + std::to_string(owner)));
    // An id that is refused must leave the conflict open, because switchAccount still needs it to
    // change over to the owner.
    AuthV4::selectConflict(1, Listener());
    EXPECT_EQ(Heard(), "-1/-1200020 null");
    Helper::switchAccount({});
    // The switch has to be stored too: after a restart the owner is signed in, not the player who
    // met the conflict.
    EXPECT_EQ(StartAndSignIn().playerId, owner);
}

TEST_F(LocalAccount, OnlyAStoredPlayerCanBeSignedInByHisId) {
    const int64_t stored = StartAndSignIn().playerId;
    AuthV4::storeCurrentPlayerId({});
    // Signs in anew in between, so that the return to the stored id is a step of its own.
    AuthV4::signIn(GUEST, {});
    AuthV4::signInWithStoredPlayerId(stored, true, {});
    EXPECT_EQ(LocalSdk::PlayerId(), stored);

    // The stored player is the current one here, and yet his id is refused once it is off the
    // list: being signed in is no substitute for being stored.
    AuthV4::deleteStoredPlayerId(stored, {});
    AuthV4::signInWithStoredPlayerId(stored, true, Listener());
    EXPECT_EQ(Heard(), "-1/-1200028 null");
}

}  // namespace
