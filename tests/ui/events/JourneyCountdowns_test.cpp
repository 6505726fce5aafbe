/*
 * Compares the countdown texts on the event screens with the real ends of their periods. Read
 * turns a shown text into seconds and remembers the length of its last unit, and ExpectEnd holds
 * this against the end that PeriodOf computes from the realm's clock. The one test walks from the
 * battle through the list, the fair, the pass and two rooms, going back after each room so that
 * the next button is in reach.
 */
#include "engine/drive/Shown.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Calendar.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

struct Countdown {
    double seconds = 0, unit = 1;  // the last one's length
};

/// "6D 16H", "5h 9m left", "4T 19h", "19시간 59분" or "15:55:16".
Countdown Read(const std::string& shown) {
    // Both languages and both cases come down to one table: the text is lowered first, so "4T 19h"
    // finds "t" and "h".
    constexpr std::pair<std::string_view, double> kUnits[] = {{"d", 86400}, {"t", 86400},   {"일", 86400},
                                                              {"h", 3600},  {"시간", 3600}, {"m", 60},
                                                              {"분", 60},   {"s", 1},       {"초", 1}};
    const std::string text = ToLower(shown);
    Countdown read;
    std::optional<double> count;
    for (size_t i = 0; i < text.size(); ++i) {
        const auto* unit = std::ranges::find_if(
            kUnits, [&](const auto& one) { return std::string_view(text).substr(i).starts_with(one.first); });
        // Digits gather in count until a unit or a colon uses them up. Letters without a number
        // before them are passed over, as in "left".
        if (text[i] >= '0' && text[i] <= '9') {
            count = 10 * count.value_or(0) + (text[i] - '0');
        } else if (count && text[i] == ':') {
            // Each colon lifts all that was read so far by 60: "15:55:16" goes 900, then 57,300,
            // and the 16 left at the end makes 57,316.
            read.seconds = 60 * (read.seconds + *std::exchange(count, std::nullopt));
        } else if (count && unit != std::end(kUnits)) {
            // "5h 9m left" gives 18,000 + 540 = 18,540 seconds, and unit ends as 60.
            read.seconds += *std::exchange(count, std::nullopt) * (read.unit = unit->second);
        }
    }
    read.seconds += count.value_or(0);
    return read;
}

struct JourneyCountdowns : EventsJourney {
    JourneyCountdowns() : EventsJourney("countdowns") { Enter(); }

    void ExpectEnd(std::string_view label, Every length) {
        const DateTime now = server->GetRealm().Now();
        const std::string text = ValueOf(*ShownAt(label), "text");
        const Countdown told = Read(text);
        // A text that ends in hours may be off by an hour, one in seconds by a second. The 2 more
        // seconds allow for time passing between drawing and reading.
        EXPECT_NEAR(told.seconds, (PeriodOf(length, now).end - now).TotalSeconds(), told.unit + 2) << label << text;
    }
};

TEST_F(JourneyCountdowns, EachScreenSaysWhenItsTimeReallyEnds) {
    ExpectEnd("luckyChangeEventTime", Every::Day);
    ExpectEnd("limitShopButton/words", Every::Week);
    OpenList();
    ExpectEnd("fairTimeText", Every::Week);
    const auto events = SubPlayerData_Event::CalcOpenEventList();
    const std::map<int32_t, Every> ends{{kHunt, Every::Day},     {kStatue, Every::Day},     {kDuel, Every::Day},
                                        {kPatrons, Every::Week}, {kFairPass, Every::Month}, {13, Every::Month}};
    // Counts the rows that were checked. Without it the test would also pass if an expected event
    // were missing from the list.
    size_t met = 0;
    for (size_t row = 0; row < events.size(); ++row) {
        // The place in the client's list is also the row's index on the screen, so rows without a
        // known end are skipped but still counted by row.
        const auto end = ends.find(events[row].tableItem->id);
        if (end == ends.end()) continue;
        ExpectEnd(fmt::format("eventElementGroup/template[{}]/remindRoot/remindTime", row), end->second);
        ++met;
    }
    EXPECT_EQ(met, ends.size());
    TapAndWait("christmasButton");
    ExpectEnd("eventList[0]/button/time/remindTime", Every::Week);
    ExpectEnd("eventList[1]/button/time/remindTime", Every::Week);
    ExpectEnd("eventList[2]/button/time/remindTime", Every::Month);
    Do("back\nadvance 1");
    TapAndWait("dragonPassButton");
    ExpectEnd("season/words", Every::Month);
    Tap("tab[1]");
    ExpectEnd("season/words", Every::Day);
    Do("back\nadvance 1");
    OpenRoom("dragonSummonButton");
    ExpectEnd("timeAnim/remainTimeText", Every::Day);
    Picture("summon");
    Do("back\nadvance 1");
    OpenRoom("rankingPVPButton");
    ExpectEnd("season/words", Every::Week);  // the second one of the season
}

}  // namespace
