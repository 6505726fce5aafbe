/*
 * Turns the text of a cell into numbers, lists, parts or times, for columns that name one of these
 * functions as their reader. They work on the text alone and share no state. What can't be parsed
 * becomes 0, the minimum time or nothing; AsNumber reports it to its caller instead, and a group
 * that grows too large throws.
 */
#include "client/data/tables/Column.h"

#include <algorithm>
#include <stdexcept>

#include "engine/values/DateTime.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

namespace {

/// A slip of the hand in a range must not eat the memory.
constexpr size_t kLargestGroup = 100'000;

}  // namespace

constexpr CellReader AsNumber{[](std::string_view cell, const Type& type, void* field) {
    const auto number = ParseNumber<int32_t>(cell);
    if (number) WriteInteger(type, field, *number);
    return number.has_value();
}};

int32_t ParseInt(std::string_view text) { return ParseNumber<int32_t>(text).value_or(0); }

std::vector<int32_t> ParseGroup(std::string_view cell) {
    std::vector<int32_t> numbers;
    while (!cell.empty()) {
        const std::string_view part = cell.substr(0, cell.find('|'));
        // The last part has no '|' behind it, hence the cap at what is left.
        cell.remove_prefix(std::min(part.size() + 1, cell.size()));

        const size_t dash = part.find('-');
        const std::string_view rest = dash == std::string_view::npos ? "" : part.substr(dash + 1);
        const auto first = ParseNumber<int32_t>(part.substr(0, dash));
        if (!first) continue;
        const int64_t last = ParseNumber<int32_t>(rest.substr(0, rest.find('-'))).value_or(*first);
        // Counts in 64 bits, since an int32_t could not step past a range that ends at its largest
        // value.
        for (int64_t number = *first; number <= last; ++number) {
            if (numbers.size() == kLargestGroup) throw std::length_error("the group has too many numbers");
            numbers.push_back(int32_t(number));
        }
    }
    return numbers;
}

std::vector<std::string_view> SplitCell(std::string_view cell, char separator) {
    return cell.empty() ? std::vector<std::string_view>() : Split(cell, {&separator, 1});
}

DateTime ParseTimeStamp(std::string_view cell) {
    const int64_t milliseconds = ParseNumber<int64_t>(cell).value_or(0);
    return milliseconds == 0 ? DateTime::kMin : DateTime::FromUnixMilliseconds(milliseconds);
}
