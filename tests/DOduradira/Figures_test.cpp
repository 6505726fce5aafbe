/*
 * Pins the exact text of the time formats, one row per function, for a negative span, one of hours
 * and one of days. The unit letters come from the string table, so that is set before a format is
 * called.
 */
#include "client/DOduradira/Figures.h"

#include "client/DOduradira/JTableManager.h"
#include "tests/support/Tables.h"
#include "tests/support/TestDevice.h"

// Players know these by heart, and each stands on several screens.
TEST(Figures, KeepTheirForms) {
    JTableManager::SetRootTable(LoadTables({{"System_String",
                                             "StrID\tEnglish\nStr_Table_Days\td\nStr_Table_Hours\th\n"
                                             "Str_Table_Minutes\tm\nStr_Table_Seconds\ts\n"}}));
    // The hour span is 5:09:33 and 450 ms, which is 45 hundredths. With two days more, forms
    // without a day part show 2 * 24 + 5 = 53 hours, while ClockText drops the days.
    const TimeSpan over(-1, 0, 0), hour(0, 5, 9, 33, 450), days(2, 5, 9, 33, 450);
    const std::tuple<std::string (*)(TimeSpan), std::string, std::string, std::string> forms[] = {
        {HoursAndMinutes, "00h 00m", "05h 09m", "53h 09m"},
        {PlainHoursAndMinutes, "0h 0m", "5h 9m", "53h 9m"},
        {HoursToSeconds, "00h 00m 00s", "05h 09m 33s", "53h 09m 33s"},
        {PlainHoursToSeconds, "0h 0m 0s", "5h 9m 33s", "53h 9m 33s"},
        {PlainMinutesAndSeconds, "0m 0s", "9m 33s", "9m 33s"},
        {MinutesToHundredths, "00m 00s:00", "09m 33s:45", "09m 33s:45"},
        {EventTimeText, "00m: 00s", "05h 09m", "53h 09m"},
        {DaysOrHours, "00h 00m", "05h 09m", "2d 05h"},
        {DaysToMinutes, "00h 00m", "05h 09m", "02d 05h 09m"},
        {MinutesAndSeconds, "00:00", "09:33", "09:33"},
        {ClockText, "00:00", "05:09:33", "05:09:33"},
        {FastClockText, "00:00:00", "09:33:45", "09:33:45"},
        {LongClockText, "00:00:00:00", "05:09:33:45", "53:09:33:45"},
    };
    for (const auto& [write, ofNothing, ofHours, ofDays] : forms) {
        // A time that has run out is written as zero, without a minus sign.
        EXPECT_EQ(write(over), ofNothing);
        EXPECT_EQ(write(hour), ofHours);
        EXPECT_EQ(write(days), ofDays);
    }
    // A span of exactly zero has no colon after the minutes, unlike the negative one in the table.
    EXPECT_EQ(EventTimeText({}), "00m 00s");
}
