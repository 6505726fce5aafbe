/*
 * Reads from an object's name what the layout can know of it: words for a player, a stem, an icon,
 * and bits for the meanings found in a table of words. Naming::Of keeps each result by name, and
 * Read does the work once until the content changes.
 */
#include "engine/layout/Naming.h"

#include <algorithm>
#include <cctype>
#include <unordered_map>

#include "engine/content/Content.h"
#include "engine/draw/IconFor.h"
#include "engine/values/Unicode.h"
#include "engine/widgets/Caption.h"

namespace detail::layout {

namespace {

// A word may stand in several rows and then has all their meanings: "bg" is both Main and Ground.
constexpr std::pair<Word, std::string_view> kWords[] = {
    {Word::Close, "close exit"},
    {Word::Cancel, "cancel later no back"},
    {Word::Minus, "minus"},
    {Word::Plus, "plus"},
    {Word::Side, "info help rank ranking rename"},
    {Word::Setting, "setting settings"},
    {Word::Danger, "delete remove kick leave block refuse"},
    {Word::Social, "visit link chat invite send"},
    {Word::Choose, "select click slot item cell touch"},
    {Word::Title, "title caption"},
    {Word::Name, "name nickname"},
    {Word::Sentence, "message msg desc description content contents"},
    {Word::Amount, "amount count quantity"},
    {Word::Price, "price cost"},
    {Word::Empty, "empty"},
    {Word::Main, "main character dragon portrait bg"},
    {Word::Ground, "bg background frame"},
    {Word::Icon, "icon"},
    {Word::Element, "element attribute"},
    {Word::Effect, "fx effect particle"},
    {Word::Noti, "noti"},
    {Word::Lock, "lock locked"},
    {Word::Select, "select selected"},
    {Word::Check, "check complete"},
    {Word::Popup, "pop popup"},
    {Word::Tab, "tab tabs"},
    {Word::Slot, "slot slots"},
    {Word::Page, "page panel view"},
};

// The bits go into a uint32_t, so there can be at most 32 Words.
constexpr uint32_t BitOf(Word word) { return 1u << int(word); }
constexpr uint32_t kBesideStem =
    BitOf(Word::Icon) | BitOf(Word::Noti) | BitOf(Word::Lock) | BitOf(Word::Select) | BitOf(Word::Check);

uint32_t MeaningsOf(std::string_view small) {
    uint32_t meanings = 0;
    for (const auto& [meaning, words] : kWords) {
        // The quick search also finds parts of words, so whole words are compared after it: "lock"
        // is found inside "block" but does not get Danger from it.
        if (words.find(small) != words.npos && std::ranges::count(WordsOfName(words), small) > 0)
            meanings |= BitOf(meaning);
    }
    return meanings;
}

Naming Read(std::string_view name) {
    Naming naming{.words = CaptionFor(name), .icon = IconFor(name)};
    // Only this comes from the name as written; the stem and the other bits come from the
    // caption's words.
    if (const auto written = WordsOfName(name); !written.empty()) naming.first = MeaningsOf(ToLower(written.front()));
    for (const std::string_view word : WordsOfName(naming.words)) {
        const std::string small = ToLower(word);
        const uint32_t meanings = MeaningsOf(small);
        naming.all |= meanings;
        // Words for icons and marks are left out, so that "costIcon" and "txtCost" share the stem
        // "cost" and can be matched.
        if (!(meanings & kBesideStem)) naming.stem += small;
        // A number does not count as the end: "Slot 2" still ends with Slot. Any other word
        // without a meaning sets this back to 0.
        if (!std::isdigit(static_cast<unsigned char>(small[0]))) naming.last = meanings;
    }
    return naming;
}

}  // namespace

const Naming& Naming::Of(const std::string& name) {
    [[clang::no_destroy]] static std::unordered_map<std::string, Naming> known;
    static ContentWatch content;
    if (content.HasChanged()) known.clear();  // it may have other icons
    const auto found = known.find(name);
    // An unordered_map leaves its elements in place as it grows, so references given out earlier
    // survive new names. Only the clearing above ends them.
    return found != known.end() ? found->second : known.emplace(name, Read(name)).first->second;
}

}  // namespace detail::layout
