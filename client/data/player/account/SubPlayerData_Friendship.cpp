/*
 * Turns friendship points into grades by walking the table's steps. Grades are not stored but
 * computed on each request; only their sum is kept, by Contract_Data.
 */
#include "client/data/player/account/SubPlayerData_Friendship.h"

#include "client/data/tables/dragons/SubTable_Friendship.h"

STORE(SubPlayerData_Friendship);

void SubPlayerData_Friendship::Contract_Data() {
    takeFriendshipRewardTotalCount = 0;
    for (const auto& [id, friendship] : dataFriendshipDic)
        takeFriendshipRewardTotalCount += Get_FriendshipGradeInfo(id, friendship.point).grade;
}

FriendshipInfo SubPlayerData_Friendship::Get_FriendshipInfo(std::string_view id) const {
    const DataFriendship* friendship = dataFriendshipDic.Find(id);
    if (!friendship) return {};
    return {friendship, playerData->table->Get<SubTable_Friendship>().Get_Item(id)};
}

FriendshipGradeInfo SubPlayerData_Friendship::Get_FriendshipGradeInfo(std::string_view id, int32_t point) const {
    const SubTableItem_Friendship* row = playerData->table->Get<SubTable_Friendship>().Get_Item(id);
    if (!row || row->pointList.empty()) return {};
    const std::vector<int32_t>& steps = row->pointList;

    // The last step leads to the skin, so without one it is left out.
    FriendshipGradeInfo info{.lastGrade = int32_t(steps.size()) - !row->hasSkin, .curPoint = point};
    // Each step costs its points on top of those before. With steps 10 and 20, 15 points give
    // grade 1 and a gauge of 5 of 20; 35 give grade 2 and 20 of 20. A step not reached doesn't end
    // the loop, because totalPoint needs them all.
    for (const int32_t step : std::span(steps).first(info.lastGrade)) {
        info.totalPoint += step;
        if (info.curPoint < step) continue;
        ++info.grade;
        info.curPoint = info.grade == info.lastGrade ? step : info.curPoint - step;
    }
    info.gradePoint = steps[std::min(info.grade, std::max(info.lastGrade - 1, 0))];
    return info;
}
