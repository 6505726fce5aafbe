/*
 * Plays the statue game against the local server, from the first shot to claimed rewards and
 * bought shots. An order fixes the outcome of the next attempt before it is made, so chance plays
 * no part in the pictures. The purchase test makes its first ten attempts by bare requests and
 * only then goes on through the popup.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ChallengeCommands.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

/// Stones against stone.
struct JourneyGamesStatue : EventsJourney {
    JourneyGamesStatue() : EventsJourney("games") {}

    void Swing(int64_t level, const std::string& outcome) {
        Order("next statue " + outcome);
        EXPECT_TRUE(Ask<PacketEnum::DragonChallengeAttack>({.lv = level}));
    }
    void TakePrize(const std::string& nextLevel) {
        Do("wait confirmButton\nadvance 0.6\nclick confirmButton\nadvance 0.5\nexpect lvText.text = " + nextLevel);
    }
};

TEST_F(JourneyGamesStatue, CracksAndPays) {
    Enter();
    OpenEvent(kStatue);
    Picture("statue_1");
    Order("next statue bounce");
    Tap("fireButton");
    Do("wait bulletParent/bulletPrefab\nadvance 0.12");
    Picture("statue_2_flight");
    Do("advance 0.25");
    Picture("statue_3_bounce");
    Do("advance 1");
    Order("next statue crack");
    Tap("fireButton");
    Do("advance 0.8");
    Picture("statue_4_crack");
    Do("wait confirmButton\nadvance 0.6");
    Picture("statue_5_prize");
    Do("click confirmButton\nadvance 1");
    Picture("statue_6_harder");

    const BigInt spins = Kept().Count(AssetId::Asset_SlotTicket);
    Do("click rewardItems[0]/claim\nwait confirmButton\nadvance 0.6\nclick confirmButton\nadvance 0.5");
    EXPECT_TRUE(IsShown("rewardItems[0]/receiveGroup"));
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), spins + 10);
}

/// Neither the server's refusal nor another device costs him anything: the shot that he has bought is among his own.
TEST_F(JourneyGamesStatue, SellsAShotThatAlwaysCracks) {
    ColdStart();
    ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    for (int64_t level = 1; level <= 3; ++level) Swing(level, "crack");
    // Three cracks have led to level 4. Seven bounces there use up the remaining shots, so that
    // the popup offers buyButton.
    for (int i = 0; i < 7; ++i) Swing(4, "bounce");
    OpenEvent(kStatue);
    Picture("statue_7_sold_out");
    // No outcome is ordered from here on, so the cracks come from the bought shots themselves.
    Tap("buyButton");
    AgreeToPay();
    Do("wait bulletParent/bulletPrefab\nadvance 0.12");
    Picture("statue_8_comet");
    TakePrize("LV.5");

    // The purchase goes through but the attack is refused. The shot stays with the player:
    // fireButton takes the place of buyButton, and after the relaunch it can still be fired.
    Order("refuse game/dragonChallengeAttack Fail 1");
    Tap("buyButton");
    AgreeToPay();
    Do("wait fireButton\nexpect no buyButton");
    KillAndRelaunch();
    PressStart();
    AwaitMainScene();
    AwaitStage();
    ChangePlayerData().showReviewType = eReviewType::Max;
    OpenEvent(kStatue);
    Tap("fireButton");
    TakePrize("LV.6");
    EXPECT_EQ(Kept().purchases.At(1220).count, 2);
}

}  // namespace
