/*
 * Walks through the three attractions of the fair: the tree, the race and the pass. The
 * constructor enters the game and then the fair, so each test starts at the list of attractions.
 * Time is moved by orders to the server and by waits on the screen, and a picture is saved at
 * nearly every stop. The last test lets the event end while its page is open.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RaceCommands.h"
#include "engine/drive/Shown.h"
#include "engine/layout/Trimming.h"
#include "localserver/events/Fair.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

/// A winter's day at the fair.
struct JourneyGamesFair : EventsJourney {
    JourneyGamesFair() : EventsJourney("games") {
        Enter();
        EnterFair();
    }
    // Apart from the constructor, the test of the event's end calls this again after it has gone
    // back out.
    void EnterFair() {
        OpenList();
        Do("click christmasButton\nwait eventList[0]/button\nadvance 1");
    }
};

TEST_F(JourneyGamesFair, TrimsTheTree) {
    Picture("fair");
    Tap("eventList[0]/button");
    Do("wait treeImg\nadvance 1");
    Picture("tree_1");
    Do("click times\nadvance 0.5");
    Picture("tree_2_times");
    Do("back\nadvance 0.3\nclick shop\nadvance 0.5");
    Picture("tree_3_shop");
    Do("back\nadvance 0.5\nclick howTo/spin\nadvance 1\nexpect no treeImg");

    Order("next slot 10002");  // no portal, which would lead away
    Tap("slotMachineButton");
    // The goods must first appear and then go again. This shows that the sign comes at all, before
    // its absence is tested further down.
    Do("wait eventMenu/goods\nwait no eventMenu/goods");
    // Changes the server's account directly, so the client does not know of it until it asks.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { HangBaubles(account, 100); });
    Ask<PacketEnum::EventRaceInfo>({.eventId = 10004});  // tells him what he has
    AwaitLink();
    Order("next slot 10002");
    Tap("slotMachineButton");
    // Looks after each tenth of 6 seconds, so even a sign that shows only briefly is caught.
    for (int tenth = 0; tenth < 60; ++tenth) Do("advance 0.1\nexpect no eventMenu/goods");  // the tree is full today
}

TEST_F(JourneyGamesFair, SellsAPass) {
    OpenStore();
    Order("give 10001 500");
    HasDone({Deed::Spin, Deed::Raid, Deed::UnCommonMerge}, 50);
    TapAndWait("eventList[2]/button");
    ClimbEventPass();
    // Leaving the pass must lead back to the fair, not to the battle.
    Do("back");
    AwaitLink();
    Do("advance 1\nexpect eventList[2]/button");
}

TEST_F(JourneyGamesFair, BacksARunnerAndWatchesTheRace) {
    Order("give 10028 5");
    Tap("eventList[1]/button");
    Do("wait ready\nadvance 1");
    Picture("derby_1");
    Tap("payouts");
    Do("advance 0.5");
    Picture("derby_2_ranking");
    Do("click tab[1]\nadvance 0.5");
    Picture("derby_3_prizes");
    Do("back\nadvance 0.3\nclick rules\nadvance 0.5");
    Picture("derby_4_rules");
    Do("back\nadvance 0.3\nclick ready\nwait stake\nadvance 0.5");
    EXPECT_FALSE(ShownAt("racePages")->GetComponent<LayoutTrimming>()) << "a frame around the page";
    Do("click items[2]\nadvance 0.5");
    Picture("derby_5_pick");
    // Before a stake is set there is nothing to win, so no sum may be shown.
    Do("expect no txtCanGetPoint");
    Do("click stake\nadvance 0.5\nclick max\nadvance 0.3");
    Picture("derby_6_stake");
    Do("click bet\nwait confirmButton\nadvance 0.6");
    Picture("derby_7_sure");
    Do("click confirmButton\nwait no bet\nadvance 0.5");
    Picture("derby_8_backed");

    Do("back\nadvance 0.3\nback\nwait eventList[0]/button\nadvance 0.5");
    // Two hours pass while he is outside, so his next visit finds the race starting.
    Order("advance 7200");
    Tap("eventList[1]/button");
    Do("wait countDownText");
    AwaitLink();  // while a slow server is waited for, its sign lies on the race
    Do("advance 1.4");
    Picture("derby_9_countdown");
    Do("advance 2.2");
    Picture("derby_10_off");
    // Back is pressed in the middle of the run and must not end it, as the finish is still waited
    // for below.
    Do("advance 9\nback");
    Picture("derby_11_run");
    Do("wait finishObj\nadvance 0.8");
    Picture("derby_12_finish");
    Do("wait completeButton\nadvance 0.3\nclick completeButton\nadvance 1");
    Picture("derby_13_podium");
    Do("click ok\nadvance 0.5\nclick last\nwait itemPrototype[0]/replay\nadvance 0.5");
    Picture("derby_14_review");
    Do("click itemPrototype[2]/replay\nwait countDownText\nwait skipButton\nadvance 0.5");
    Picture("derby_16_again");
    // Skipping must bring the finish within a tenth of a second, instead of running the whole
    // replay.
    Do("click skipButton\nadvance 0.1\nexpect finishObj\nwait completeButton");
    // He staked the maximum, so no coin may be left, and neither the race nor its replay may give
    // any back.
    EXPECT_EQ(Kept().Count(AssetId::Asset_ChristmasEventCoin), 0);
}

TEST_F(JourneyGamesFair, EndsWhileThePlayerLooksOn) {
    Tap("eventList[1]/button");
    Do("wait ready\nadvance 1");
    Order("clock 2025-01-20T07:50:00Z");
    ServerTime("2025-01-20 07:50:00");
    Do("wait confirmButton\nadvance 0.6");
    Picture("derby_15_over");
    Tap("confirmButton");
    Do("wait eventList[0]/button");
    AwaitLink();  // a new day has begun since he was here
    Do("back\nadvance 0.5");
    // He comes in anew after the end. The race now opens without the message that sent him out
    // before, and its payouts show the ranking.
    EnterFair();
    Picture("fair_settling");
    TapAndWait("eventList[1]/button", 3);
    Picture("derby_17_settling");
    EXPECT_FALSE(IsShown("confirmButton"));
    TapAndWait("payouts");
    EXPECT_TRUE(IsShown("contentRank"));
}

}  // namespace
