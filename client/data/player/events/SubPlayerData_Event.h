#pragma once

#include "client/data/player/PlayerData.h"
#include "client/net/records/EventInfo.h"

struct SubTableItem_EventList;

enum class EventItemType { REALYSHOP = 1, ATTENDANCE, TREE, RACE, PASS, TEAM_MATCH, LUCKY_POUCH, PAY };
NAMES(EventItemType, REALYSHOP, ATTENDANCE, TREE, RACE, PASS, TEAM_MATCH, LUCKY_POUCH, PAY);

enum class eHotTime {
    Summon = 1,
    DragonChallenge,
    TamerBattle,
    RuneSummon,
    LuckyChanceEvent,
    EventPackage,
    NewUserPackage,
    ReturUserPackage,
    TreasurePickup
};
NAMES(eHotTime, Summon, DragonChallenge, TamerBattle, RuneSummon, LuckyChanceEvent, EventPackage, NewUserPackage,
      ReturUserPackage, TreasurePickup);

/// An event that the server has announced.
struct DataEventItem {
    static DataEventItem From(const EventInfo& info);

    /// Both ends count. An attendance is open only while the player has an event's calendar left.
    bool IsOK(DateTime now) const;
    /// Never below zero. The payment event counts down to its settlement, unless the end itself is asked for.
    TimeSpan GetRemindTime(DateTime now, bool isShowEnd = false) const;

    EventItemType eventType = {};
    DateTime startTime, endTime;
    int64_t eventId = 0;
    int32_t settlementPeriodSecond = 0;
    bool isWithdrawn = false;  // the server names it no more
    FIELDS(DataEventItem, eventType, startTime, endTime, eventId, settlementPeriodSecond, isWithdrawn);
};

/// A boost, which runs from when it is known.
struct DataHotTimeItem {
    static DataHotTimeItem From(eHotTime type, const HotTimeEventInfo& info);

    bool IsOK(DateTime now) const { return !isWithdrawn && now <= endTime; }
    /// Never below zero.
    TimeSpan GetRemindTime(DateTime now) const;

    eHotTime type = {};
    DateTime endTime;
    std::string data;          // each kind's screens know how to read it
    bool isWithdrawn = false;  // the server names it no more
    FIELDS(DataHotTimeItem, type, endTime, data, isWithdrawn);
};

/// An entry of the event menu.
struct OpenEventUIInfo {
    /// True when it has no end.
    bool IsLimmiteEvent() const { return eventEndTime == DateTime::kMin; }

    const SubTableItem_EventList* tableItem = nullptr;
    DateTime eventEndTime;
    std::string desc;
    int64_t resolvedPassId = 0;  // the pass that it opens; 0 for none
};

/// The events and boosts that run for a time. A record is never freed, since screens keep it from poll to poll.
class SubPlayerData_Event : public SubPlayerData {
public:
    // These withdraw whatever they don't name.
    void Apply_EventList(const std::vector<EventInfo>& events);
    void Apply_HotTimeEventList(const OrderedMap<int64_t, HotTimeEventInfo>& boosts);

    /// Null when none of this kind is open now.
    const DataEventItem* GetOpenEvent(EventItemType type) const;
    const DataHotTimeItem* GetOpenEvent(eHotTime type) const;
    /// The Winter Fair, by its tree or else by its race. Null until the player has come far enough for events.
    const DataEventItem* GetOpenFair() const;

    /// The event menu of the player who is logged in, in the order in which it is shown.
    static std::vector<OpenEventUIInfo> CalcOpenEventList();

    OrderedMap<int64_t, DataEventItem> dataEveltList;  // by event id
    OrderedMap<eHotTime, DataHotTimeItem> hotTimeEventList;

    FIELDS(SubPlayerData_Event, dataEveltList, hotTimeEventList);
};
