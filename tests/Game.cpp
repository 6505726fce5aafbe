#include "tests/Game.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/PlayerData.h"
#include "engine/content/Content.h"
#include "engine/drive/Drive.h"

// While the device is still there.
GameTest::~GameTest() {
    for (const Ref<GameObject>& object : ObjectTree::Top().Children()) DestroyNow(object);
}

void GameTest::StartServices() {
    Content::Put("scenes/JGameStarter.txt", "NoTitle");
    StartClient();
}

void GameTest::StartClient() {
    Scene::Load("Launch");
    Do("wait within 2 scene JGameStarter");
}

void GameTest::Reset() {
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene\nwait scene JGameStarter");
}

void GameTest::UseRealTables() {
    Content::Mount(Content::InProject("build/made/bundle"));
    Content::Mount(Content::InProject("content/bundle"));
    JTableManager::LoadTable();
}

void GameTest::UseTables(TextsLoader::Texts texts) {
    for (auto& [name, text] : texts) Content::Put("tables/" + name + ".tsv", std::move(text));
    JTableManager::LoadTable();
}

void GameTest::LogIn() {
    JPlayerDataManager::SetMyPlayerData(std::make_shared<PlayerData>());
    JTimer::Instance()->ApplyLogin();
    JPlayerDataManager::SetPlayerDataInitProcessDone(true);
}

void GameTest::ServerTime(std::string_view utc) {
    DateTime time;
    ASSERT_TRUE(DateTime::Parse(utc, time)) << utc;
    JTimer::Instance()->Set_UTCTime(time.WithKind(DateTimeKind::Utc));
    JTimer::Instance()->Clear_Cache();
}

std::string GameTest::Do(std::string_view script) { return DriveScript(world, script); }
