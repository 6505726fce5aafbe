#pragma once

#include <cstdint>
#include <string>

namespace detail::layout {

/// What a word of a name may mean. The words stand in Naming.cpp.
// clang-format off
enum class Word {
    Close, Cancel, Minus, Plus, Side, Setting, Danger, Social, Choose,  // of buttons
    Title, Name, Sentence, Amount, Price, Empty,                        // of texts
    Main, Ground, Icon, Element, Effect,                                // of pictures
    Noti, Lock, Select, Check,                                          // of marks
    Popup, Tab, Slot, Page,                                             // of containers
};
// clang-format on

/// What the name of an object says. Words such as "btn" and "Text" are silent, and neither begin nor end it.
struct Naming {
    std::string words;  // for a player to read
    std::string stem;   // what it is about: "cost" for both "costIcon" and "txtCost"
    std::string icon;
    uint32_t all = 0, first = 0, last = 0;  // a bit for each Word

    /// Worked out once for each name; good until the content changes.
    static const Naming& Of(const std::string& name);

    bool Has(Word word) const { return all >> int(word) & 1; }
    bool BeginsWith(Word word) const { return first >> int(word) & 1; }
    bool EndsWith(Word word) const { return last >> int(word) & 1; }
};

}  // namespace detail::layout
