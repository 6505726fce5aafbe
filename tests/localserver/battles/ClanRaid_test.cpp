/*
 * Plays the clan raid through client commands against a local server and checks how scores, daily
 * limits, seasons and prizes are booked. The fixture wraps the commands: a team is saved, a fight
 * is begun, its points are reported, and the standing is read back. A fight needs a team with a
 * dragon in it, and a result needs a fight that has begun. The tests move the server's clock
 * across the daily and weekly turns, and some change from the leader to player 1002 to see the
 * other side.
 */
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/StageCommands.h"
#include "localserver/people/Clan.h"
#include "tests/localserver/ClansTest.h"

namespace {

using testing::Contains;

class ClanRaidTest : public ClansTest {
protected:
    eStatus Save(int32_t team, std::vector<DeckSetting> dragons) {
        return Ask<SaveDeck>({.deckInfo = DeckInfo{WorldId::ClanBoss, team, "Raiders", std::move(dragons)}})
            ->GetResult();
    }
    // Asks for the fixture's clan by its id, whoever is logged in. An answer without raid info
    // throws at value() and so fails the test.
    ClanRaidInfoDto Info() { return Ask<ClanBossRaidInfo>({.clanId = int32_t(clan)})->clanRaidInfo.value(); }
    // The season is handed in rather than looked up, so that a test can name one that is being
    // settled or is already over.
    eStatus Begin(int32_t season) {
        ReqClanBeginGame request;
        request.mode = WorldId::ClanBoss;
        request.seasonId = season;
        return Ask<BeginStage>(std::move(request))->GetResult();
    }
    eStatus Finish(int32_t season, int64_t points) {
        ReqClanBossFinishGame request;
        request.mode = WorldId::ClanBoss;
        request.index = 1;
        request.success = true;
        request.seasonId = season;
        request.score = points;
        return Ask<FinishStage>(std::move(request))->GetResult();
    }
    // Counts what the server has stored for the present player, from all seasons together; a test
    // that spans several seasons has to subtract the earlier count.
    int64_t Prizes(MailType type) const { return std::ranges::count(Kept().mails, int32_t(type), &MailInfo::typeId); }
};

TEST_F(ClanRaidTest, TheBestFightCountsForHimAndAllForTheClanUntilTheSeasonPaysOnce) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Finish(season, 9), eStatus::InvalidState);
    EXPECT_EQ(Save(1, {}), eStatus::Success);
    EXPECT_EQ(Begin(season), eStatus::NotEnoughTeamPreset);
    EXPECT_EQ(Save(1, {{.id = "uncommon_001"}}), eStatus::Success);
    // The points add up to 360 with a best of 180, the numbers checked further down. Each fight is
    // begun twice, so six calls of Begin use up three fights, and the next one exceeds the day's
    // limit.
    for (const int64_t points : {100, 180, 80}) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        EXPECT_EQ(Begin(season), eStatus::Success);  // the first one has had no result, and is not counted
        EXPECT_EQ(Finish(season, points), eStatus::Success);
    }
    EXPECT_EQ(Begin(season), eStatus::ExceedLimit);

    JoinAs(1002);
    const ClanRaidInfoDto seen = Info();
    EXPECT_EQ(seen.myBestScore, 0);
    EXPECT_GE(seen.clanScore, 360);
    EXPECT_THAT(seen.userEntries, Contains(testing::FieldsAre(leader, testing::Gt(0), 180)));
    EXPECT_EQ(std::ranges::count(seen.userProfiles, 0, &ProfileDto::clanId), 0) << "only members of clans raid";

    LogInAgain();
    EXPECT_EQ(std::tuple(Info().myScore, Info().myBestScore), std::tuple(360, 180));
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    // Five minutes before the season turns, when no new fight may begin. Advancing by 600 seconds
    // then leads to 08:05, in the next season.
    Order("clock 2025-02-10T07:55:00Z");
    Become(1002);
    EXPECT_EQ(Begin(season), eStatus::EventSettlementing);

    Order("advance 600");
    RestartServer();
    // The second login proves that nothing is paid twice, also after a restart. The clan's prize
    // reaches him although he has left the clan before the season's end.
    for (int login = 0; login < 2; ++login) {
        LogInAgain();
        EXPECT_EQ(Prizes(MailType::RaidPlayer), 2);
        EXPECT_EQ(Prizes(MailType::RaidClan), 1);
    }
    EXPECT_EQ(Begin(season), eStatus::NoPermission);
    Become(1002);
    EXPECT_FALSE(Info().isPrevSeasonInfoFlag);
    EXPECT_EQ(Info().seasonId, season + 1);
    EXPECT_GT(Info().clanEntries.size(), 1u) << "others have begun, too";
    EXPECT_EQ(Prizes(MailType::RaidPlayer), 0);
}

TEST_F(ClanRaidTest, AFightCountsForTheDayOnWhichItHasBegun) {
    const int32_t season = Info().seasonId;
    // The day turns between 07:59 and 08:01. The third fight spans that moment: it brings the
    // score to 3 * 100 = 300 but leaves the new day's count at 0, and the fourth makes it 1.
    Order("clock 2025-02-06T07:59:00Z");
    for (int fight = 0; fight < 2; ++fight) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        EXPECT_EQ(Finish(season, 100), eStatus::Success);
    }
    EXPECT_EQ(Info().playCnt, 2);
    EXPECT_EQ(Begin(season), eStatus::Success);
    Order("advance 120");
    EXPECT_EQ(Finish(season, 100), eStatus::Success);
    EXPECT_EQ(std::tuple(Info().playCnt, Info().myScore), std::tuple(0, 300));
    EXPECT_EQ(Begin(season), eStatus::Success);
    EXPECT_EQ(Finish(season, 100), eStatus::Success);
    EXPECT_EQ(Info().playCnt, 1);
}

TEST_F(ClanRaidTest, AFightCountsInNoLaterSeason) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Begin(season), eStatus::Success);
    // 604800 seconds are 7 days, enough to end the season while the fight is open. Its result is
    // refused even under the new season's id, and the stale fight does not block a new one.
    Order("advance 604800");
    const int32_t next = Info().seasonId;
    EXPECT_NE(next, season);
    EXPECT_EQ(Finish(next, 100), eStatus::InvalidTime);
    EXPECT_EQ(Begin(next), eStatus::Success);
    EXPECT_EQ(Finish(next, 100), eStatus::Success);
}

TEST_F(ClanRaidTest, NoResultMakesLessOfWhatOthersHaveWon) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Begin(season), eStatus::Success);
    EXPECT_EQ(Finish(season, 180), eStatus::Success);
    const int64_t before = Info().clanScore;
    JoinAs(1002);
    Order("give 30001 1");
    EXPECT_EQ(Save(1, {{.id = "uncommon_001"}}), eStatus::Success);
    for (int fight = 0; fight < 2; ++fight) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        // Two such scores would overflow a 64-bit sum if they were added as reported. Both are
        // accepted, yet together they may raise the clan's score by no more than 999.
        EXPECT_EQ(Finish(season, INT64_MAX), eStatus::Success);
    }
    EXPECT_THAT(Info().clanScore - before, testing::AllOf(testing::Gt(0), testing::Lt(1000)));
}

TEST_F(ClanRaidTest, NoClanOfManyDoublesItsPointsWithinAnHour) {
    const auto scores = [this] {
        std::map<int64_t, int64_t> scores;
        for (const ClanRankerInfoDto& entry : Info().clanEntries) scores[entry.clanId] = entry.score;
        return scores;
    };
    Order("clock 2025-02-10T08:01:00Z");
    LogInAgain();
    auto last = scores();
    for (int hour = 1; hour <= 12; ++hour) {
        Order("advance 3600");
        const auto now = scores();
        for (const auto& [id, score] : now) {
            if (id == clan) continue;  // which hardly anybody has joined
            // A clan missing from the last reading gets 0 from last[id], and no score of 0 or more
            // is below 0 * 2. So newcomers, and clans without points, fail the second check.
            EXPECT_GE(score, last[id]) << id << " after " << hour;
            EXPECT_LT(score, last[id] * 2) << id << " after " << hour;
        }
        last = now;
    }
}

TEST_F(ClanRaidTest, HeSharesThePrizeOfTheClanThatHeHasLastWonPointsFor) {
    // Plays one season with two fights, the first for his own clan with the given points, the
    // second for clan 2 with none, and returns how many clan prizes the season's end has brought.
    const auto prizesAfter = [&](int64_t points) {
        const int32_t season = Info().seasonId;
        for (const auto& [score, home] : {std::pair(points, clan), {0, 2}}) {
            server->GetRealm().Change(leader, [&](Account& account) { MoveToClan(account, home); });
            EXPECT_EQ(Begin(season), eStatus::Success);
            EXPECT_EQ(Finish(season, score), eStatus::Success);
        }
        const int64_t before = Prizes(MailType::RaidClan);
        Order("advance 604800");
        LogInAgain();
        return Prizes(MailType::RaidClan) - before;
    };
    EXPECT_EQ(prizesAfter(0), 0) << "he has won none";
    EXPECT_EQ(prizesAfter(100), 1) << "the next clan has nothing from him";
}

TEST_F(ClanRaidTest, WhoIsExpelledDuringAFightKeepsWhatItBringsHim) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Begin(season), eStatus::Success);
    // Clan 0 stands for no clan. The 400 points still count for his own prizes, but no clan prize
    // follows, since he belongs to none when the result arrives.
    server->GetRealm().Change(leader, [](Account& account) { MoveToClan(account, 0); });
    EXPECT_EQ(Finish(season, 400), eStatus::Success);
    Order("advance 604800");
    LogInAgain();
    EXPECT_EQ(Prizes(MailType::RaidPlayer), 2);
    EXPECT_EQ(Prizes(MailType::RaidClan), 0);
}

}  // namespace
