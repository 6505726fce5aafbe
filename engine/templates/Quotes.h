#pragma once

#include <string>
#include <string_view>
#include <vector>

// Within "double quotes" no sign has a meaning, except for \" \\ \n \r and \t.
namespace detail::templates {

/// A quote opens only where a word begins, so `5" nails` needs no care.
bool OpensQuote(std::string_view text, size_t position);
/// Just behind the quote that closes the one at `position`; npos when there is none.
size_t EndOfQuote(std::string_view text, size_t position);

/// Without spaces at their ends, but still with their quotes.
std::vector<std::string_view> SplitOutsideQuotes(std::string_view text, char separator);
std::vector<std::string_view> WordsOf(std::string_view text);

/// A text that is not one quotation from end to end stays as it is.
std::string Unquote(std::string_view text);

}  // namespace detail::templates
