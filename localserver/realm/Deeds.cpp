/*
 * Counts what a player does, per day and deed, and sums these counts over a period. `Did` adds to
 * today's entry, and also to a second tally while game events are closed to the player;
 * `DoneForEvents` subtracts that tally, so that events count only what came after they opened.
 */
#include "localserver/realm/Deeds.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kKeptDays = 31;

using DaysOfPlay = OrderedMap<int64_t, OrderedMap<Deed, int64_t>>;  // by number

struct DeedLedger {
    DaysOfPlay days;
    DaysOfPlay beforeEvents;  // what of it no event counts
    FIELDS(DeedLedger, days, beforeEvents);
};
LEDGER(DeedLedger);

void AddTo(DaysOfPlay& days, int64_t today, Deed deed, int64_t times) {
    days[today][deed] += times;
    // Only days with a deed have an entry, so these are the last 31 days of play. One call adds at
    // most one day, hence removing one is enough.
    if (days.size() > kKeptDays) {
        const auto byNumber = [](const auto& a, const auto& b) { return a.first < b.first; };
        days.Remove(std::min_element(days.begin(), days.end(), byNumber)->first);
    }
}

// The end is exclusive: a week that starts on day 20094 ends on day 20101 and sums 20094 to 20100.
int64_t CountIn(const DaysOfPlay& days, Deed deed, const Period& period) {
    const int64_t first = PeriodOf(Every::Day, period.start).number, end = PeriodOf(Every::Day, period.end).number;
    int64_t sum = 0;
    for (const auto& [number, deeds] : days) {
        if (number >= first && number < end) sum += deeds.ValueOr(deed);
    }
    return sum;
}

}  // namespace

void Account::Did(Deed deed, int64_t times) {
    DeedLedger& ledger = Of<DeedLedger>();
    AddTo(ledger.days, Today().number, deed, times);
    if (!IsOpenContent(ContentId::GameEvent)) AddTo(ledger.beforeEvents, Today().number, deed, times);
}

int64_t Account::Done(Deed deed, const Period& period) const { return CountIn(Of<DeedLedger>().days, deed, period); }

int64_t Account::DoneForEvents(Deed deed, const Period& period) const {
    return Done(deed, period) - CountIn(Of<DeedLedger>().beforeEvents, deed, period);
}

bool Account::HasDone(Deed deed) const {
    return std::ranges::any_of(Of<DeedLedger>().days, [=](const auto& day) { return day.second.ValueOr(deed) > 0; });
}
