/*
 * Starts the client against a local server inside the test process and brings both to a known
 * point: title, main scene or battle stage. Scripted input drives the screens, while the waiting
 * methods run frames until a condition holds, so that other threads get time to answer. The
 * server's address has to reach the client's configuration before a login, and again after a
 * restart.
 */
#include "tests/OnlineTest.h"

#include <future>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "localserver/Orders.h"
#include "tests/support/LoopbackServer.h"

// The server is built from settings, which the class declares first and so has ready; they are
// kept to build another server on the same state file.
OnlineTest::OnlineTest(NewPlayer newPlayer)
    : settings{.stateFile = device.dataFolder / "server/state.db", .newPlayer = newPlayer},
      server(std::make_unique<LocalServer>(settings)) {
    server->GetRealm().SetSeed(GTEST_FLAG_GET(random_seed));
}

void OnlineTest::ReachTitle() {
    StartClient();
    TellClientTheAddress();
    Do("wait downloadButton\nadvance 0.4\nclick downloadButton\nwait within 300 tapToStart");
}

void OnlineTest::PressStart() { Do("wait tapToStart\nadvance 0.4\nclick tapToStartButton"); }

void OnlineTest::AwaitMainScene() { Do("wait scene GameMain\nwait no jPopLoading/nestedCanvasGroup"); }

void OnlineTest::ColdStart() {
    ReachTitle();
    PressStart();
    AwaitMainScene();
    StepUntil([] { return !JGameServer::Instance()->IsWait(); });
    AwaitStage();
}

void OnlineTest::KillClient() {
    device.Restart();  // first, so that nothing saves the preferences on its way out
    // The world is rebuilt in the same storage, so references to it stay good and the fixture has
    // a live object to destroy at the end.
    std::destroy_at(&world);
    std::construct_at(&world);
}

void OnlineTest::KillAndRelaunch() {
    KillClient();
    StartClient();
    TellClientTheAddress();
    Do("wait within 300 tapToStart");
}

void OnlineTest::QuickStart() {
    StartServices();
    PassTitle();
    if (settings.newPlayer != NewPlayer::Newcomer)
        ChangePlayerData().Get<SubPlayerData_GameInfo>().Apply_NewUser(false);
}

void OnlineTest::PassTitle() {
    UseRealTables();
    JTableManager::SetTableInitProcessDone(true);
    TellClientTheAddress();
    LogInAgain();
}

void OnlineTest::OpenContent(const char* contentId) {
    // The lambda holds just the pointer and may run later, for players yet to come, so the text
    // must live as long as the server; a literal does.
    server->GetRealm().ChangeAll([=](Account& account) { account.user.gameInfo.openContents.push_back(contentId); });
}

void OnlineTest::LogInAgain() { ASSERT_TRUE(Ask<PacketEnum::Login>(LoginOf())); }

ReqLogin OnlineTest::LoginOf(int64_t playerId) {
    const std::string token = PlayerToken(DOduradiraConfig::OrlixCertKey(), playerId);
    const std::string language(UserSettings::GetDeviceLanguage(UserSettings::languageType.Value()));
    return {.glang = language, .country = "KR", .playerid = playerId, .token = token};
}

void OnlineTest::StepUntil(const std::function<bool()>& isTrue) { ASSERT_TRUE(BecomesTrue(isTrue)); }

bool OnlineTest::BecomesTrue(const std::function<bool()>& isTrue) {
    int32_t left = 3600;  // frames: a minute of the world
    // Each try runs a frame before it checks, so even a condition that already holds costs one. If
    // a slow machine manages 1000 frames in each call of Eventually, left falls to 2600, 1600, 600
    // and -400, and the fourth round is the last.
    const auto isTrueNow = [&] { return --left, Frame(), isTrue(); };
    do {
        if (Eventually(isTrueNow)) return true;
    } while (left > 0);
    return false;
}

void OnlineTest::AwaitLink() {
    StepUntil([] { return JGameServer::Instance()->socket->IsOpen() && !JGameServer::Instance()->IsWait(); });
    AwaitServer();
}

void OnlineTest::AwaitServer() const {
    // Shared, because the server's thread may still be inside set_value when the wait ends and
    // this method returns. No frames run meanwhile.
    const auto reached = std::make_shared<std::promise<void>>();
    server->Post([=] { reached->set_value(); });
    reached->get_future().wait();
}

void OnlineTest::AwaitStage() {
    AwaitLink();
    StepUntil([this] {
        JPop::Instance()->ClosePopupAll();
        if (IsShown("PopSynopsis")) Do("tap 640 360\ntap 1160 646");  // on with the story, and past it
        return CompBattleController::IsStagePlaying();
    });
}

void OnlineTest::Order(std::string_view orders) { CarryOut(*server, orders); }

Account OnlineTest::Kept() const { return server->GetRealm().Find(MyPlayerData().uid).value(); }

void OnlineTest::RestartServer() {
    // Reset first: the assignment alone would build the new server while the old one still
    // existed, with the same state file.
    server.reset();
    server = std::make_unique<LocalServer>(settings);
    TellClientTheAddress();
}

void OnlineTest::TellClientTheAddress() const {
    DOduradiraConfig& config = DOduradiraConfig::Instance();
    config.s3Url = config.campaignUrl = config.translationUrl = config.wordFilterUrl = "http://" + server->Address();
    config.pictureHosts = {server->Address()};
    config.serverItemList = {{eServerType::Local, config.s3Url + "/game", "ws://" + server->Address() + "/push/"}};
    JGameServer::Instance()->Init(config.serverItemList.front().url);
}

void OnlineTest::StepUntilDone(const JGameServerWebAync& command) {
    EXPECT_TRUE(BecomesTrue([&] { return command.IsDone(); })) << command.Api() << " has not ended";
}
