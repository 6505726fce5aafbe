#pragma once

#include <functional>
#include <string>
#include <string_view>

/// The words of a name for a player to read: "Receive All" for "btnReceiveAll". Empty if it has none that say anything.
std::string CaptionFor(std::string_view name);

/// The game puts its text in place of an id that a template has written as a text, such as Str_Word_Gem, and leaves any
/// other text as it is. It lasts as long as the World.
inline std::function<void(std::string& text)> translateId;
