/*
 * Checks that a call to the publisher's SDK leaves as one JSON text and that its answer finds the
 * listener waiting for it. SdkBridge tests queue raw answer texts in sdk.later, take a step and
 * read from ear what the listeners have noted. A listener is found by its handler number, so the
 * expected numbers depend on the calls made before. LocalSdkFaults tests make such calls against
 * LocalSdk and plan its failures with Inject or Keep.
 */
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/Push.h"
#include "client/platform/publisher/sdk/SdkCall.h"
#include "client/platform/publisher/sdk/SdkProject.h"
#include "tests/platform/publisher/SdkTest.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Code = ResultAPI::Code;
using ErrorCode = ResultAPI::ErrorCode;

class SdkBridge : public SdkTest {
protected:
    void Ask() { Configuration::getMetaData("k", false, Listener()); }
    std::string HeardOf(const std::string& answer) {
        sdk.later.push_back(answer);
        Step();
        return ear.Take();
    }
    // The operation is spliced in as raw JSON members, and its default fits Ask(). An empty
    // resultAPI reads as success, so a listener notes ok and then the value.
    std::string HeardOfId(int32_t id,
                          const std::string& operation = R"("class":"Configuration","method":"getMetaData")") {
        return HeardOf("{" + operation + R"(,"resultAPI":{},"handler":)" + std::to_string(id) + R"(,"value":"v"})");
    }
};

// Numbers start at 0 in each test and go up only for calls with a listener: unregisterLocalPush
// has none, so the calls around it get 0 and 1.
TEST_F(SdkBridge, OnlyCallsWithAListenerAreNumbered) {
    Ask();
    Push::unregisterLocalPush(7);
    AuthV4::setProviderChangedListener(Listener());
    Push::getRemotePush(Listener());

    const std::string head = R"({"targetObject":"ORLIXEnginePlugin","class":)";
    EXPECT_THAT(
        sdk.sent,
        ElementsAre(
            head +
                R"("Configuration","method":"getMetaData","platform":"engine","handler":0,"key":"k","forceReload":false})",
            head + R"("Push","method":"unregisterLocalPush","platform":"engine","noticeID":7})",
            head + R"("AuthV4","method":"setProviderChangedListener","platform":"engine","handler":1})",
            head + R"("Push","method":"getRemotePush","platform":"engine","handler":2})"));
}

// The answers come in the reverse order of the calls, so only the number can pair them.
TEST_F(SdkBridge, EachListenerHearsItsOwnAnswerOnce) {
    Ask();
    Ask();
    EXPECT_EQ(HeardOfId(1), R"(ok "v")");
    EXPECT_EQ(HeardOfId(1), "");
    EXPECT_EQ(HeardOfId(0), R"(ok "v")");
}

// None of these texts may use listener 0 up. The number 4294967296 is 2^32 and would become 0 if
// it were cut to 32 bits; the other texts are broken, are no object, or lack a fitting class or a
// numeric handler.
TEST_F(SdkBridge, WhatIsNoAnswerOfItsServiceLeavesAListenerWaiting) {
    Ask();
    for (const char* text :
         {"", "[0]", "0", R"({"class":"Configuration","method":"getMetaData","handler":0)",
          R"({"class":"Configuration","method":"getMetaData"})",
          R"({"class":"Configuration","method":"getMetaData","handler":"0"})",
          R"({"class":"Configuration","method":"getMetaData","handler":4294967296})",
          R"({"method":"getMetaData","handler":0})", R"({"class":"Push","method":"getRemotePush","handler":0})"})
        EXPECT_EQ(HeardOf(text), "") << text;
    EXPECT_EQ(HeardOfId(0), R"(ok "v")");
}

// Class and number fit and only the method differs. That is enough to remove the listener, so even
// the right answer afterwards goes unheard.
TEST_F(SdkBridge, AnAnswerOfAnotherMethodUsesTheListenerUp) {
    Ask();
    EXPECT_EQ(HeardOfId(0, R"("class":"Configuration","method":"other")"), "");
    EXPECT_EQ(HeardOfId(0), "");
}

TEST_F(SdkBridge, AnAnswerOfGooglePlayUsesItsListenerUpUnheard) {
    SdkCall("SocialGoogle", "getMyProfile").Send(SdkListener<>(Listener()));
    EXPECT_EQ(HeardOfId(0, R"("class":"SocialGoogle","method":"getMyProfile")"), "");
}

TEST_F(SdkBridge, NeitherAListenerThatIsGoneNorOneThatThrowsDisturbsTheNext) {
    HeardLog log;
    // This SdkEar is a temporary and dies at the end of the statement, before the answer comes.
    Configuration::getMetaData("k", false, SdkEar().Any());
    sdk.Answer("Configuration.getMetaData");
    Configuration::getMetaData("k", false, [] { throw std::runtime_error("out of luck"); });
    sdk.Answer("Configuration.getMetaData");
    Ask();
    EXPECT_EQ(HeardOfId(2), R"(ok "v")");
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("out of luck")));
}

// The two codes are read apart from each other, and a missing one counts as success. In these rows
// one good code is enough: -1 without a code succeeds, -17 with -1200067 does not. The text "0"
// and the oversized 4294967296 become unknown instead of 0.
TEST_F(SdkBridge, ReadsResults) {
    const struct {
        std::string json, text;
        bool isSuccess;
    } cases[] = {
        {"{}", "SUCCESS, Code = Success, msg = SUCCESS", true},
        {R"({"errorCode":-1,"errorMessage":"m","latencyMs":5})",
         "INVALID_PARAM, Code = Success, msg = m, latencyMs = 5", true},
        {R"({"code":-1200007})", "SUCCESS, Code = AuthV4ConflictPlayer, msg = SUCCESS", true},
        {R"({"errorCode":-17,"code":-1200067})", "NEED_EXIT, Code = AgeLimit, msg = SUCCESS", false},
        {R"({"errorCode":90,"code":-6110000})", "IAPSUCCESS, Code = IAPV4OrlixStoreSuccess, msg = SUCCESS", true},
        {R"({"errorCode":12345,"code":-6000009})", "UNKNOWN, Code = CommonUnknown, msg = SUCCESS", false},
        {R"({"errorCode":"0","code":4294967296})", "UNKNOWN, Code = CommonUnknown, msg = SUCCESS", false},
        {"null", "UNKNOWN, Code = CommonUnknown, msg = no result", false},
    };
    for (const auto& [json, text, isSuccess] : cases) {
        const ResultAPI result = ResultAPI::From(JsonTree::Parse(json));
        EXPECT_EQ(result.toString(), "ResultAPI { errorCode = " + text + " }\n");
        EXPECT_EQ(result.isSuccess(), isSuccess) << json;
    }
}

TEST_F(SdkBridge, AFieldOfTheWrongKindKeepsItsDefaultAndCostsNoOther) {
    const auto push =
        FromSdk<LocalPush>(JsonTree::Parse(R"({"noticeId":3e10,"title":5,"after":"1","Msg":"m","icon":"i"})"));
    EXPECT_EQ(push.TOJSON(), LocalPush{.icon = "i"}.TOJSON());
}

TEST_F(SdkBridge, DebugTextsMaskTokens) {
    const AuthV4::PlayerInfo player{
        {7, "Ann"}, "secret1", "secret2", "d", {{AuthV4::ProviderType::X, {.providerName = "n"}}}};
    EXPECT_THAT(DebugText(player), Not(HasSubstr("secret")));
    EXPECT_THAT(DebugText(player),
                HasSubstr("playerName = Ann, playerImageUrl = , accessToken = ***, playerToken = ***"));
    EXPECT_EQ(DebugText(RemotePush{true}), "RemotePush { isAgreeNotice = True, isAgreeNight = False }\n");
}

TEST_F(SdkBridge, AProjectsIdIsTheBeginningOfAHash) {
    EXPECT_EQ(OrlixEngineProjectID::GenerateGUIDFromString("abc"), "363e99a9-0647-6a81-ba3e-25717850c26c");
}

using LocalSdkFaults = LocalSdkTest;

constexpr char kAgreed[] = R"(ok {"isAgreeNotice":true,"isAgreeNight":true})";

// Planned faults queue up for their operation: times = 2 covers the first two calls, the
// cancellation the third. After that setRemotePush works again.
TEST_F(LocalSdkFaults, BefallTheCallsOfTheirOperationInTurn) {
    LocalSdk::Inject("Push.setRemotePush",
                     {.errorCode = ErrorCode::NETWORK, .code = Code::PushNetworkError, .times = 2});
    LocalSdk::Inject("Push.setRemotePush", {.isCancelled = true});
    for (const char* result : {"-5/-4000004 ", "-5/-4000004 ", "-6/-999 "}) {
        Push::setRemotePush({}, Listener());
        EXPECT_THAT(Heard(), testing::StartsWith(result));
    }
    Push::getRemotePush(Listener());
    EXPECT_EQ(Heard(), kAgreed) << "what has failed has changed nothing";
    Push::setRemotePush({true, true}, Listener());
    EXPECT_EQ(Heard(), kAgreed);
}

// With a delay of 3 the first call is still silent after 2.9, when the later inquiry has been
// answered; 0.2 more brings it to 3.1.
TEST_F(LocalSdkFaults, ALateAnswerIsOvertaken) {
    LocalSdk::Inject("Push.getRemotePush", {.delay = 3});
    Push::getRemotePush(Listener());
    AuthV4::showMyInquiry(Listener());
    EXPECT_EQ(Heard(2.9), "ok");
    EXPECT_EQ(Heard(0.2), kAgreed);
}

TEST_F(LocalSdkFaults, AnAnswerComesTwiceButNeverInTheFrameOfItsCall) {
    LocalSdk::Inject("Push.getRemotePush", {.answersTwice = true});
    Push::getRemotePush(Listener());
    EXPECT_THAT(NativeLayer::Real().TakeAnswers(), testing::IsEmpty());

    // The handler makes a call of its own, so that the second answer leaves a trace, the inquiry's
    // ok. A listener called twice would note the agreement again.
    ORLIXEnginePlugin::SetEventHandler("Push", {&ear, [&] { AuthV4::showMyInquiry(Listener()); }});
    EXPECT_EQ(Heard(), kAgreed);
    EXPECT_EQ(Heard(), "ok") << "the second has found no listener";
}

// The fault is stored before Restart() and strikes in the run after it. The name NETWORK is heard
// as -5, and one entry covers one call, so the second inquiry succeeds.
TEST_F(LocalSdkFaults, MayStandInAFile) {
    LocalSdk::Keep("faults", "AuthV4.showMyInquiry", JsonTree::Parse(R"([{"errorCode":"NETWORK","code":-1200055}])"));
    Restart();
    AuthV4::showMyInquiry(Listener());
    AuthV4::showMyInquiry(Listener());
    EXPECT_EQ(Heard(), "-5/-1200055\nok");
}

// Both failures still reach the listener, which would otherwise wait for ever: one call has no
// room to store its change, the other names an operation that LocalSdk does not know.
TEST_F(LocalSdkFaults, AFullDiskAndAnUnknownOperationAreFailures) {
    device.disk.freeBytes = 0;
    Push::setRemotePush({}, Listener());
    EXPECT_THAT(Heard(), testing::StartsWith("-99/-999 "));
    SdkCall("Push", "other").Send(SdkListener<>(Listener()));
    EXPECT_EQ(Heard(), "-2/-13");
}

}  // namespace
