#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace detail {

/// For each unit, whether a line may begin with it. Thai is parted by a dictionary, Korean only between its words.
std::vector<bool> FindLineStarts(std::u16string_view units);

struct Direction {
    uint8_t level = 0;      // odd: from right to left
    uint8_t paragraph = 0;  // the level that its paragraph begins with
};
/// For each unit.
std::vector<Direction> FindDirections(std::u16string_view units);
/// The indices of a line's levels, in the order in which they stand from left to right.
std::vector<int32_t> OrderSeen(const std::vector<uint8_t>& levels);

/// Where the next or the previous letter of UTF-8 begins, counting accents as part of their letter.
size_t NextLetter(std::string_view text, size_t byte);
size_t PreviousLetter(std::string_view text, size_t byte);

}  // namespace detail
