#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

class DateTime;

/// Another way to read a cell than that of its field's type.
struct CellReader {
    /// False, with the field left as it is, for a cell that is not of this form.
    bool (*read)(std::string_view cell, const Type& type, void* field) = nullptr;
    const std::type_info* result = nullptr;  // the type that the field must have, if only one will do
};

/// `As<ParseGroup>`: what a function makes of the cell's text, which lives as long as the table.
template <auto kParse>
inline constexpr CellReader As{[](std::string_view cell, const Type&, void* field) {
                                   *static_cast<decltype(kParse(cell))*>(field) = kParse(cell);
                                   return true;
                               },
                               kIdentity<decltype(kParse(std::string_view()))>};

/// An enumeration that stands in the table as its number.
extern const CellReader AsNumber;

/// "1-3|5" is 1, 2, 3, 5. Parts that are no number, and ranges that run backwards, are passed over.
std::vector<int32_t> ParseGroup(std::string_view cell);
/// Unix milliseconds; 0 and an empty cell mean no time, which is the minimum.
DateTime ParseTimeStamp(std::string_view cell);

/// A column that is not called like its field, or is read in a way of its own.
///
///     {"Tirgger", "trigger", AsNumber}
///     {"HpRate", "avilityRate.hp"}               into a field of a field
///     {"Monster_{01-50}", "monsters"}            a series of columns into a list of that length
///     {"RewardId_{0-2}", "rewards.itemId"}       or into one field of each record in a list
struct Column {
    std::string_view name;
    std::string_view field;
    CellReader reader = {};
};
