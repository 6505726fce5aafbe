/*
 * Checks which events and boosts are open and what the event menu shows for them. Server lists go
 * into the event store, and its records are updated in place, so pointers to them survive a newer
 * answer. CalcOpenEventList then joins the EventList rows with running events, boosts, passes and
 * calendars, and filters them by unlocked content, points and user type. Menu prints the result
 * compactly, so each test can compare whole lists.
 */
#include "client/data/player/events/SubPlayerData_Event.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// All happens on one day, on the hour.
DateTime Hour(int hour) { return {2025, 1, 15, hour}; }
int64_t At(int hour) { return Hour(hour).UnixMilliseconds(); }

EventInfo Running(int64_t id, EventItemType type, int from, int to) { return {id, int32_t(type), At(from), At(to)}; }

/// Each entry as "row@end", and "#pass" where it opens one.
std::vector<std::string> Menu() {
    std::vector<std::string> entries;
    for (const OpenEventUIInfo& entry : SubPlayerData_Event::CalcOpenEventList()) {
        // Without a pass the third argument goes unused, as in "3@15"; with one the entry reads
        // "1@12#10".
        entries.push_back(Format(entry.resolvedPassId ? "{0}@{1}#{2}" : "{0}@{1}",
                                 {entry.tableItem->id, entry.eventEndTime.Hour(), entry.resolvedPassId}));
    }
    return entries;
}

TextsLoader::Texts WithMenu(const std::string& rows) {
    return {{"EventList", Tsv("Id EventType Order EventId ConditionContent ConditionStarPoint; " + rows)},
            {"EventPassInfo",
             Tsv(Format("Id StartTime EndTime; 10 {0} {1}; 11 {0} {2}; 12 0 {2}", {At(1), At(12), At(20)}))},
            {"Attendance", Tsv("EventId Day; 1000 1; 1001 1; 1002 1; 1120 1")},
            {"EventAttendanceInfo", Tsv(Format("Id StartTime EndTime; 1000 {0} {1}", {At(1), At(18)}))}};
}

void HasReached(const TestPlayer& player, int32_t stars, std::vector<std::string> contents) {
    User user;
    // The points are split over two fields, so the menu's threshold is met only if both are added:
    // 9 + 1 for 10.
    user.gameInfo.starRoadPoint = stars - 1;
    user.gameInfo.ancientRuinPoint = 1;
    user.gameInfo.openContents = std::move(contents);
    player.Get<SubPlayerData_GameInfo>().Apply_UserInfo(user);
}

}  // namespace

TEST(SubPlayerData_Event, AnAnswerUpdatesInPlaceAndWithdrawsWhatItLacks) {
    const TestPlayer player;
    auto& store = player.Get<SubPlayerData_Event>();
    store.Apply_EventList({Running(1, EventItemType::TREE, 1, 13), Running(2, EventItemType::RACE, 1, 13)});
    store.Apply_HotTimeEventList({{1, {At(13), "old"}}, {4, {At(13)}}});
    const DataEventItem* race = store.GetOpenEvent(EventItemType::RACE);
    const DataHotTimeItem* summon = store.GetOpenEvent(eHotTime::Summon);

    // Event 1 is missing and so withdrawn, and event 3 of the same type has not begun, which
    // leaves no open TREE. Event 2 returns with a later end, visible through the pointer taken
    // before.
    store.Apply_EventList({Running(3, EventItemType::TREE, 14, 15), Running(2, EventItemType::RACE, 1, 20)});
    store.Apply_HotTimeEventList({{1, {At(20), "new"}}, {2, {At(11)}}});
    EXPECT_EQ(race->endTime, Hour(20));
    EXPECT_EQ(summon->data, "new");
    EXPECT_FALSE(store.GetOpenEvent(EventItemType::TREE));
    EXPECT_FALSE(store.GetOpenEvent(eHotTime::RuneSummon));
    EXPECT_FALSE(store.GetOpenEvent(eHotTime::DragonChallenge));

    store.Apply_EventList({});
    store.Apply_HotTimeEventList({});
    EXPECT_FALSE(store.GetOpenEvent(EventItemType::RACE) || store.GetOpenEvent(eHotTime::Summon));
}

TEST(SubPlayerData_Event, AKeptRecordOutlivesItsWithdrawalAndMayComeBack) {
    const TestPlayer player;
    auto& store = player.Get<SubPlayerData_Event>();
    store.Apply_EventList({Running(1, EventItemType::TREE, 1, 14)});
    store.Apply_HotTimeEventList({{1, {.end = At(15)}}});
    const auto event = player->Keep(store.GetOpenEvent(EventItemType::TREE));
    const auto boost = player->Keep(store.GetOpenEvent(eHotTime::Summon));

    store.Apply_EventList({});
    store.Apply_HotTimeEventList({});
    // New records come in after the withdrawal, so a kept record whose place was reused would show
    // their end of 20 instead of its own.
    store.Apply_EventList({Running(2, EventItemType::RACE, 1, 20)});
    store.Apply_HotTimeEventList({{2, {.end = At(20)}}});
    EXPECT_FALSE(store.GetOpenEvent(EventItemType::TREE) || store.GetOpenEvent(eHotTime::Summon));
    EXPECT_EQ(event->endTime, Hour(14));
    EXPECT_EQ(boost->endTime, Hour(15));

    store.Apply_EventList({Running(1, EventItemType::TREE, 1, 16)});
    // The returning event is stored in the kept object again, not in a second one beside it.
    EXPECT_EQ(store.GetOpenEvent(EventItemType::TREE), event.get());
}

TEST(SubPlayerData_Event, BothEndsAreOpenAndOnlyPaymentsStopEarly) {
    auto event = DataEventItem::From(Running(1, EventItemType::PAY, 10, 14));
    EXPECT_TRUE(event.IsOK(Hour(10)) && event.IsOK(Hour(14)));
    EXPECT_FALSE(event.IsOK(Hour(10).AddTicks(-1)) || event.IsOK(Hour(14).AddTicks(1)));
    const auto boost = DataHotTimeItem::From(eHotTime::Summon, {At(14)});
    EXPECT_TRUE(boost.IsOK(Hour(14)));
    EXPECT_EQ(boost.GetRemindTime(Hour(15)), TimeSpan());

    event.settlementPeriodSecond = 3600;
    // The event ends at 14 and its last hour is for settlement, so at 12 one hour remains; passing
    // true counts that hour in. Other event types ignore the settlement, and so does a payment
    // event whose period is negative.
    EXPECT_EQ(event.GetRemindTime(Hour(12)).TotalHours(), 1);
    EXPECT_EQ(event.GetRemindTime(Hour(12), true).TotalHours(), 2);
    EXPECT_EQ(event.GetRemindTime(Hour(14)), TimeSpan());
    event.eventType = EventItemType::RACE;
    EXPECT_EQ(event.GetRemindTime(Hour(12)).TotalHours(), 2);
    event.eventType = EventItemType::PAY;
    event.settlementPeriodSecond = -3600;
    EXPECT_EQ(event.GetRemindTime(Hour(12)).TotalHours(), 2);
}

TEST(SubPlayerData_Event, AnAttendanceNeedsAnUnfinishedCalendar) {
    const TestPlayer player(WithMenu("1 1 0 2 _ 0"));
    auto& store = player.Get<SubPlayerData_Event>();
    store.Apply_EventList({Running(1, EventItemType::ATTENDANCE, 1, 20)});
    EXPECT_FALSE(store.GetOpenEvent(EventItemType::ATTENDANCE));
    // The running event is not enough by itself: it opens only once a calendar with something left
    // to collect is stored.
    player.Get<SubPlayerData_Attendance>().SetAttendanceInfo({{1000, {.canReward = 1}}});
    EXPECT_TRUE(store.GetOpenEvent(EventItemType::ATTENDANCE));
}

TEST(EventMenu, ShowsEachUnlockedRowOnceByOrderAndId) {
    // Type 0 rows name boosts and type 1 rows name event types, not event ids. Row 6, of type 2,
    // takes its end from symbolEndTime.
    const TestPlayer player(WithMenu("9 0 2 1,4 _ 0; 3 1 2 3,4 _ 0; 4 1 1 8 Shop 0; 5 0 0 3 _ 0; 6 2 5 0 _ 10"));
    auto& store = player.Get<SubPlayerData_Event>();
    store.Apply_HotTimeEventList({{1, {At(13)}}, {4, {At(14)}}, {3, {At(11)}}, {9, {At(14)}}});
    store.Apply_EventList({Running(1, EventItemType::TREE, 13, 19), Running(2, EventItemType::RACE, 1, 15),
                           Running(3, EventItemType::TREE, 1, 16), Running(4, EventItemType::PAY, 1, 17)});
    player->symbolEndTime = At(22);

    HasReached(player, 9, {});
    // Rows 3 and 9 share order 2, so the id decides. Row 9 names two running boosts but appears
    // once, with the end of boost 1. Row 5 is left out because its boost ended at 11.
    EXPECT_THAT(Menu(), ElementsAre("3@15", "9@13"));
    HasReached(player, 10, {"Shop"});
    EXPECT_THAT(Menu(), ElementsAre("4@17", "3@15", "9@13", "6@22"));
    EXPECT_EQ(SubPlayerData_Event::CalcOpenEventList().back().desc, "Str_Table_RankingWord     Str_Word_Rank_0");
}

TEST(EventMenu, APassRowOpensItsFirstRunningPassForThoseItIsMeantFor) {
    // Pass 99 has no table row and pass 12 no start time, so row 1 falls through to pass 10. A
    // leading 2 limits a row to new users and a leading 3 to returning ones; row 4 has both and
    // appears for neither.
    const TestPlayer player(WithMenu("1 4 0 99,12,10,11 _ 0; 2 4 0 2,11 _ 0; 3 4 0 3,11 _ 0; 4 4 0 2,3,11 _ 0"));
    auto& info = player.Get<SubPlayerData_GameInfo>();
    ServerTime("2025-01-15 11:00:00");
    EXPECT_THAT(Menu(), ElementsAre("1@12#10"));

    // A pass is closed at the very moment of its end, unlike an event, so row 1 moves on to pass
    // 11.
    ServerTime("2025-01-15 12:00:00");
    info.Apply_UserType("new", At(1), At(15));
    // Row 2 ends with the user's own period at 15, although pass 11 runs until 20.
    EXPECT_THAT(Menu(), ElementsAre("1@20#11", "2@15#11"));
    info.Apply_UserType("return", At(1), At(15));
    EXPECT_THAT(Menu(), ElementsAre("1@20#11", "3@15#11"));
    ServerTime("2025-01-15 15:00:00");
    EXPECT_THAT(Menu(), ElementsAre("1@20#11"));
}

TEST(EventMenu, CalendarsNeedAnOpenContentAndMayShareARow) {
    const TestPlayer player(WithMenu("1 3 0 1000,1001 Days 0; 2 3 0 1002 _ 0; 3 3 0 1120 Days 0"));
    const Attendance waits{.canReward = 1};
    auto& calendars = player.Get<SubPlayerData_Attendance>();
    calendars.SetAttendanceInfo({{1000, waits}, {1001, waits}, {1002, waits}, {1120, waits}});
    EXPECT_THAT(Menu(), IsEmpty());

    HasReached(player, 1, {"Days"});
    // One row yields an entry for each unfinished calendar. Calendar 1001 has no period and prints
    // hour 0. Row 2 names no content and stays hidden, and row 3 waits for a returning user.
    EXPECT_THAT(Menu(), ElementsAre("1@18", "1@0"));
    EXPECT_FALSE(SubPlayerData_Event::CalcOpenEventList()[0].IsLimmiteEvent());
    EXPECT_TRUE(SubPlayerData_Event::CalcOpenEventList()[1].IsLimmiteEvent());
    // Calendar 1001 has a single day, so order 1 with nothing waiting finishes it and removes its
    // entry.
    calendars.SetAttendanceInfo({{1001, {.order = 1}}});
    player.Get<SubPlayerData_GameInfo>().Apply_UserType("return", At(1), At(15));
    EXPECT_THAT(Menu(), ElementsAre("1@18", "3@15"));
    ServerTime("2025-01-15 15:00:00");
    EXPECT_THAT(Menu(), ElementsAre("1@18"));
}
