// Rivals climb from day to day, and keep players company.

#include "localserver/people/Rivals.h"

#include <deque>
#include <ranges>
#include <set>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/formats/JsonTree.h"
#include "localserver/people/Boards.h"
#include "localserver/people/People.h"
#include "localserver/realm/Database.h"
#include "tests/OnlineTest.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum PacketEnum;
using Scores = std::map<int64_t, int64_t>;  // by uid, or by the id of a clan

// Drops the order of the places and keeps the scores, so that two boards can be compared whoever
// stands where. Should a uid come twice, its later score counts.
Scores ScoresOn(const std::vector<RankingUserInfo>& board) {
    Scores scores;
    for (const RankingUserInfo& place : board) scores[place.uid] = place.score;
    return scores;
}

class RivalsTest : public OnlineTest {
protected:
    // Both contents are opened before the game starts, so that the client finds the clan and the
    // league there from the beginning.
    RivalsTest() {
        OpenContent(ContentId::Clan);
        OpenContent(ContentId::DragonLeague);
        QuickStart();
    }

    // Reads up to 1000 places in ten pages of 100, from 0 to 99 up to 900 to 999. Merging keeps
    // the score already there if somebody turns up on two pages.
    Scores Board(const char* world) {
        Scores all;
        for (int64_t start = 0; start < 1000; start += 100)
            all.merge(ScoresOn(
                Ask<RankingCurrentSeasonList>({.mode = world, .start = start, .end = start + 99})->rankingList));
        return all;
    }
    Scores Clans() {
        const std::vector<ClanInfo> clans = Ask<ClanRank>()->clanList;
        Scores points;
        for (const ClanInfo& clan : clans) points[clan.clanId] = clan.exp;
        return points;
    }
    // Tests rely on this order: the first board is that of all stages, whose scores are compared
    // with the tables, and the last is that of the clans.
    std::vector<Scores> AllBoards() {
        return {Board(WorldId::TotalStage), Board(WorldId::Campaign), Board(WorldId::TotalAncientStage),
                Board(WorldId::AncientRuin_Fire), Clans()};
    }
};

/// How many have passed somebody who was ahead of them.
int64_t Overtakers(const Scores& before, const Scores& now) {
    // Counts people, not pairs. If scores of 10, 20 and 30 become 40, 25 and 30, the first has
    // passed two others but counts once. Drawing level is not passing. Whoever was on the old
    // board must be on the new one, or at() throws.
    return std::ranges::count_if(before, [&](const auto& one) {
        return std::ranges::any_of(before, [&](const auto& other) {
            return one.second < other.second && now.at(one.first) > now.at(other.first);
        });
    });
}

TEST_F(RivalsTest, GainEachDayOvertakeEachOtherAndNeverFall) {
    std::vector<Scores> before = AllBoards();
    // Copied from the first reading, before any day has passed, since the starting scores in the
    // tables hold only for then.
    const Scores first = before[0];
    for (const auto& rival : server->GetRealm().Tables().Get<SubTable_BotData>())
        EXPECT_EQ(first.at(rival.uid), rival.starLoadGauge) << "all begin where the tables put them";
    // The steps are a day, another day, 30 days, a year and ten years, so both small gains and
    // very long absences are covered.
    for (const char* days : {"86400", "86400", "2592000", "31536000", "315360000"}) {
        Order(std::string("advance ") + days);
        const std::vector<Scores> now = AllBoards();
        for (size_t board = 0; board < now.size(); ++board) {
            // Looking up by at() also fails if somebody has vanished from a board, not just if he
            // has fallen.
            for (const auto& [id, score] : before[board]) EXPECT_GE(now[board].at(id), score) << board << ' ' << id;
        }
        EXPECT_NE(now[0], before[0]);
        EXPECT_NE(now.back(), before.back());
        before = now;
    }
    // The same scores must come back after a restart, so they may not depend on anything that only
    // the running server remembers.
    RestartServer();
    LogInAgain();
    EXPECT_EQ(AllBoards(), before);
}

TEST_F(RivalsTest, AFewPassOthersWithinAWeek) {
    const Scores before = Board(WorldId::TotalStage);
    Order("advance 604800");
    const int64_t overtakers = Overtakers(before, Board(WorldId::TotalStage));
    // From 6 to 59 may overtake somebody in seven days. With fewer the board would look frozen,
    // and with more it would look shuffled.
    EXPECT_GT(overtakers, 5);
    EXPECT_LT(overtakers, 60);
}

TEST_F(RivalsTest, LeaveTheFirstPlaceToWhoHasComeToTheEnd) {
    // Ten years pass first, so that the rivals have climbed as far as they are likely to before
    // the player is put at the end.
    Order("advance 315360000");
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        const auto& stages = account.Tables().Get<SubTable_StageTable>();
        // The loop stops at the first stage that the table lacks, so the last one cleared is one
        // less. If the campaign ended at 500, progress would stop at 501 and 500 would count as
        // cleared. In the ruin four points make a stage: after a last stage of 50 the loop stops
        // at 204, as 204 / 4 is 51.
        GameInfo& progress = account.user.gameInfo;
        while (stages.Get_Stage(WorldId::Campaign, progress.starRoadPoint)) ++progress.starRoadPoint;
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
    // Kept as a fixed moment, so that the season made from it below stays the same seven days
    // while the clock moves on.
    const DateTime end = server->GetRealm().Now();
    // The score for accounts is always 1, so a difference between two readings can only come from
    // the rivals in the group.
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
    // Three days after the first reading the past season of the league must be unchanged. The
    // group is asked again after a further year, as its season is given by its own dates.
    Order("advance 259200");
    EXPECT_EQ(last(), then);
    Order("advance 31536000");
    EXPECT_EQ(group(), groupThen);
}

TEST_F(RivalsTest, LeadDragonsAsGrownAsThoseOfTheirPeers) {
    Order("advance 10368000");
    const Realm& realm = server->GetRealm();
    server->GetRealm().Change([&] {
        // The first dragon seen at a stage sets the measure, and all others at that stage have to
        // equal it, whichever rival leads them.
        std::map<int32_t, std::pair<int32_t, std::vector<int32_t>>> grown;  // stars and skills, by stage
        for (const Person& person : Everybody(realm)) {
            // Players are passed over, since their dragons are as grown as they have made them and
            // follow no such rule.
            if (!person.rival) continue;
            for (const NetDataCharacter& dragon :
                 DeckOf(realm, person, WorldId::Campaign).netDataTeamPreset.netDataCharacter_List) {
                EXPECT_FALSE(dragon.stats.empty()) << person.card.nick;
                const std::pair own(dragon.evolutionLevel, dragon.skillLV);
                // try_emplace leaves an entry that exists as it is and returns it, so the first
                // dragon is compared with itself and later ones with the first.
                EXPECT_EQ(grown.try_emplace(person.stage, own).first->second, own) << person.card.nick;
            }
        }
        // The map runs by rising stage, and pairs compare stars before skills. So (3, {5, 5}) may
        // stand before (4, {1, 1}), but nobody further on may be less grown. Equal neighbours are
        // allowed.
        EXPECT_TRUE(std::ranges::is_sorted(grown | std::views::values));
        return true;
    });
}

TEST_F(RivalsTest, EarnNothingForAClanBeforeTheyJoinIt) {
    // A year passes before the clan exists, so the rivals have much behind them that could wrongly
    // be counted for it.
    Order("advance 31536000\ngive 10002 1000");
    const int64_t id = Ask<ClanCreate>({.name = "Moths"})->clan.value().clanId;
    const auto& rivals = server->GetRealm().Tables().Get<SubTable_BotData>();
    // The rivals are put in directly, without asking to join. The clan must have nothing right
    // after that, and something 30 days later.
    server->GetRealm().Change([&] {
        for (const auto& rival : rivals) ChangeClan(server->GetRealm(), id).rivals.push_back(rival.uid);
        return true;
    });
    EXPECT_EQ(Clans().at(id), 0);
    Order("advance 2592000");
    const int64_t earned = Clans().at(id);
    EXPECT_GT(earned, 0);
    // clear() returns nothing, so the comma supplies the true that this change has to return.
    server->GetRealm().Change([&] { return ChangeClan(server->GetRealm(), id).rivals.clear(), true; });
    EXPECT_EQ(Clans().at(id), earned) << "what those have done who leave it stays";
}

/// All rankings, as somebody from the middle of the campaign sees them.
class BoardsTest : public OnlineTest {
protected:
    BoardsTest() {
        for (const char* content : {ContentId::Clan, ContentId::GameEvent}) OpenContent(content);
        // The clock is set to a fixed time first, so that the running events and seasons don't
        // depend on the day on which the tests run.
        Order("clock 2025-02-09T12:00:00Z\nstage 100\ngive 10002 1000");
        QuickStart();
        clan = int32_t(Ask<ClanCreate>({.name = "Moths"})->clan.value().clanId);
    }

    std::map<std::string, std::vector<int64_t>> ReadAll() {
        std::map<std::string, std::vector<int64_t>> boards;
        // The boards have entries of different types, and this needs no more of them than a score.
        // Sorting looks the name up as well, so a board without entries still gets an empty list
        // and at() finds it later.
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

// Somebody's first result should not put him near the top, neither early in a season nor late.
// Each board gets such a result and must have enough people above it at three later times.
TEST_F(BoardsTest, NobodysFirstResultPassesThoseWhoAreBetterAtAnyTimeOfASeason) {
    Order("clock 2025-02-17T07:40:00Z");
    auto last = ReadAll();
    // The scores run from high to low, so this is the median: of five, the one at index 2. The
    // board must have at least one entry.
    const auto middle = [&](const char* board) { return last[board][last[board].size() / 2]; };
    // Fixed numbers stand for a small first result. The two medians are taken at the time set
    // above and then held against the boards of later times.
    const std::pair<const char*, int64_t> firstResults[] = {
        {"campaign", 100},
        {"giant", middle("giant")},  // a fight is as good on the first day as on the last
        {"raid", middle("raid")},
        {"league", 20},
        {"hunt", 5},
        {"patrons", 5},
        {"tree", 1},
        {"derby", 2}};
    for (const char* time : {"2025-02-24T10:00:00Z", "2025-02-27T20:00:00Z", "2025-03-03T07:40:00Z"}) {
        Order(std::string("clock ") + time);
        const auto boards = ReadAll();
        for (const auto& [name, score] : firstResults) {
            const std::vector<int64_t>& board = boards.at(name);
            // A draw doesn't count as better. More than a fifth of the board must be ahead, so at
            // least 11 of 50.
            const auto better = std::ranges::count_if(board, [&](int64_t other) { return other > score; });
            EXPECT_GT(better, std::ssize(board) / 5) << name << ' ' << time;
        }
    }
}

// Asks on three days in a row, as the event may change from day to day. A score such as 37 would
// show that a rival has got points which no number of finds yields.
TEST_F(BoardsTest, RivalsHuntByThePlayersRules) {
    constexpr int32_t kDragonHunt = 10000, kPerFind = 10;
    for (int32_t day = 0; day < 3; ++day) {
        Order("advance 86400");
        const auto hunt = Ask<PacketEnum::SymbolEventInfo>();
        // The one event to which the rule of ten points per find is not applied here.
        if (hunt->eventId == kDragonHunt) continue;
        for (const auto& place : hunt->entries) EXPECT_EQ(int32_t(place.score) % kPerFind, 0) << hunt->eventId;
    }
}

/// Else clans would leap on the day of the update, but for those that a player has changed.
TEST(OldRealmTest, RaidsCountOnlyFromTheDayOnWhichRivalsBeganThem) {
    TestDevice device;
    const std::string file = device.dataFolder / "state.db";
    // The realm began 200 days ago, so its rivals already have a past when it is opened for the
    // first time here.
    const int64_t firstDay = device.clock.UtcNow().AddDays(-200).UnixMilliseconds();
    // Just a seed and a first day are kept, as nothing else is needed to open a realm. The
    // database is a temporary and is closed again before the realm opens the same file.
    Database(file).Write({{"realm", "0", fmt::format(R"({{"seed":1,"firstDay":{}}})", firstDay)}});
    Realm realm(LocalServerSettings::MadeDownloads() + "/files/tables", file);
    realm.Change([&] {
        // Changing the first clan makes it one that is kept, here with no merits. The second is
        // left alone, so both kinds go through the same checks.
        ChangeClan(realm, 1).merits = {};  // as it was kept then
        for (const int64_t id : {1, 2}) {
            const Clan clan = FindClan(realm, id).value();
            int64_t forStages = 0, merits = 0;
            // The stages of its rivals are all that the clan may have points for, ten for each
            // stage. Two rivals at stages 30 and 45 give 300 + 450 = 750. Anything from raids
            // would go beyond that.
            for (const int64_t uid : clan.rivals) forStages += 10 * FindPerson(realm, uid)->stage;
            // The merits of the members must add up to the points of the clan, even where they
            // were emptied above.
            for (const auto& [uid, points] : clan.merits) merits += points;
            EXPECT_EQ(clan.info.exp, forStages) << id;
            EXPECT_EQ(merits, clan.info.exp) << id;
        }
        return true;
    });
}

using CompanyTest = BareTest;

/// What the push server does a little later is done when the test says so.
struct Later {
    // The delay is ignored and the work just put in line. The push server keeps a pointer to this
    // object, so it must stay in place as long as work may still be posted.
    explicit Later(PushServer& push) {
        push.later = [this](std::function<void()> work, double) { works.push_back(std::move(work)); };
    }
    void Come() {
        // The line is emptied before the work is done. What a piece of work posts in turn
        // therefore waits for the next call and can't disturb this loop.
        for (const auto& work : std::exchange(works, {})) work();
    }

    std::vector<std::function<void()>> works;
};

TEST_F(CompanyTest, RivalsAnswerAtTheirOwnPaceHoweverManyAsk) {
    constexpr int64_t kAskers = 30;
    Later later(server.push);
    // Enters the channel, speaks in it and then lets the delayed answers come, so that they are
    // there before the next one speaks.
    const auto ask = [&](BarePlayer& player, int channel, std::string_view text) {
        player.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":""}})", channel));
        player.Say(fmt::format(R"({{"cmd":303,"ch":"ch{}","text":"{}"}})", channel, text));
        later.Come();
    };
    BarePlayer listener(server, 1);
    ask(listener, 1, "good morning");
    // Forgets what was heard so far, so that the count below covers the thirty askers alone.
    listener.TakeHeard();
    // A deque never moves its elements when it grows at the end, so players can be added without
    // being movable.
    std::deque<BarePlayer> players;
    for (int64_t asker = 1; asker <= kAskers; ++asker) players.emplace_back(server, 1 + asker);
    for (int round = 0; round < 5; ++round) {
        for (BarePlayer& asker : players) ask(asker, 1, "moths?");
    }
    // The askers put 150 questions, and fewer than 160 messages may be heard in all. If the
    // questions all arrive, that leaves room for nine answers at most.
    EXPECT_LT(listener.TakeHeard().size(), kAskers * 5 + 10) << "nobody can block all rivals";

    // Another channel must still get its answer right away, although the rivals have just been
    // asked so often in the first.
    ask(listener, 2, "is anybody here?");
    EXPECT_EQ(listener.TakeHeard().size(), 3) << "the channel, his question and an answer";
}

TEST_F(CompanyTest, WhoHasManyIdleAccountsAroundHimPlaysAmongRivalsAllTheSame) {
    BarePlayer player(server, 1);
    player.Change(Prepare);
    for (int one = 0; one < 60; ++one) {
        BarePlayer idler(server, 2 + one);
        // Each of the 60 accounts speaks in nine channels of its own, which makes 540 channels
        // that nobody else uses.
        for (int channel = 1; channel < 10; ++channel) {
            idler.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":"x{}"}})", channel, one));
            idler.Say(fmt::format(R"({{"cmd":303,"ch":"ch_x{}_{}","text":"moths!"}})", one, channel));
        }
    }
    // Counts those in a group of 50 who are no rivals, as their pointer is null. Just one may be
    // there, although 61 accounts exist.
    EXPECT_EQ(std::ranges::count(GroupOf(player.Kept(), 50, player.Kept().realm->Now()), nullptr, &Person::rival), 1);
    EXPECT_EQ(player.Ask("friend/helperFriend"), eStatus::Success);
    const JsonTree helpers = JsonTree::Parse(player.Answer())["recommandFriendList"];
    // Rivals are told from players by their uid here: those above 900'000 count as rivals.
    EXPECT_GE(std::ranges::count_if(helpers.Items(), [](const auto& it) { return it["uid"].AsInt64() > 900'000; }), 3);
    // A set, so that meeting the same rival again doesn't help: thirty portals must lead to at
    // least three different ones.
    std::set<int64_t> targets;
    for (int portal = 0; portal < 30; ++portal)
        player.Change([&](Account& it) { targets.insert(PickOpponent(it, "target", WorldId::Campaign).card.uid); });
    EXPECT_GE(std::ranges::count_if(targets, [](int64_t uid) { return uid > 900'000; }), 3);
    // Fewer than the 540 channels named above may be left, so idle accounts can't make the list
    // grow without end.
    EXPECT_LT(server.realm.channels.size(), 400);
}

TEST_F(CompanyTest, EachPlayerWhoBacksARunnerSharesHisPrizeButACrowdTakesLittleOfIt) {
    BarePlayer first(server, 1);
    // Asks as the first player, who bets nothing himself, how many back the one racer on whom the
    // others bet.
    const auto backers = [&] {
        EXPECT_EQ(first.Ask("event/race/horse/info"), eStatus::Success);
        return JsonTree::Parse(first.Answer())["horseInfo"]["userBettingCounts"]["10000"].AsInt();
    };
    // Read before anybody bets, so that the rivals who back this racer can be subtracted later.
    // The hour is counted in whole hours since the epoch: 7'200'000 milliseconds give 2.
    const int64_t rivals = backers(), hour = server.realm.Now().UnixMilliseconds() / 3'600'000;
    const std::string bet =
        fmt::format(R"({{"DerbyLedger":{{"bets":[{{"hour":{},"racer":10000,"coins":7}}]}}}})", hour);
    // The bet is written straight into the ledger of each new account. Its hour must be the
    // current one, and the clock is not moved during the loop.
    for (int64_t others = 1; others <= 60; ++others) {
        BarePlayer(server, 1 + others).Change([&](Account& it) { EXPECT_TRUE(FromJson(bet, it.ledgers)); });
        // Up to ten players count in full and any more add nothing: 3 backers show as 3, but 60
        // show as 10.
        EXPECT_EQ(backers() - rivals, std::min<int64_t>(others, 10));
    }
}

}  // namespace
