/*
 * Plays through the treasure screens and saves pictures on the way: hunting, buying at the stall,
 * polishing, and a fight with the treasure's skill. The constructor hands out the items and enters
 * battle, which is where the tests begin. Where a test depends on a certain result, it orders that
 * result before the tap that asks for it.
 */
#include "tests/Journey.h"

namespace {

/// Hunts for treasures, with maps in his bag and a legend in his roost.
class JourneyTreasures : public Journey {
protected:
    JourneyTreasures() : Journey("treasures") {
        Order("stage 30\ngive 10037 40\ngive 10038 12\ngive 10039 500\ngive 30032 1\ngive 80032 1");
        EnterBattle();
        DeclineReview();
    }

    void GoHunting() {
        OpenMenu();
        Picture("menu");
        Tap("treasureSummonButton");
        Do("advance 1");
    }
    void OpenTreasure() {
        Tap("dragonButton");
        Do("advance 0.6");
        Tap("itemPrototype[6]");
        Do("advance 1");
        Tap("tab[4]");
        Do("advance 0.5");
    }
    // The order holds for the next attempt, so it has to be given before treasureUpgradeButton is
    // tapped.
    void Polish(bool succeeds) {
        Order(succeeds ? "next polish true" : "next polish false");
        Tap("polish");
        Do("advance 0.5");
        Picture(succeeds ? "polish" : "polish-again");
        TapAndWait("treasureUpgradeButton", 1.3);
        Picture(succeeds ? "success" : "failure");
        Tap("ok");
        Do("advance 0.5");
    }
};

TEST_F(JourneyTreasures, FindsTreasuresAndReadsTheirChances) {
    GoHunting();
    SavePictures("treasures/hunt");
    Tap("btnRate");
    Do("advance 0.6");
    Picture("chances");
    Do("back");
    Do("advance 0.5");
    TapAndWait("btnMultiple", 3);
    Picture("revealing");
    Do("wait ok");
    Do("advance 1");
    Picture("found");
}

TEST_F(JourneyTreasures, FollowsAMarkedMapAndSpendsHisTrinkets) {
    Order("give 10040 200");
    // The items were given during a running session, so the client logs in again to load them.
    LogInAgain();
    GoHunting();
    Tap("tab[3]");
    Do("advance 1");
    Picture("marked");
    Order("next treasure 4001");
    Tap("btnOne");
    AwaitLink();
    Do("wait ok\nadvance 1");
    Picture("one");
    // The constructor gave twelve, and a single hunt costs one.
    EXPECT_EQ(Kept().Count("Asset_TreasureSummonTicket_1"), 11);
    Tap("ok");
    Do("advance 0.5");
    Tap("btnShop");
    Do("advance 0.6");
    Picture("stall");
    // Read after the hunt, so that only the purchase counts in the difference. Two taps on
    // plusButton raise the amount from one to three, at ten trinkets each.
    const BigInt trinkets = Kept().Count("Asset_TreasureShard");
    Tap("itemPrototype[0]/onBuyBtn");
    Do("advance 0.7\nclick plusButton\nclick plusButton");
    Picture("how_many");
    TapAndWait("buy");
    EXPECT_EQ(Kept().Count("Asset_TreasureShard"), trinkets - 30);
}

TEST_F(JourneyTreasures, PolishesATreasureWhoseSkillJoinsTheFight) {
    OpenTreasure();
    Picture("page");
    Polish(true);
    Tap("details");
    Do("advance 0.5");
    Picture("details");
    Tap("details");
    Polish(false);
    Polish(true);
    Tap("details");
    Do("advance 0.5");
    Picture("details-raised");
    // Two successes with a failure between them have to end at level 2.
    EXPECT_EQ(Kept().dragons.At("uncommon_032").treasureLevel, 2);

    Do("back\nback\nadvance 0.5\nclick deckButton\nadvance 0.6\nclick deckItemList[5]\nadvance 0.3");
    Do("click list/scrollPoolingSimple/itemPrototype[6]\nclick buttonComfirm");
    AwaitLink();
    // The wait is the real check here: it ends only when the skill's shot appears in the fight.
    Do("advance 0.5\nback\nwait [JPO]meteor-fire-Legendary-shot\nadvance 0.3");
    Picture("skill");
}

}  // namespace
