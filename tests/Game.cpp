/*
 * Brings the client, its tables and a logged-in player into the state that a test needs. GameTest
 * puts contents in place first, then loads scenes and moves the World by scripts, so its helpers
 * come down to Do. TestPlayer does without the kernel: where no JTimer runs, it makes a World and
 * a timer of its own. Both log in through LogInAs, which needs a running JTimer and leaves its
 * player as the global one.
 */
#include "tests/Game.h"

#include <cstdlib>

#include <fmt/core.h>

#include "client/data/tables/system/SubTable_Config.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Shown.h"

static std::shared_ptr<PlayerData> LogInAs(PlayerIdentity identity, std::shared_ptr<const Table> table) {
    // A creation time left at kMin becomes the present, so that the player counts as having logged
    // in just now.
    if (identity.createdDateTime == DateTime::kMin) identity.createdDateTime = JTimer::Instance()->Get_UTCNow();
    auto player = PlayerData::Create(std::move(identity), std::move(table));
    JPlayerDataManager::SetMyPlayerData(player);
    JTimer::Instance()->ApplyLogin();
    JPlayerDataManager::SetPlayerDataInitProcessDone(true);
    return player;
}

DateTime Utc(std::string_view text) {
    DateTime time;
    // A text that can't be parsed fails the test but doesn't end it.
    EXPECT_TRUE(DateTime::Parse(text, time)) << text;
    return time.WithKind(DateTimeKind::Utc);
}

void ServerTime(std::string_view utc) {
    JTimer::Instance()->Set_UTCTime(Utc(utc));
    JTimer::Instance()->Clear_Cache();
}

// While the device is still there.
GameTest::~GameTest() {
    for (const Ref<GameObject>& object : ObjectTree::Top().Children()) DestroyNow(object);
}

void GameTest::StartServices() {
    // Must be in place before StartClient, whose scenes lead to this one.
    Content::Put("scenes/JGameStarter.txt", "NoTitle");
    StartClient();
}

void GameTest::StartClient() {
    Scene::Load("Launch");
    Do("wait within 2 scene JGameStarter");
}

void GameTest::Reset() {
    JKernel::Instance()->ResetAll();
    // Waiting for the empty scene first makes sure that the title found afterwards is a new one,
    // and not the one from before the reset.
    Do("wait scene EmptyScene\nwait scene JGameStarter");
}

void GameTest::UseTables(TextsLoader::Texts texts) {
    // A text named "Config" goes to "tables/Config.tsv". All of them must be there before
    // LoadTable reads them.
    for (auto& [name, text] : texts) Content::Put("tables/" + name + ".tsv", std::move(text));
    JTableManager::LoadTable();
}

void GameTest::PutTemplate(const std::string& name, std::string text) {
    std::string path = "templates/" + name + ".txt";
    // A template that lies in a folder must be replaced there: for "Row" in the folder "store" the
    // path becomes "templates/store/Row.txt". Where no folder has it, the text goes to
    // "templates/Row.txt"; where several do, the last one listed is taken.
    for (const std::string& folder : Content::List("templates")) {
        const std::string inFolder = fmt::format("templates/{}/{}.txt", folder, name);
        if (Content::Has(inFolder)) path = inFolder;
    }
    Content::Put(std::move(path), std::move(text));
}

void GameTest::LogIn() {
    const auto& root = JTableManager::RootTable();
    // Tables that a test has already loaded are kept, provided that they have a SubTable_Config;
    // otherwise the player gets tables without any texts of the test.
    LogInAs({.uid = 1}, root && root->Get_SubTable<SubTable_Config>() ? root : LoadTables({}));
}

std::string GameTest::Do(std::string_view script) { return DriveScript(world, script); }

bool GameTest::IsShown(std::string_view path) { return !AllShownAt(path).empty(); }

void GameTest::AgreeToPay() { Do("wait StoreSheet/paper/buy\nadvance 0.6\nclick StoreSheet/paper/buy"); }

void GameTest::SavePicture(const std::string& name) {
    const char* language = std::getenv("TEST_LANGUAGE");
    // With TEST_LANGUAGE=de the picture goes to build/pictures/de, so that the languages don't
    // overwrite each other.
    const std::string folder = language ? std::string(language) + "/" : "";
    Do("picture " + Content::InProject("build/pictures/" + folder + name + ".png"));
}

void GameTest::SavePictures(const std::string& name) {
    constexpr int kFramesToSettle = 15;  // for what follows the screen's edges, or a keyboard
    const Vector2 usual = Draw::ScreenSize();
    // The usual size comes last, so that the test goes on with the screen it had before.
    const std::tuple<int32_t, int32_t, const char*> screens[] = {
        {1560, 720, "-wide"}, {1280, 960, "-high"}, {int32_t(usual.x), int32_t(usual.y), ""}};
    for (const auto& [width, height, ending] : screens) {
        Draw::Open(width, height);
        for (int frame = 0; frame < kFramesToSettle; ++frame) world.Step(0);  // or it would be another moment
        SavePicture(name + ending);
    }
}

TestPlayer::TestPlayer(TextsLoader::Texts texts, PlayerIdentity identity) {
    LogIn(std::move(identity), LoadTables(std::move(texts)));
}

TestPlayer::TestPlayer(RealTables, PlayerIdentity identity) {
    // Must come before RootTable is read for the login.
    UseRealTables();
    LogIn(std::move(identity), JTableManager::RootTable());
}

TestPlayer::~TestPlayer() {
    // Only who has brought the World clears the global player; with the kernel's services running,
    // the player stays for them. This happens before the members go, so the World is still there.
    if (_world) JPlayerDataManager::Clear();
}

void TestPlayer::LogIn(PlayerIdentity identity, std::shared_ptr<const Table> table) {
    // LogInAs reads the clock, so the timer must exist by then, and the World before the timer. A
    // second login finds the timer and keeps both.
    if (JTimer::IsNull()) {
        _world.emplace();
        JTimer::Create();
    }
    JTableManager::SetRootTable(table);
    _data = LogInAs(std::move(identity), std::move(table));
}
