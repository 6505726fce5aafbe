/*
 * Shows the reward of one attack, lets its numbers count up and closes the popup by its button.
 */
#include "client/ui/modes/CompGUIPop_AttackReward.h"

#include "client/net/commands/PlunderCommands.h"
#include "tests/ScreenTest.h"

namespace {

struct AttackReward : ScreenTest {
    Ref<CompGUIPop_AttackReward> popup = Build<CompGUIPop_AttackReward>();
};

TEST_F(AttackReward, AnAttackIsCountedUp) {
    // The gold bonus is a percentage on top of the whole: 25 reads as X 1.25.
    popup->Show(ResUserAttack{.goldBouns = 25,
                              .goldReward = 12'345'678'901'234,
                              .ticketCnt = 8,
                              .multiPle = 1.5F,
                              .gemBonus = 8,
                              .isPerfect = true,
                              .reasonDetail = ReasonDetail{.attackInfos = {{"uncommon_000"}}}});
    // The button stays hidden while the numbers still run, so the popup can't be closed by it too
    // early.
    EXPECT_FALSE(IsShown("m_rewardBtn"));
    Do("advance 2");
    SavePictures("modes/attack_reward");
    EXPECT_EQ(TextOf("m_goldReward/root/valueText"), "12,345,678,901,234");
    EXPECT_EQ(TextOf("m_goldBonus"), "X 1.25");
    Tap("m_rewardBtn");
    EXPECT_FALSE(popup->Object().IsActive());
}

}  // namespace
