/*
 * Checks the payment event's store: turning paid amounts into points, finding the reward row for a
 * rank, and merging server answers into the event. The tables are given to the player up front,
 * then answers go in through the Apply methods, and the tests read the result back and count the
 * events raised.
 */
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"

#include "client/data/tables/events/SubTable_PayEventRankReward.h"
#include "client/data/tables/events/SubTable_PayEventStep.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;

TEST(SubPlayerData_AccumPaymentInfo, AmountsBecomeWholePoints) {
    struct Case {
        int32_t conversion;
        int64_t amount;
        int32_t points;
    };
    // Division drops the remainder, so 250 at 100 per point gives 2. A negative amount gives 0, a
    // result too large for 32 bits stops at INT32_MAX, and a conversion of 0 works like 1.
    for (const auto [conversion, amount, points] :
         {Case{100, 99, 0}, {100, 250, 2}, {100, -250, 0}, {100, INT64_MAX, INT32_MAX}, {0, 7, 7}}) {
        const TestPlayer player(
            {{"GameConfig", Tsv(Format("Id Type Value; PayEventPointConversion int {0}", {conversion}))}});
        const auto& store = player.Get<SubPlayerData_AccumPaymentInfo>();
        EXPECT_EQ(store.ConvertPayAmountToPoint(amount), points) << amount;
        EXPECT_EQ(store.ConvertPointToPayAmount(INT32_MAX), conversion ? 214'748'364'700 : INT32_MAX);
    }
}

TEST(SubPlayerData_AccumPaymentInfo, TheLowestRangeThatCoversARankRewardsIt) {
    const TestPlayer player(
        {{"PayEventRankReward", Tsv("Id MinRank MaxRank ItemId_0; 1 11 0 0; 2 3 10 0; 3 2 3 77; 4 1 1 0")},
         {"PayEventStep", Tsv("Id; 2; 1")}});
    auto& store = player.Get<SubPlayerData_AccumPaymentInfo>();
    for (const auto [rank, id] : {std::pair(0, 0), {1, 4}, {3, 3}, {4, 2}, {11, 1}, {5000, 1}}) {
        const auto* row = store.GetRankRewardTableItem(rank);
        EXPECT_EQ(row ? row->id : 0, id) << rank;
    }
    EXPECT_EQ(store.GetStepTableItems().front()->id, 1);

    EXPECT_THAT(store.GetMyRankRewards(), ElementsAre());
    store.Apply_AccumPaymentInfo({.myRank = 2});
    EXPECT_THAT(store.GetMyRankRewards(), ElementsAre(ItemInfo{77}));
}

TEST(SubPlayerData_AccumPaymentInfo, ARewardPatchesTheEventButMakesNone) {
    const TestPlayer player;
    auto& store = player.Get<SubPlayerData_AccumPaymentInfo>();
    Heard changed(store.OnChanged);
    Heard action(store.OnAccumPaymentAction);
    store.Apply_AccumPaymentReward({.rewardedStep = 1});
    EXPECT_EQ(store.LastRewardInfo()->rewardedStep, 1);
    EXPECT_FALSE(store.HasEventInfo());

    store.Apply_AccumPaymentInfo({.myRank = 4, .entries = {{2}}, .profiles = {{2, "first"}, {2, "later"}}});
    // The reward overwrites the ids, the points and the step, while myRank keeps the 4 from the
    // earlier info.
    store.Apply_AccumPaymentRewardOrNotify(AccumPaymentRewardDto{9, 8, 70, 2}, AccumPaymentActionType::Reward);
    store.Apply_AccumPaymentInfoOrNotify(std::nullopt, AccumPaymentActionType::Info);
    const AccumPaymentEventInfo& event = *store.EventInfo();
    EXPECT_THAT(std::tie(event.eventId, event.seasonId, event.point, event.rewardedStep, event.myRank),
                FieldsAre(9, 8, 70, 2, 4));
    EXPECT_EQ(event.GetProfile(event.entries.at(0).uid)->nick, "later");
    // Two rewards and one info make three changes; the empty answer changes nothing but still
    // raises its action.
    EXPECT_EQ(changed.times, 3);
    EXPECT_EQ(action.times, 2);
}
