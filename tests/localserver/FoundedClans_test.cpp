// Clans that players found, join and leave, with the rivals there.

#include <deque>
#include <functional>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/people/Friends.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum eStatus;
using FoundedClansTest = BareTest;

TEST_F(FoundedClansTest, AClanOfRivalsHasRoomForAllPlayersAndKeepsWhatTheyBringIt) {
    // Copies the clan as it is at the moment of the call, so that before stays what it was while
    // others join and leave.
    const auto clan = [&] { return *FindClan(server.realm, 4); };
    const Clan before = clan();
    std::vector<BarePlayer> members;
    for (int64_t one = 1; one <= 30; ++one) {
        BarePlayer& member = members.emplace_back(server, one);
        member.Change(Prepare);
        EXPECT_EQ(member.Ask("clan/join", R"("id":4)"), Success) << "who comes after " << one - 1;
        member.Change([](Account& account) { GiveClanPoints(account, 10); });
    }
    // Thirty members with 10 points each make 300. The same sum is expected again when all have
    // left, so their points don't go with them.
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    for (BarePlayer& member : members) EXPECT_EQ(member.Ask("clan/leave", R"("id":4)"), Success);
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    // The rivals must be the same ones in the same order: thirty players came without pushing one
    // of them out.
    EXPECT_EQ(clan().rivals, before.rivals);
}

TEST_F(FoundedClansTest, FoundersWhoLeaveTakeNoRivalAlong) {
    constexpr int64_t kFounders = 45;  // more than there are rivals without a clan
    for (int64_t one = 0; one < kFounders; ++one) {
        BarePlayer founder(server, 1 + one);
        founder.Change(Prepare);
        founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", one)), Success);
        EXPECT_EQ(founder.Ask("user/alive"), Success);
        const int64_t clan = founder.Kept().profile.clanId;
        // Each new clan finds a rival, the forty-fifth as well, although every founder before has
        // walked away from his. It is read after user/alive, and stops the test at the first clan
        // that got none.
        ASSERT_EQ(FindClan(server.realm, clan)->rivals.size(), 1) << one;
        EXPECT_EQ(founder.Ask("clan/leave", fmt::format(R"("id":{})", clan)), Success);
        // The rival is still in it, so the clan outlives its founder.
        EXPECT_TRUE(FindClan(server.realm, clan)) << "he wasn't its last member";
    }
    BarePlayer chooser(server, 1000);
    chooser.Change(Prepare);
    chooser.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    // Without autoJoin the rival doesn't move in but asks, and so has to turn up among the
    // applicants first.
    EXPECT_EQ(chooser.Ask("clan/create", R"("name":"Owls","autoJoin":false)"), Success);
    EXPECT_EQ(chooser.Ask("user/alive"), Success);
    const int64_t owls = chooser.Kept().profile.clanId;
    // Has to stop the test, since front() of an empty list is undefined.
    ASSERT_EQ(FindClan(server.realm, owls)->applicants.size(), 1);
    const int64_t rival = FindClan(server.realm, owls)->applicants.front();
    EXPECT_EQ(chooser.Ask("clan/accept", fmt::format(R"("id":{},"targetUid":{})", owls, rival)), Success);
    EXPECT_THAT(FindClan(server.realm, owls)->rivals, testing::ElementsAre(rival));
}

TEST_F(FoundedClansTest, WhoWasExpelledFromAnOpenClanComesBackOnlyIfItsLeaderAcceptsHim) {
    BarePlayer founder(server, 1), member(server, 2);
    for (BarePlayer* player : {&founder, &member}) player->Change(Prepare);
    founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(founder.Ask("clan/create", R"("name":"Moths","autoJoin":true)"), Success);
    const int64_t clan = founder.Kept().profile.clanId;
    const std::string target = fmt::format(R"("id":{},"targetUid":{})", clan, member.Uid());
    // The request succeeds whether he gets in or merely has to wait, so only the clan in his own
    // profile tells which it was.
    const auto joins = [&] {
        EXPECT_EQ(member.Ask("clan/join", fmt::format(R"("id":{})", clan)), Success);
        return member.Kept().profile.clanId == clan;
    };
    EXPECT_TRUE(joins());
    EXPECT_EQ(founder.Ask("clan/deport", target), Success);
    EXPECT_FALSE(joins());
    // His second attempt to join has left him waiting, and that is what the founder accepts here.
    // The member sends nothing more himself.
    EXPECT_EQ(founder.Ask("clan/accept", target), Success);
    EXPECT_EQ(member.Kept().profile.clanId, clan);
}

TEST_F(FoundedClansTest, WhereTooManyWaitForAnAnswerTheOldestMakesRoomAndWhoIsRefusedWaitsADay) {
    // Only makes a player who is ready and has gems. He asks for nothing yet, and the leader
    // founds his clan with the same start.
    const auto join = [&](int64_t playerId) {
        BarePlayer player(server, playerId);
        player.Change(Prepare);
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        return player;
    };
    BarePlayer first = join(1), leader = join(2), pest = join(3);
    // Leaves out autoJoin, so whoever wants to join is put on the list of applicants.
    EXPECT_EQ(leader.Ask("clan/create", R"("name":"Moths")"), Success);
    const std::string clan = fmt::format(R"("id":{})", leader.Kept().profile.clanId);
    const auto targeting = [](const BarePlayer& player) { return fmt::format(R"("targetUid":{})", player.Uid()); };
    // Asks the leader for two things at once, his friendship and a place in his clan, and returns
    // both answers in that order. The pairs below are read the same way.
    const auto ask = [&](BarePlayer& player) {
        return std::pair(player.Ask("friend/request", targeting(leader)), player.Ask("clan/join", clan));
    };
    // Looks from the leader's side, whatever the asker was told: first whether his friendship
    // waits to be accepted, then whether he is among the clan's applicants.
    const auto waits = [&](const BarePlayer& player) {
        const std::vector<int64_t> applicants = FindClan(server.realm, leader.Kept().profile.clanId)->applicants;
        return std::pair(StateOf(leader.Kept(), player.Uid()) == eProfileState::Accept,
                         std::ranges::count(applicants, player.Uid()) > 0);
    };
    constexpr std::pair kAsked(Success, Success), kInVain(AlreadyProcessed, Locked);
    constexpr std::pair kBoth(true, true), kNeither(false, false);
    EXPECT_EQ(ask(first), kAsked);
    std::vector<BarePlayer> others;
    // Both lists hold a hundred. In the last round the first player still waits beside 99 others,
    // and then the hundredth of them takes his place.
    for (int64_t one = 0; one < 100; ++one) {
        EXPECT_EQ(waits(first), kBoth) << one;
        others.push_back(join(100 + one));
        EXPECT_EQ(ask(others.back()), kAsked) << one;
    }
    EXPECT_EQ(waits(first), kNeither);
    // Only one had to go. This must be checked before the first player asks again, because that
    // takes the place of the next oldest.
    EXPECT_EQ(waits(others.front()), kBoth);
    EXPECT_EQ(ask(first), kAsked) << "he may try again";
    EXPECT_EQ(waits(first), kBoth);

    // Taken only now that the vector has stopped growing, as a reference from inside the loop
    // could have been left dangling.
    BarePlayer& refused = others.back();
    EXPECT_EQ(leader.Ask("friend/refuse", targeting(refused)), Success);
    EXPECT_EQ(leader.Ask("clan/refuse", clan + "," + targeting(refused)), Success);
    // The two refusals answer differently: the friendship as already processed, the clan as
    // locked.
    EXPECT_EQ(ask(refused), kInVain);
    EXPECT_EQ(waits(refused), kNeither);
    EXPECT_EQ(leader.Ask("user/chat_block", targeting(pest)), Success);
    EXPECT_EQ(ask(pest), kAsked);
    // He was told that both requests succeeded, yet the leader sees neither.
    EXPECT_EQ(waits(pest), kNeither) << "whoever is blocked isn't told";
    // One second more than a day.
    device.clock.Advance(86'401);
    EXPECT_EQ(refused.Ask("user/alive"), Success);
    EXPECT_EQ(ask(refused), kAsked) << "the leader may have changed his mind";
    EXPECT_EQ(waits(refused), kBoth);
}

TEST_F(FoundedClansTest, AmongThoseWhoAskPlayersStandFirstAndNoMoreRivalsComeThanFindAPlace) {
    BarePlayer leader(server, 1), sister(server, 2);
    for (BarePlayer* player : {&leader, &sister}) player->Change(Prepare);
    leader.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(leader.Ask("clan/create", R"("name":"Owls")"), Success);
    const std::string clan = fmt::format(R"("id":{})", leader.Kept().profile.clanId);
    EXPECT_EQ(sister.Ask("clan/join", clan), Success);
    // Days go by without an answer from the leader, and still the list must not grow: the sister
    // and eight rivals make nine on each of them.
    for (int day = 0; day < 5; ++day) {
        device.clock.Advance(86'400);
        EXPECT_EQ(leader.Ask("clan/getPendingMembers", clan), Success);
        const JsonTree waiting = JsonTree::Parse(leader.Answer())["members"];
        EXPECT_EQ(waiting.Items().size(), 9) << "the leader has one of ten places";
        EXPECT_EQ(waiting.Items()[0]["uid"].AsInt64(), sister.Uid());
    }
}

TEST_F(FoundedClansTest, OfManyClansTheListsShowThoseThatHeLooksFor) {
    BarePlayer founder(server, 1), friendly(server, 2), newest(server, 3), reader(server, 4);
    const auto found = [&](BarePlayer& player, std::string_view name) {
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(player.Ask("clan/create", fmt::format(R"("name":"{}","autoJoin":true)", name)), Success);
        // Sets the foundings a second apart, so that it is clear which clan is the newest.
        device.clock.Advance(1);
    };
    for (BarePlayer* player : {&founder, &friendly, &newest, &reader}) player->Change(Prepare);
    found(founder, "Moths");
    server.realm.Change([&] {
        // A copy rather than a reference, because the loop adds to the very clans among which this
        // one was found.
        const Clan moths = *FindClan(server.realm, founder.Kept().profile.clanId);
        for (int64_t id = 500'000; id < 500'100; ++id) {
            // The assignment brings along the id and name of the Moths, so both are replaced
            // afterwards.
            Clan& copy = server.realm.clans.Make(id) = moths;
            copy.info.clanId = id;
            copy.info.name = fmt::format("Ember Guards{}", id);
        }
        return true;
    });
    found(friendly, "Pals");
    found(newest, "Owls");
    EXPECT_EQ(reader.Ask("friend/request", fmt::format(R"("targetUid":{})", friendly.Uid())), Success);
    EXPECT_EQ(friendly.Ask("friend/accept", fmt::format(R"("targetUid":{})", reader.Uid())), Success);
    const auto listed = [&](std::string_view path, std::string_view fields) {
        EXPECT_EQ(reader.Ask(path, fields), Success);
        const JsonTree answer = JsonTree::Parse(reader.Answer());
        std::vector<std::string> names;
        for (const JsonTree& clan : answer["clanList"].Items()) names.push_back(clan["name"].Flattened());
        // There are over a hundred clans by now, but a list stops at fifty. Only the first three
        // matter to the callers.
        EXPECT_EQ(names.size(), 50) << path;
        names.resize(3);
        return names;
    };
    // The friend's clan comes first although the Owls are younger, then the newest, and only then
    // the Moths.
    EXPECT_THAT(listed("clan/info", R"("autoJoin":true,"reqStar":100)"), testing::ElementsAre("Pals", "Owls", "Moths"));
    // The hundred copies begin with the same words, so the exact name has to be put before names
    // that merely contain it.
    EXPECT_EQ(listed("clan/search", R"("name":"Ember Guard")").at(0), "Ember Guard");
    EXPECT_NE(listed("clan/rankInfo", "").at(0), "Moths") << "it has no points";
}

/// Players who lead clans of their own, and look in once an hour.
struct Founders {
    BareServer& server;
    TestDevice& device;
    // A deque, because Found hands out references that the tests keep while more founders are
    // added at the end. A vector would move them.
    std::deque<BarePlayer> all;

    BarePlayer& Found() {
        // Founders are numbered from 1, so other players in the same test need ids well away from
        // these; the tests below begin at 100.
        const int64_t id = std::ssize(all) + 1;
        BarePlayer& founder = all.emplace_back(server, id);
        founder.Change([](Account& account) {
            account.user.gameInfo.openContents.emplace_back(ContentId::Clan);
            account.Give({AssetItemId::GemFree, 1000});
        });
        EXPECT_EQ(founder.Ask("clan/create", fmt::format(R"("name":"Moths{}","autoJoin":true)", id)), Success);
        return founder;
    }
    // Goes hour by hour, and every founder calls in each time. A test that wants a founder to be
    // away moves the clock itself.
    void Pass(int hours) {
        for (int hour = 0; hour < hours; ++hour) {
            device.clock.Advance(3600);
            for (BarePlayer& founder : all) EXPECT_EQ(founder.Ask("user/alive"), Success);
        }
    }
    // Returns a copy, which stays as it was when the clan changes. The founder must still belong
    // to a clan that exists.
    Clan ClanOf(const BarePlayer& founder) const { return *FindClan(server.realm, founder.Kept().profile.clanId); }
    int64_t RivalsOf(const BarePlayer& founder) const { return std::ssize(ClanOf(founder).rivals); }
};

constexpr int64_t kMostRivals = 6;  // in an open clan without points

TEST_F(FoundedClansTest, AClanGrowsByTheHoursThatPass) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(1);
    EXPECT_EQ(founders.RivalsOf(founder), 2);
    // Five hours in one leap and then a single request: six hours after the founding the clan must
    // be as full as if he had looked in each hour.
    device.clock.Advance(5 * 3600);
    EXPECT_EQ(founder.Ask("user/alive"), Success);
    EXPECT_EQ(founders.RivalsOf(founder), kMostRivals) << "they come also while he is away";
}

TEST_F(FoundedClansTest, NoFounderTakesTheRivalsOfAnother) {
    Founders founders{server, device};
    const BarePlayer& first = founders.Found();
    founders.Pass(10);
    EXPECT_EQ(founders.RivalsOf(first), kMostRivals);
    // Kept as a list and not only as a number, since a rival who was taken and replaced by another
    // would leave the count unchanged.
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
        // Walks over the list of a copy, so the clan can lose its rivals while the loop runs. The
        // copy lives until the loop ends.
        for (const int64_t rival : founders.ClanOf(honest).rivals)
            TakeRival(server.realm, other.Kept().profile.clanId, rival);
        return true;
    });
    EXPECT_EQ(founders.RivalsOf(honest), 0);
    EXPECT_EQ(pointsOf(honest), before);
    // The rivals are now in the other clan, but what they did in the raid still counts where they
    // did it.
    EXPECT_EQ(pointsOf(other), 0);
}

TEST_F(FoundedClansTest, NothingThatHappensToItsMembersTakesRaidPointsFromAClan) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    BarePlayer& witness = founders.Found();
    founders.Pass(12);
    const int64_t clan = founder.Kept().profile.clanId;
    // Asked by the witness, who leads another clan, because the founder will have left by the end.
    // A clan that has dropped out of the entries counts as 0, and so fails the comparison with its
    // earlier score.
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
    for (int64_t one = 0; one < 3; ++one) {
        BarePlayer& member = members.emplace_back(server, 100 + one);
        member.Change(Prepare);
        member.Change([](Account& account) { StandAtStage(account, 30); });
        // One rival goes for each player who comes.
        ask(founder, "clan/deport", founders.ClanOf(founder).rivals.at(0));
        ask(member, "clan/join");
        for (const char* path : {"game/beginStage", "game/finishStage"}) {
            const std::string fight = R"("mode":"ClanBoss","index":1,"success":true,"score":50,"seasonId":)";
            EXPECT_EQ(member.Ask(path, fight + SeasonNow()), Success);
        }
    }
    // Looks the rival up only when an event happens, since the events before it have changed the
    // list. Where none is left, at() throws.
    const auto rival = [&](size_t index) { return founders.ClanOf(founder).rivals.at(index); };
    // They build on each other and run in this order. The founder must expel and hand over the
    // lead before he leaves, and the two players are members only from the loop above.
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
    // The three players brought 50 each, which makes 150, so anything above that came from others.
    // Without it the events that befall rivals would prove nothing.
    EXPECT_GT(before, 150);
    for (const auto& [event, happen] : events) {
        happen();
        const int64_t now = points();
        EXPECT_GE(now, before) << event;
        // Each event is measured against the one before, so a loss can't hide behind points gained
        // earlier.
        before = now;
    }
}

TEST_F(FoundedClansTest, WhoDissolvesAClanTakesNobodysShareOfItsRaid) {
    Founders founders{server, device};
    BarePlayer& founder = founders.Found();
    founders.Pass(12);
    // Taken while the clan still stands: its id and its rivals are needed after they are gone from
    // the realm.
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
    // Everyone else goes first and the founder last, so that his leaving empties the clan and
    // dissolves it.
    ask(founder, "clan/deport", honest.Uid());
    for (const int64_t rival : clan.rivals) ask(founder, "clan/deport", rival);
    ask(founder, "clan/leave");
    EXPECT_FALSE(FindClan(server.realm, clan.info.clanId));
    founders.Found();
    // A week goes by with a founding before it and another after it, so the realm is at work on
    // both sides of that time before the honest player returns.
    device.clock.Advance(7 * 86'400);
    founders.Found();
    EXPECT_EQ(honest.LogIn(), Success);
    // Exactly one: none would mean that his share went down with the clan, and two that he was
    // paid twice.
    EXPECT_EQ(std::ranges::count(honest.Kept().mails, int32_t(MailType::RaidClan), &::MailInfo::typeId), 1);
}

}  // namespace
