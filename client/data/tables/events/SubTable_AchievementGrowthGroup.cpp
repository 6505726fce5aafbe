/*
 * Folds the lines of a group into one row with a list entry per level, up to the group's maxLevel.
 */
#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"

TABLE(SubTable_AchievementGrowthGroup, .repeated = Repeated::Merge,
      .columns = {{"{NeedPoint}", "needPointList"}, {"{RewardStatId}", "rewardStatIdList"}});

// A line carries a single level, so its front entries are all there is to append.
void SubTableItem_AchievementGrowthGroup::Merge(const SubTableItem_AchievementGrowthGroup& later) {
    needPointList.push_back(later.needPointList.front());
    rewardStatIdList.push_back(later.rewardStatIdList.front());
}

const void* SubTable_AchievementGrowthGroup::FileLastRow(Repeated repeated) {
    const Row* group = Get_Item(_rows.back().id);
    if (!group) {
        group = &_rows.back();
        _linesTaken = 0;
    }
    // The limit is that of the group's first line. With maxLevel 3, a fourth line is removed again
    // before it can be merged.
    if (_linesTaken >= group->maxLevel) {
        _rows.pop_back();
        return nullptr;
    }
    ++_linesTaken;
    return KeyedTable::FileLastRow(repeated);
}
