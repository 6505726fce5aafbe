/*
 * Plays the native side of the SDK and gives it arbitrary answers. Parrot returns the input to
 * every call and notes the call; CallAll and CallChat start the operations with a Printer as
 * listener, which looks at the values that it is handed. Then callEngine gets the input as a later
 * answer, and once more for each noted call, with that call's keys put in so that it can reach the
 * listener that waits for it.
 */
#include "client/platform/publisher/sdk/Analytics.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/Chat.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/DataStore.h"
#include "client/platform/publisher/sdk/IAPV4.h"
#include "client/platform/publisher/sdk/MatchMaking.h"
#include "client/platform/publisher/sdk/NativeLayer.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/platform/publisher/sdk/PlatformHelper.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/platform/publisher/sdk/Providers.h"
#include "client/platform/publisher/sdk/Push.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "client/platform/publisher/sdk/Social.h"
#include "engine/World.h"
#include "engine/device/Outside.h"
#include "fuzz/Fuzz.h"

namespace {

/// Says the same to every call.
struct Parrot final : NativeLayer {
    std::string callNative(std::string_view call) override {
        // Copied, since the view need not outlast the call, and the keys are read from it much
        // later.
        calls.emplace_back(call);
        return std::string(words);
    }
    std::vector<std::string> TakeAnswers() override { return {}; }

    // Only a view: the input must outlive the parrot.
    std::string_view words;
    std::vector<std::string> calls;
};

/// A listener of any operation, which looks at all that it gets.
struct Printer {
    // Converts to a callback of whatever signature an operation asks for, so one listener serves
    // them all. The lambda captures nothing, and so may still be called when the Printer is gone.
    template <class... Args> operator Callback<Args...>() const {
        return [](Args... args) { (Print(args), ...); };
    }
    static void Print(const ResultAPI& result) { result.toString(); }
    // Without this overload a list of results would go to DebugText.
    static void Print(const std::vector<ResultAPI>&) {}
    static void Print(const auto& value) { DebugText(value); }
};

/// One operation for each shape of answer.
void CallAll() {
    const Printer listener;
    // These three return their answers at once, without a listener, so they are printed here.
    Printer::Print(AuthV4::getPlayerInfo());
    Printer::Print(AuthV4::Helper::getIDPList());
    Printer::Print(Promotion::setEngagementReady(true));
    AuthV4::showSignIn(listener);
    AuthV4::checkMaintenance(true, listener);
    AuthV4::setProviderChangedListener(listener);
    AuthV4::getProviderFriendsList(AuthV4::ProviderType::GOOGLE, listener);
    AuthV4::getStoredPlayerIdList(listener);
    AuthV4::requestPermissionViewData(listener);
    AuthV4::getAgeRange(listener);
    AuthV4::Helper::showGameCenterLoginCancelDialog(listener);
    Configuration::getMetaData("key", false, listener);
    DataStore::getMyData(listener);
    DataStore::getUsersData("key", listener);
    IAPV4::marketConnect(listener);
    IAPV4::getProductInfo(listener);
    IAPV4::purchase("gem", "", listener);
    IAPV4::restore(listener);
    IAPV4::transactionMultiFinish({"gem"}, listener);
    Promotion::showExit(listener);
    Promotion::setEngagementListener(listener);
    Promotion::getBadgeInfo(listener);
    Promotion::getBannerInfoString("", "", listener);
    Promotion::getAppInvitationData(listener);
    ProviderGoogle::getGooglePlayerId(listener);
    Push::registerLocalPush({}, listener);
    Analytics::getConsent("provider");
    Analytics::showConsentMode(listener);
    MatchMaking::getRequestingStatus(1, listener);
    MatchMaking::getGroupInfoByUser(1, listener);
    PlatformHelper::requestUserPermissions({}, listener);
    SocialOrlix::getMyProfile(listener);
    SocialFacebook::showInvitationDialog({}, listener);
}

void CallChat() {
    using namespace orlix;
    const Printer listener;
    Chat::reconnect(listener);
    Chat::getChannels({}, listener);
    Chat::getChannelInfo("channel", listener);
    Chat::translate({}, listener);
    Chat::sendMessage(DirectSendMessageParams(), listener);
    Channel().query({}, listener);
    Channel().addReaction("message", ReactionType::Like, listener);
    Chat::addConnectionHandler("key", {.OnReconnected = listener});
    // Each listener turns into the type of the handler in its place, so their number must fit the
    // struct.
    Chat::addChannelHandler("key", {listener, listener, listener, listener, listener, listener, listener});
    Chat::addUserHandler("key", {listener, listener});
    Chat::addCustomDataHandler("key", {listener});
}

}  // namespace

// The input is every immediate answer, then a later one as it is, then its keys in the answer to each waiting call.
FUZZ(SdkAnswers) {
    Parrot native;
    native.words = input;
    // These are destroyed in reverse: the world first, then the replacement, and last the parrot
    // that it refers to.
    const Replacement<NativeLayer> replacement(native);
    const World world;
    ORLIXEnginePlugin::InitPlugin();
    CallAll();
    CallChat();

    ORLIXEnginePlugin::callEngine(input);
    JsonTree answer = JsonTree::Parse(input);
    // Only an object can take the keys that lead an answer to its call.
    if (!answer.IsObject()) return;
    for (const std::string& text : native.calls) {
        const JsonTree call = JsonTree::Parse(text);
        // The keys overwrite those of the input and of the round before, while the rest of the
        // object stays as the fuzzer made it.
        for (const char* key : {"class", "method", "handler", "uniqueKey"}) answer.Set(key, call[key]);
        ORLIXEnginePlugin::callEngine(answer.ToString());
    }
}
