/*
 * Plain records for timed events, attendance boards and boosts. The season record extends the
 * general event, and each `FIELDS` list names the members that its own struct declares.
 */
#pragma once

#include "engine/base/Fields.h"

struct EventInfo {
    int64_t eventId = 0;
    int32_t eventType = 0;
    int64_t startTime = 0, endTime = 0;
    int32_t settlementPeriodSecond = 0;
    FIELDS(EventInfo, eventId, eventType, startTime, endTime, settlementPeriodSecond);
};

// Its `FIELDS` leaves out the inherited members, which stand in the list of `EventInfo`.
struct EventSeasonInfo : EventInfo {
    int64_t seasonId = 0, seasonStartTime = 0, seasonEndTime = 0;
    std::string cycleId;
    int64_t cyclePlayEndTime = 0;
    int32_t groupId = 0, seasonStatus = 0;
    FIELDS(EventSeasonInfo, seasonId, seasonStartTime, seasonEndTime, cycleId, cyclePlayEndTime, groupId, seasonStatus);
};

/// A boost for all players.
struct HotTimeEventInfo {
    int64_t end = 0;
    // Kept as text, so whoever needs a number has to parse it.
    std::string value;
    FIELDS(HotTimeEventInfo, end, value);
};

/// The state of one attendance board.
struct Attendance {
    int32_t canReward = 0;
    int64_t resetDt = 0;
    int32_t order = 0;
    FIELDS(Attendance, canReward, resetDt, order);
};
