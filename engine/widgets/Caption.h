#pragma once

#include <string>
#include <string_view>

/// The words of a name for a player to read: "Receive All" for "btnReceiveAll". Empty if it has none that say anything.
std::string CaptionFor(std::string_view name);
