#pragma once

#include "client/data/tables/Table.h"

/// A season of an event. The server says which one is running.
struct SubTableItem_EventSchedule {
    int64_t id = 0;
    int64_t startTime = 0, endTime = 0;  // Unix milliseconds
    int32_t eventId = 0, eventType = 0;
    int32_t cycle = 0;  // its number among the lines of its event, from 1
    FIELDS(SubTableItem_EventSchedule, id, startTime, endTime, eventId, eventType);
};

class SubTable_EventSchedule : public KeyedTable<&SubTableItem_EventSchedule::id> {
public:
    std::vector<const Row*> GetSchedule(int32_t eventId) const { return FindAll(&Row::eventId, eventId); }

private:
    void OnLoaded() override;
};
