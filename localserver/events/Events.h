#pragma once

#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/net/records/EventInfo.h"
#include "localserver/realm/Calendar.h"

class Realm;
struct Account;
struct SubTableItem_EventSchedule;

/// One season of an event follows the other. Only the winter fair and the lantern festival take turns, a week each.
/// Orders close and open any of them. A season's last ten minutes are for the settlement: he can look, but no longer
/// play.
struct EventSeason {
    EventInfo event;
    Period period;  // its number is the season's

    bool IsSettling(DateTime now) const;
};

/// None when it is closed, or another has its turn.
std::optional<EventSeason> SeasonOf(const Realm& realm, EventItemType type);
/// The one that is on at that time, or else the next, even of a closed event: in it the last one is paid for.
EventSeason SeasonFrom(const Realm& realm, EventItemType type, DateTime time);
std::vector<EventInfo> OpenEvents(const Realm& realm);

/// Of an event whose seasons stand in a table.
Period ScheduledSeason(const SubTableItem_EventSchedule& season);
/// Of an event that runs by weeks, as players count its seasons, from 1.
int32_t SeasonNumberOf(EventItemType type, const Period& week);

/// Into an answer that names its times one by one.
void TellSeason(const EventSeason& season, auto& info) {
    info.eventId = season.event.eventId;
    info.seasonId = SeasonNumberOf(static_cast<EventItemType>(season.event.eventType), season.period);
    if constexpr (requires { info.startTimeMsUtc; }) info.startTimeMsUtc = season.event.startTime;
    info.endTimeMsUtc = info.seasonEndTimeMsUtc = season.event.endTime;
    info.seasonStartTimeMsUtc = season.event.startTime;
    info.settlementTimeMsUtc = season.event.endTime - int64_t{season.event.settlementPeriodSecond} * 1000;
}

constexpr int64_t kDaysOfWelcome = 7;  // of who is new, and of who has come back

/// Boosts and events of a day, and those that are only for him: while he is new, and when he has come back.
OrderedMap<int64_t, HotTimeEventInfo> OpenHotTimes(const Account& account);
bool IsOpen(const Account& account, eHotTime kind);
/// It is, and his list of events has it, so a red dot can call him there.
bool IsShownTo(const Account& account, eHotTime kind);
