// What a player owns, or has opened, shows in what the server gives him.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;

struct EffectsTest : OnlineTest {
    EffectsTest() { QuickStart(); }

    // Edits the account in the realm itself, past any request, so a test can hand out what would
    // otherwise have to be bought.
    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    // The order is given again before each spin, so two calls ask for the same kind of spin and
    // their first rewards can be compared.
    int32_t GoldOfAJackpot() {
        Order("next slot 10012");
        return Ask<RunSlot>()->rewards.at(0).rewardValue;
    }
};

TEST_F(EffectsTest, OutfitsAddToTheGoldOfASpin) {
    Order("stage 30");
    const int32_t before = GoldOfAJackpot();
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows().back();
    Changes([&](Account& account) { account.tamers[outfit.id] = {outfit.id, outfit.maxLevel}; });
    // The bonus is in percent: 2 per level at level 50 would give 1 + 2 * 50 / 100, twice the
    // gold. The margin of 2 leaves room for rounding to whole coins.
    EXPECT_NEAR(GoldOfAJackpot(), before * (1 + double{outfit.holeValuePerLv} * outfit.maxLevel / 100), 2);
}

TEST_F(EffectsTest, AnOutfitComesWithItsPortrait) {
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows()[1];
    const auto hasPortrait = [&] {
        return std::ranges::count(MyPlayerData().profile.profileList, outfit.rewardProfileIconId) > 0;
    };
    Order("stage 200\ngive 10005 15000");
    // Looked at before the purchase too, or a portrait that he had from the start would pass for a
    // reward.
    EXPECT_FALSE(hasPortrait());
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
    EXPECT_TRUE(hasPortrait());
}

TEST_F(EffectsTest, AnOutfitThatVariesAnotherIsSoldToWhoHasThatOne) {
    const auto& outfit = Tables().Get<SubTable_GoddessCloth>().Rows().back();
    Order("stage 210\ngive 10005 15000");
    // The same request is refused here and accepted two lines later, with no order in between.
    // What has changed is that he bought the outfit named by mainId.
    EXPECT_FALSE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.mainId, .updateCount = 1}));
    EXPECT_TRUE(Ask<TamerLevelUp>({.tamerId = outfit.id, .updateCount = 1}));
}

TEST_F(EffectsTest, AFriendsDragonHoldsBackLessThanAStrangers) {
    // Whoever isn't listed counts as 0, so a rival who never reached the list of friends fails the
    // last comparison instead of breaking off the test.
    const auto attackOf = [](const std::vector<HelperFriendInfo>& helpers, int64_t uid) {
        const auto found = std::ranges::find(helpers, uid, &HelperFriendInfo::uid);
        return found == helpers.end() ? 0 : found->helperDragon->stats.at(0);
    };
    OpenContent(ContentId::Social);
    const int64_t rival = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const double strange = attackOf(Ask<HelperFriendList>()->recommandFriendList, rival);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = rival}));
    for (int32_t day = 0; day < 10; ++day) {
        Order("advance 86400");
        Ask<SendKey>();
    }
    // More than a tenth must be gained: from 1000 as a stranger, 1100 isn't enough yet.
    EXPECT_GT(attackOf(Ask<HelperFriendList>()->friendList, rival), 1.1 * strange);
}

TEST_F(EffectsTest, MissionsBehindClosedDoorsStandAmongTheUnfinished) {
    Order("stage 8");
    const auto pass = Ask<DragonPassInfo>();
    std::vector<int32_t> unfinished;
    for (const auto& missions : {pass->daily, pass->weekly}) {
        for (const QuestInfo& mission : missions) {
            if (mission.rewardStatus == int32_t(eRewardStateType::NotCompleted)) unfinished.push_back(mission.qid);
        }
    }
    for (const auto& row : Tables().Get<SubTable_DragonPassMission>()) {
        // Value() only tells whether the matcher fits and fails nothing, so missions of other
        // kinds are passed over.
        const bool isLater =
            testing::Value(Deed{row.condition},
                           testing::AnyOf(Deed::DailyDungeonClear, Deed::DealBossDungeonClear, Deed::RankPvpClear));
        if (isLater) EXPECT_THAT(unfinished, testing::Contains(row.id)) << row.str;
    }
}

}  // namespace
