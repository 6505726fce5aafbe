#include "localserver/realm/Deeds.h"

#include <algorithm>

#include "localserver/realm/Account.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kKeptDays = 31;

struct DeedLedger {
    OrderedMap<int64_t, OrderedMap<Deed, int64_t>> days;  // by number, only those on which he played
    FIELDS(DeedLedger, days);
};
LEDGER(DeedLedger);

}  // namespace

void Account::Did(Deed deed, int64_t times) {
    auto& days = Of<DeedLedger>().days;
    days[Today().number][deed] += times;
    if (days.size() > kKeptDays) {
        const auto byNumber = [](const auto& a, const auto& b) { return a.first < b.first; };
        days.Remove(std::min_element(days.begin(), days.end(), byNumber)->first);
    }
}

int64_t Account::Done(Deed deed, const Period& period) const {
    const int64_t first = PeriodOf(Every::Day, period.start).number, end = PeriodOf(Every::Day, period.end).number;
    int64_t sum = 0;
    for (const auto& [number, deeds] : Of<DeedLedger>().days) {
        if (number >= first && number < end) sum += deeds.ValueOr(deed);
    }
    return sum;
}

bool Account::HasDone(Deed deed) const {
    return std::ranges::any_of(Of<DeedLedger>().days, [=](const auto& day) { return day.second.ValueOr(deed) > 0; });
}
