// The clans of players, and the rivals there.

#include "localserver/people/Followers.h"

#include <deque>
#include <functional>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/people/Clan.h"
#include "tests/localserver/BareTest.h"

namespace {

using eStatus::Success;
using FoundedClansTest = BareTest;

// With more founders than free rivals, some rival has to serve a second clan, so the loop also
// proves that those left behind in abandoned clans don't run the supply dry.
TEST_F(FoundedClansTest, FoundersWhoLeaveTakeNoRivalAlong) {
    constexpr int64_t kFounders = 45;  // more than there are rivals without a clan
    for (int64_t one = 0; one < kFounders; ++one) {
        BarePlayer founder(server, 1 + one);
        founder.Change(Prepare);
        founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", one)), Success);
        EXPECT_EQ(founder.Ask("user/alive"), Success);
        const int64_t clan = founder.Kept().profile.clanId;
        ASSERT_EQ(FindClan(server.realm, clan)->rivals.size(), 1) << one;
        EXPECT_EQ(founder.Ask("clan/leave", fmt::format(R"("id":{})", clan)), Success);
        EXPECT_TRUE(FindClan(server.realm, clan)) << "he wasn't its last member";
    }
    BarePlayer chooser(server, 1000);
    chooser.Change(Prepare);
    chooser.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(chooser.Ask("clan/create", R"("name":"Owls","autoJoin":false)"), Success);
    EXPECT_EQ(chooser.Ask("user/alive"), Success);
    const int64_t owls = chooser.Kept().profile.clanId;
    // This clan isn't open, so the rival asks instead of joining, and becomes a member when the
    // leader accepts him.
    ASSERT_EQ(FindClan(server.realm, owls)->applicants.size(), 1);
    const int64_t rival = FindClan(server.realm, owls)->applicants.front();
    EXPECT_EQ(chooser.Ask("clan/accept", fmt::format(R"("id":{},"targetUid":{})", owls, rival)), Success);
    EXPECT_THAT(FindClan(server.realm, owls)->rivals, testing::ElementsAre(rival));
}

TEST_F(FoundedClansTest, AmongThoseWhoAskPlayersStandFirstAndNoMoreRivalsComeThanFindAPlace) {
    BarePlayer leader(server, 1), sister(server, 2);
    for (BarePlayer* player : {&leader, &sister}) player->Change(Prepare);
    leader.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(leader.Ask("clan/create", R"("name":"Owls")"), Success);
    const std::string clan = fmt::format(R"("id":{})", leader.Kept().profile.clanId);
    EXPECT_EQ(sister.Ask("clan/join", clan), Success);
    for (int day = 0; day < 5; ++day) {
        device.clock.Advance(86'400);
        EXPECT_EQ(leader.Ask("clan/getPendingMembers", clan), Success);
        const JsonTree waiting = JsonTree::Parse(leader.Answer())["members"];
        // Ten places less the leader's give 9: the sister and eight rivals. The number must be the
        // same after one day as after five.
        EXPECT_EQ(waiting.Items().size(), 9) << "the leader has one of ten places";
        EXPECT_EQ(waiting.Items()[0]["uid"].AsInt64(), sister.Uid());
    }
}

/// Players who lead clans of their own, and look in once an hour.
struct Founders {
    BareServer& server;
    TestDevice& device;
    // A deque doesn't move its elements when one is added at the end, so the references that Found
    // hands out stay valid. A vector would break them.
    std::deque<BarePlayer> all;

    BarePlayer& Found() {
        // Ids run 1, 2, 3 and so on; other players in the tests that use Founders start at 100 to
        // keep clear of them.
        const int64_t id = std::ssize(all) + 1;
        BarePlayer& founder = all.emplace_back(server, id);
        founder.Change([](Account& account) {
            account.user.gameInfo.openContents.emplace_back(ContentId::Clan);
            account.Give({AssetItemId::GemFree, 1000});
        });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", id)), Success);
        return founder;
    }
    void Pass(int hours) {
        // Time goes in steps of an hour with a request from each founder in between; a test that
        // wants absence advances the clock itself.
        for (int hour = 0; hour < hours; ++hour) {
            device.clock.Advance(3600);
            for (BarePlayer& founder : all) EXPECT_EQ(founder.Ask("user/alive"), Success);
        }
    }
    // A copy, which doesn't change with the realm. The founder must be in a clan that exists,
    // since the pointer found is dereferenced at once.
    Clan ClanOf(const BarePlayer& founder) const { return *FindClan(server.realm, founder.Kept().profile.clanId); }
    int64_t RivalsOf(const BarePlayer& founder) const { return std::ssize(ClanOf(founder).rivals); }
};

constexpr int64_t kMostRivals = 6;  // in an open clan without points

TEST_F(FoundedClansTest, AClanGrowsByTheHoursThatPass) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(1);
    EXPECT_EQ(founders.RivalsOf(founder), 2);
    // Five hours in one leap: the clan goes from 2 rivals to its limit of 6 with the one request
    // that follows.
    device.clock.Advance(5 * 3600);
    EXPECT_EQ(founder.Ask("user/alive"), Success);
    EXPECT_EQ(founders.RivalsOf(founder), kMostRivals) << "they come also while he is away";
}

TEST_F(FoundedClansTest, NoFounderTakesTheRivalsOfAnother) {
    Founders founders{server, device};
    const BarePlayer& first = founders.Found();
    founders.Pass(10);
    EXPECT_EQ(founders.RivalsOf(first), kMostRivals);
    const std::vector<int64_t> rivals = founders.ClanOf(first).rivals;
    for (int later = 0; later < 12; ++later) founders.Found();  // more than there are free rivals for
    founders.Pass(10);
    EXPECT_EQ(founders.ClanOf(first).rivals, rivals);
}

TEST_F(FoundedClansTest, ARivalWhoLeavesAClanTakesNoneOfItsRaidAlong) {
    Founders founders{server, device};
    BarePlayer& honest = founders.Found();
    founders.Pass(30);
    const auto pointsOf = [](BarePlayer& founder) {
        EXPECT_EQ(founder.Ask("clan/bossRaidInfo"), Success);
        return JsonTree::Parse(founder.Answer())["clanRaidInfo"]["clanScore"].AsInt64();
    };
    const int64_t before = pointsOf(honest);
    EXPECT_GT(before, 0);
    BarePlayer& other = founders.Found();
    server.realm.Change([&] {
        // The loop runs over the copy that ClanOf returns, which lives until the loop ends, so
        // TakeRival may empty the real list meanwhile.
        for (const int64_t rival : founders.ClanOf(honest).rivals)
            TakeRival(server.realm, other.Kept().profile.clanId, rival);
        return true;
    });
    EXPECT_EQ(founders.RivalsOf(honest), 0);
    // The points stay with the clan in which they were won, though all its rivals have gone; the
    // clan that took them gains none.
    EXPECT_EQ(pointsOf(honest), before);
    EXPECT_EQ(pointsOf(other), 0);
}

TEST_F(FoundedClansTest, NothingThatHappensToItsMembersTakesRaidPointsFromAClan) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    BarePlayer& witness = founders.Found();
    founders.Pass(12);
    const int64_t clan = founder.Kept().profile.clanId;
    // Asked through the founder of another clan, so the score can still be read after this clan's
    // founder has left. A clan missing from the entries counts as 0.
    const auto points = [&] {
        EXPECT_EQ(witness.Ask("clan/bossRaidInfo"), Success);
        const JsonTree raid = JsonTree::Parse(witness.Answer())["clanRaidInfo"];
        for (const JsonTree& entry : raid["clanEntries"].Items()) {
            if (entry["clanId"].AsInt64() == clan) return entry["score"].AsInt64();
        }
        return int64_t{0};
    };
    const auto ask = [&](BarePlayer& player, std::string_view path, int64_t target = 0) {
        EXPECT_EQ(player.Ask(path, fmt::format(R"("id":{},"targetUid":{})", clan, target)), Success) << path;
    };
    std::deque<BarePlayer> members;
    // Each of the three fights with a score of 50, and a rival is expelled before each joins.
    for (int64_t one = 0; one < 3; ++one) {
        BarePlayer& member = members.emplace_back(server, 100 + one);
        member.Change(Prepare);
        member.Change([](Account& account) { StandAtStage(account, 30); });
        ask(founder, "clan/deport", founders.ClanOf(founder).rivals.at(0));
        ask(member, "clan/join");
        for (const char* path : {"game/beginStage", "game/finishStage"}) {
            const std::string fight = R"("mode":"ClanBoss","index":1,"success":true,"score":50,"seasonId":)";
            EXPECT_EQ(member.Ask(path, fight + SeasonNow()), Success);
        }
    }
    // Looked up when it is called, so after an event index 0 is whoever stands first by then.
    const auto rival = [&](size_t index) { return founders.ClanOf(founder).rivals.at(index); };
    // The order matters: the players who go are picked by index from those who joined, the rival
    // who is to lead must still be there, and the founder leaves last, because rival() looks up
    // the clan through him.
    const std::pair<std::string, std::function<void()>> events[] = {
        {"a rival is expelled", [&] { ask(founder, "clan/deport", rival(0)); }},
        {"another clan takes one",
         [&] {
             server.realm.Change(
                 [&] { return TakeRival(server.realm, witness.Kept().profile.clanId, rival(0)), true; });
         }},
        {"a player leaves", [&] { ask(members[0], "clan/leave"); }},
        {"a player is expelled", [&] { ask(founder, "clan/deport", members[1].Uid()); }},
        {"a rival leads it", [&] { ask(founder, "clan/delegate", rival(0)); }},
        {"its founder leaves", [&] { ask(founder, "clan/leave"); }},
    };
    int64_t before = points();
    // Three fights of 50 make 150, so anything above it must have come from the rivals.
    EXPECT_GT(before, 150);
    for (const auto& [event, happen] : events) {
        happen();
        const int64_t now = points();
        // The score may rise but not fall, and the measure moves along with it, so a loss in any
        // single event shows under its name.
        EXPECT_GE(now, before) << event;
        before = now;
    }
}

TEST_F(FoundedClansTest, WhoDissolvesAClanTakesNobodysShareOfItsRaid) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(12);
    // Copied before the player joins: the id is needed after the clan has gone, and the list of
    // rivals for expelling them.
    const Clan clan = founders.ClanOf(founder);
    const auto ask = [&](BarePlayer& player, std::string_view path, int64_t target = 0) {
        EXPECT_EQ(player.Ask(path, fmt::format(R"("id":{},"targetUid":{})", clan.info.clanId, target)), Success);
    };
    BarePlayer honest(server, 100);
    honest.Change(Prepare);
    honest.Change([](Account& account) { StandAtStage(account, 30); });
    ask(honest, "clan/join");
    for (const char* path : {"game/beginStage", "game/finishStage"}) {
        const std::string fight = R"("mode":"ClanBoss","index":1,"success":true,"score":50,"seasonId":)";
        EXPECT_EQ(honest.Ask(path, fight + SeasonNow()), Success);
    }
    ask(founder, "clan/deport", honest.Uid());
    for (const int64_t rival : clan.rivals) ask(founder, "clan/deport", rival);
    // The founder is the last member by now, so his leaving dissolves the clan.
    ask(founder, "clan/leave");
    EXPECT_FALSE(FindClan(server.realm, clan.info.clanId));
    founders.Found();
    device.clock.Advance(7 * 86'400);
    founders.Found();
    EXPECT_EQ(honest.LogIn(), Success);
    // He was expelled and the clan is gone, yet the share he won reaches him a week later, and
    // just once.
    EXPECT_EQ(std::ranges::count(honest.Kept().mails, int32_t(MailType::RaidClan), &::MailInfo::typeId), 1);
}

}  // namespace
