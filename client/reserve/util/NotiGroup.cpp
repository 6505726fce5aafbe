/*
 * Keeps distinct item pointers, compared by address, and asks the items anew at each query, so no
 * lit state is stored.
 */
#include "client/reserve/util/NotiGroup.h"

#include <algorithm>

// Stops at the first lit item; an empty group is not lit.
bool NotiGroup::Is_AtLeastOneChild_Notied() const { return std::ranges::any_of(_iNotiItem_List, &INotiItem::IsNotied); }

bool NotiGroup::Add_to_iNotiItem_List(const INotiItem& item) {
    if (std::ranges::find(_iNotiItem_List, &item) != _iNotiItem_List.end()) return false;
    _iNotiItem_List.push_back(&item);
    return true;
}

bool NotiGroup::Remove_from_iNotiItem_List(const INotiItem& item) {
    const auto found = std::ranges::find(_iNotiItem_List, &item);
    if (found == _iNotiItem_List.end()) return false;
    _iNotiItem_List.erase(found);
    return true;
}
