/*
 * Checks how friendship points are split over a character's gauges, and how many rewards all
 * characters together have earned.
 */
#include "client/data/player/account/SubPlayerData_Friendship.h"

#include "tests/Game.h"

TEST(SubPlayerData_Friendship, PointsFillOneGaugeAfterTheOther) {
    const TestPlayer player({{"Friendship", Tsv("Id HasSkin Point0 Point1 Point2; plain false 10 20 30; "
                                                "skin true 10 20 30; falling true 50 10 30; one false 10 0 0; "
                                                "none true 0 0 0")}});
    auto& friendships = player.Get<SubPlayerData_Friendship>();
    // "plain" at 15 has filled the gauge of 10 and stands at 5 of 20. Without a skin the third
    // gauge is left out, so its total is 30, not 60, and 35 points stop at a full second gauge.
    const std::tuple<const char*, int32_t, FriendshipGradeInfo> cases[] = {
        {"plain", 9, {0, 2, 9, 10, 30}},
        {"plain", 15, {1, 2, 5, 20, 30}},
        {"plain", 35, {2, 2, 20, 20, 30}},
        {"skin", 59, {2, 3, 29, 30, 60}},
        {"skin", 60, {3, 3, 30, 30, 60}},
        {"falling", 15, {1, 3, 5, 10, 90}},
        {"one", 99, {0, 0, 99, 10, 0}},
        {"none", 99, {}},
        {"unknown", 99, {}},
    };
    for (const auto& [id, point, info] : cases)
        EXPECT_EQ(friendships.Get_FriendshipGradeInfo(id, point), info) << id << " " << point;

    friendships.dataFriendshipDic = {{"plain", {"plain", 15}}, {"skin", {"skin", 60}}};
    player->Contract_Data();
    player->Contract_Data();
    // One grade from "plain" and three from "skin"; the second contract counts afresh instead of
    // adding.
    EXPECT_EQ(friendships.takeFriendshipRewardTotalCount, 4);
    EXPECT_TRUE(friendships.Get_FriendshipInfo("skin").subTableItem_Friendship);
    EXPECT_FALSE(friendships.Get_FriendshipInfo("one").subTableItem_Friendship);
}
