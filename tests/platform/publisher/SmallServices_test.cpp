/*
 * Covers the smaller services: configuration, data store, providers and promotions. Most calls are
 * rows of a table for Check, with the odd answers in them showing how missing, misspelt or
 * misshapen values are read. Calls that return at once take their result from sdk.returns, which
 * is filled before them. The last tests use the local layer, where data belongs to the signed-in
 * player and outlives a restart.
 */
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/DataStore.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/platform/publisher/sdk/Providers.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using SmallSdkServices = SdkTest;
using LocalSmallServices = LocalSdkTest;

// The rows have no answer or heard text of their own, so Check also makes sure that these calls
// leave the ear empty.
TEST_F(SmallSdkServices, Configuration) {
    // clang-format off
    Check({
        {[] { Configuration::setOrlixCertificationKey("k"); }, R"(Configuration.setOrlixCertificationKey {"appKey":"k"})"},
        {[] { Configuration::setZone(ZoneType::SANDBOX); }, R"(Configuration.setZone {"setZone":"SANDBOX"})"},
        {[] { Configuration::setServerId("qa"); }, R"(Configuration.setServerId {"setServerId":"qa"})"},
        {[] { Configuration::setGameLanguage("en"); }, R"(Configuration.setGameLanguage {"setGameLanguage":"en"})"},
        {[] { Configuration::updateGameLanguage("ko"); }, R"(Configuration.updateGameLanguage {"updateGameLanguage":"ko"})"},
        {[] { Configuration::setUseLog(false); }, R"(Configuration.setUseLog {"setUseLog":false})"},
    });
    // clang-format on
    sdk.returns = {{"Configuration.updateGameLanguage", R"({"updateGameLanguage":"en"})"}};
    // The language returned is the one that the native layer settled on, not the one asked for.
    EXPECT_EQ(Configuration::updateGameLanguage("xx"), "en");
    // Zone names are read with their case: "sandbox" is not SANDBOX and falls back to REAL, as an
    // empty name does. The first entry spells out the pair because the type of the list is deduced
    // from it.
    for (const auto& [name, zone] :
         {std::pair("SANDBOX", ZoneType::SANDBOX), {"sandbox", ZoneType::REAL}, {"", ZoneType::REAL}}) {
        sdk.returns["Configuration.getZone"] = JsonTree::Object({{"getZone", name}}).ToString();
        EXPECT_EQ(Configuration::getZone(), zone) << name;
    }
}

// A single value crosses under key and value, but a map crosses as JSON inside a string, and the
// players' data comes back in the same way.
TEST_F(SmallSdkServices, DataStore) {
    const auto l = Listener();
    // Asked again for each shape of answer. Plain values become texts, so 1.5 is heard as "1.5"
    // and true as "True", while a list or a null member is left out. Text that is not JSON gives
    // an empty map, but JSON that is not an object gives null.
    const auto getMine = [&] { DataStore::getMyData(l); };
    // The first answer has player numbers as keys and is heard. The other two, one with a name
    // among the numbers and one with a list for an object, are not passed on: the listener hears
    // nothing, not even an error.
    const auto getAll = [&] { DataStore::getUsersData("k", l); };
    const std::string all = R"(DataStore.getUsersData {"key":"k"})";
    // clang-format off
    Check({
        {[&] { DataStore::set("k", "v", l); }, R"(DataStore.set {"key":"k","value":"v"})", "{}", "ok"},
        {[&] { DataStore::set({{"k", "v"}}, l); }, R"(DataStore.set {"data":"{\"k\":\"v\"}"})", "{}", "ok"},
        {[&] { DataStore::get("k", l); }, R"(DataStore.get {"key":"k"})", R"({"data":"v"})", R"(ok "v")"},
        {getMine, "DataStore.getMyData", R"({"myData":"{\"a\":\"x\",\"b\":1.5,\"c\":true,\"d\":[],\"e\":null}"})", R"(ok {"a":"x","b":"1.5","c":"True"})"},
        {getMine, "DataStore.getMyData", R"({"myData":"{"})", "ok {}"},
        {getMine, "DataStore.getMyData", R"({"myData":"[1]"})", "ok null"},
        {getMine, "DataStore.getMyData", R"({"myData":"null"})", "ok null"},
        {getAll, all, R"({"key":"k","usersData":"{\"1001\":\"x\"}"})", R"(ok "k" {"1001":"x"})"},
        {getAll, all, R"({"usersData":"{\"1001\":\"x\",\"Ann\":\"y\"}"})", ""},
        {getAll, all, R"({"usersData":"[]"})", ""},
    });
    // clang-format on
}

// The Google player id arrives encoded in base64 and is heard decoded, as "word". The code beside
// it, "?", cannot be decoded and is heard as an empty text.
TEST_F(SmallSdkServices, Providers) {
    const auto l = Listener();
    // clang-format off
    Check({
        {[&] { ProviderFuntap::checkUserInfoComplete("u", l); }, R"(ProviderFuntap.checkUserInfoComplete {"userId":"u"})", R"({"isCompleted":true})", "ok true"},
        {[&] { ProviderFuntap::showUpdateUserInfo("u", l); }, R"(ProviderFuntap.showUpdateUserInfo {"userId":"u"})", "{}", "ok"},
        {[&] { ProviderFuntap::saveCharacter("r", "a"); }, R"(ProviderFuntap.saveCharacter {"roleId":"r","areaId":"a"})"},
        {[&] { ProviderGoogle::achievementsReveal("a"); }, R"(ProviderGoogle.achievementsReveal {"achievementId":"a"})"},
        {[&] { ProviderGoogle::achievementsUnlock("a", l); }, R"(ProviderGoogle.achievementsUnlock {"achievementId":"a"})", "{}", "ok"},
        {[&] { ProviderGoogle::achievementsIncrement("a", 2); }, R"(ProviderGoogle.achievementsIncrement {"incrementalAchievementId":"a","value":2})"},
        {[&] { ProviderGoogle::showAchievements(l); }, "ProviderGoogle.showAchievements", "{}", "ok"},
        {[&] { ProviderGoogle::leaderboardsSubmitScore("b", 5); }, R"(ProviderGoogle.leaderboardsSubmitScore {"leaderboardId":"b","score":5})"},
        {[&] { ProviderGoogle::showLeaderboards(l); }, "ProviderGoogle.showLeaderboards", "{}", "ok"},
        {[&] { ProviderGoogle::getGooglePlayerId(l); }, "ProviderGoogle.getGooglePlayerId", R"({"googlePlayerId":"d29yZA==","authCode":"?"})", R"(ok "word" "")"},
    });
    // clang-format on
    sdk.returns = {{"ProviderFuntap.isFunTapUnderGovernmentReview", R"({"isFunTapUnderGovernmentReview":true})"}};
    // This one returns its answer directly, so it is read from sdk.returns without a listener or a
    // frame.
    EXPECT_TRUE(ProviderFuntap::isFunTapUnderGovernmentReview());
}

// The table also pins how answers are tidied. Badges are heard in order of target, so the one
// without a target, 0, comes before NEWS, 3. The text "NULL" in interworkData becomes empty, an
// order of 3.9 is cut to 3, and the digits 00FF are heard as 00ff after being read. Calls that
// return at once are checked inside their own rows, where no immediate answer is set: they report
// failure or UNKNOWN.
TEST_F(SmallSdkServices, Promotion) {
    const auto l = Listener();
    // Shared by the calls that open a screen; its event is heard as the number 1.
    const std::string close = R"({"promotionEventType":"CLOSE"})";
    using enum PromotionCustomType;
    // clang-format off
    Check({
        {[&] { Promotion::showPromotion(PromotionType::NOTICE, true, l); }, R"(Promotion.showPromotion {"promotionType":"NOTICE","isForced":true})", close, "ok 1"},
        {[&] { Promotion::showCustomContents(SPOT, "k", l); }, R"(Promotion.showCustomContents {"customType":"SPOT","contentsKey":"k"})", close, "ok 1"},
        {[&] { Promotion::showCustomContentsOnGameWindow(VIEW, "k", l); }, R"(Promotion.showCustomContentsOnGameWindow {"customType":"VIEW","contentsKey":"k"})", close, "ok 1"},
        {[&] { Promotion::showNews("m", {1, 2}, l); }, R"(Promotion.showNews {"menu":"m","giftPidList":[1,2]})", close, "ok 1"},
        {[&] { Promotion::showNews("m", {}, l); }, R"(Promotion.showNews {"menu":"m","giftPidList":null})", close, "ok 1"},
        {[&] { Promotion::showOfferwall(l); }, "Promotion.showOfferwall", close, "ok 1"},
        {[&] { Promotion::showReview(l); }, "Promotion.showReview", close, "ok 1"},
        {Promotion::showNativeReview, "Promotion.showNativeReview"},
        {[&] { Promotion::getViewInfo(BOARD, "k", l); }, R"(Promotion.getViewInfo {"customType":"BOARD","contentsKey":"k"})",
         R"({"viewInfoList":[{"url":"u"}]})", R"(ok [{"url":"u","postString":""}])"},
        {[&] { Promotion::getBadgeInfo(l); }, "Promotion.getBadgeInfo", R"({"badgeInfoList":[{"target":"NEWS"},{}]})",
         R"(ok [{"target":0,"contentsKey":"","badgeType":""},{"target":3,"contentsKey":"","badgeType":""}])"},
        {[&] { Promotion::getBannerInfo(PromotionCampaignType::ALL, PromotionBannerType::SMALL, l); },
         R"(Promotion.getBannerInfo {"campaignType":"ALL","bannerType":"SMALL"})", R"({"bannerInfoList":[{"pid":4,"interworkData":"NULL"}]})",
         R"(ok [{"pid":4,"imageUrl":"","linkUrl":"","displayStartDate":"","displayEndDate":"","utcStartDate":0,"utcEndDate":0,)"
         R"("typeLink":"","typeBanner":"","typeCampaign":"","interworkData":""}])"},
        {[&] { Promotion::getBannerInfoString("c", "b", l); }, R"(Promotion.getBannerInfoString {"campaignType":"c","bannerType":"b"})", "{}", "ok []"},
        {[&] { Promotion::setAdditionalInfo("i"); }, R"(Promotion.setAdditionalInfo {"setAdditionalInfo":"i"})"},
        {Promotion::updatePromotionData, "Promotion.updatePromotionData"},
        {[&] { EXPECT_FALSE(Promotion::setEngagementReady(true).isSuccess()); }, R"(Promotion.setEngagementReady {"isReady":true})"},
        {[&] { EXPECT_FALSE(Promotion::processURI("u")); }, R"(Promotion.processURI {"URI":"u"})"},
        {[&] { EXPECT_EQ(Promotion::getOfferwallState(), OfferwallState::UNKNOWN); }, "Promotion.getOfferwallState"},
        {[&] { Promotion::getAppInvitationData(l); }, "Promotion.getAppInvitationData",
         R"({"appInvitationData":{"qrcode":"00FF","inviteCommonLink":"l","stageCampaignList":[{"order":3.9,"item":{"a":1},"goalTotal":5}]}})",
         R"(ok {"qrcode":"00ff","inviteCommonLink":"l","inviteOrlixmsgLink":"","inviteFacebookLink":"","inviteMessage":"","eachCampaignList":[],)"
         R"("stageCampaignList":[{"title":"","description":"","imageUrl":"","order":3,"count":0,"limit":0,"item":{"a":1},"campaignId":"",)"
         R"("goalCount":0,"goalTotal":5}]})"},
        {[&] { Promotion::getAppInvitationSenderInfo(l); }, "Promotion.getAppInvitationSenderInfo", R"({"senderInfo":{"vid":"9"}})", R"(ok {"vid":"9"})"},
        {[&] { Promotion::showUAShare("m", "l", l); }, R"(Promotion.showUAShare {"inviteMessage":"m","inviteLink":"l"})", "{}", "ok"},
    });
    // clang-format on
    sdk.returns = {{"Promotion.getOfferwallState", R"({"offerwallState":"enabled"})"},
                   {"Promotion.processURI", R"({"processURI":true})"}};
    // Here the lower-case name is accepted, unlike the zone names of the configuration.
    EXPECT_EQ(Promotion::getOfferwallState(), OfferwallState::ENABLED);
    EXPECT_TRUE(Promotion::processURI("u"));
}

// Repeats, unknown names and empty ones must not reach the listener a second time or at all: two
// OPEN give one "ok 0", and "close" with CLOSE gives one "ok 1".
TEST_F(SmallSdkServices, APromotionsListenerHearsEachEventOfItsScreenOnce) {
    // Queues all ten events for the latest call of the operation before the single step, so they
    // are delivered in one frame and heard in the order in which they were queued.
    const auto heardOfAll = [&](const char* operation) {
        for (const char* event :
             {"", "GOBACK", "OPEN", "OPEN", "close", "CLOSE", "START_PLAYBACK", "EXIT", "FINISH_PLAYBACK", ""})
            sdk.Answer(operation, JsonTree::Object({{"promotionEventType", event}}).ToString());
        Step();
        return ear.Take();
    };
    // Both listeners wait before either is answered. Each answer carries the handler of its own
    // call, so the events of one screen must not be heard by the other.
    Promotion::showReview(Listener());
    Promotion::showExit(Listener());
    EXPECT_EQ(heardOfAll("Promotion.showReview"), "ok 0\nok 1\nok 2\nok 3");
    // Which events count depends on the screen: the same ten gave the review 2 and 3, but give the
    // exit screen 4.
    EXPECT_EQ(heardOfAll("Promotion.showExit"), "ok 0\nok 1\nok 4");
}

// One registration serves several events, where other listeners get a single answer. The listener
// call crosses as setEngagementHandler, the name under which it must be answered.
TEST_F(SmallSdkServices, TheListenerOfEngagementsHearsEveryOneThatItCanRead) {
    Promotion::setEngagementListener(Listener());
    // NEW is no known type and is dropped. The two END events differ in their handler alone, which
    // replaces the registered one in the answer, and just one of them is heard. An event without
    // param is heard with null.
    for (const char* keys : {R"({"engagementEventType":"COUPON","engagementEventState":"START","param":{"a":1}})",
                             R"({"engagementEventType":"NEW","engagementEventState":"START"})",
                             R"({"engagementEventType":"COUPON","engagementEventState":"END","handler":-1})",
                             R"({"engagementEventType":"COUPON","engagementEventState":"END","handler":55})"})
        sdk.Answer("Promotion.setEngagementHandler", keys);
    Step();
    EXPECT_EQ(ear.Take(), "ok 4 2 {\"a\":1}\nok 4 3 null");
}

TEST_F(LocalSmallServices, TheDataStoreKeepsEachPlayersOwnAcrossARestart) {
    DataStore::set("a", "0", Listener());
    // Nobody has signed in yet, so there is no player to store the value for.
    EXPECT_EQ(Heard(), "-9/-8000005");
    AuthV4::setup({});
    AuthV4::showSignIn({});
    // Read before the restart and kept, because the last check needs this number after another
    // player has signed in. No frame is needed between signing in and reading it.
    const std::string first = std::to_string(AuthV4::getPlayerInfo()->playerId);
    DataStore::set({{"a", "1"}, {"b", "2"}}, {});
    // Changes one key of the map stored before; "b" must keep its 2.
    DataStore::set("a", "3", {});

    Restart();
    // The new world has forgotten the sign-in, so set-up and sign-in are repeated. They must lead
    // to the same player for the stored data to be found.
    AuthV4::setup({});
    AuthV4::showSignIn({});
    DataStore::getMyData(Listener());
    EXPECT_EQ(Heard(), R"(ok {"a":"3","b":"2"})");
    // Changes to another player, who has stored nothing: asking for "a" now fails although the
    // first player has it.
    AuthV4::signIn(AuthV4::ProviderType::GUEST, {});
    DataStore::get("a", Listener());
    EXPECT_EQ(Heard(), R"(-8/-8000001 "")");
    // Asks for one key across players, so the guest sees the first player's "b" under that
    // player's id and has no entry of his own.
    DataStore::getUsersData("b", Listener());
    EXPECT_EQ(Heard(), R"(ok "b" {")" + first + R"(":"2"})");
}

TEST_F(LocalSmallServices, APromotionOpensAndCloses) {
    // The local layer accepts this at once, where the scripted one without an answer reports
    // failure.
    EXPECT_TRUE(Promotion::setEngagementReady(true).isSuccess());
    Promotion::showPromotion(PromotionType::BANNER, true, Listener());
    // Nothing is pressed in between: opening and closing are both heard within the one frame, in
    // that order.
    EXPECT_EQ(Heard(), "ok 0\nok 1");
}

}  // namespace
