#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The icon of the last known word in a name: "clock" for "txtRemainTime". Empty if the name says nothing.
std::string IconFor(std::string_view name);
/// That of the first known word, which in the name of a class is its subject.
std::string FirstIconFor(std::string_view name);

/// As they are written: "btnGUIPop_ok2" has "btn", "GUI", "Pop", "ok" and "2".
std::vector<std::string_view> WordsOfName(std::string_view name);
