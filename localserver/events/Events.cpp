#include "localserver/events/Events.h"

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"
#include "localserver/shop/Offers.h"

namespace {

constexpr int32_t kSettlement = 600, kSecondsToRepeat = 120;  // of a notice
constexpr int64_t kDaysAway = 14;
constexpr const char* kMarkedHunts[] = {"2000,3000", "4000,5000"};  // in turn: those of two elements a day

enum class Hub { None, Fair, Festival };
struct Rule {
    EventItemType type;
    int64_t id;  // in the tables of its rewards
    Every season;
    Hub hub = Hub::None;
};
constexpr Rule kRules[] = {
    {EventItemType::REALYSHOP, 1, Every::Week},
    {EventItemType::ATTENDANCE, 2, Every::Week},
    {EventItemType::TREE, EventId::Tree, Every::Week, Hub::Fair},
    {EventItemType::RACE, 10004, Every::Week, Hub::Fair},
    {EventItemType::PASS, 5, Every::Month},
    {EventItemType::TEAM_MATCH, 10005, Every::Week, Hub::Festival},
    {EventItemType::LUCKY_POUCH, 10006, Every::Week, Hub::Festival},
    {EventItemType::PAY, 8, Every::Week},
};
const Rule& RuleOf(EventItemType type) { return *std::ranges::find(kRules, type, &Rule::type); }

/// Of an event of the fair, whose seasons stand in a table. None after the last.
std::optional<Period> FairFrom(const Realm& realm, EventItemType type, DateTime time) {
    const auto id = int32_t(RuleOf(type).id);
    for (const auto* season : realm.Tables().Get<SubTable_EventSchedule>().GetSchedule(id)) {
        if (time.UnixMilliseconds() < season->endTime) return ScheduledSeason(*season);
    }
    return std::nullopt;
}

/// The festival has the weeks in which there is no fair. Whatever an order has opened begins with its week.
Period PeriodFrom(const Realm& realm, const Rule& rule, DateTime time) {
    const Period now = PeriodOf(rule.season, time);
    if (rule.hub == Hub::None) return now;
    const bool isFair = rule.hub == Hub::Fair, isOpened = realm.IsOpened(NameOf(rule.type));
    std::optional<Period> fair = FairFrom(realm, isFair ? rule.type : EventItemType::TREE, time);
    if (!fair) return now;
    if (isFair && isOpened) fair->start = std::min(fair->start, now.start);
    if (isFair) return *fair;
    return fair->start <= time && !isOpened ? PeriodOf(rule.season, fair->end) : now;
}

struct VisitLedger {
    int64_t latest = 0;    // when he was last here
    int64_t cameBack = 0;  // the last time from a long absence; 0: never

    /// With his first command, whichever it is: a game that was only put away asks for other things before it logs in.
    void CatchUp(Account& account) {
        const int64_t now = account.Now();
        if (latest > 0 && now - latest > kDaysAway * kDay) cameBack = now;
        latest = now;
    }
    /// A week that is still to come has begun: the machine's clock is behind, or was ahead. Nobody knows which, so what
    /// was noted stays: else one start with a clock that is behind would end his week.
    void Welcome(Account& account, ResLogin& answer) const {
        const int64_t now = account.Now();
        const int64_t created = account.user.createTimeStamp;
        if (now < created + kDaysOfWelcome * kDay) {
            answer.userType = "new";
            answer.userTypeStartDate = std::min(created, now);
            answer.userTypeEndDate = created + kDaysOfWelcome * kDay;
        } else if (now < cameBack + kDaysOfWelcome * kDay) {
            answer.userType = "return";
            answer.userTypeStartDate = std::min(cameBack, now);
            answer.userTypeEndDate = cameBack + kDaysOfWelcome * kDay;
        }
        answer.eventList = OpenEvents(*account.realm);
        answer.hotTimeInfo = OpenHotTimes(account);
    }
    FIELDS(VisitLedger, latest, cameBack);
};
LEDGER(VisitLedger);

/// Those that are still to be read. A notice is known by its place.
std::vector<ManageNotice> NoticesAt(DateTime now, const std::vector<Realm::Notice>& notices) {
    std::vector<ManageNotice> current;
    for (int32_t id = 1; const Realm::Notice& notice : notices) {
        ManageNotice sent{.noticeId = id++, .repeatSec = kSecondsToRepeat, .content = notice.text};
        sent.startAt = notice.start.UnixMilliseconds() / 1000;
        sent.endAt = notice.end.UnixMilliseconds() / 1000;
        if (now < notice.end) current.push_back(std::move(sent));
    }
    return current;
}

/// The client drops every event that the answer does not name.
eStatus Poll(Account& account, const ReqPollingStatus&, ResPollingStatus& answer) {
    answer.noticeList = NoticesAt(account.realm->Now(), account.realm->Notices());
    answer.flagsStatus = account.realm->Flags();
    answer.hotTimeInfo = OpenHotTimes(account);
    answer.eventList = OpenEvents(*account.realm);
    answer.symbolEndTime = account.Today().end.UnixMilliseconds();
    answer.summonFestivalPackage = FestivalOffers(account);
    return eStatus::Success;
}
ANSWERS(PollingStatus, Poll);

eStatus ListEvents(Account& account, const ReqCommon&, ResEventList& answer) {
    answer.eventInfo = OpenEvents(*account.realm);
    return eStatus::Success;
}
ANSWERS(EventList, ListEvents);

}  // namespace

Period ScheduledSeason(const SubTableItem_EventSchedule& season) {
    return {season.id, DateTime::FromUnixMilliseconds(season.startTime),
            DateTime::FromUnixMilliseconds(season.endTime)};
}

int32_t SeasonNumberOf(EventItemType type, const Period& week) {
    static const int64_t kFirst = PeriodOf(Every::Week, kOpening).number;
    const int64_t weeksOfASeason = RuleOf(type).hub == Hub::None ? 1 : 2;
    return int32_t((week.number - kFirst) / weeksOfASeason) + 1;
}

bool EventSeason::IsSettling(DateTime now) const { return now >= period.end.AddSeconds(-kSettlement); }

EventSeason SeasonFrom(const Realm& realm, EventItemType type, DateTime time) {
    const Rule& rule = RuleOf(type);
    const Period period = PeriodFrom(realm, rule, time);
    return {{rule.id, int32_t(type), period.start.UnixMilliseconds(), period.end.UnixMilliseconds(), kSettlement},
            period};
}

std::optional<EventSeason> SeasonOf(const Realm& realm, EventItemType type) {
    if (realm.IsClosed(NameOf(type))) return std::nullopt;
    const EventSeason season = SeasonFrom(realm, type, realm.Now());
    return season.period.start <= realm.Now() ? std::optional(season) : std::nullopt;
}

std::vector<EventInfo> OpenEvents(const Realm& realm) {
    std::vector<EventInfo> events;
    for (const Rule& rule : kRules) {
        if (const auto season = SeasonOf(realm, rule.type)) events.push_back(season->event);
    }
    return events;
}

OrderedMap<int64_t, HotTimeEventInfo> OpenHotTimes(const Account& account) {
    const Realm& realm = *account.realm;
    const Period today = account.Today();
    const int64_t now = account.Now();
    OrderedMap<int64_t, HotTimeEventInfo> open;
    for (const auto& kind : NamesOf(eHotTime{}).Members()) {
        HotTimeEventInfo info{today.end.UnixMilliseconds()};
        if (kind.number == int64_t(eHotTime::NewUserPackage)) {
            info = {account.user.createTimeStamp + kDaysOfWelcome * kDay,
                    std::string(NameOf(eProductCategory::newuser))};
        } else if (kind.number == int64_t(eHotTime::ReturUserPackage)) {
            info = {account.Of<VisitLedger>().cameBack + kDaysOfWelcome * kDay,
                    std::string(NameOf(eProductCategory::returnuser))};
        }
        if (info.end > now && !realm.IsClosed(kind.name)) open[kind.number] = info;
    }
    // The stalls take the coins of the fair, so they come and go with it.
    constexpr auto kPackages = int64_t(eHotTime::EventPackage);
    if (!account.IsOpenContent(ContentId::GameEvent)) open.Remove(kPackages);
    if (auto* packages = open.Find(kPackages)) {
        const bool isFair = SeasonOf(realm, EventItemType::RACE).has_value();
        packages->value = NameOf(isFair ? eProductCategory::eventshop : eProductCategory::package);
    }
    if (auto* hunts = open.Find(int64_t(eHotTime::TreasurePickup)))
        hunts->value = kMarkedHunts[size_t(today.number) % std::size(kMarkedHunts)];
    return open;
}

bool IsOpen(const Account& account, eHotTime kind) { return OpenHotTimes(account).Contains(int64_t(kind)); }

bool IsShownTo(const Account& account, eHotTime kind) {
    return account.IsOpenContent(ContentId::GameEvent) && IsOpen(account, kind);
}
