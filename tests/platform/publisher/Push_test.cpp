/*
 * Checks push settings and local notifications, first as JSON against the scripted layer and then
 * as state kept by the local one. The local test restarts the program on the same device and moves
 * its clock, so it shows what is stored outside the running world and when a scheduled
 * notification is gone.
 */
#include "client/platform/publisher/sdk/Push.h"

#include "client/platform/publisher/local/LocalSdk.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using PushService = SdkTest;
using LocalPushService = LocalSdkTest;

// The listener hears what the answer says, not what was asked: setting the notice to true and
// answering {} gives false for both. A single id is sent as a number, but a list of ids as texts.
TEST_F(PushService, CallsAndAnswers) {
    Check({
        {[&] { Push::getRemotePush(Listener()); }, "Push.getRemotePush", R"({"remotePush":{"isAgreeNight":true}})",
         R"(ok {"isAgreeNotice":false,"isAgreeNight":true})"},
        {[&] { Push::setRemotePush({true, false}, Listener()); },
         R"(Push.setRemotePush {"remotePush":{"isAgreeNotice":true,"isAgreeNight":false}})", "{}",
         R"(ok {"isAgreeNotice":false,"isAgreeNight":false})"},
        {[] { Push::unregisterLocalPush(7); }, R"(Push.unregisterLocalPush {"noticeID":7})"},
        {[] { Push::unregisterLocalPushes({7, 12}); }, R"(Push.unregisterLocalPushes {"noticeIDs":["7","12"]})"},
        {Push::unregisterAllLocalPushes, "Push.unregisterAllLocalPushes"},
        {[] { Push::setForegroundPush({}); },
         R"(Push.setForegroundPush {"pushSetting":{"useForegroundRemotePush":false,"useForegroundLocalPush":false}})"},
        {[&] { Push::getForegroundPush(Listener()); }, "Push.getForegroundPush",
         R"({"pushSetting":{"useForegroundLocalPush":true}})",
         R"(ok {"useForegroundRemotePush":false,"useForegroundLocalPush":true})"},
        {Push::requestPushPermission, "Push.requestPushPermission"},
    });
}

TEST_F(PushService, ANotificationsIdIsSpeltOneWayOutAndAnotherBack) {
    // The colour is given as JSON text and must cross as an object, not as a quoted string.
    Push::registerLocalPush({.noticeId = 7, .title = "T", .msg = "M", .after = 60, .icon_color = R"({"r":1})"},
                            Listener());
    EXPECT_THAT(sdk.TakeCalls(),
                testing::ElementsAre(
                    R"(Push.registerLocalPush {"localPush":{"active":"","after":60,"bigmsg":"","bigpicture":"",)"
                    R"("broadcastAction":"","bucketsize":0,"buckettype":0,"icon":"","icon_color":{"r":1},"msg":"M",)"
                    R"("noticeID":7,"sound":"","ticker":"","title":"T","type":"","groupId":""}})"));
    // An empty colour leaves its key out altogether, unlike the other empty texts, which are sent
    // as "".
    EXPECT_FALSE(LocalPush().TOJSON().Has("icon_color"));

    // The answer spells the key noticeID, as the call did, but it is not read under that name: the
    // title arrives and the id stays 0.
    sdk.Answer("Push.registerLocalPush", R"({"localPush":{"noticeID":7,"title":"T"}})");
    Step();
    EXPECT_THAT(ear.Take(), testing::StartsWith(R"(ok {"noticeId":0,"title":"T")"));
}

TEST_F(LocalPushService, KeepsAgreementAndScheduleAcrossARestart) {
    Push::setRemotePush({true, false}, {});
    for (const int32_t id : {1, 2, 3}) Push::registerLocalPush({.noticeId = id, .after = 60}, Listener());
    EXPECT_THAT(Heard(), testing::StartsWith(R"(ok {"noticeId":1,)"));

    Restart();
    Push::unregisterLocalPush(1);
    // Number 4 was never registered, which must not disturb the removal of 3. Of 1, 2 and 3 only 2
    // is left.
    Push::unregisterLocalPushes({3, 4});
    Push::getRemotePush(Listener());
    EXPECT_EQ(Heard(), R"(ok {"isAgreeNotice":true,"isAgreeNight":false})");
    const auto scheduled = [] { return LocalSdk::Kept("Push", "scheduled").Members(); };
    EXPECT_THAT(scheduled(), testing::ElementsAre(testing::Key("2")));

    // Number 2 was due after 60 seconds, so once the clock has moved and 5 is registered, it must
    // be gone from the stored schedule.
    device.clock.Advance(60);
    Push::registerLocalPush({.noticeId = 5, .after = 60}, {});
    EXPECT_THAT(scheduled(), testing::ElementsAre(testing::Key("5"))) << "the other one has been shown";
}

}  // namespace
