/*
 * Loads the event menu and finds the entry for an event.
 */
#include "client/data/tables/events/SubTable_EventList.h"

#include <algorithm>

TABLE(SubTable_EventList,
      .columns = {{"EventType", "type"}, {"ThumbImageSmall", "thumbImgSmall"}, {"ThumbImageBig", "thumbImgBig"}});

const SubTableItem_EventList* SubTable_EventList::Get_ItemByEvent(int32_t type, int32_t eventId) const {
    // An entry can stand for several events, so its whole id list is searched, but only under the
    // matching type.
    return FindIf([&](const Row& row) { return row.type == type && std::ranges::count(row.eventId, eventId) > 0; });
}
