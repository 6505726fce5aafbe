/*
 * Checks the analytics calls at three levels: the exact JSON that reaches the SDK, the local SDK
 * that stands in for the service, and the game's own hooks that decide what is reported and when.
 * A scripted SDK records each call as a name with its arguments and plays back an answer, which
 * the listener turns into text. The key spellings, their order and the defaults are part of what
 * is checked, so a renamed field shows up here.
 */
#include "client/platform/publisher/sdk/Analytics.h"

#include "client/data/player/actions/ActionItem.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/OrlixClientUtil.h"
#include "engine/device/Preferences.h"
#include "tests/Game.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using namespace testing;
using AnalyticsService = SdkTest;
using LocalAnalytics = LocalSdkTest;
using AnalyticsHooks = GameTest;

// One form with one form inside it, and the other fields left at their defaults, so that nesting
// and defaults both show in the JSON.
const Analytics::ConsentMode kDialog{.title = "T", .adUserData = {{.id = "a", .subForms = {{.id = "b"}}}}};

TEST_F(AnalyticsService, CallsAndAnswers) {
    const std::string dialog =
        R"("consentMode":{"title":"T","companyName":"","privacyPolicy":"","adUserData":{"id":"a","retentionPeriod":0,)"
        R"("title":"","content":"","subForms":[{"id":"b","retentionPeriod":0,"title":"","content":""}]}}})";
    const std::string status = R"([{"id":"a","granted":"denied","consentDate":9000000000,"expiredDate":2}])";
    // A row holds a call and the line the SDK must receive; rows with a listener add the SDK's
    // answer and what the listener then hears. The settings of setConsent travel as JSON inside a
    // string, hence the escaped quotes.
    Check({
        {[] { Analytics::setEnableTracker(TrackingType::APPSFLYER, true); },
         R"(Analytics.setEnableTracker {"trackingType":"APPSFLYER","isEnable":true})"},
        {[] { Analytics::setEnableTracker("N", false); },
         R"(Analytics.setEnableTrackerWithName {"name":"N","isEnable":false})"},
        {[] { Analytics::sendEvent("E"); }, R"(Analytics.sendEvent {"eventName":"E"})"},
        {[] { Analytics::sendEventWithAttributes("E", {}); },
         R"(Analytics.sendEventWithAttributes {"eventName":"E",)"
         R"("attributes":{"moduleSpecificAttributes":{},"customAttributes":{}}})"},
        {Analytics::sendTutorialComplete, "Analytics.sendTutorialComplete"},
        {[] { Analytics::sendAdRevenueEvent({0.5, "P"}); },
         R"(Analytics.sendAdRevenueEvent {"analyticsAdRevenue":{"revenue":0.5,"adPlatform":"P","adUnitId":"",)"
         R"("adType":"","adPlacement":"","currency":"USD"}})"},
        {[] { Analytics::sendUserEntryFunnelsLogs("700", "T"); },
         R"(Analytics.sendUserEntryFunnelsLogs {"funnelTrack":"700","optionTag":"T"})"},
        {[] { Analytics::setConsent("P", {{Analytics::CONSENT_TYPE_AD_STORAGE, Analytics::CONSENT_DENIED}}); },
         R"(Analytics.setConsent {"providerName":"P","settings":"{\"ad_storage\":\"denied\"}"})"},
        {[&] { Analytics::showConsentModeIfRequire(Listener()); },
         R"(Analytics.showConsentModeIfRequire {"checkCmp":true})", "{}", "ok []"},
        {[&] { Analytics::showConsentModeIfRequire(false, kDialog, Listener()); },
         R"(Analytics.showConsentModeIfRequire {"checkCmp":false,)" + dialog, "{}", "ok []"},
        {[&] { Analytics::showConsentMode(Listener()); }, "Analytics.showConsentMode",
         R"({"statusList":)" + status + "}", "ok " + status},
    });
}

TEST_F(AnalyticsService, GettersHaveDefaults) {
    // Without a scripted answer the getter falls back to false.
    EXPECT_FALSE(Analytics::sendAnalyticsLog(JsonTree::Object()));
    // Above the range of a signed 32-bit number, so the count has to be read as unsigned.
    sdk.returns["Analytics.getRemainAnalyticsLogCount"] = R"({"getRemainAnalyticsLogCount":4000000000})";
    EXPECT_EQ(Analytics::getRemainAnalyticsLogCount(), 4'000'000'000u);

    // Text that is empty or holds no object means no consent at all, while a broken object gives
    // an empty one. Of the values, true becomes the text "True" and a list is left out.
    const std::pair<const char*, const char*> cases[] = {
        {"", "null"}, {"[1]", "null"}, {"{no", "{}"}, {R"({"a":true,"b":"x","c":[]})", R"({"a":"True","b":"x"})"}};
    for (const auto& [settings, read] : cases) {
        sdk.returns["Analytics.getConsent"] = JsonTree::Object({{"settings", settings}}).ToString();
        EXPECT_EQ(ToJson(Analytics::getConsent("P")), read) << settings;
    }
}

TEST(AnalyticsAttributes, HoldOnlyWhatTrackersTake) {
    AirbridgeSpecific specific;
    specific.SetSemanticAction("A");
    specific.SetSemanticValue(1.5);
    // Attributes with an empty name or a list as value are dropped without an error, and the ones
    // set before them stay.
    specific.AddSemanticAttribute("", 1);
    specific.AddSemanticAttribute("list", JsonTree::List({1}));

    AnalyticsAttributes attributes;
    attributes.AddModuleSpecificAttributes(specific);
    // A module's attributes must be an object, so this text is missing from the result.
    attributes.ModuleSpecificAttributes["other"] = "no object";
    attributes.AddCustomAttribute("index", 2);
    // The second value replaces the first, so index is sent once, as 3.
    attributes.AddCustomAttribute("index", 3);
    attributes.AddCustomAttribute("", 1);
    attributes.AddCustomAttribute("nothing", nullptr);
    EXPECT_EQ(attributes.ToJson().ToString(),
              R"({"moduleSpecificAttributes":{"airbridge":{"semanticAttributes":{"action":"A","value":1.5}}},)"
              R"("customAttributes":{"index":3}})");
}

TEST_F(AnalyticsService, TheGamesRecordsAreSpeltAsTheAnalystsKnowThem) {
    using Util = OrlixClientUtil;
    // The text passed in starts with the value of category and goes on with further pairs, which
    // is why it begins with a quoted word and not with a key.
    const auto log = [](const std::string& keys) {
        return R"(Analytics.sendAnalyticsLog {"logData":{"category":)" + keys + "}}";
    };
    // Keys are matched letter for letter, and they differ between records: the battle log has
    // accountid, the compose log accountId. A list of characters is spread over numbered keys, so
    // {"a", "b"} becomes charId0 and charId1. In SendLogAsset the three groups are previous,
    // change and current, first in total, then free, then paid.
    Check({
        {[] { Util::SendLogTutorial(1, 2, 3, "T"); },
         log(R"("ruko_tutorial_log","serveruid":1,"level":2,"tutorialid":3,"tutorialname":"T")")},
        {[] { Util::SendLogGSGuildJoin(1, 2, 3, "M", 4, "S"); },
         log(R"("velstra_tutorial2_log","serveruid":1,"level":2,"modeid":3,"modename":"M","submodeid":4,)"
             R"("submodename":"S")")},
        {[] { Util::SendLogBattleEnd({1, 2, 3, "M", 4, "S", 5, "G", 6, 7, {"a", "b"}}); },
         log(R"("velstra_client_score_log","accountid":1,"level":2,"modeid":3,"modename":"M","submodeid":4,)"
             R"("submodename":"S","gradeid":5,"gradename":"G","score":6,"speed":7,"charId0":"a","charId1":"b")")},
        {[] { Util::SendLogCombineChar(1, "C", "T", "a", "b", "c"); },
         log(R"("tessivel_dragon_compose_log","accountId":1,"clientVersion":"C","tableVersion":"T",)"
             R"("costCharId0":"a","costCharId1":"b","addCharId":"c")")},
        {[] { Util::SendLogAddChar(1, 2, 3, "E", 4); },
         log(R"("tessivel_asset_var_log","channelUid":1,"accountId":2,"evolutionSetNum":3,"assetName":"E",)"
             R"("amountVar":4)")},
        {[] { Util::SendLogAsset({1, 2, 3, "A", 4, "I", 5, "G", 6, {7, 8, 9}, {10, 11, 12}, {13, 14, 15}}); },
         log(R"("tessivel_asset_var_log","accountId":1,"accountLevel":2,"actionId":3,"actionName":"A","itemId":4,)"
             R"("itemName":"I","item2Id":0,"item2Name":"","assetId":5,"assetName":"G","realCount":6,"amountPrev":7,)"
             R"("amountVar":8,"amountCurr":9,"amount_free_prev":10,"amount_free_var":11,"amount_free_curr":12,)"
             R"("amount_paid_prev":13,"amount_paid_var":14,"amount_paid_curr":15,"isEmulator":0)")},
        {[] { Util::SendLogOrlixAdWatchLog(true, "E", "P"); },
         log(R"("orlix_ad_watch_log","isFake":true,"eventType":"E","adPlacement":"P")")},
    });
}

TEST_F(LocalAnalytics, KeepsConsentAndAgreesToEveryForm) {
    EXPECT_TRUE(Analytics::sendAnalyticsLog(JsonTree::Object()));
    Analytics::setConsent("P", {{"a", "denied"}});
    // The consent must come back from storage, as nothing in memory outlasts the restart.
    Restart();
    EXPECT_EQ(ToJson(Analytics::getConsent("P")), R"({"a":"denied"})");
    EXPECT_FALSE(Analytics::getConsent("Q"));
    // No window is answered here: the local SDK grants the form and also the one nested in it.
    Analytics::showConsentMode(kDialog, Listener());
    EXPECT_THAT(Heard(), ContainsRegex(R"("a","granted":"granted".*"b","granted":"granted")"));
}

TEST_F(AnalyticsHooks, AStageThatIsClearedIsTold) {
    StartServices();
    ScriptedSdk sdk;
    JAnalytics::Instance()->StarLoad(7);
    EXPECT_THAT(sdk.TakeCalls(),
                ElementsAre(R"(Analytics.sendEventWithAttributes {"eventName":"StarLoad","attributes":)"
                            R"({"moduleSpecificAttributes":{},"customAttributes":{"star":7}}})"));
}

TEST_F(AnalyticsHooks, TheBlacklistEndsTheGameOnlyWhenTheSdkAsksForIt) {
    StartServices();
    ScriptedSdk sdk;
    // Before the SDK's set-up is marked as done, the check is left out altogether.
    OrlixClientUtil::CheckBlackList();
    EXPECT_THAT(sdk.TakeCalls(), IsEmpty());

    JMarketPlatform::Lasting().isOrlixInitDone = true;
    // The order matters. The look at the start of the second round proves that BLACKLIST alone did
    // not quit the game, and after NEED_EXIT nothing more could be told apart.
    for (const auto errorCode : {ResultAPI::ErrorCode::BLACKLIST, ResultAPI::ErrorCode::NEED_EXIT}) {
        EXPECT_FALSE(Application::IsQuitting());
        OrlixClientUtil::CheckBlackList();
        EXPECT_THAT(sdk.TakeCalls(), ElementsAre(R"(AuthV4.checkBlacklist {"isShow":true})"));
        sdk.Answer("AuthV4.checkBlacklist", "{}", {errorCode, ResultAPI::Code::CommonUnknown});
        Advance(2);
    }
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(AnalyticsHooks, OnlyActionsAfterTheLastReportedOneCount) {
    struct Nothing : ClientActionItem {};
    ActionList actions;
    // The highest number stands in the middle, so the filter has to compare each action and can't
    // just cut the list at a position.
    for (const int64_t serial : {int64_t(0), 9'000'000'001, 9'000'000'000})
        actions.emplace_back(std::make_shared<Nothing>())->serialNumber = serial;
    EXPECT_EQ(JAnalytics::GetVaildActionItemList(actions), actions);

    // Kept as text, since the number doesn't fit into 32 bits. The action with exactly this number
    // counts as reported, which leaves only 9000000001.
    JAnalytics::SaveLastActionSerialNum(9'000'000'000);
    EXPECT_EQ(Preferences::GetString("sendedLastActionSerialNum"), "9000000000");
    EXPECT_THAT(JAnalytics::GetVaildActionItemList(actions), ElementsAre(actions[1]));
}

TEST_F(AnalyticsHooks, DescribeADragonByItsRow) {
    JTableManager::SetRootTable(LoadTables({{"Character", Tsv("id characterType rarityId; ember Uncommon Rare")}}));
    EXPECT_EQ(ToJson(JAnalytics::Get_Character_EventData("ember")),
              R"({"char_id":"ember","char_type":"Uncommon","char_rarity":"Rare"})");
    // An unknown id is still reported, but without the two fields that come from its row.
    EXPECT_EQ(ToJson(JAnalytics::Get_Character_EventData("lost")), R"({"char_id":"lost"})");
}

}  // namespace
