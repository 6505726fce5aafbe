#include "client/reserve/screens/CompBannedWordManager.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "engine/device/Preferences.h"
#include "tests/OnlineTest.h"

namespace {

struct WordFile : OnlineTest {
    WordFile() { QuickStart(); }

    static std::string Find(std::string_view text) {
        return CompBannedWordManager::Create()->CheckContainsBannedWord(text, "en", "US", "chat");
    }
};

TEST_F(WordFile, IsFetchedOnceAndThenOnlyAskedAbout) {
    const auto words = CompBannedWordManager::Create();
    StepUntil([&] { return words->isWordFileUpdateDone; });
    EXPECT_EQ(Preferences::GetInt("wordRevision"), 1);
    const std::string word(Tables().Get<SubTable_ProhibitedWord>().begin()->id);
    EXPECT_EQ(Find("say " + word + "!"), word);

    words->isWordFileUpdateDone = false;
    words->Init();
    StepUntil([&] { return words->isWordFileUpdateDone; });
    EXPECT_EQ(words->wordFileUpdateState, WordFileUpdateState::Updated) << "merged, not downloaded";
}

TEST(WordLists, AreFoundInTheirLanguageAndReplacedOnce) {
    World world;
    auto& words = *GameObject::Create("words")->AddComponent<CompBannedWordManager>();
    words.ReadWords(
        "word\tlang\tcountry\tusage\n toad "
        "\tall\tall\tall\nnewt\tEN\tall\tchat\n\nMole\tall\tall\tall\nx");
    EXPECT_EQ(words.ApplyBannedWordsFilter("TOAD, toad and Newt", "big toad", "en", "US", "chat"),
              "big toad, big toad and big toad");
    EXPECT_EQ(words.ApplyBannedWordsFilter("a newt, a mole", "*", "ko", "KR", "chat"), "a newt, a mole");
    EXPECT_EQ(words.CheckContainsBannedWord("A MOLE!", "ko", "KR", "name"), "Mole");
}

}  // namespace
