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

/// For the parts of a cell: 0 for what is no integer.
int32_t ParseInt(std::string_view text);
/// "1-3|5" is 1, 2, 3, 5. Parts that are no number, and ranges that run backwards, are passed over.
std::vector<int32_t> ParseGroup(std::string_view cell);
/// The parts between this separator, empty ones too; none for an empty cell.
std::vector<std::string_view> SplitCell(std::string_view cell, char separator);
template <char kSeparator> std::vector<std::string_view> ParseParts(std::string_view cell) {
    return SplitCell(cell, kSeparator);
}
/// Unix milliseconds; 0 and an empty cell mean no time, which is the minimum.
DateTime ParseTimeStamp(std::string_view cell);

/// A column that is not called like its field, or is read in a way of its own.
///
///     {"Tirgger", "trigger", AsNumber}
///     {"HpRate", "avilityRate.hp"}               into a field of a field
///     {"Monster_{01-50}", "monsters"}            a series of columns into a list of that length
///     {"RewardId_{0-2}", "rewards.itemId"}       or into one field of each record in a list
///     {"{Left,Right}Wing", "wings"}              a series of names; one name makes a list of one
struct Column {
    std::string_view name;
    std::string_view field;
    CellReader reader = {};
};

/// The series that fills a list by DayOfWeek.
inline constexpr std::string_view kWeekdayColumns = "{Sunday,Monday,Tuesday,Wednesday,Thursday,Friday,Saturday}";
