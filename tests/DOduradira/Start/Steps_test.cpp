#include <set>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/reserve/kernel/JGameStarterStep_Agreement.h"
#include "engine/Widgets.h"
#include "engine/device/Preferences.h"
#include "tests/DOduradira/Start/TitleTest.h"

class FailingStartStep : public JGameStarterStepBase {
    Routine CR_Do_Step() override {
        co_await NextFrame();
        if (throws) throw std::runtime_error("out of luck");
        End_Step(StepStatus::Error);
    }

    bool throws = false;

    FIELDS(FailingStartStep, throws);
};
COMPONENT(FailingStartStep);

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class StartUp : public TitleTest {
protected:
    /// The start-up stands at that window, and the player's answer begins it again.
    void AnswerWindow(std::string_view label, const std::string& how = "click buttons/confirmButton") {
        Do("wait buttons/confirmButton\nadvance 2\nexpect no tapToStart");
        EXPECT_TRUE(JPop::Instance()->IsShowLabel(label));
        const Ref<JGameStarter> failed = JGameStarter::Instance();
        Do(how + "\nadvance 0.6\nwait scene JGameStarter");
        EXPECT_FALSE(failed);
    }

    static constexpr char kConnectFailure[] = "JWWWITEM", kCrash[] = "GameCrash";

    HeardLog log;
};

TEST_F(StartUp, AppliesTheConnectConfiguration) {
    Launch();
    for (const std::string type : {"3", "\"Live\""}) {
        http.On("http://storage.test/connectInfo/android/1.0.0.txt",
                R"({"cdnNum":12,"x":1,"newestClientVersion":"1.0.1","marketUrl":"market://here","connectType":)" +
                    type + "}");
        DOduradiraConfig::Instance().isQA = true;
        Reset();
        Do("wait buttons/confirmButton");  // there are no such downloads

        EXPECT_EQ(JGameServer::Instance()->Uri(), "http://live.test");
        EXPECT_FALSE(DOduradiraConfig::Instance().isQA);
        EXPECT_EQ(JMarketPlatform::Lasting().newestClientVersion, "1.0.1");
        EXPECT_EQ(JMarketPlatform::Lasting().marketUrl, "market://here");
        EXPECT_EQ(http.requests.back().url, "http://storage.test/bundle00012/catalog.json");
    }
}

TEST_F(StartUp, EveryBadConfigurationEndsInAWindowThatTriesAgain) {
    const ScriptedHttp::Reply replies[] = {{"", 0},
                                           {"{}", 503},
                                           {""},
                                           {"null"},
                                           {"<html>"},
                                           {R"({"cdnNum":)"},
                                           {R"({"connectType":"Qa"})"},   // has no server
                                           {R"({"connectType":"Dev"})"},  // has no address
                                           {R"({"connectType":77})"}};
    Launch();
    for (const ScriptedHttp::Reply& reply : replies) {
        SCOPED_TRACE(reply.body);
        http.On("/connectInfo/", reply.body, reply.status);
        AnswerWindow(kConnectFailure);
    }
    AnswerWindow(kConnectFailure, "back");
    AnswerWindow(kConnectFailure, "wait within 60 no buttons/confirmButton");
    HostsAreWell();
    Do("wait downloadButton");
}

TEST_F(StartUp, TellsWithinSecondsThatNoHostAnswers) {
    http.LeaveOpen("/connectInfo/");
    Launch();
    Do("wait within 8 downLoadStateText.text = " + Text(StringId::Str_System_Server_Slow));
    SavePicture("start/silent");
    EXPECT_TRUE(http.AnswerOpen("/connectInfo/", {R"({"connectType":"Local","cdnNum":1})"}));
    Do("advance 0.05\nexpect downLoadStateText.text = ");
    Do("wait downloadButton");
}

TEST_F(StartUp, AFailedDownloadEndsInAWindowAndGoesOnAfterIt) {
    Launch();
    http.On("/catalog.json", "", 0);
    AnswerWindow(kConnectFailure);

    HostsAreWell();
    http.On("/files/tables/GameConfig.tsv", "not what the catalogue says");
    Press("downloadButton");
    AnswerWindow(kConnectFailure);

    HostsAreWell();
    http.requests.clear();
    Press("downloadButton");
    Do("wait tapToStart");
    EXPECT_THAT(http.requests, Not(Contains(testing::Field(&HttpRequest::url, HasSubstr("/sounds/1000.ogg")))));
}

TEST_F(StartUp, AsksAgainAfterARefusalButNotAfterTheDownload) {
    Launch();
    Press("refuseButton");
    EXPECT_THAT(http.requests, Not(Contains(testing::Field(&HttpRequest::url, HasSubstr("/files/")))));
    Press("downloadButton");
    Do("wait tapToStart\nexpect no loadingGauge\nexpect no downLoadStateText");

    Reset();
    Do("wait tapToStart");
}

TEST_F(StartUp, ALongDownloadShowsEachMessageOnce) {
    Launch();
    Do("wait downloadButton");
    http.Hold();
    Press("downloadButton");

    std::set<std::string> seen;
    for (int message = 0; message < 4; ++message) {
        Do("advance 0.5\nexpect loadingGauge");
        seen.insert(Scene::Find("downLoadStateText")->GetComponent<Label>()->text);
        Do("advance 2.5");
    }
    EXPECT_EQ(seen, (std::set{Text(StringId::Str_Title_LoadingMsg_1), Text(StringId::Str_Title_LoadingMsg_2),
                              Text(StringId::Str_Title_LoadingMsg_3), Text(StringId::Str_Title_LoadingMsg_4)}));
}

TEST_F(StartUp, ABrokenTableEndsInTheCrashWindow) {
    Launch();
    Content::Put("tables/PopupDepth.tsv", "id\nSetting\nSetting\n");
    const auto startUpTables = JTableManager::RootTable();
    Press("downloadButton");
    Do("wait buttons/confirmButton");
    EXPECT_EQ(JTableManager::RootTable(), startUpTables);
    EXPECT_THAT(log.Take(), Contains(HasSubstr("PopupDepth")));
    AnswerWindow(kCrash);
}

TEST_F(StartUp, AStepThatThrowsStopsItsListAtTheCrashWindow) {
    Launch(R"(
  originals hidden
    FailingStartStep
      throws = true
  _developerSplashLogoStep_List = 1 FailingStartStep
)");
    Do("advance 3\nexpect no titlePanel");
    AnswerWindow(kCrash);
    EXPECT_THAT(log.Take(), Contains("FailingStartStep: out of luck"));
}

TEST_F(StartUp, AStepThatFailsBehindTheLoadingScreenCanBeAnswered) {
    Launch(R"(
  originals hidden
    FailingStartStep
  _untilStartButtonStep_List = none
  _afterStartButtonStep_List = 1 FailingStartStep
)");
    Press("tapToStartButton");
    AnswerWindow(kCrash);
}

TEST_F(StartUp, ABrokenMainSceneEndsInTheCrashWindow) {
    Content::Put("scenes/GameMain.txt", "GameMain : NoSuchClass");
    Launch("  _untilStartButtonStep_List = none\n  _afterStartButtonStep_List = none\n");
    Press("tapToStartButton");
    AnswerWindow(kCrash);
}

TEST_F(StartUp, TellsTheCampaignButNotTheLogAndGoesOnWithoutAnAnswer) {
    device.ids.advertisingId = "ad-4711";
    http.On("/complete_ive_campaign", "", 0);
    Launch();
    Do("wait downloadButton");

    const auto report = std::ranges::find(http.requests, HttpMethod::Post, &HttpRequest::method);
    ASSERT_NE(report, http.requests.end());
    EXPECT_EQ(report->url, "https://campaign.test/complete_ive_campaign");
    EXPECT_EQ(report->body,
              R"({"campaign_key":"embernest-android","device_advertising_id":"ad-4711","device_os":"a"})");
    EXPECT_EQ(HttpHeader::Find(report->headers, "Content-Type"), "application/json");
    EXPECT_EQ(JPlayerDataManager::ForLogin().adid, "ad-4711");
    EXPECT_THAT(log.Take(), Not(Contains(HasSubstr("ad-4711"))));
}

TEST_F(StartUp, AnAgreementOutlastsACrash) {
    Launch(R"(
  originals hidden
    JGameStarterStep_Agreement
  _untilStartButtonStep_List = 1 JGameStarterStep_Agreement
)");
    Do("wait tapToStart");
    Scene::FindComponent<JGameStarterStep_Agreement>()->Did_Agree();

    device.Restart();
    EXPECT_EQ(Preferences::GetInt("GeneralConditionsAgreement"), 1);
    EXPECT_EQ(Preferences::GetInt("GeneralConditionsAgreementNew"), 1);
}

}  // namespace
