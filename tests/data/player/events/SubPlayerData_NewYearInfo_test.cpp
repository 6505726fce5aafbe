/*
 * Checks the New Year event's store, which holds the pouch state, the team battle and the player's
 * own profile. Server answers may carry any of these parts, and the tests check that stored
 * rankings survive a partial answer, that my profile appears in both rankings, and that my score
 * follows either the ranking or the items won. Listeners are told of the change first and of the
 * finished request afterwards.
 */
#include "client/data/player/events/SubPlayerData_NewYearInfo.h"

#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;

namespace {

constexpr int64_t kMe = 1;

class NewYear : public testing::Test {
protected:
    TestPlayer player{{{"LunarEvent", Tsv("Id OpenChance SuccessReward_1_ItemId FailReward_1_ItemId; 1 9000 71 72; "
                                          "3 5000 73 74")}}};
    SubPlayerData_NewYearInfo& store = player.Get<SubPlayerData_NewYearInfo>();
};

}  // namespace

TEST_F(NewYear, TheInfoIsToldAsOneChangeBeforeItsRequestEnds) {
    Heard changed(store.OnChanged);
    Tracked listener;
    std::vector<int> changesAtTheEnd;
    // Noting the change count inside the action handler proves the order: a change raised after
    // the action would be missing from the number noted.
    store.OnNewYearAction.Add(&listener,
                              [&](NewYearActionType, ActionPhase) { changesAtTheEnd.push_back(changed.times); });

    store.Apply_NewyearInfoOrNotify(std::nullopt);
    store.Apply_NewyearInfoOrNotify(NewYearInfoDto{.myProfileDto = ProfileDto{kMe}});
    store.Apply_NewyearInfoOrNotify(NewYearInfoDto{NewYearBagInfoDto(), NewYearTeamBattleInfoDto(), ProfileDto{kMe}});
    store.Apply_BagOpenOrNotify(std::nullopt, NewYearActionType::LuckyPouchOpen);
    store.Apply_BagStartOrNotify(NewYearBagStartDto{.count = 1}, NewYearActionType::LuckyPouchStart);
    // The answer with three parts raises one change, not three, and the two empty answers raise
    // none.
    EXPECT_THAT(changesAtTheEnd, ElementsAre(0, 0, 1, 1, 2));
    EXPECT_TRUE(store.BagInfo()->IsGaugeReady());
}

TEST_F(NewYear, EmptyRankingsReplaceTheStoredOnesOnlyWhenAskedTo) {
    store.Apply_TeamBattleInfo({.myTeam = 2, .teamBRankers = {{2, 1, 90}, {kMe, 2, 40}}, .profiles = {{2}}}, true);
    const NewYearTeamBattleInfo& battle = *store.TeamBattleInfo();
    EXPECT_EQ(battle.myTeam, NewYearTeamType::TeamB);

    const NewYearTeamBattleInfoDto bare{.myTeam = 3, .myRank = 17};
    store.Apply_NewyearInfoOrNotify(NewYearInfoDto{.teamBattleInfoDto = bare});
    // Team 3 is unknown and becomes None. The ranking is kept, so my entry in it, rank 2 with 40,
    // outweighs the 17 that was sent.
    EXPECT_THAT(std::tie(battle.myTeam, battle.myRank, battle.myScore), FieldsAre(NewYearTeamType::None, 2, 40));
    EXPECT_TRUE(battle.GetProfile(2));

    store.Apply_TeamBattleInfo(bare, true);
    // Now the empty ranking replaces the stored one; the rank comes from the answer and no entry
    // is left to give a score.
    EXPECT_THAT(std::tie(battle.myRank, battle.myScore), FieldsAre(17, 0));
    EXPECT_FALSE(battle.GetProfile(2));
}

TEST_F(NewYear, MyOwnProfileStandsOnceInEachRanking) {
    store.Apply_BagInfo({.profiles = {{kMe, "stale"}, {.uid = 2, .clanName = "Wyrms"}}}, true);
    store.Apply_NewyearInfoOrNotify(NewYearInfoDto{.myProfileDto = ProfileDto{kMe, "fresh"}});
    // My profile is already known when this ranking arrives without it, so it must be added here,
    // whereas in the bag's ranking it replaces the stale one.
    store.Apply_TeamBattleInfo({.profiles = {{2}}}, true);
    for (const RankerProfiles* ranking :
         std::array<const RankerProfiles*, 2>{store.BagInfo(), store.TeamBattleInfo()}) {
        EXPECT_EQ(ranking->profiles.size(), 2u);
        EXPECT_EQ(ranking->GetProfile(kMe)->nick, "fresh");
    }
    EXPECT_EQ(store.BagInfo()->GetProfile(2)->clanInfo->name, "Wyrms");
    EXPECT_FALSE(store.MyProfile()->clanInfo);
}

TEST_F(NewYear, SharesOfTheScoreAreWholePercents) {
    EXPECT_EQ(store.GetTeamScorePercent(NewYearTeamType::TeamA), 0);
    // The shares add up to 100 even at 1:7, where 12.5 and 87.5 become 12 and 88. Two zeros are
    // split evenly, and a negative score counts as 0.
    const int32_t cases[][4] = {{1, 2, 33, 67}, {0, 0, 50, 50}, {5, 0, 100, 0}, {1, 7, 12, 88}, {5, -2, 100, 0}};
    for (const auto [a, b, shareOfA, shareOfB] : cases) {
        store.Apply_TeamBattleInfo({.teamAScore = a, .teamBScore = b}, true);
        EXPECT_EQ(store.GetTeamScorePercent(NewYearTeamType::TeamA), shareOfA) << a << ":" << b;
        EXPECT_EQ(store.GetTeamScorePercent(NewYearTeamType::TeamB), shareOfB) << a << ":" << b;
        EXPECT_EQ(store.GetTeamScorePercent(NewYearTeamType::None), 0);
    }
}

TEST_F(NewYear, AnOpeningWithoutARankingRaisesMyScoreByItsScoreItems) {
    const std::vector<ItemInfo> won = {{73, 10}, {74, 100}, {73, 5}, {71, 1000}};
    store.Apply_BagOpen({.success = true, .step = 3, .point = 1250, .rewards = won});
    const NewYearBagInfo& bag = *store.BagInfo();
    EXPECT_EQ(bag.gaugePercent, 62.5f);
    EXPECT_THAT(*bag.lastOpenResult, FieldsAre(3, true, 62, won));
    // For a success at step 3 the score item is 73, which was won twice: 10 + 5 = 15.
    EXPECT_EQ(bag.score, 15);

    store.Apply_BagOpen({.success = true, .step = 3, .rewards = won, .entries = {{kMe, 4, 200}}});
    EXPECT_THAT(std::tie(bag.score, bag.myRank), FieldsAre(200, 4));
    store.Apply_BagOpen({.success = false, .step = 3, .rewards = won});
    store.Apply_BagOpen({.success = true, .step = 0, .rewards = won});
    store.Apply_BagOpen({.success = true, .step = 2, .rewards = won});
    store.Apply_BagUpgrade({{.success = true, .step = 3, .rewards = won}});
    // The failed opening adds the 100 of item 74, and the two steps without a table row together
    // add the 1000 of item 71: 200 + 100 + 1000 = 1300. The upgrade adds nothing, as 73 would have
    // brought 15 more.
    EXPECT_THAT(std::tie(bag.score, bag.me->score, bag.entries[0].score), FieldsAre(1300, 1300, 1300));

    store.Apply_BagUpgrade({{.entries = {{2, 1, 5}}}});
    // The new ranking does not list me, so my entry and my score are both cleared.
    EXPECT_FALSE(bag.me);
    EXPECT_EQ(bag.score, 0);
}
