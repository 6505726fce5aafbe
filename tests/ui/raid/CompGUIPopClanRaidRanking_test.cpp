/*
 * Opens the clan raid ranking with the player first in the list, and checks that the player's own
 * line stays below it and that the second tab puts the clan's line in its place.
 */
#include "client/ui/raid/CompGUIPopClanRaidRanking.h"

#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "tests/ScreenTest.h"

namespace {

using ClanRaidRanking = ScreenTest;

TEST_F(ClanRaidRanking, ShowsTheOwnLineAlsoBelowAListThatHasIt) {
    ChangePlayerData().Get<SubPlayerData_ClanRaid>().Apply_ClanBossRaidInfo(
        {.myRank = 1, .myBestScore = 500, .userEntries = {{MyPlayerData().uid, 1, 500}, {7, 2, 400}}});
    ShowPopup<CompGUIPopClanRaidRanking>();
    Advance(1);
    EXPECT_TRUE(IsShown("soloScrollPooling/itemPrototype[0]"));
    EXPECT_EQ(TextOf("mySoloRankingItem/scoreText"), "500");
    Tap("tab[1]");
    EXPECT_TRUE(IsShown("myClanTierRankingItem") && !IsShown("mySoloRankingItem"));
}

}  // namespace
