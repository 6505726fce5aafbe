#pragma once

#include "client/data/player/PlayerData.h"

struct SubTableItem_Friendship;

/// The player's friendship with one kind of dragon.
struct DataFriendship {
    std::string id;
    int32_t point = 0;
    std::vector<Flag> takenRewardList;  // by grade
    FIELDS(DataFriendship, id, point, takenRewardList);
};

struct FriendshipInfo {
    const DataFriendship* dataFriendship = nullptr;
    const SubTableItem_Friendship* subTableItem_Friendship = nullptr;
};

struct FriendshipGradeInfo {
    int32_t grade = 0, lastGrade = 0;
    int32_t curPoint = 0, gradePoint = 0;  // the gauge, which stays full at the last grade
    int32_t totalPoint = 0;                // what all grades need together

    bool operator==(const FriendshipGradeInfo&) const = default;
};

/// ActionItem_Friendship_Init gives it its records.
class SubPlayerData_Friendship : public SubPlayerData {
public:
    void Contract_Data() override;

    /// Both are null without a record.
    FriendshipInfo Get_FriendshipInfo(std::string_view id) const;
    /// All 0 for a row that is missing or has no steps.
    FriendshipGradeInfo Get_FriendshipGradeInfo(std::string_view id, int32_t point) const;

    OrderedMap<std::string, DataFriendship> dataFriendshipDic;
    int64_t takeFriendshipRewardTotalCount = 0;  // the sum of all grades, as of Contract_Data
    FIELDS(SubPlayerData_Friendship, dataFriendshipDic);
};
