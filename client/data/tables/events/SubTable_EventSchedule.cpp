/*
 * Joins two schedule files and numbers the seasons within each event.
 */
#include "client/data/tables/events/SubTable_EventSchedule.h"

TABLE(SubTable_EventSchedule, .files = {"TreeEventSchedule", "RaceEventSchedule"});

void SubTable_EventSchedule::OnLoaded() {
    OrderedMap<int32_t, int32_t> seasonCounts;
    // Counts in row order: event ids 7, 7, 9 get cycles 1, 2, 1.
    for (Row& season : _rows) season.cycle = ++seasonCounts[season.eventId];
}
