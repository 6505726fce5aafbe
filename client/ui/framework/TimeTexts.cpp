/*
 * Turns time spans into short texts for the screen. Those with unit letters go through TimeText,
 * which puts in the numbers and then swaps the letters for words of the string table;
 * MinutesAndSeconds and ClockText use colons and skip that step.
 */
#include "client/ui/framework/TimeTexts.h"

#include <algorithm>

#include "client/DOduradira/Text.h"

std::string TimeText(std::string_view format, std::initializer_list<FormatArgument> counts) {
    static constexpr std::pair<char, std::string_view> kUnits[] = {
        {'D', "Str_Table_Days"}, {'H', "Str_Table_Hours"}, {'M', "Str_Table_Minutes"}, {'S', "Str_Table_Seconds"}};
    std::string text;
    // Format runs first, so the D of {0:D2} is used up before letters are looked up. A capital D,
    // H, M or S left in the result becomes a word, whatever it was meant for.
    for (const char letter : Format(format, counts)) {
        const auto* unit = std::ranges::find(kUnits, letter, [](const auto& one) { return one.first; });
        text += unit == std::end(kUnits) ? std::string(1, letter) : Text(unit->second);
    }
    return text;
}

std::string HoursAndMinutes(TimeSpan left) {
    // The cast drops the fraction: 1 day, 5 hours and 9 minutes give 29 and 9, so "29H 09M".
    return TimeText("{0:D2}H {1:D2}M", {static_cast<int64_t>(left.TotalHours()), left.Minutes()});
}

std::string HoursToSeconds(TimeSpan left) {
    return TimeText("{0:D2}H {1:D2}M {2:D2}S",
                    {static_cast<int64_t>(left.TotalHours()), left.Minutes(), left.Seconds()});
}

std::string PlainHoursToSeconds(TimeSpan left) {
    left = std::max(left, TimeSpan());
    return TimeText("{0}H {1}M {2}S", {static_cast<int64_t>(left.TotalHours()), left.Minutes(), left.Seconds()});
}

std::string MinutesAndSeconds(TimeSpan left) { return Format("{0:D2}:{1:D2}", {left.Minutes(), left.Seconds()}); }

std::string ClockText(TimeSpan left) {
    const std::string minutes = MinutesAndSeconds(left);
    return left.Hours() == 0 ? minutes : Format("{0:D2}:{1}", {left.Hours(), minutes});
}
