/*
 * Checks which occurrence of a daily, weekly, monthly or single date comes before, in and after
 * the period of a given time. One table feeds all three lookups.
 */
#include "client/DOduradira/SharedWithServer/Define/RepeatDateTime.h"

#include <gmock/gmock.h>

TEST(RepeatDateTime, FindsTheOccurrencesAroundATime) {
    const RepeatDateTime daily{.repeatDateType = RepeatDateType::Daily};
    const RepeatDateTime monday{.repeatDateType = RepeatDateType::Weekly, .dayOfWeek = 1, .timeOfDay = 8};
    // Day 31 falls back to the last day of shorter months, so 2024 gives February 29 and April 30.
    const RepeatDateTime lastDay{.repeatDateType = RepeatDateType::Monthly, .dayOfMonth = 31};
    const RepeatDateTime once{.timeOfDay = 8};
    const struct {
        RepeatDateTime repeat;
        DateTime time, previous, current, next;
    } cases[] = {
        {daily, {2024, 3, 5}, {2024, 3, 4}, {2024, 3, 5}, {2024, 3, 6}},
        {daily, {2024, 12, 31, 23, 59, 59}, {2024, 12, 31}, {2024, 12, 31}, {2025, 1, 1}},
        {daily, DateTime::kMin, DateTime::kMin, DateTime::kMin, {1, 1, 2}},
        {monday, {2024, 3, 3, 12}, {2024, 2, 26, 8}, {2024, 3, 4, 8}, {2024, 3, 4, 8}},
        {monday, {2024, 3, 4, 8}, {2024, 2, 26, 8}, {2024, 3, 4, 8}, {2024, 3, 11, 8}},
        {monday, {2024, 3, 2}, {2024, 2, 26, 8}, {2024, 2, 26, 8}, {2024, 3, 4, 8}},
        {lastDay, {2024, 1, 31}, {2023, 12, 31}, {2024, 1, 31}, {2024, 2, 29}},
        {lastDay, {2024, 2, 29}, {2024, 1, 31}, {2024, 2, 29}, {2024, 3, 31}},
        {lastDay, {2024, 3, 31}, {2024, 2, 29}, {2024, 3, 31}, {2024, 4, 30}},
        {once, {2024, 3, 5, 7}, {2024, 3, 5, 8}, {2024, 3, 5, 8}, {2024, 3, 5, 8}},
        {once, {2024, 3, 5, 9}, {2024, 3, 5, 8}, {2024, 3, 5, 8}, {2024, 3, 5, 8}},
    };
    // Previous and next exclude the time itself, while current belongs to its period and may lie
    // ahead. Weeks start on Sunday: Sunday March 3 has Monday March 4 as current and next, but
    // Saturday March 2 still has February 26 as current.
    for (const auto& [repeat, time, previous, current, next] : cases) {
        SCOPED_TRACE(time.ToString());
        EXPECT_EQ(repeat.Get_PrevTime(time).ToString(), previous.ToString());
        EXPECT_EQ(repeat.GetThisTime(time).ToString(), current.ToString());
        EXPECT_EQ(repeat.Get_NextTime(time).ToString(), next.ToString());
    }
}
