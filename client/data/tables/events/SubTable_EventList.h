#pragma once

#include "client/data/tables/Table.h"
#include "engine/math/Color.h"

/// An entry of the event menu.
struct SubTableItem_EventList {
    enum Kind : int32_t { kBoost, kServerEvent, kSymbolHunt, kAttendance, kPass };

    int32_t id = 0;
    int32_t type = 0;  // a Kind, which says what ids eventId holds
    int32_t order = 0;
    std::vector<int32_t> eventId;
    std::string_view conditionContent;  // must be open for it to show; empty for none
    int32_t conditionStarPoint = 0;
    std::string_view title, desc;  // string ids
    std::string_view thumbImgSmall, thumbImgBig;
    Color descColor, descBGColor;
    FIELDS(SubTableItem_EventList, id, type, order, eventId, conditionContent, conditionStarPoint, title, desc,
           thumbImgSmall, thumbImgBig, descColor, descBGColor);
};

class SubTable_EventList : public KeyedTable<&SubTableItem_EventList::id> {
public:
    /// The first of this type that stands for this event, or null.
    const Row* Get_ItemByEvent(int32_t type, int32_t eventId) const;
};
