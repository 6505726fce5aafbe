#include "client/reserve/screens/CompBannedWordManager.h"
#include "engine/World.h"
#include "fuzz/Fuzz.h"

/// The publisher's file, as it comes and once it is unpacked. The input is the sentence, too.
FUZZ(WordFile) {
    CompBannedWordManager::DecryptAndDecompress(input);
    const World world;
    auto& words = *GameObject::Create("words")->AddComponent<CompBannedWordManager>();
    words.ReadWords(input);
    const std::string_view sentence = input.substr(0, 200);
    words.ApplyBannedWordsFilter(sentence, "toad toad", "en", "US", "chat");
    words.CheckContainsBannedWord(sentence, "en", "US", "chat");
}
