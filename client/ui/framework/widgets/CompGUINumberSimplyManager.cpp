/*
 * Shortens numbers by formats that are chosen by their count of digits. Init reads these from the
 * string table into a list kept per world, and derives from them the units that it hands to Text.
 * ApplyNumberSimply then picks a format and fills it with the leading digits, or falls back to the
 * full number while the list is empty or the player's setting is off.
 */
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"

#include <cmath>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/game/settings/UserSettings.h"
#include "engine/draw/Text.h"
#include "engine/objects/PerWorld.h"

namespace {

/// In its format each # stands for the next digit from the left. One without any takes the whole number as {0}.
struct SimplyItem {
    std::string stringId, format;
};

PerWorld<std::vector<SimplyItem>> simplyItemList;  // by the count of digits, from 1

bool IsAbbreviating() { return !simplyItemList->empty() && UserSettings::useNumberSimply.Value(); }

// Digits left over when the # signs run out are dropped, which is the cut: "#.##M" with 1234567
// gives "1.23M". A # without a digit becomes 0.
std::string FillDigits(std::string format, std::string_view digits) {
    size_t next = 0;
    for (char& sign : format) {
        if (sign == '#') sign = next < digits.size() ? digits[next++] : '0';
    }
    return format;
}

std::string Abbreviated(const BigInt& number) {
    if (number.Sign() <= 0) return "0";
    const std::string digits = number.ToString();
    // The index can't fall below 0: a positive number has at least one digit, and IsAbbreviating
    // has ruled out an empty list.
    const SimplyItem& item = (*simplyItemList)[std::min(digits.size(), simplyItemList->size()) - 1];
    if (item.format.find('#') != item.format.npos) return FillDigits(item.format, digits);
    const FormatArgument whole = number;
    return item.format.empty() ? "0" : FormatTranslation(item.stringId, item.format, {&whole, 1});
}

}  // namespace

void CompGUINumberSimplyManager::Init() {
    simplyItemList->clear();
    std::vector<NumberUnit> units;
    for (int32_t i = 0; i < kMaxNumberDigit; ++i) {
        const std::string id = Format("Str_ValueFormat_Simply{0}", {i});
        // The reference holds only until the next emplace_back. Index 0 is the format for one
        // digit.
        const std::string& format = simplyItemList->emplace_back(id, JTableManager::Get_String(id)).format;
        // What follows the last of these signs is the unit, so "#.##M" gives "M". Without any of
        // them npos + 1 is 0, and the whole string counts as the unit.
        const std::string unit = format.substr(format.find_last_of("#.,}") + 1);
        const size_t whole = std::min(format.find_first_not_of('#'), format.size());
        if (whole > 0 && !unit.empty() && (units.empty() || units.back().name != unit)) {
            // The first number is how many digits the unit replaces: "#.##M" for 7 digits has 1
            // leading #, so 6 + 1 - 1 = 6. Later formats with the same unit, such as "##.#M" for 8
            // digits, would give 6 again and are skipped.
            units.push_back({size_t(i) + 1 - whole, unit});
        }
    }
    Text::SetNumberUnits(std::move(units));
}

std::string CompGUINumberSimplyManager::ApplyNumberSimply(const BigInt& number) {
    return IsAbbreviating() ? Abbreviated(number) : FormatValue(number, "N0");
}

std::string CompGUINumberSimplyManager::ApplyNumberSimply(double number) {
    // Infinity and NaN have no whole number to cut, so they take the other way.
    return IsAbbreviating() && std::isfinite(number) ? Abbreviated(BigInt::FromDouble(number))
                                                     : FormatValue(number, "N0");
}

std::string CountText(const BigInt& count, bool isAbbreviated) {
    return isAbbreviated ? CompGUINumberSimplyManager::ApplyNumberSimply(count) : FormatValue(count, "N0");
}
