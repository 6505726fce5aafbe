/*
 * Exercises the life of a clan through the client's commands: founding, asking, accepting,
 * leaving, research and the lists. Tests on PeopleTest and ClansTest act as one client that
 * changes its player, with Become or JoinAs for others and LogInAgain to return to the first, so
 * it matters who is logged in at a request. Those on FoundedClansTest hold several players at once
 * and send raw paths and fields. Both read the realm directly where the answer alone doesn't prove
 * the outcome.
 */
#include "client/net/commands/ClanCommands.h"

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/formats/JsonTree.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "tests/localserver/BareTest.h"
#include "tests/localserver/ClansTest.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using eStatus::AlreadyProcessed;
using eStatus::Locked;
using eStatus::Success;
using testing::Contains;
using testing::Field;
using testing::SizeIs;
using FoundedClansTest = BareTest;

TEST_F(PeopleTest, APlayerFoundsAClanAndOthersJoinItAsItsLeaderWishes) {
    // Without enough gems the answer names the missing asset; the order below removes that
    // obstacle, so the next refusal is due to the three-letter name.
    EXPECT_EQ(Ask<ClanCreate>({.name = "Moths"})->message, AssetId::Asset_Gem);
    Order("give 10002 1000");
    EXPECT_EQ(Ask<ClanCreate>({.name = "abc"})->GetResult(), eStatus::BadRequest);
    const int64_t clan = Ask<ClanCreate>({.name = "Moths", .notice = "To the lamp!"})->clan.value().clanId;
    EXPECT_EQ(Ask<ClanCreate>({.name = "Moths 2"})->GetResult(), eStatus::ClanAlreadyJoined);
    const int64_t friendly = Become(1002);
    EXPECT_EQ(Ask<ClanSearch>({.name = "moth"})->clanList.at(0).clanId, clan);
    const auto asked = Ask<ClanJoin>({.id = clan});
    EXPECT_THAT(asked->pendingList, SizeIs(1));
    EXPECT_FALSE(asked->clan);  // of which he is no member yet
    EXPECT_EQ(Ask<ClanJoin>({.id = clan})->GetResult(), eStatus::ClanPending);
    EXPECT_EQ(Ask<ClanAccept>({.id = clan, .targetUid = friendly})->GetResult(), eStatus::NoPermission);

    // Back to the leader: the applicant has just been refused the right to accept himself.
    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, Contains(Field(&Profile::uid, friendly)));
    EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = friendly}));
    EXPECT_THAT(Ask<ClanMembers>({.id = clan})->members, SizeIs(2));
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    EXPECT_EQ(Ask<ClanJoin>({.id = clan})->GetResult(), eStatus::NotYet);
    EXPECT_EQ(Ask<ClanMainInfo>({.id = clan})->clan.value().leaderUid, friendly);
}

TEST_F(PeopleTest, ARivalsClanAnswersAfterAWhileAndLearnsOnceADay) {
    const auto clans = Ask<ClanRank>()->clanList;
    ASSERT_THAT(clans, SizeIs(12));
    EXPECT_TRUE(std::ranges::is_sorted(clans, {}, &ClanInfo::rank));
    Changes([](Account& account) { account.user.gameInfo.starRoadPoint = 100; });
    EXPECT_TRUE(Ask<ClanJoin>({.id = 1}));
    // Joining is answered with success before anything has happened: the clan id stays 0 until
    // eleven seconds have gone by and a poll has been made.
    EXPECT_EQ(MyPlayerData().profile.clanId, 0);
    Order("advance 11");
    Ask<PollingStatus>();
    EXPECT_EQ(Kept().profile.clanId, 1);

    Order("give 10021 500");
    EXPECT_EQ(Kept().profile.clanExp, 500);
    server->GetRealm().Change([&] {
        // Leadership and an empty research record are set in the realm directly, so the first step
        // of research is known to be {1, 0, 0}.
        Clan& clan = ChangeClan(server->GetRealm(), 1);
        clan.info.leaderUid = MyPlayerData().uid;
        clan.researched = {};
        return true;
    });
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = 1})->researchingSkills, (std::vector<int32_t>{1, 0, 0}));
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = 1})->GetResult(), eStatus::AlreadyProcessed);
    // What is being researched isn't applied yet; it counts after the 86,400 seconds of a day.
    EXPECT_EQ(Ask<ClanGetSkillInfo>({.id = 1})->appliedSkills, (std::vector<int32_t>{0, 0, 0}));
    Order("advance 86400");
    EXPECT_EQ(Ask<ClanGetSkillInfo>({.id = 1})->appliedSkills, (std::vector<int32_t>{1, 0, 0}));
}

TEST_F(ClansTest, OnlyOneOfTwoGetsTheLastPlace) {
    server->GetRealm().Change(leader, [this](const Account& account) {
        // The rivals fill all places but two, of which the leader has one: with 10 places, 8
        // rivals and he make 9, and a single place is left.
        const int32_t free = CardOf(account, *FindClan(*account.realm, clan)).maxCnt - 2;
        for (int64_t rival = 1; rival <= free; ++rival)
            ChangeClan(*account.realm, clan).rivals.push_back(900'000 + rival);
    });
    Become(1002);
    const auto suggested = [this] {
        const auto clans = Ask<ClanListInfo>({.autoJoin = true})->clanList;
        return std::ranges::count(clans, clan, &ClanInfo::clanId);
    };
    EXPECT_EQ(suggested(), 1);
    const size_t before = Members().size();
    JoinAs(1003);
    Become(1002);
    // A full clan drops out of the suggestions, yet a client may still ask from an older list and
    // must be refused without becoming a member.
    EXPECT_EQ(suggested(), 0);
    EXPECT_EQ(Ask<ClanJoin>({.id = clan})->GetResult(), eStatus::ClanLimitCount);
    EXPECT_EQ(Kept().profile.clanId, 0);
    EXPECT_EQ(Members().size(), before + 1);
}

TEST_F(ClansTest, AClanAlwaysHasALeaderWhoIsInIt) {
    const int64_t second = JoinAs(1002), third = JoinAs(1003);
    // He leaves while the leader hands over to him.
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    LogInAgain();
    EXPECT_EQ(Ask<ClanDelegate>({.id = clan, .targetUid = third})->GetResult(), eStatus::NotExistUser);
    // The other way round: whom he has made the leader leaves.
    EXPECT_TRUE(Ask<ClanDelegate>({.id = clan, .targetUid = second}));
    EXPECT_EQ(Ask<ClanDelegate>({.id = clan, .targetUid = second})->GetResult(), eStatus::NoPermission);
    Become(1002);
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    // The first leader gets the clan back, being the member who remained when his successor left.
    EXPECT_EQ(FindClan(server->GetRealm(), clan)->info.leaderUid, leader);
    EXPECT_THAT(Members(), testing::AllOf(Contains(leader), testing::Not(Contains(second))));
}

TEST_F(ClansTest, ARivalWhomAClanTakesAsksNoOther) {
    constexpr int64_t kOther = 1;
    Realm& realm = server->GetRealm();
    int64_t rival = 0;
    realm.Change([&] {
        for (const Person& person : Everybody(realm)) {
            // Each match overwrites the one before, so the last rival without a clan is taken.
            if (person.rival && person.card.clanId == 0) rival = person.card.uid;
        }
        // The same rival waits at both clans, replacing whoever waited there, so that accepting
        // him at one must strike him off at the other.
        for (const int64_t asked : {clan, kOther}) ChangeClan(realm, asked).applicants = {rival};
        return true;
    });
    EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = rival}));
    EXPECT_THAT(Members(), Contains(rival));
    EXPECT_THAT(FindClan(realm, kOther)->applicants, testing::IsEmpty());
}

TEST_F(ClansTest, NobodyIsSuggestedHisOwn) {
    const auto suggested = [this] {
        const auto clans = Ask<ClanListInfo>({.autoJoin = true, .reqStar = 100})->clanList;
        return std::ranges::count(clans, clan, &ClanInfo::clanId);
    };
    EXPECT_EQ(suggested(), 0);
    Become(1002);
    EXPECT_EQ(suggested(), 1);
}

/// Leader and member act on what they have seen a moment ago.
TEST_F(ClansTest, WhatHasComeTrueAlreadyIsNoFault) {
    // The command is a template parameter of the lambda, hence the explicit operator() at the
    // calls. It logs the leader in and leaves him logged in, so a step for another player needs
    // Become first.
    const auto asLeader = [this]<PacketEnum kCommand>(int64_t uid) {
        LogInAgain();
        return Ask<kCommand>({.id = clan, .targetUid = uid})->GetResult();
    };
    const int64_t member = JoinAs(1002);
    EXPECT_EQ(asLeader.operator()<ClanAccept>(member), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanDeport>(member), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanDeport>(member), eStatus::Success);
    // From here on the clan isn't open, so JoinAs(1003) below leaves an applicant instead of a
    // member.
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    Become(1002);
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    EXPECT_EQ(Kept().profile.clanId, 0);
    EXPECT_EQ(Kept().profile.clanJoinLimitTimeMs, 0) << "who was expelled need not wait";

    const int64_t applicant = JoinAs(1003);
    EXPECT_EQ(asLeader.operator()<ClanRefuse>(applicant), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanRefuse>(applicant), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanAccept>(applicant), eStatus::NotExistUser);
    // A refused applicant has to wait a day before his next request is taken.
    Order("advance 86400");
    Become(1003);
    // There is nothing left to cancel after the refusal, which still counts as success; once he
    // has been accepted, cancelling fails because he is a member.
    EXPECT_TRUE(Ask<ClanCancelJoin>({.id = clan}));
    EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
    EXPECT_EQ(asLeader.operator()<ClanAccept>(applicant), eStatus::Success);
    Become(1003);
    EXPECT_EQ(Ask<ClanCancelJoin>({.id = clan})->GetResult(), eStatus::ClanAlreadyJoined);
}

TEST_F(ClansTest, ANoticeMayHoldFacesButNoMarkup) {
    const auto write = [this](std::string notice) {
        return Ask<ClanModify>({.id = clan, .notice = std::move(notice)})->GetResult();
    };
    // A lone angle bracket is text; a pair that forms a tag is refused, and so are three line
    // breaks in a row.
    for (const char* face : {"We <3 dragons", ">_<", "Stage > 30"}) EXPECT_EQ(write(face), eStatus::Success) << face;
    for (const char* fault : {"<b>Moths!</b>", "Moths\n\n\nmoths"})
        EXPECT_EQ(write(fault), eStatus::InvalidData) << fault;
}

/// And it goes on learning with each level to which a member helps it.
TEST_F(ClansTest, APlayerResearchesInAClanThatARivalLeads) {
    constexpr int64_t kOpenToAll = 2;
    Become(1002);
    Ask<ClanLeave>({.id = MyPlayerData().profile.clanId});
    // Taken before he joins, as the measure for the research below: the first skill must rise by
    // one and the other two stay.
    const auto known = Ask<ClanGetSkillInfo>({.id = kOpenToAll})->appliedSkills;
    ASSERT_TRUE(Ask<ClanJoin>({.id = kOpenToAll}));
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = kOpenToAll})->GetResult(), eStatus::NotEnough) << "it knows all that it may";
    // The points he brings open a further level, so isDone turns false until the research has been
    // started.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { GiveClanPoints(account, 10'000); });
    EXPECT_FALSE(Ask<ClanGetSkillInfo>({.id = kOpenToAll})->isDone);
    const auto skills = Ask<ClanLevelUpSkill>({.id = kOpenToAll});
    EXPECT_EQ(skills->researchingSkills, (std::vector{known[0] + 1, known[1], known[2]}));
    EXPECT_TRUE(skills->isDone);
}

TEST_F(ClansTest, WhoHasFoundAClanOrLeavesTheGameAsksNoOther) {
    // The clan is closed so that both players below stay applicants, and the count of one proves
    // that the list wasn't empty to begin with.
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    JoinAs(1002);
    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, testing::SizeIs(1));
    Become(1002);
    EXPECT_TRUE(Ask<ClanCreate>({.name = "Moths"}));
    JoinAs(1003);
    EXPECT_TRUE(Ask<DeleteAccount>());
    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, testing::IsEmpty());
}

TEST_F(ClansTest, WhoHasAskedLastStandsFirst) {
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    std::vector<int64_t> came;
    for (const int64_t player : {1002, 1003, 1004}) {
        // Inserting at the front turns the order of coming into 1004, 1003, 1002, which both the
        // clan's and the friends' list must show.
        came.insert(came.begin(), JoinAs(player));
        EXPECT_TRUE(Ask<RequestFriend>({.targetUid = leader}));
    }
    LogInAgain();
    const auto applicants = Ask<ClanPendingMembers>({.id = clan})->members;
    const auto friends = Ask<FrendInfo>()->acceptFriendList;
    for (size_t i = 0; i < came.size(); ++i) {
        EXPECT_EQ(applicants.at(i).uid, came[i]);
        EXPECT_EQ(friends.at(i).uid, came[i]);
    }
}

TEST_F(ClansTest, WhoAsksTooManyClansIsToldHowManyHeMay) {
    Become(1002);
    // Ids 1, 3, 5, 7 and 9 are five clans where a request has to wait; ids 2 and 4 let a player in
    // at once and would end the series. The sixth request is refused, and the message carries the
    // limit.
    for (int64_t id = 1; id < 11; id += 2) EXPECT_TRUE(Ask<ClanJoin>({.id = id})) << id;
    const auto sixth = Ask<ClanJoin>({.id = 11});
    EXPECT_EQ(sixth->GetResult(), eStatus::ClanJoinRequestLimitReached);
    EXPECT_EQ(sixth->message, "5");
}

TEST_F(FoundedClansTest, AClanOfRivalsHasRoomForAllPlayersAndKeepsWhatTheyBringIt) {
    const auto clan = [&] { return *FindClan(server.realm, 4); };
    const Clan before = clan();
    std::vector<BarePlayer> members;
    for (int64_t one = 1; one <= 30; ++one) {
        // This reference holds until the vector grows again, so it is used within its own round.
        BarePlayer& member = members.emplace_back(server, one);
        member.Change(Prepare);
        EXPECT_EQ(member.Ask("clan/join", R"("id":4)"), Success) << "who comes after " << one - 1;
        // Thirty players with 10 points make the 300 expected below, which stay when the players
        // go.
        member.Change([](Account& account) { GiveClanPoints(account, 10); });
    }
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    for (BarePlayer& member : members) EXPECT_EQ(member.Ask("clan/leave", R"("id":4)"), Success);
    EXPECT_EQ(clan().info.exp, before.info.exp + 300);
    EXPECT_EQ(clan().rivals, before.rivals);
}

TEST_F(FoundedClansTest, WhoWasExpelledFromAnOpenClanComesBackOnlyIfItsLeaderAcceptsHim) {
    BarePlayer founder(server, 1), member(server, 2);
    for (BarePlayer* player : {&founder, &member}) player->Change(Prepare);
    founder.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    EXPECT_EQ(founder.Ask("clan/create", R"("name":"Moths","autoJoin":true)"), Success);
    const int64_t clan = founder.Kept().profile.clanId;
    const std::string target = fmt::format(R"("id":{},"targetUid":{})", clan, member.Uid());
    const auto joins = [&] {
        // The request succeeds whether he gets in or has to wait, so his kept clan id decides.
        EXPECT_EQ(member.Ask("clan/join", fmt::format(R"("id":{})", clan)), Success);
        return member.Kept().profile.clanId == clan;
    };
    EXPECT_TRUE(joins());
    EXPECT_EQ(founder.Ask("clan/deport", target), Success);
    EXPECT_FALSE(joins());
    EXPECT_EQ(founder.Ask("clan/accept", target), Success);
    EXPECT_EQ(member.Kept().profile.clanId, clan);
}

TEST_F(FoundedClansTest, WhereTooManyWaitForAnAnswerTheOldestMakesRoomAndWhoIsRefusedWaitsADay) {
    const auto join = [&](int64_t playerId) {
        BarePlayer player(server, playerId);
        player.Change(Prepare);
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        return player;
    };
    BarePlayer first = join(1), leader = join(2), pest = join(3);
    EXPECT_EQ(leader.Ask("clan/create", R"("name":"Moths")"), Success);
    const std::string clan = fmt::format(R"("id":{})", leader.Kept().profile.clanId);
    const auto targeting = [](const BarePlayer& player) { return fmt::format(R"("targetUid":{})", player.Uid()); };
    const auto ask = [&](BarePlayer& player) {
        // The language doesn't fix which of the two requests goes first, so neither may depend on
        // the other.
        return std::pair(player.Ask("friend/request", targeting(leader)), player.Ask("clan/join", clan));
    };
    const auto waits = [&](const BarePlayer& player) {
        const std::vector<int64_t> applicants = FindClan(server.realm, leader.Kept().profile.clanId)->applicants;
        return std::pair(StateOf(leader.Kept(), player.Uid()) == eProfileState::Accept,
                         std::ranges::count(applicants, player.Uid()) > 0);
    };
    constexpr std::pair kAsked(Success, Success), kInVain(AlreadyProcessed, Locked);
    constexpr std::pair kBoth(true, true), kNeither(false, false);
    EXPECT_EQ(ask(first), kAsked);
    std::vector<BarePlayer> others;
    for (int64_t one = 0; one < 100; ++one) {
        // Up to the last round the first player still waits: he and 99 others make 100. The
        // hundredth other is one too many and pushes him out of both lists.
        EXPECT_EQ(waits(first), kBoth) << one;
        others.push_back(join(100 + one));
        EXPECT_EQ(ask(others.back()), kAsked) << one;
    }
    EXPECT_EQ(waits(first), kNeither);
    EXPECT_EQ(waits(others.front()), kBoth);
    EXPECT_EQ(ask(first), kAsked) << "he may try again";
    EXPECT_EQ(waits(first), kBoth);

    // The reference stays valid because nobody is added to the vector after this point.
    BarePlayer& refused = others.back();
    EXPECT_EQ(leader.Ask("friend/refuse", targeting(refused)), Success);
    EXPECT_EQ(leader.Ask("clan/refuse", clan + "," + targeting(refused)), Success);
    EXPECT_EQ(ask(refused), kInVain);
    EXPECT_EQ(waits(refused), kNeither);
    // A blocked player gets the usual success for both requests, but they reach neither list.
    EXPECT_EQ(leader.Ask("user/chat_block", targeting(pest)), Success);
    EXPECT_EQ(ask(pest), kAsked);
    EXPECT_EQ(waits(pest), kNeither) << "whoever is blocked isn't told";
    device.clock.Advance(86'401);
    EXPECT_EQ(refused.Ask("user/alive"), Success);
    EXPECT_EQ(ask(refused), kAsked) << "the leader may have changed his mind";
    EXPECT_EQ(waits(refused), kBoth);
}

TEST_F(FoundedClansTest, OfManyClansTheListsShowThoseThatHeLooksFor) {
    BarePlayer founder(server, 1), friendly(server, 2), newest(server, 3), reader(server, 4);
    const auto found = [&](BarePlayer& player, std::string_view name) {
        player.Change([](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
        EXPECT_EQ(player.Ask("clan/create", fmt::format(R"("name":"{}","autoJoin":true)", name)), Success);
        // A second between the foundings gives them different times, so the newest clan is well
        // defined.
        device.clock.Advance(1);
    };
    for (BarePlayer* player : {&founder, &friendly, &newest, &reader}) player->Change(Prepare);
    found(founder, "Moths");
    server.realm.Change([&] {
        const Clan moths = *FindClan(server.realm, founder.Kept().profile.clanId);
        // A hundred copies are twice what a list holds, so a clan at the top has been put there by
        // the order and not by lack of others.
        for (int64_t id = 500'000; id < 500'100; ++id) {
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
        EXPECT_EQ(names.size(), 50) << path;
        names.resize(3);
        return names;
    };
    // His friend's clan comes first, then the newest one, and the older one after them.
    EXPECT_THAT(listed("clan/info", R"("autoJoin":true,"reqStar":100)"), testing::ElementsAre("Pals", "Owls", "Moths"));
    // The exact name has to beat the hundred longer ones that also begin with it; it belongs to a
    // clan the realm already has.
    EXPECT_EQ(listed("clan/search", R"("name":"Ember Guard")").at(0), "Ember Guard");
    EXPECT_NE(listed("clan/rankInfo", "").at(0), "Moths") << "it has no points";
}

}  // namespace
