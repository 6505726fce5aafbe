/*
 * Picks a random loading tip among those of one type.
 */
#include "client/data/tables/system/SubTable_LoadingTip.h"

#include "engine/values/Random.h"

TABLE(SubTable_LoadingTip);

const SubTableItem_LoadingTip* SubTable_LoadingTip::GetRandomItemByType(int32_t tipType) const {
    const auto tips = FindAll(&Row::type, tipType);
    // The check for none comes first, since an empty list has no index to draw.
    return tips.empty() ? nullptr : tips[Random().NextInt64(0, std::ssize(tips))];
}
