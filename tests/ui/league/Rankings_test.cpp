/*
 * Checks leaderboards, season prizes, score counters and rank banners through the texts and
 * pictures they show. Board makes a list with falling scores and Open puts it into the leaderboard
 * popup; a test changes the few fields it cares about in between. Other tests Build one component,
 * set its fields and call Refresh, Play or Show themselves. Time passes only when a test calls
 * Advance or Step, so these calls stand between an action and whatever needs frames to appear.
 */
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/reserve/screens/ClearInfoResults.h"
#include "client/reserve/screens/CompGUIUserRankPages.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/league/CompGUIPop_LeaderBoard.h"
#include "client/ui/league/CompGUIPop_RankingReward_Receive.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "client/ui/league/CompGUIWindow_RankingPVP.h"
#include "client/ui/league/ScoreResults.h"
#include "client/ui/modes/CompGUIWindow_DealBoss.h"
#include "client/ui/results/CompGUIRankChange.h"
#include "client/ui/social/CompGUIJPopWindowItem_WorldSelectConfirm.h"
#include "tests/ScreenTest.h"

namespace {

// Expected back letter by letter, tag included: a label that took it for markup would show just
// the last word.
constexpr char kHostileName[] = "<size=90>Boss";

class Rankings : public ScreenTest {
protected:
    /// Places from 1 on; the first player has a name that tries to be markup.
    static ResRankingBasic Board(int64_t places) {
        // Board(3) gives the scores 2990, 2980 and 2970. There is no own entry, so the player has
        // no place until a test fills myRankingInfo or puts his uid into a row. The total of 1000
        // is what percentages are taken from.
        ResRankingBasic ranking{.totalUser = 1000};
        for (int64_t rank = 1; rank <= places; ++rank) {
            ranking.rankingList.push_back(
                {.uid = rank, .nickname = "Wren", .score = 3000 - 10 * rank, .rankIndex = rank});
        }
        // An empty list has no front, so Board(0) must skip this.
        if (places > 0) ranking.rankingList.front().nickname = kHostileName;
        return ranking;
    }
    // Returns before any time has passed; callers advance a second before they look at the rows.
    static Ref<CompGUIPop_LeaderBoard> Open(const ResRankingBasic& ranking) {
        const auto pop = ShowPopup<CompGUIPop_LeaderBoard>();
        pop->Init("TotalStage", ranking);
        return pop;
    }
};

TEST_F(Rankings, ADayThatBeginsBehindALastSeasonsPrizeIsAskedForWhenThatIsClosed) {
    CompGUIHUD::Create();
    CompGUIWindowManager::Create();
    ResRankingPVPBasic prize;
    prize.totalUser = 1;
    prize.rewardAssets = {{10006, 100}};
    // Each window is paired with the request that it sends on opening, and both must treat the
    // prize in the same way.
    const std::pair<const char*, std::function<void()>> windows[] = {
        {"/ranking/current_season_list", [] { ShowWindow<CompGUIWindow_DealBoss>(); }},
        {"/ranking_pvp/check_enter", [] { ShowWindow<CompGUIWindow_RankingPVP>(); }},
    };
    for (const auto& [question, open] : windows) {
        SCOPED_TRACE(question);
        // Counts the requests to this address so far, by comparing the url of every recorded
        // request.
        const auto timesAsked = [&] {
            return std::ranges::count(server.http.requests, TestServer::kUri + std::string(question),
                                      [](const auto& request) { return request.url; });
        };
        server.http.On(question, ToJson(prize));
        open();
        Advance(1);
        // The prize is given once. This has to follow the Advance, or the window would open
        // without a prize, and it has to precede the closing, or the second question would bring
        // the prize again.
        server.http.On(question, "{}");
        EXPECT_TRUE(IsShown("popRankRewardReceive"));
        // Two days begin while the prize is still open. Neither may ask at once, and together they
        // lead to one more question after the closing: the count goes from 1 to 2, not to 3.
        for (int day = 0; day < 2; ++day) {
            JGameServer::Instance()->Send<PacketEnum::DailyChanged>();
            server.Sent<PacketEnum::DailyChanged>();
            server.Answer();
            Advance(1);
        }
        EXPECT_EQ(timesAsked(), 1);
        Tap("receiveButton");
        Advance(1);
        EXPECT_EQ(timesAsked(), 2);
        // Leaves the manager free for the next window of the table.
        CompGUIWindowManager::Instance()->Close_Window();
    }
}

TEST_F(Rankings, ShowOnlyTheMedalOfAPlaceThatNobodyHolds) {
    // A row without a player keeps its medal, but shows no profile and no score icon.
    Build<CompGUIPayEventRankingItem>()->ClearView(2);
    EXPECT_TRUE(IsShown("rankImage"));
    EXPECT_FALSE(IsShown("profile"));
    EXPECT_FALSE(IsShown("scoreIcon"));
}

TEST_F(Rankings, ShowMedalsPlacesAndThePlayersOwnLine) {
    ChangePlayerData().profile.nick = "Wanda Moonwhisperer!";  // as long as names may be
    ResRankingBasic ranking = Board(100);
    // Place 101 comes right after the last row, so the player gets a line of his own. 101 of 1000
    // is the 10.1% expected below.
    ranking.myRankingInfo = {.uid = MyPlayerData().uid, .score = 764, .rankIndex = 101};
    Open(ranking);
    Advance(1);
    SavePictures("leaderboard");
    EXPECT_EQ(TextOf("itemPrototype[0]/who/name/nickText"), kHostileName);
    // Rows count from zero: row 2 is the third place, with a medal instead of a number, and row 3
    // is the first that shows its number, #4.
    EXPECT_TRUE(IsShown("itemPrototype[2]/rankImage"));
    EXPECT_FALSE(IsShown("itemPrototype[2]/rankText"));
    EXPECT_EQ(TextOf("itemPrototype[3]/rankText"), "#4");
    EXPECT_EQ(TextOf("myRankingItem/who/name/nickText"), MyPlayerData().profile.nick);
    EXPECT_EQ(TextOf("myRankingItem/who/uperClass"), "Top 10.1%");
}

TEST_F(Rankings, DontRepeatAnOwnLineThatCanBeSeen) {
    ResRankingBasic ranking = Board(100);
    // Row 1 is in view as soon as the popup opens, so a separate line would show the player twice.
    ranking.rankingList[1].uid = MyPlayerData().uid;
    Open(ranking);
    Advance(1);
    EXPECT_FALSE(IsShown("myRankingItem"));
}

TEST_F(Rankings, SayWhoHasNoPlaceYet) {
    // The line at the bottom stays even without an own entry, with a dash for the place and
    // neither medal nor percentage.
    Open(Board(3));
    Advance(1);
    EXPECT_EQ(TextOf("myRankingItem/rankText"), "-");
    for (const auto* part : {"rankImage", "who/uperClass"})
        EXPECT_FALSE(IsShown(std::string("myRankingItem/") + part)) << part;
}

TEST_F(Rankings, AskOnceForEachOtherTabAndKeepTheListWhenRefused) {
    Open(Board(3));
    Advance(1);
    Tap("tab[1]");
    EXPECT_EQ(server.Sent<PacketEnum::RankingFriendList>().mode, "TotalStage");
    // One row instead of three, so the missing second row proves that the friends have replaced
    // the list.
    server.Answer(ToJson(Board(1)));
    EXPECT_FALSE(IsShown("itemPrototype[1]"));
    Tap("tab[0]");
    EXPECT_EQ(server.Sent<PacketEnum::RankingCurrentSeasonList>().end, 99);
    // A status other than success must not empty the rows that are already shown.
    server.Answer(R"({"status":1})");
    EXPECT_EQ(TextOf("itemPrototype[0]/who/name/nickText"), kHostileName);
}

TEST_F(Rankings, TellWhatTheLastSeasonHasBrought) {
    const auto pop = Build<CompGUIPop_RankingReward_Receive>();
    // Place 15 of 200 is 7.5%. Two rewards fill the items 0 and 1, and item 2 must stay hidden.
    ResRankingBasic answer{.prevTotalUser = 200, .rewardAssets = {{10002, 300}, {10021, 20}}};
    answer.myPrevRankingInfo = {.score = 764, .rankIndex = 15};
    pop->Announce("RankingPVP", Text(StringId::Str_UI_RankingPvp_Title), answer, Utc("2025-01-06 08:00:00"));
    Advance(0.5);
    SavePictures("season-reward");
    EXPECT_EQ(TextOf("rankText"), "15");
    EXPECT_EQ(TextOf("ratioText"), "Top 7.5%");
    EXPECT_TRUE(IsShown("rewardItemList[1]"));
    EXPECT_FALSE(IsShown("rewardItemList[2]"));
    // An answer without a prize closes the popup again, so callers may announce whatever they have
    // received.
    pop->Announce("RankingPVP", "", {}, {});
    EXPECT_FALSE(pop->Object().IsActive());
}

TEST_F(Rankings, ShowTheRangeOfAPlaceBetweenItsNeighbours) {
    // Adds three rows to the layout, for the range above, the player's own and the one below. The
    // own range belongs in the middle row.
    const auto pop =
        Build<CompGUIPop_RankingReward_Receive>("\n  row : CompGUIViewRankRangeRow x3\n  totalRankRangeRowList = row");
    // Refresh is called here without Announce, so the test has to show the popup itself.
    pop->Object().SetActive(true);
    pop->rankRangeId = "DealBossRankRange";
    pop->totalUserCount = 1000;
    // Place 1 has nothing above it and row 0 is hidden. Place 5 falls into the range from 4 to 10,
    // which has a neighbour above.
    for (const auto& [rank, hasAbove, own] : {std::tuple{1, false, "#1"}, {5, true, "#4~#10"}}) {
        pop->rankNum = rank;
        pop->Refresh();
        Step();
        EXPECT_EQ(IsShown("row[0]"), hasAbove) << rank;
        EXPECT_EQ(TextOf("row[1]/rankRangeText"), own);
    }
}

TEST_F(Rankings, CountToAnyScoreAndSayWhetherItIsBetter) {
    const auto result = Build<CompGUIBattleTotalDamageResult>();
    // Needs BigInt: the number is beyond 64 bits, and a double couldn't tell it from the same
    // number less 5.
    result->currentScore = BigInt::Pow(10, 24);
    for (const auto& [before, change] : {std::pair{BigInt::Pow(10, 24) - 5, "(+5)"},
                                         {BigInt::Pow(10, 24), "(0)"},
                                         {BigInt::Pow(10, 24) + 1234, "(-1,234)"}}) {
        result->prevBestScore = before;
        result->Play();
        EXPECT_EQ(TextOf("deltaScoreText"), change);
        Advance(0.5);
        // Halfway, only the length is compared, since the digits depend on the frame times. 24
        // digits and 7 commas make 31 characters; the full score has 33.
        EXPECT_EQ(TextOf("currScoreText").size(), std::string("500,000,000,000,000,000,000,000").size());
        // 1.1 seconds in all, by which time the counter must stand exactly on the score.
        Advance(0.6);
        EXPECT_EQ(TextOf("currScoreText"), "1,000,000,000,000,000,000,000,000");
    }
}

TEST_F(Rankings, LightALampForThreeStepsOfAJourney) {
    const auto result = Build<CompGUIJourneyClearInfoResult>(R"(
  elementGroup
    template : CompGUIStateGroup hidden
      items = Enable: lit | Disable: dark
      lit : Image
      dark : Image)");
    const Ref<CompElementGroup> lamps = result->Object().GetComponentInChildren<CompElementGroup>();
    lamps->CreateIfNotEnough(3, true);
    // Three steps fill a lamp, so 7 steps light two, at index 0 and 1. The third would need 9 and
    // stays dark.
    result->clearStep = 7;
    result->Refresh();
    EXPECT_TRUE(IsShown("template[1]/lit"));
    EXPECT_TRUE(IsShown("template[2]/dark"));
}

TEST_F(Rankings, TurnTheirPagesAsFarAsTheyGo) {
    // The layout sets the parts that this test doesn't need to none and supplies a button and a
    // row template.
    const auto pages = Build<CompGUIUserRankPages>(R"(
  totalRankingOpenStateGroup = none
  myRankRoot = none
  myRankItem = none
  size = 700 700
  nextPageButton
    at = 600 0 60 60
  userRankViewGroup : Stack
    template : StageLine hidden)");
    // 25 players make pages of 10, 10 and 5.
    pages->Set(Board(25).rankingList);
    pages->Refresh();
    // The third tap comes on the last page and must change nothing.
    for (const auto& [page, first] : {std::pair{"2", "#11"}, {"3", "#21"}, {"3", "#21"}}) {
        Tap("nextPageButton");
        EXPECT_EQ(TextOf("currentPageNumText"), page);
        EXPECT_EQ(TextOf("template[0]/rankText"), first);
    }
    // Page 3 holds the places 21 to 25 in the rows 0 to 4, so a row left over from a full page
    // would show here.
    EXPECT_FALSE(IsShown("template[5]"));
    // Page 3 doesn't exist any more, so Refresh has to fall back to a page that does, or no row
    // would be seen.
    pages->Set(Board(3).rankingList);  // fewer than the page that is shown
    pages->Refresh();
    Step();
    EXPECT_TRUE(IsShown("template[2]"));
}

TEST_F(Rankings, OfStarsLeadToATeamByThePlayersCard) {
    ResRankingBasic ranking = Board(2);
    // The uid equals that of the second row. It has to survive the way from the row to the
    // player's card and on to the request for his team.
    ranking.rankingList[1].profile = Profile{.uid = 2};
    Open(ranking);
    Advance(1);
    Tap("itemPrototype[1]/profileItem");
    server.Answer(R"({"profileInfo":{"uid":2}})");
    Advance(1);
    Tap("detailButton");
    EXPECT_EQ(server.Sent<PacketEnum::GetNetDeck>().targetUid, 2);
}

TEST_F(Rankings, SayWhomThePlayerHasOvertaken) {
    const auto banner = Build<CompGUIRankChange>();
    // A former place of 0 means that there was none, and reads as a dash.
    banner->Show({.nick = kHostileName}, 0, 3);
    Advance(1.5);
    SavePicture("rank-change");
    EXPECT_EQ(TextOf("beforeRankText"), "-");
    EXPECT_EQ(TextOf("afterRankText"), "3RD");
    banner->Show({.nick = "BartholomewThornbell"}, 22, 21);
    Advance(2);
    SavePicture("rank-change-long-name");
    EXPECT_EQ(TextOf("afterRankText"), "21TH");
    // 3.5 seconds after the second Show the banner must have hidden itself.
    Advance(1.5);
    EXPECT_FALSE(banner->Object().IsActive());
}

TEST_F(Rankings, AskWhetherAWorldShallBeginAndBeginItInTime) {
    int started = 0;
    // Nobody taps: the countdown of 3 seconds runs out within the 4 that pass, and must start the
    // world exactly once.
    CompGUIJPopWindowItem_WorldSelectConfirm::Create("Campaign", {}, {JPop::Instance(), [&] { ++started; }}, 3);
    Advance(1);
    SavePicture("world-confirm");
    Advance(3);
    EXPECT_EQ(started, 1);
}

}  // namespace
