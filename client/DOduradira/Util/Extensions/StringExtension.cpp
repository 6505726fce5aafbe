/*
 * Edits and searches UTF-8 text by UTF-16 positions, converting between these and byte offsets.
 */
#include "client/DOduradira/Util/Extensions/StringExtension.h"

#include <stdexcept>

#include "engine/values/Unicode.h"

std::string Replace(std::string_view text, int32_t index, int32_t length, std::string_view replacement) {
    // Widened before adding, so that two large values can't overflow an int32_t. A negative one
    // gives a meaningless end, which is why the signs are tested before it.
    const size_t end = size_t(index) + size_t(length);
    if (index < 0 || length < 0 || end > Utf16Length(text)) throw std::out_of_range("The text has no such piece");
    return std::string(text.substr(0, OffsetOfUtf16(text, index)))
        .append(replacement)
        .append(text.substr(OffsetOfUtf16(text, end)));
}

std::vector<int32_t> AllIndexesOf(std::string_view text, std::string_view search) {
    std::vector<int32_t> indexes;
    if (search.empty()) return indexes;
    // The units before the rest of the text, since each match cuts the text's front away. For
    // "aXbX" and "X" the matches are at 1 and, from 2 units on, at 3.
    size_t units = 0;
    for (size_t found; (found = text.find(search)) != text.npos; text.remove_prefix(found + search.size())) {
        units += Utf16Length(text.substr(0, found));
        indexes.push_back(int32_t(units));
        units += Utf16Length(search);
    }
    return indexes;
}
