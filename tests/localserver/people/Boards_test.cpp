/*
 * Checks the rankings and their seasons against a local server whose clock the tests move.
 * BoardsTest reads the boards through the client's commands as one player and compares the rivals'
 * scores at several times. The SeasonEndTest cases send bare requests for two players, so that one
 * can stay away or sit out while the other plays. Since results depend on the season, each step
 * first sets the clock and then asks.
 */
#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "tests/OnlineTest.h"
#include "tests/localserver/BareTest.h"

namespace {

using SeasonEndTest = BareTest;

/// All rankings, as somebody from the middle of the campaign sees them.
class BoardsTest : public OnlineTest {
protected:
    using enum PacketEnum;

    // The orders come before QuickStart, so the player starts with the clock and stage already
    // set. The clan is founded last, and its id is what ReadAll needs for the raid.
    BoardsTest() {
        for (const char* content : {ContentId::Clan, ContentId::GameEvent}) OpenContent(content);
        Order("clock 2025-02-09T12:00:00Z\nstage 100\ngive 10002 1000");
        QuickStart();
        clan = int32_t(Ask<ClanCreate>({.name = "Moths"})->clan.value().clanId);
    }

    // Returns the scores of each board, highest first, so that the element at half the size is the
    // middle one. A board without entries still gets its key, because the sort touches
    // boards[name] too.
    std::map<std::string, std::vector<int64_t>> ReadAll() {
        std::map<std::string, std::vector<int64_t>> boards;
        const auto read = [&](const char* name, const auto& places) {
            for (const auto& place : places) boards[name].push_back(int64_t(place.score));
            std::ranges::sort(boards[name], std::greater());
        };
        read("campaign", Ask<RankingCurrentSeasonList>({.mode = WorldId::Campaign, .end = 999})->rankingList);
        read("giant", Ask<RankingCurrentSeasonList>({.mode = WorldId::DealBoss, .end = 999})->rankingList);
        read("league", Ask<RankingPVPCurrentSeasonList>({.end = 999})->rankingList);
        read("raid", Ask<ClanBossRaidInfo>({.clanId = clan})->clanRaidInfo.value().userEntries);
        read("hunt", Ask<PacketEnum::SymbolEventInfo>()->entries);
        read("patrons", Ask<AccumPaymentInfo>()->accumPaymentEventInfo.value().entries);
        read("tree", Ask<EventTreeInfo>()->entries);
        read("derby", Ask<EventRaceInfo>()->entries);
        return boards;
    }

    int32_t clan = 0;
};

TEST_F(BoardsTest, NobodysFirstResultPassesThoseWhoAreBetterAtAnyTimeOfASeason) {
    // Twenty minutes before Monday 08:00, when the last test below sees new seasons begin, so
    // these scores are those of a season almost over.
    Order("clock 2025-02-17T07:40:00Z");
    auto last = ReadAll();
    const auto middle = [&](const char* board) { return last[board][last[board].size() / 2]; };
    const std::pair<const char*, int64_t> firstResults[] = {
        {"campaign", 100},
        {"giant", middle("giant")},  // a fight is as good on the first day as on the last
        {"raid", middle("raid")},
        {"league", 20},
        {"hunt", 5},
        {"patrons", 5},
        {"tree", 1},
        {"derby", 2}};
    // Two hours into a season, on its Thursday evening, and twenty minutes before its end.
    for (const char* time : {"2025-02-24T10:00:00Z", "2025-02-27T20:00:00Z", "2025-03-03T07:40:00Z"}) {
        Order(std::string("clock ") + time);
        const auto boards = ReadAll();
        for (const auto& [name, score] : firstResults) {
            const std::vector<int64_t>& board = boards.at(name);
            // Equal scores don't count as better. More than a fifth must be ahead: on a board of
            // 50 that means at least 11. An empty board fails, as 0 is not greater than 0.
            const auto better = std::ranges::count_if(board, [&](int64_t other) { return other > score; });
            EXPECT_GT(better, std::ssize(board) / 5) << name << ' ' << time;
        }
    }
}

TEST_F(BoardsTest, RivalsHuntByThePlayersRules) {
    constexpr int32_t kDragonHunt = 10000, kPerFind = 10;
    for (int32_t day = 0; day < 3; ++day) {
        Order("advance 86400");
        const auto hunt = Ask<PacketEnum::SymbolEventInfo>();
        // The dragon hunt is exempt from the rule of ten. In the other hunts a score of 25 would
        // leave 5 and fail.
        if (hunt->eventId == kDragonHunt) continue;
        for (const auto& place : hunt->entries) EXPECT_EQ(int32_t(place.score) % kPerFind, 0) << hunt->eventId;
    }
}

/// Of two who are last side by side one comes back at once and plays on, and the other only after three weeks.
TEST_F(SeasonEndTest, WhoComesBackLateIsPaidAsTheSeasonHasEnded) {
    BarePlayer prompt(server, 1), late(server, 2);
    const auto fight = [&](BarePlayer& player, int64_t score) {
        for (const char* boss : {R"("mode":"DealBoss")", R"("mode":"ClanBoss","index":1)"}) {
            // Read anew for each fight, since the clock moves by weeks between calls; beginning
            // and finishing must name the same season.
            const std::string season = SeasonNow();
            EXPECT_EQ(player.Ask("game/beginStage", fmt::format(R"({},"seasonId":{})", boss, season)),
                      eStatus::Success);
            EXPECT_EQ(player.Ask("game/finishStage",
                                 fmt::format(R"({},"seasonId":{},"score":{},"success":true)", boss, season, score)),
                      eStatus::Success);
        }
    };
    // Returns five numbers on the last season: the player's own places with the giant and in the
    // raid, then the giant's number of players and the clan's place and score. The first two
    // differ between the players, the other three are common to both. Each answer is parsed before
    // the next request replaces it.
    const auto look = [&](BarePlayer& player) {
        EXPECT_EQ(player.Ask("ranking/current_season_list", R"("mode":"DealBoss")"), eStatus::Success);
        const JsonTree giant = JsonTree::Parse(player.Answer());
        EXPECT_EQ(player.Ask("clan/bossRaidInfo", R"("clanId":2)"), eStatus::Success);
        const JsonTree raid = JsonTree::Parse(player.Answer())["clanRaidInfo"];
        return std::vector{giant["myPrevRankingInfo"]["rankIndex"].AsInt64(), raid["prevMyRank"].AsInt64(),
                           giant["prevTotalUser"].AsInt64(), raid["prevClanRank"].AsInt64(),
                           raid["prevClanScore"].AsInt64()};
    };
    for (BarePlayer* player : {&prompt, &late}) {
        player->Change(Prepare);
        player->Change([](Account& account) { StandAtStage(account, 30); });
        EXPECT_EQ(player->Ask("clan/join", R"("id":2)"), eStatus::Success);
        // Scores of 2 and 1 put the late player directly behind the prompt one, in the same clan.
        fight(*player, player == &prompt ? 2 : 1);
    }
    std::vector<int64_t> expected;
    for (int week = 0; week < 3; ++week) {
        device.clock.Advance(7 * 86'400);
        const auto told = look(prompt);
        // Just the first week's news is kept, as that is the season in which both fought. The
        // prompt player goes on fighting, so later seasons have results of their own, which the
        // late player must not be told instead.
        if (week == 0) expected = told;
        fight(prompt, 2);
    }
    // One place lower on both boards: where the prompt player had place 7, the late one must have
    // 8. The three common numbers stay as they are.
    for (size_t place = 0; place < 2; ++place) ++expected[place];
    EXPECT_EQ(look(late), expected);
    // The second look must give five zeros, because the first has used up the news.
    EXPECT_EQ(look(late), std::vector<int64_t>(5)) << "it is told once";
}

/// Of the giant and the league, on a Monday on which both seasons change.
TEST_F(SeasonEndTest, WhileASeasonIsCountedOnlyLessonsAndMatchesOfFriendsBegin) {
    BarePlayer player(server, 1), newcomer(server, 2);
    for (BarePlayer* one : {&player, &newcomer}) {
        one->Change(Prepare);
        one->Change([](Account& account) { StandAtStage(account, 30); });
    }
    const auto fightGiant = [](BarePlayer& one) { return one.Ask("game/beginStage", R"("mode":"DealBoss")"); };
    const auto beatGiant = [](BarePlayer& one) {
        return one.Ask("game/finishStage", R"("mode":"DealBoss","score":9)");
    };
    const auto findMatch = [](BarePlayer& one) { return one.Ask("ranking_pvp/get_net_deck"); };
    // Takes the opponent from the player's latest answer, so findMatch must be the last thing this
    // player asked before it.
    const auto winMatch = [](BarePlayer& one) {
        const int64_t opponent = JsonTree::Parse(one.Answer())["targetNetDeck"]["userBasic"]["uid"].AsInt64();
        return one.Ask("ranking_pvp/result", fmt::format(R"("targetUid":{},"resultType":"Win")", opponent));
    };
    // Both fights begin before the count and end during it, two minutes later.
    server.realm.SetTime(DateTime(2025, 2, 17, 7, 49));
    EXPECT_EQ(fightGiant(player), eStatus::Success);
    EXPECT_EQ(findMatch(player), eStatus::Success);
    server.realm.SetTime(DateTime(2025, 2, 17, 7, 51));
    // The match goes first, because beatGiant would replace the answer that names the opponent.
    EXPECT_EQ(winMatch(player), eStatus::Success) << "which had begun";
    EXPECT_EQ(beatGiant(player), eStatus::Success) << "which had begun";
    EXPECT_EQ(fightGiant(player), eStatus::NotYet);
    EXPECT_EQ(findMatch(player), eStatus::NotYet);
    EXPECT_EQ(
        player.Ask("ranking_pvp/get_net_deck", fmt::format(R"("isFriendMatch":true,"targetUid":{})", newcomer.Uid())),
        eStatus::Success);
    // Still 07:51: the newcomer, who has not fought yet, is let in where the player was just
    // refused with NotYet.
    EXPECT_EQ(fightGiant(newcomer), eStatus::Success);
    EXPECT_EQ(findMatch(newcomer), eStatus::Success);
    server.realm.SetTime(DateTime(2025, 2, 17, 8));
    EXPECT_EQ(fightGiant(player), eStatus::Success);
    EXPECT_EQ(findMatch(player), eStatus::Success);
}

}  // namespace
