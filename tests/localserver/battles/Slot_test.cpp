/*
 * Checks what a spin of the slot machine costs, pays and shows. The order "next slot" fixes the
 * table row of the coming spin, so that its result can be compared with known values. The
 * ticketIdx of a spin selects its stake, for example index 1 for 2 tickets and index 2 for 4, and
 * the prize grows with it. Other tests cover shields beyond the limit, free spins and a portal
 * that is still open at the next login.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, ASpinPaysWhatItsRowSaysTimesItsTickets) {
    struct Case {
        std::string row;
        std::string_view type;
        int32_t value;  // for 4 tickets
    };
    // Each value is four times the prize for one ticket: 3 dragons make 12, 5 gems make 20, 10
    // energy make 40.
    for (const auto& [row, type, value] : {Case{"10002", "dragon", 12},
                                           {"10012", "gold", 6006},  // with what his first outfit adds
                                           {"10040", "egg", 4},
                                           {"10021", "gem", 20},
                                           {"10020", "energy", 40}}) {
        Order("next slot " + row);
        const auto spin = Ask<RunSlot>({.ticketIdx = 2});
        ASSERT_EQ(std::to_string(spin->tableId), row);
        EXPECT_EQ(std::pair(std::string_view(spin->rewards.at(0).rewardType), spin->rewards.at(0).rewardValue),
                  std::pair(type, value));
    }
    EXPECT_EQ(std::pair(Has("common_00"), Kept().eggs.begin()->second.count), std::pair(12, 4));
    // Five spins at 4 tickets cost 20, and the energy prize is itself paid in slot tickets: 50 -
    // 20 + 40 = 70. The stake of index 7 is more than that, while index 8 does not exist.
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 50 - 5 * 4 + 40);
    EXPECT_EQ(Ask<RunSlot>({.ticketIdx = 7})->message, AssetId::Asset_SlotTicket);
    EXPECT_EQ(Ask<RunSlot>({.ticketIdx = 8})->GetResult(), eStatus::BadRequest);
}

TEST_F(PlayTest, TheReelsShowAPrizeInManyWaysAndNeverAnotherOne) {
    struct Case {
        std::string row;
        eSlotItem prize;
        int64_t reels;      // that show it
        size_t leastLooks;  // in twenty spins
    };
    // The test spins 3 * 20 = 60 times, more than the 50 tickets he starts with.
    Order("give 20000 200");
    // With the prize on all three reels only one look is possible, hence a minimum of 1. The fewer
    // reels show the prize, the more the others can vary.
    for (const auto& [row, prize, reels, leastLooks] : {Case{"10001", eSlotItem::Dragon, 1, 8},
                                                        {"10011", eSlotItem::Gold, 2, 3},
                                                        {"10003", eSlotItem::Dragon, 3, 1}}) {
        std::set<std::vector<int32_t>> looks;
        for (int turn = 0; turn < 20; ++turn) {
            Order("next slot " + row);
            looks.insert(Ask<RunSlot>()->results);
        }
        EXPECT_GE(looks.size(), leastLooks) << row;
        for (const auto& look : looks) {
            EXPECT_EQ(std::ranges::count(look, int32_t(prize)), reels) << row;
            // Three equal symbols would announce a win, so they may appear only where the row's
            // prize fills all the reels.
            const bool isTriple = look[0] == look[1] && look[1] == look[2];
            EXPECT_EQ(isTriple, reels == 3) << row;
        }
    }
}

TEST_F(PlayTest, ShieldsWithoutRoomBecomeSpins) {
    Order("give 10004 2\nnext slot 10038");
    const auto spin = Ask<RunSlot>({.ticketIdx = 1});
    // Two tickets win two shields. He holds two already and has room for one more; the other is
    // paid as 5 energy.
    EXPECT_EQ(std::pair(spin->GetRewardCount("shield"), spin->GetRewardCount("energy")), std::pair(1, 5));
}

TEST_F(PlayTest, TheGoldenMachineSpinsForNothingAndAPortalOutlastsTheClient) {
    Order("next slot 10024");
    Ask<RunSlot>({.ticketIdx = 1});
    EXPECT_EQ(Progress().LuckySlotCnt(), 10);
    // The free spins count down from 10 to 0 and cost nothing: the 48 tickets left are 50 less the
    // 2 of the first spin.
    for (int left = 10; left > 0; --left) EXPECT_TRUE(Ask<RunSlot>()->IsHaveReward("uncommon"));
    EXPECT_EQ(std::pair(Progress().LuckySlotCnt(), Kept().Count(AssetId::Asset_SlotTicket)), std::pair(0, BigInt(48)));

    Order("next slot 10030");
    Ask<RunSlot>();
    RestartServer();
    // The portal has not been used, so the login after the restart reports its spin again.
    EXPECT_EQ(Ask<Login>(LoginOf())->slotResult.value().tableId, 10030);
}

}  // namespace
