/*
 * Checks that configuration read from JSON is loaded once, and what is answered where an entry is
 * missing. Tides is a small singleton of the same kind as DOduradiraConfig, made so that a fresh
 * read can be told from a kept one. The tests set content, environment or language first and ask
 * afterwards, since the first Instance() fixes what later calls see. The last test follows the
 * notice of the player's arrival across a Clear().
 */
#include <cstdlib>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JSystemString.h"
#include "client/game/settings/UserSettings.h"
#include "engine/content/Content.h"
#include "tests/Game.h"

namespace {

// OnLoad must run after height is filled in: doubled is no listed field, so a height of 3 gives 6
// by that call alone.
struct Tides : JScriptableSingleton<Tides> {
    int32_t height = 0, doubled = 0;
    void OnLoad() override { doubled = 2 * height; }
    FIELDS(Tides, height);
};

using Configuration = GameTest;

TEST_F(Configuration, IsReadOnceAndAFailureStoresNothing) {
    EXPECT_THROW(Tides::Instance(), std::runtime_error);
    // The JSON breaks off in the middle. That the next good text can still be read shows that a
    // failed load left no half-made instance.
    Content::Put("config/Tides.json", R"({"height": 3, )");
    EXPECT_THROW(Tides::Instance(), std::runtime_error);
    Content::Put("config/Tides.json", R"({"height": 3})");
    EXPECT_EQ(Tides::Instance().doubled, 6);
    // The new height is not seen while the instance lives. After Clear() it is read again, and 2 *
    // 4 gives 8.
    Content::Put("config/Tides.json", R"({"height": 4})");
    EXPECT_EQ(Tides::Instance().doubled, 6);
    Tides::Clear();
    EXPECT_EQ(Tides::Instance().doubled, 8);
}

TEST_F(Configuration, TakesTheLocalServerFromTheEnvironment) {
    setenv(DOduradiraConfig::kLocalServer, "127.0.0.1:4711", true);
    const DOduradiraConfig& config = DOduradiraConfig::Instance();
    // Removed before the checks, so the address must have been taken in when the instance was
    // made, and Create() below finds none.
    unsetenv(DOduradiraConfig::kLocalServer);
    EXPECT_EQ(config.GetConnectConfigUrl(),
              "http://127.0.0.1:4711/connectInfo/android/" + config.clientVersion + ".txt");
    EXPECT_THAT(config.serverItemList.at(0).socketUrl, testing::StartsWith("ws://127.0.0.1:4711"));

    DOduradiraConfig::Create();
    EXPECT_EQ(DOduradiraConfig::Instance().serverItemList.at(0).url, "");
}

TEST_F(Configuration, FallsBackToTheFirstPageAndToEnglish) {
    DOduradiraConfig config;
    EXPECT_EQ(config.Get_HomePageUrl("kr"), "");
    config.homePageInfo_List = {{"us", "first"}, {"kr", "second"}};
    // "eu" is not in the list and gets its first entry.
    EXPECT_EQ(config.Get_HomePageUrl("kr") + " " + config.Get_HomePageUrl("eu"), "second first");

    for (const auto [language, id] :
         {std::pair(eLanguage::ChineseTraditional, "zh-hant"), {eLanguage::Vietnamese, "en"}}) {
        UserSettings::languageType.SetValue(language);
        EXPECT_EQ(DOduradiraConfig::OrlixLanguageId(), id);
    }
}

TEST_F(Configuration, SystemStringsAnswerWhileThereAreNoTables) {
    Content::Put("tables/System_String.tsv",
                 "StrID\tEnglish\tKorean\tGerman\nboth\tYes\t예\t\nown\tNo\t\t\nnone\t\t\tJa\n");
    UserSettings::languageType.SetValue(eLanguage::Korean);
    // "own" has no Korean text and falls back to English. "none" has just a German one, which is
    // no fallback, so it stays empty.
    for (const auto [id, text] : {std::pair("both", "예"), {"own", "No"}, {"none", ""}, {"unknown", ""}}) {
        EXPECT_EQ(JTableManager::Get_String(id), text);
    }
    EXPECT_NO_THROW(JStringOverrider::Instance());
}

TEST_F(Configuration, ThePlayersArrivalIsToldOnceAndOnlyToThoseOfThisSession) {
    int told = 0;
    JPlayerDataManager::OnPlayerDataInitialized().Add(GameObject::Create("listener"), [&] { ++told; });
    JPlayerDataManager::ForLogin().inviterPlayerId = "friend";
    // The second true is no news and tells nobody. After Clear() the old listener is gone too, so
    // the count stays at 1, while the data for the login is kept.
    for (const bool isDone : {false, true, true}) JPlayerDataManager::SetPlayerDataInitProcessDone(isDone);
    JPlayerDataManager::Clear();
    JPlayerDataManager::SetPlayerDataInitProcessDone(true);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(JPlayerDataManager::ForLogin().inviterPlayerId, "friend");
    EXPECT_THROW(MyPlayerData(), MissingObject);
}

}  // namespace
