/*
 * Keeps the events and boosts that the server announces and tells which are open. Each new list
 * first marks every stored record as withdrawn and then overwrites those it names, which lifts the
 * mark. Server times are converted on entry, while openness is worked out at each query from the
 * mark and the clock, so nothing has to run when an event ends.
 */
#include "client/data/player/events/SubPlayerData_Event.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/net/ServerTime.h"

STORE(SubPlayerData_Event);

DataEventItem DataEventItem::From(const EventInfo& info) {
    // isWithdrawn isn't named here and so starts false; Apply_EventList relies on this to bring
    // back an event that is named again.
    return {.eventType = static_cast<EventItemType>(info.eventType),
            .startTime = FromServerTime(info.startTime),
            .endTime = FromServerTime(info.endTime),
            .eventId = info.eventId,
            .settlementPeriodSecond = info.settlementPeriodSecond};
}

bool DataEventItem::IsOK(DateTime now) const {
    if (isWithdrawn || now < startTime || now > endTime) return false;
    if (eventType != EventItemType::ATTENDANCE) return true;
    // The record doesn't know its owner, so it asks for the logged-in player. Without one, an
    // attendance counts as closed.
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    return player && player->Get<SubPlayerData_Attendance>().IsOpenEventAttendance();
}

TimeSpan DataEventItem::GetRemindTime(DateTime now, bool isShowEnd) const {
    const bool isSettled = eventType == EventItemType::PAY && !isShowEnd;
    // The third argument is seconds. A negative period counts as 0, so it can't push the countdown
    // past the end.
    const TimeSpan settlement(0, 0, isSettled ? std::max(settlementPeriodSecond, 0) : 0);
    // A payment event that ends in 60 minutes with a 600 second settlement gives 50 minutes, or 60
    // with isShowEnd. After that moment it gives zero.
    return std::max(endTime - now - settlement, TimeSpan());
}

DataHotTimeItem DataHotTimeItem::From(eHotTime type, const HotTimeEventInfo& info) {
    // Only the end is taken over, so DataHotTimeItem::IsOK has no start to test.
    return {.type = type, .endTime = FromServerTime(info.end), .data = info.value};
}

TimeSpan DataHotTimeItem::GetRemindTime(DateTime now) const { return std::max(endTime - now, TimeSpan()); }

void SubPlayerData_Event::Apply_EventList(const std::vector<EventInfo>& events) {
    // Marked and not erased, because screens may still hold pointers to these records. With 1 and
    // 2 stored and 2 and 3 sent, 1 ends up withdrawn and the others live.
    for (auto& [id, event] : dataEveltList) event.isWithdrawn = true;
    for (const EventInfo& info : events) dataEveltList[info.eventId] = DataEventItem::From(info);
}

void SubPlayerData_Event::Apply_HotTimeEventList(const OrderedMap<int64_t, HotTimeEventInfo>& boosts) {
    for (auto& [type, boost] : hotTimeEventList) boost.isWithdrawn = true;
    for (const auto& [kind, info] : boosts) {
        const auto type = static_cast<eHotTime>(kind);
        // Stored by kind, so a boost overwrites the earlier one of its kind, and its withdrawn
        // mark with it.
        hotTimeEventList[type] = DataHotTimeItem::From(type, info);
    }
}

const DataEventItem* SubPlayerData_Event::GetOpenEvent(EventItemType type) const {
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    for (const auto& [id, event] : dataEveltList) {
        // The clock is read once before the loop, so all events are judged at the same moment. If
        // two of a type overlap, the first in the map's order is returned.
        if (event.eventType == type && event.IsOK(now)) return &event;
    }
    return nullptr;
}

const DataEventItem* SubPlayerData_Event::GetOpenFair() const {
    // This gate comes before both lookups, so a running fair stays hidden until the content is
    // open to the player.
    if (!playerData->Get<SubPlayerData_GameInfo>().IsOpenContent(ContentId::GameEvent)) return nullptr;
    const DataEventItem* tree = GetOpenEvent(EventItemType::TREE);
    // The race is looked up only when no tree event is open, so the tree wins when both run.
    return tree ? tree : GetOpenEvent(EventItemType::RACE);
}

const DataHotTimeItem* SubPlayerData_Event::GetOpenEvent(eHotTime type) const {
    const DataHotTimeItem* boost = hotTimeEventList.Find(type);
    return boost && boost->IsOK(JTimer::Instance()->Get_UTCNow()) ? boost : nullptr;
}
