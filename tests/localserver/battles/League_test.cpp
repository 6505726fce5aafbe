/*
 * Plays the ranked league against the server's other players and checks matching, scoring, tickets
 * and season rewards. RankingPVPCheckEnter opens the league's page, RankingPVPNetDeck begins a
 * match or returns the open one, and RankingPVPResult closes it. Opening the page is more than a
 * reading: it hands out the last season's rewards, and it deals with a match whose result never
 * came. The order of these calls therefore matters in each test.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/net/commands/RankingCommands.h"
#include "localserver/people/People.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::Contains;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

TEST_F(PeopleTest, TheLeagueCountsWinsPaysOnceAndBeginsAnewEachSeason) {
    const ReqRankingPVP page{.start = 0, .end = 99};
    const auto first = Ask<RankingPVPCheckEnter>(page);
    EXPECT_THAT(first->rankingList, SizeIs(100));
    EXPECT_EQ(first->totalUser, 201);
    EXPECT_EQ(first->myRankingInfo.value().score, 0);

    const auto match = Ask<RankingPVPNetDeck>();
    const int64_t opponent = match->targetNetDeck.value().userBasic.value().uid;
    EXPECT_FALSE(match->targetNetDeck->Get_NetDataCharacterList().empty());
    EXPECT_EQ(Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid, opponent);  // who flees meets him again
    Ask<RankingPVPCheckEnter>(page);
    // Opening the page with a match still open gives the ticket back, or has not taken it yet;
    // either way he holds 5 and meets the same opponent again.
    EXPECT_EQ(Kept().Count(AssetId::Asset_RankingPVPTicket), 5) << "his result may have been lost";
    EXPECT_EQ(Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid, opponent);
    const auto win = Ask<RankingPVPResult>({.targetUid = opponent, .end = 99, .resultType = "Win"});
    EXPECT_GT(win->myRankingInfo.value().score, 0);
    EXPECT_THAT(win->rewardAssets, Contains(Field(&ItemInfo::itemId, 10006)));
    // The first result has closed the match, so the same win cannot be reported again.
    EXPECT_EQ(Ask<RankingPVPResult>({.targetUid = opponent, .resultType = "Win"})->GetResult(), eStatus::InvalidTarget);

    ASSERT_THAT(win->battleRecords, SizeIs(1));
    EXPECT_EQ(win->battleRecords[0].evilPlayer.uid, opponent);
    // He began with a score of 0, so the points of this one win are his whole score.
    EXPECT_EQ(win->battleRecords[0].addedWinPoint, win->myRankingInfo->score);

    // 1209600 seconds are 14 days and lead into another season. The first visit to the page then
    // shows the old score and brings the rewards, the second brings none.
    Order("advance 1209600");
    const auto next = Ask<RankingPVPCheckEnter>(page);
    EXPECT_EQ(next->myPrevRankingInfo.value().score, win->myRankingInfo->score);
    EXPECT_THAT(next->rewardAssets, testing::Not(IsEmpty()));
    EXPECT_THAT(Ask<RankingPVPCheckEnter>(page)->rewardAssets, IsEmpty());
}

TEST_F(PeopleTest, WhoFleesFromTheLeagueAgainAndAgainIsBeaten) {
    const ReqRankingPVP page{.start = 0, .end = 99};
    // Reading the score opens the page, and that counts an open match as lost. Calls of score()
    // cannot be added or moved without changing what the test proves.
    const auto score = [&] { return Ask<RankingPVPCheckEnter>(page)->myRankingInfo.value().score; };
    const auto begin = [&] { return Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid; };
    Ask<RankingPVPResult>({.targetUid = begin(), .resultType = "Win"});
    const int64_t won = score();
    const int64_t opponent = begin();
    // Two lost matches are forgiven and lead back to the same opponent. The visit after the loop
    // is the third with an open match, and it costs points.
    for (int lost = 0; lost < 2; ++lost) {
        EXPECT_EQ(score(), won);
        EXPECT_EQ(begin(), opponent);
    }
    const int64_t beaten = score();
    EXPECT_LT(beaten, won);
    begin();
    Order("advance 86400");
    // The count of lost matches starts anew with the day, so this one is forgiven again.
    EXPECT_EQ(score(), beaten) << "another day";
}

TEST_F(PeopleTest, WhoWinsInTheLeagueMeetsStrongerRivals) {
    Order("stage 60");
    LogInAgain();
    server->GetRealm().ChangeAll([](Account& account) {
        // The test plays 4 * 5 = 20 matches, and each account gets 20 tickets for them.
        account.Give({account.Tables().Get_AssetSubTableItem(AssetId::Asset_RankingPVPTicket)->itemId, 20});
    });
    int64_t latest = 0;
    const auto playFive = [&](const std::string& result) {
        int64_t power = 0;
        for (int32_t match = 0; match < 5; ++match) {
            const auto found = Ask<RankingPVPNetDeck>();
            power += found->targetNetDeck->battlePowerAmount;
            const int64_t rival = found->targetNetDeck->userBasic->uid;
            // exchange() returns the rival of the match before, also across two calls of playFive,
            // so nobody may be met twice running.
            EXPECT_NE(std::exchange(latest, rival), rival);
            Ask<RankingPVPResult>({.targetUid = rival, .resultType = result});
        }
        return power;
    };
    const int64_t first = playFive("Win");
    EXPECT_GT(playFive("Win"), first);
    // These five are not compared, as they begin at the height that ten wins have reached; the
    // five after them show the descent.
    playFive("Lose");
    EXPECT_LT(playFive("Lose"), first);
}

TEST_F(PeopleTest, TheLeagueBeginsWithARivalWhomTheTeamThatFightsThereBeats) {
    Order("stage 60");
    // Only the campaign team shrinks to one dragon. The first rival must still have about half the
    // power, 0.35 to 0.65, of the team that fights in the league.
    Changes([](Account& account) { account.FindDeck(WorldId::Campaign, 0)->deckSetting->resize(1); });
    const auto match = Ask<RankingPVPNetDeck>();
    const double own = double(match->playerNetDeck->battlePowerAmount);
    EXPECT_NEAR(double(match->targetNetDeck->battlePowerAmount) / own, 0.5, 0.15);
}

TEST_F(PeopleTest, TheLeagueFindsRivalsForTheBestTeamThatHeCouldSend) {
    for (const int32_t stage : {12, 60}) {
        Order(fmt::format("stage {}", stage));
        Changes([&](Account& account) {
            const auto power = [&](int64_t uid) {
                return double(TeamPowerOf(*account.realm, *FindPerson(*account.realm, uid), WorldId::RankingPVP));
            };
            const auto opponent = [&] { return power(PickOpponent(account, "league", WorldId::RankingPVP).card.uid); };
            // Has to be read before the saved team is cut to one dragon, because the rival should
            // match this power and not that of the remnant.
            const double best = power(account.user.uid);
            account.FindDeck(WorldId::RankingPVP, 0)->deckSetting->resize(1);
            account.Give({39'009, 1});  // which can be in no team, however strong it is
            account.dragons.At("common_09").level = 100;
            EXPECT_NEAR(opponent() / best, 1, 0.5) << stage;
        });
    }
}

}  // namespace
