/*
 * Guesses an icon from the words in an identifier. The name is cut where the kind of letter
 * changes, and its words are tried from the end or from the start until one leads to an icon. A
 * word leads to the icon file of the same name, else to the first table entry that lists it, else
 * it is tried once more without a plural s.
 */
#include "engine/draw/IconFor.h"

#include <algorithm>
#include <cctype>

#include "engine/draw/PictureFile.h"
#include "engine/values/Unicode.h"

namespace {

/// Besides these, each icon is known by its own name.
constexpr std::pair<std::string_view, std::string_view> kWordsOfIcons[] = {
    {"ad", "advert advertise video"},
    {"arena", "pvp league versus match"},
    {"arrow_left", "prev previous back"},
    {"arrow_right", "next"},
    {"arrow_up", "upgrade enhance levelup evolve"},
    {"bag", "inventory item inven"},
    {"bell", "notice noti notification alarm push news"},
    {"book", "collection guide story history log terms"},
    {"chat", "talk dialog"},
    {"check", "ok confirm complete done accept"},
    {"clan", "guild"},
    {"clock", "time timer remain duration date day cooldown period"},
    {"close", "exit cancel"},
    {"crown", "vip premium king boss leader master"},
    {"dragon", "character hero pet unit monster"},
    {"edit", "rename name nickname"},
    {"egg", "summon hatch gacha"},
    {"energy", "stamina"},
    {"eye", "view preview show"},
    {"friend", "profile user player invite"},
    {"gear", "setting option config"},
    {"gem", "cost price diamond dia jewel cash ruby"},
    {"gift", "reward bonus present package event"},
    {"globe", "language server world country"},
    {"gold", "coin money"},
    {"heart", "hp health life like"},
    {"help", "question faq support"},
    {"home", "lobby"},
    {"hourglass", "wait loading offline limit"},
    {"info", "detail"},
    {"mail", "post mailbox inbox"},
    {"map", "stage chapter dungeon area explore"},
    {"music", "bgm"},
    {"people", "member party team"},
    {"plus", "add"},
    {"quest", "mission task achievement"},
    {"refresh", "reset retry reroll"},
    {"search", "find filter"},
    {"shard", "piece fragment"},
    {"shield", "defense defence def guard armor"},
    {"shop", "store buy purchase product"},
    {"sound", "sfx volume"},
    {"spark", "skill buff ability magic"},
    {"star", "level lv grade exp point rating"},
    {"sword", "attack atk damage battle fight dps weapon"},
    {"ticket", "pass coupon"},
    {"trash", "delete remove"},
    {"treasure", "chest box loot"},
    {"trophy", "rank ranking score win season"},
    {"warn", "warning error alert"},
};

bool HasWord(std::string_view words, std::string_view word) { return std::ranges::count(WordsOfName(words), word) > 0; }

std::string IconOfWord(std::string_view written) {
    const std::string word = ToLower(written);
    // A file wins over the table, so adding an icon named like a listed word takes that word away
    // from its entry.
    if (detail::PictureFile::Exists("icon/" + word)) return word;
    for (const auto& [icon, words] : kWordsOfIcons) {
        // The substring test spares splitting entries that can't match. HasWord then refuses mere
        // parts of words, such as "art" in "party".
        if (words.find(word) != words.npos && HasWord(words, word)) return std::string(icon);
    }
    // "coins" is tried again as "coin", which the table knows as "gold", while "class" keeps its
    // end. What remains can't end in s, so this happens at most once.
    const bool isPlural = word.size() > 2 && word.ends_with('s') && !word.ends_with("ss");
    return isPlural ? IconOfWord(written.substr(0, written.size() - 1)) : "";
}

std::string IconOfFirst(const std::vector<std::string_view>& words) {
    for (const std::string_view word : words) {
        if (std::string icon = IconOfWord(word); !icon.empty()) return icon;
    }
    return {};
}

enum class Letter { Other, Capital, Small, Digit };

Letter LetterAt(std::string_view name, size_t index) {
    // A place past the end counts as a space, which ends the last word without a bounds check in
    // the callers.
    const unsigned char letter = index < name.size() ? static_cast<unsigned char>(name[index]) : ' ';
    // Bytes from 128 up belong to UTF-8 letters outside ASCII. Counting them as small keeps the
    // bytes of such a letter together.
    if (letter >= 128 || std::islower(letter)) return Letter::Small;
    return std::isupper(letter) ? Letter::Capital : std::isdigit(letter) ? Letter::Digit : Letter::Other;
}

// `index` must be at least 1, and the letter before it must belong to a word. Small letters and
// digits go on only with their own kind, so "ok2" is cut before the 2.
bool GoesOn(std::string_view name, size_t index) {
    const Letter before = LetterAt(name, index - 1), letter = LetterAt(name, index);
    if (before != Letter::Capital) return letter == before;
    // A capital that has a small letter after it begins a new word: in "GUIPop" the P is followed
    // by o, so "GUI" ends before it.
    return letter == Letter::Small || (letter == Letter::Capital && LetterAt(name, index + 1) != Letter::Small);
}

}  // namespace

std::string IconFor(std::string_view name) {
    std::vector<std::string_view> words = WordsOfName(name);
    // For "txtRemainTime" this asks for "Time" first.
    std::ranges::reverse(words);
    return IconOfFirst(words);
}

std::string FirstIconFor(std::string_view name) { return IconOfFirst(WordsOfName(name)); }

// The words are views into `name`, so its text must outlive them.
std::vector<std::string_view> WordsOfName(std::string_view name) {
    std::vector<std::string_view> words;
    for (size_t first = 0, end; first < name.size(); first = end) {
        end = first + 1;
        // Separators are passed over one by one, so several in a row leave no empty word.
        if (LetterAt(name, first) == Letter::Other) continue;
        while (GoesOn(name, end)) ++end;
        words.push_back(name.substr(first, end - first));
    }
    return words;
}
