// Rivals climb from day to day.

#include "localserver/people/Rivals.h"

#include <ranges>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "localserver/people/Boards.h"
#include "localserver/people/People.h"
#include "localserver/realm/Database.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using Scores = std::map<int64_t, int64_t>;  // by uid, or by the id of a clan

// Keyed by uid, so that two readings of a board can be compared whatever the order of their
// places.
Scores ScoresOn(const std::vector<RankingUserInfo>& board) {
    Scores scores;
    for (const RankingUserInfo& place : board) scores[place.uid] = place.score;
    return scores;
}

// Reads the boards by the same commands that a client sends, so the tests compare what a player is
// shown and not what the realm holds inside.
class RivalsTest : public PeopleTest {
protected:
    // Asks for ten pages of a hundred places each, 0 to 99, 100 to 199 and so on up to 999. As
    // merge takes over only the uids that are not there yet, one who stood on two pages would keep
    // the score of the earlier page.
    Scores Board(const char* world) {
        Scores all;
        for (int64_t start = 0; start < 1000; start += 100)
            all.merge(ScoresOn(
                Ask<RankingCurrentSeasonList>({.mode = world, .start = start, .end = start + 99})->rankingList));
        return all;
    }
    // The exp of a clan serves as its score, so that clans go through the same comparisons as
    // rivals.
    Scores Clans() {
        const std::vector<ClanInfo> clans = Ask<ClanRank>()->clanList;
        Scores points;
        for (const ClanInfo& clan : clans) points[clan.clanId] = clan.exp;
        return points;
    }
    // The order matters: the test below reads the total stages as the first board and the clans as
    // the last one.
    std::vector<Scores> AllBoards() {
        return {Board(WorldId::TotalStage), Board(WorldId::Campaign), Board(WorldId::TotalAncientStage),
                Board(WorldId::AncientRuin_Fire), Clans()};
    }
};

/// How many have passed somebody who was ahead of them.
int64_t Overtakers(const Scores& before, const Scores& now) {
    // Counts each climber once, however many he has passed. If A, B and C go from 10, 20 and 30 to
    // 40, 25 and 35, only A counts, though he has passed two. Equal scores, before or now, are no
    // overtaking, and at throws if somebody is missing from the later board.
    return std::ranges::count_if(before, [&](const auto& one) {
        return std::ranges::any_of(before, [&](const auto& other) {
            return one.second < other.second && now.at(one.first) > now.at(other.first);
        });
    });
}

TEST_F(RivalsTest, GainEachDayOvertakeEachOtherAndNeverFall) {
    std::vector<Scores> before = AllBoards();
    const Scores first = before[0];
    for (const auto& rival : server->GetRealm().Tables().Get<SubTable_BotData>())
        EXPECT_EQ(first.at(rival.uid), rival.starLoadGauge) << "all begin where the tables put them";
    // In seconds: a day, another day, 30 days, 365 days and 3650 days.
    for (const char* days : {"86400", "86400", "2592000", "31536000", "315360000"}) {
        Order(std::string("advance ") + days);
        const std::vector<Scores> now = AllBoards();
        for (size_t board = 0; board < now.size(); ++board) {
            // A rival may stand still but not fall. Looking up the old ids lets newcomers appear,
            // while one who has vanished makes at throw.
            for (const auto& [id, score] : before[board]) EXPECT_GE(now[board].at(id), score) << board << ' ' << id;
        }
        // Without these two a realm in which nobody ever moves would pass, since the check above
        // allows equal scores.
        EXPECT_NE(now[0], before[0]);
        EXPECT_NE(now.back(), before.back());
        before = now;
    }
    // No score may rest on something that lives only in the memory of the running server.
    RestartServer();
    LogInAgain();
    EXPECT_EQ(AllBoards(), before);
}

TEST_F(RivalsTest, AFewPassOthersWithinAWeek) {
    const Scores before = Board(WorldId::TotalStage);
    Order("advance 604800");
    const int64_t overtakers = Overtakers(before, Board(WorldId::TotalStage));
    // Both bounds are exclusive: from 6 to 59 rivals may have passed somebody within the seven
    // days.
    EXPECT_GT(overtakers, 5);
    EXPECT_LT(overtakers, 60);
}

TEST_F(RivalsTest, LeaveTheFirstPlaceToWhoHasComeToTheEnd) {
    // Ten years come first, so that the rivals are as far up as they get here before the player is
    // put at the end.
    Order("advance 315360000");
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        // The table itself says where the end is, so the test holds when stages are added. Four
        // points of the ruin in a row ask for the same stage, as the division drops the rest:
        // points 8 to 11 all ask for stage 2.
        const auto& stages = account.Tables().Get<SubTable_StageTable>();
        GameInfo& progress = account.user.gameInfo;
        while (stages.Get_Stage(WorldId::Campaign, progress.starRoadPoint)) ++progress.starRoadPoint;
        // The loop stops at the first point that has no stage. Were 1000 the last stage, it would
        // stop at 1001, and 1000 is what counts as cleared.
        progress.clearStagesInfo[WorldId::Campaign] = progress.starRoadPoint - 1;
        while (stages.Get_Stage(WorldId::AncientRuin_Fire, progress.ancientRuinPoint / 4)) ++progress.ancientRuinPoint;
    });
    for (const char* world : {WorldId::TotalStage, WorldId::Campaign, WorldId::TotalAncientStage})
        EXPECT_EQ(Ask<RankingCurrentSeasonList>({.mode = world})->myRankingInfo.value().rankIndex, 1) << world;
}

TEST_F(RivalsTest, StandInAnEndedSeasonAsTheyStoodAtItsEnd) {
    const auto last = [this] { return ScoresOn(Ask<RankingPVPPrevSeasonList>({.end = 999})->rankingList); };
    Order("advance 1209600");
    const Scores then = last();
    const DateTime end = server->GetRealm().Now();
    // Builds the board of a group for a season of seven days that ended at the moment kept above.
    // The score of an account is fixed at 1, so a difference between two calls can't come from the
    // player's progress.
    const auto group = [&] {
        Scores scores;
        server->GetRealm().Change(MyPlayerData().uid, [&](const Account& account) {
            scores = ScoresOn(BoardOfGroup(account, {.kind = "moths",
                                                     .season = {1, end.AddDays(-7), end},
                                                     .scoreOf = [](const Account&) { return std::optional(1); }}));
        });
        return scores;
    };
    const Scores groupThen = group();
    // Three days later the season before must still be the same one, with its scores unmoved.
    Order("advance 259200");
    EXPECT_EQ(last(), then);
    // The season of the group is tied to the kept end, so it can still be asked for when a year
    // has passed.
    Order("advance 31536000");
    EXPECT_EQ(group(), groupThen);
}

TEST_F(RivalsTest, LeadDragonsAsGrownAsThoseOfTheirPeers) {
    Order("advance 10368000");
    const Realm& realm = server->GetRealm();
    server->GetRealm().Change([&] {
        std::map<int32_t, std::pair<int32_t, std::vector<int32_t>>> grown;  // stars and skills, by stage
        for (const Person& person : Everybody(realm)) {
            if (!person.rival) continue;
            for (const NetDataCharacter& dragon :
                 DeckOf(realm, person, WorldId::Campaign).netDataTeamPreset.netDataCharacter_List) {
                EXPECT_FALSE(dragon.stats.empty()) << person.card.nick;
                const std::pair own(dragon.evolutionLevel, dragon.skillLV);
                // try_emplace keeps the first dragon met at a stage and ignores later ones, so
                // each dragon is compared with the first of its stage.
                EXPECT_EQ(grown.try_emplace(person.stage, own).first->second, own) << person.card.nick;
            }
        }
        // The map goes by rising stage, and pairs compare the stars first and the skills only
        // where the stars are equal. Equal neighbours pass, so a higher stage may bring nothing
        // new but never less.
        EXPECT_TRUE(std::ranges::is_sorted(grown | std::views::values));
        return true;
    });
}

TEST_F(RivalsTest, EarnNothingForAClanBeforeTheyJoinIt) {
    // The rivals climb for a year before the clan exists, so that there is something which could
    // wrongly be counted for it.
    Order("advance 31536000\ngive 10002 1000");
    const int64_t id = Ask<ClanCreate>({.name = "Moths"})->clan.value().clanId;
    const auto& rivals = server->GetRealm().Tables().Get<SubTable_BotData>();
    server->GetRealm().Change([&] {
        for (const auto& rival : rivals) ChangeClan(server->GetRealm(), id).rivals.push_back(rival.uid);
        return true;
    });
    EXPECT_EQ(Clans().at(id), 0);
    Order("advance 2592000");
    const int64_t earned = Clans().at(id);
    EXPECT_GT(earned, 0);
    server->GetRealm().Change([&] { return ChangeClan(server->GetRealm(), id).rivals.clear(), true; });
    EXPECT_EQ(Clans().at(id), earned) << "what those have done who leave it stays";
}

/// Else clans would leap on the day of the update, but for those that a player has changed.
TEST(OldRealmTest, RaidsCountOnlyFromTheDayOnWhichRivalsBeganThem) {
    TestDevice device;
    const std::string file = device.dataFolder / "state.db";
    const int64_t firstDay = device.clock.UtcNow().AddDays(-200).UnixMilliseconds();
    // Only the seed and the first day are written, 200 days back, so all else must be reckoned
    // from these.
    Database(file).Write({{"realm", "0", fmt::format(R"({{"seed":1,"firstDay":{}}})", firstDay)}});
    Realm realm(LocalServerSettings::MadeDownloads() + "/files/tables", file);
    realm.Change([&] {
        ChangeClan(realm, 1).merits = {};  // as it was kept then
        // Clan 1 has just lost its merits and clan 2 is left untouched, yet both must come to the
        // same reckoning.
        for (const int64_t id : {1, 2}) {
            const Clan clan = FindClan(realm, id).value();
            int64_t forStages = 0, merits = 0;
            // Ten points for each stage: rivals at stages 30 and 45 bring their clan 750.
            for (const int64_t uid : clan.rivals) forStages += 10 * FindPerson(realm, uid)->stage;
            for (const auto& [uid, points] : clan.merits) merits += points;
            EXPECT_EQ(clan.info.exp, forStages) << id;
            EXPECT_EQ(merits, clan.info.exp) << id;
        }
        return true;
    });
}

}  // namespace
