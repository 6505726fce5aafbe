/*
 * Keeps one progress record for each row of the two growth tables and links records to rows and
 * groups to their items. AddDataFromTable matches the records to the rows, lengthens the reward
 * flags and then has Contract_Data rebuild the links. The links are raw pointers outside FIELDS,
 * so Contract_Data has to run again whenever records or tables are replaced. The queries go from
 * record to row and need both.
 */
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"

#include <algorithm>

#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"
#include "client/data/tables/events/SubTable_AchievementGrowthItem.h"

STORE(SubPlayerData_AchievementGrowth);

namespace {

/// Leaves one record for each row.
void FollowTable(auto& records, const auto& rows) {
    for (const auto& [id, record] : records) {
        if (!rows.ContainsKey(id)) records.Remove(id);
    }
    // Indexing adds a record with fresh progress for a new id and leaves a known one's progress
    // alone. The id is written each time because a new record starts with an empty one.
    for (const auto& row : rows) records[row.id].id = row.id;
}

template <class T> T AtOrLast(const std::vector<T>& list, int32_t index) {
    // An index past the end gives the last entry. A negative one becomes huge in the cast to
    // size_t and so gives the last entry too.
    return list.empty() ? T() : list[std::min(size_t(index), list.size() - 1)];
}

}  // namespace

bool SubPlayerData_AchievementGrowth::AddDataFromTable(const Table& table) {
    const auto* groups = table.Get_SubTable<SubTable_AchievementGrowthGroup>();
    const auto* items = table.Get_SubTable<SubTable_AchievementGrowthItem>();
    // Both tables are needed; without either one nothing changes, and the call still counts as a
    // success.
    if (!groups || !items) return true;
    FollowTable(dataGroupDic, *groups);
    FollowTable(dataItemDic, *items);
    for (const auto& row : *items) {
        auto& taken = dataItemDic[row.id].isTakeRewardList;
        // Only ever grows, so flags already set survive: 3 flags and a maxStepIndex of 5 add two
        // unset ones.
        if (std::ssize(taken) < row.maxStepIndex) taken.resize(size_t(row.maxStepIndex));
    }
    Contract_Data();  // at once, since a group may list an item that is gone
    return true;
}

void SubPlayerData_AchievementGrowth::Contract_Data() {
    // Links to the player's current tables, not to the set given to AddDataFromTable. A record
    // whose row is only in that set has a null row until this runs again.
    const Table& table = *playerData->table;
    for (auto& [id, group] : dataGroupDic) {
        group.subTableItem = table.Get<SubTable_AchievementGrowthGroup>().Get_Item(id);
        // All lists are emptied before the second loop fills them; otherwise each further run
        // would list the items twice.
        group.groupItemList.clear();
    }
    for (auto& [id, item] : dataItemDic) {
        item.subTableItem = table.Get<SubTable_AchievementGrowthItem>().Get_Item(id);
        if (!item.subTableItem) continue;
        // The group gets the address of the record in dataItemDic, not a copy. An item whose group
        // is unknown joins no list.
        if (auto* group = dataGroupDic.Find(item.subTableItem->groupId)) group->groupItemList.push_back(&item);
    }
}

bool SubPlayerData_AchievementGrowth::IsMaxGroupLevel(std::string_view groupId) const {
    const auto* group = GetDataGroup(groupId);
    // The index counts from 0 and may reach maxLevel itself: with a maxLevel of 5, index 4 can
    // still rise and 5 cannot.
    return group && group->subTableItem && group->levelIndex >= group->subTableItem->maxLevel;
}

int32_t SubPlayerData_AchievementGrowth::GetNeedPoint(std::string_view groupId) const {
    const auto* group = GetDataGroup(groupId);
    if (!group || !group->subTableItem) return 0;
    // With a maxLevel of 5, a group at index 5 reads entry 4, the price of the last rise. AtOrLast
    // covers lists shorter than that.
    return AtOrLast(group->subTableItem->needPointList, std::min(group->levelIndex, group->subTableItem->maxLevel - 1));
}

bool SubPlayerData_AchievementGrowth::IsMaxStep(std::string_view itemId) const {
    const auto* item = GetDataGroupItem(itemId);
    return item && item->subTableItem && item->curStepIndex >= item->subTableItem->maxStepIndex;
}

int32_t SubPlayerData_AchievementGrowth::GetStepRewardPoint(std::string_view itemId) const {
    const auto* item = GetDataGroupItem(itemId);
    if (!item || !item->subTableItem) return 0;
    // A finished item's index stands one past its last step, so it is moved back. With point 10,
    // addPointPerStep 5 and maxStepIndex 3, index 2 gives 20, and so does index 3.
    const int32_t step = IsMaxStep(itemId) ? item->curStepIndex - 1 : item->curStepIndex;
    return item->subTableItem->point + item->subTableItem->addPointPerStep * step;
}

std::string_view SubPlayerData_AchievementGrowth::GetCurDataTermsId(std::string_view itemId) const {
    const auto* item = GetDataGroupItem(itemId);
    return item && item->subTableItem ? AtOrLast(item->subTableItem->termsIdList, item->curStepIndex) : "";
}
