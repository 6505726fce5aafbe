// What the members of one clan do to it, each with his own client.

#include <set>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;
using testing::Contains;

/// The first player leads a clan that is open to all.
class ClansTest : public OnlineTest {
protected:
    // The clock comes first, so that days and raid seasons fall alike in each run. The clan can be
    // founded only after the login, and its id is taken from the answer.
    ClansTest() : OnlineTest(NewPlayer::Rich) {
        Order("clock 2025-02-05T12:00:00Z");
        server->GetRealm().ChangeAll(
            [](Account& account) { account.user.gameInfo.openContents.push_back(ContentId::Clan); });
        QuickStart();
        leader = MyPlayerData().uid;
        clan = Ask<ClanCreate>({.name = "Toastwings", .autoJoin = true})->clan->clanId;
    }

    // Whatever is asked next comes from this player, until another login. The tests return to the
    // leader with LogInAgain.
    int64_t Become(int64_t playerId) { return Ask<Login>(LoginOf(playerId))->user->uid; }
    // Where the clan is not open, the same request succeeds too, but leaves him among the
    // applicants.
    int64_t JoinAs(int64_t playerId) {
        const int64_t uid = Become(playerId);
        EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
        return uid;
    }
    std::vector<int64_t> Members() const {
        std::vector<int64_t> uids;
        server->GetRealm().Change([&] {
            for (const Person& member : MembersOf(server->GetRealm(), *FindClan(server->GetRealm(), clan)))
                uids.push_back(member.card.uid);
            // The work has only read, so it returns false.
            return false;
        });
        return uids;
    }

    int64_t leader = 0, clan = 0;
};

TEST_F(ClansTest, OnlyOneOfTwoGetsTheLastPlace) {
    server->GetRealm().Change(leader, [this](const Account& account) {
        // Leaves one place free: if 30 were allowed, 28 rivals would be added, and with the leader
        // that makes 29.
        const int32_t free = CardOf(account, *FindClan(*account.realm, clan)).maxCnt - 2;
        for (int64_t rival = 1; rival <= free; ++rival)
            ChangeClan(*account.realm, clan).rivals.push_back(900'000 + rival);
    });
    Become(1002);
    const auto suggested = [this] {
        const auto clans = Ask<ClanListInfo>({.autoJoin = true})->clanList;
        // Counts instead of searching, so a clan that was listed twice would be noticed as well.
        return std::ranges::count(clans, clan, &ClanInfo::clanId);
    };
    EXPECT_EQ(suggested(), 1);
    const size_t before = Members().size();
    JoinAs(1003);
    // He has seen the clan while it had a place, and asks only after the other has taken it.
    Become(1002);
    EXPECT_EQ(suggested(), 0);
    EXPECT_EQ(Ask<ClanJoin>({.id = clan})->GetResult(), eStatus::ClanLimitCount);
    EXPECT_EQ(Kept().profile.clanId, 0);
    // One more than before is the player 1003; the refused one has left no trace in the clan or in
    // his profile.
    EXPECT_EQ(Members().size(), before + 1);
}

TEST_F(ClansTest, AClanAlwaysHasALeaderWhoIsInIt) {
    const int64_t second = JoinAs(1002), third = JoinAs(1003);
    // He leaves while the leader hands over to him.
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    LogInAgain();
    // The leader still names the one who has just left. The request is refused, so the leadership
    // stays with him, and the next one can succeed.
    EXPECT_EQ(Ask<ClanDelegate>({.id = clan, .targetUid = third})->GetResult(), eStatus::NotExistUser);
    // The other way round: whom he has made the leader leaves.
    EXPECT_TRUE(Ask<ClanDelegate>({.id = clan, .targetUid = second}));
    // The same request again fails, since he gave his right away with the first.
    EXPECT_EQ(Ask<ClanDelegate>({.id = clan, .targetUid = second})->GetResult(), eStatus::NoPermission);
    Become(1002);
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    // The leadership falls back to the first player, who has stayed in the clan as a plain member.
    EXPECT_EQ(FindClan(server->GetRealm(), clan)->info.leaderUid, leader);
    EXPECT_THAT(Members(), testing::AllOf(Contains(leader), testing::Not(Contains(second))));
}

TEST_F(ClansTest, ARivalWhomAClanTakesAsksNoOther) {
    constexpr int64_t kOther = 1;
    Realm& realm = server->GetRealm();
    int64_t rival = 0;
    realm.Change([&] {
        // Takes the last rival who belongs to no clan, as one with a clan would be no fair
        // applicant.
        for (const Person& person : Everybody(realm)) {
            if (person.rival && person.card.clanId == 0) rival = person.card.uid;
        }
        // He stands in both lists at once; when one clan accepts him, his name has to vanish from
        // the other's.
        for (const int64_t asked : {clan, kOther}) ChangeClan(realm, asked).applicants = {rival};
        return true;
    });
    EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = rival}));
    EXPECT_THAT(Members(), Contains(rival));
    EXPECT_THAT(FindClan(realm, kOther)->applicants, testing::IsEmpty());
}

/// So its leader sees who is worth keeping.
TEST_F(ClansTest, WhatItsMembersHaveBroughtMakesUpItsPoints) {
    constexpr int64_t kOfRivals = 1;
    // What each member has brought, by uid, as the clan's list of members tells it.
    const auto merits = [this](int64_t id) {
        std::map<int64_t, int64_t> merits;
        const std::vector<Profile> members = Ask<ClanMembers>({.id = id})->members;
        for (const Profile& member : members) merits[member.uid] = member.clanExp;
        return merits;
    };
    const auto sumOf = [](const auto& merits) {
        int64_t sum = 0;
        for (const auto& [uid, points] : merits) sum += points;
        return sum;
    };
    const auto pointsOf = [this](int64_t id) { return Ask<ClanMainInfo>({.id = id})->clan->exp; };
    // Makes room, puts the rival on the list of applicants and accepts him. The leader has to be
    // logged in, since it is he who accepts.
    const auto take = [this](int64_t rival) {
        server->GetRealm().Change([&] {
            Clan& own = ChangeClan(server->GetRealm(), clan);
            own.rivals.clear();  // others came while he was away, and have taken all places
            own.applicants = {rival};
            return true;
        });
        EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = rival}));
    };
    // That is 100 days of 86'400 seconds, in which the rivals' clans gather points.
    Order("advance 8640000");
    LogInAgain();
    int64_t rival = 0;
    server->GetRealm().Change([&] {
        for (const Person& person : Rivals(server->GetRealm())) {
            if (person.card.clanId == 0) rival = person.card.uid;
        }
        return false;
    });
    EXPECT_EQ(sumOf(merits(kOfRivals)), pointsOf(kOfRivals));
    take(rival);
    // A new member starts with nothing, or the sum would exceed the points that the clan has.
    EXPECT_EQ(merits(clan).at(rival), 0);
    server->GetRealm().Change(leader, [](Account& account) { GiveClanPoints(account, 70); });
    // The comma sets the notice and then returns true. From here on the sum is checked for a clan
    // of rivals that has been changed, too.
    server->GetRealm().Change([&] { return ChangeClan(server->GetRealm(), kOfRivals).info.notice = "Moths!", true; });
    Order("advance 604800");
    LogInAgain();
    EXPECT_GT(merits(clan).at(rival), 0);
    // Compares both clans after a week: the own one with a player's 70 points and a rival's work
    // in it, and the one of rivals.
    for (const int64_t id : {clan, kOfRivals}) EXPECT_EQ(sumOf(merits(id)), pointsOf(id)) << id;

    EXPECT_TRUE(Ask<ClanDeport>({.id = clan, .targetUid = rival}));
    take(rival);
    // Who was expelled and comes back starts from nothing again; his earlier merits do not return
    // with him.
    EXPECT_EQ(merits(clan).at(rival), 0);
}

/// Rivals never hand it back.
TEST_F(ClansTest, APlayerInheritsAClanHoweverMuchItsRivalsHaveDone) {
    const int64_t second = JoinAs(1002);
    Realm& realm = server->GetRealm();
    realm.Change([&] {
        const int64_t rival = Rivals(realm).front().card.uid;
        ChangeClan(realm, clan).rivals = {rival};
        // The rival has far more merits than the second player, who has brought nothing, so an
        // heir chosen by merits alone would be the rival.
        ChangeClan(realm, clan).merits[rival] = 1'000;
        return true;
    });
    LogInAgain();
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    EXPECT_EQ(FindClan(realm, clan)->info.leaderUid, second);
}

TEST_F(ClansTest, NobodyIsSuggestedHisOwn) {
    // Both players ask with the same filter, so only who is asking can make the difference.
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
    // The command is a template argument, which a lambda takes only through operator(). The leader
    // is logged in anew for each call, because a member may have been the last to use the client.
    const auto asLeader = [this]<PacketEnum kCommand>(int64_t uid) {
        LogInAgain();
        return Ask<kCommand>({.id = clan, .targetUid = uid})->GetResult();
    };
    const int64_t member = JoinAs(1002);
    // He is in the clan already, as it is open, and accepting him is still a success.
    EXPECT_EQ(asLeader.operator()<ClanAccept>(member), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanDeport>(member), eStatus::Success);
    // The second expulsion finds nobody, and is a success all the same.
    EXPECT_EQ(asLeader.operator()<ClanDeport>(member), eStatus::Success);
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    Become(1002);
    // The expelled member leaves a clan that he is no longer in.
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    EXPECT_EQ(Kept().profile.clanId, 0);
    EXPECT_EQ(Kept().profile.clanJoinLimitTimeMs, 0) << "who was expelled need not wait";

    // The clan was closed above, so this leaves an application and no membership.
    const int64_t applicant = JoinAs(1003);
    EXPECT_EQ(asLeader.operator()<ClanRefuse>(applicant), eStatus::Success);
    EXPECT_EQ(asLeader.operator()<ClanRefuse>(applicant), eStatus::Success);
    // Unlike a second refusal, accepting is a fault here: the application is gone, and nobody can
    // be taken in without one.
    EXPECT_EQ(asLeader.operator()<ClanAccept>(applicant), eStatus::NotExistUser);
    Order("advance 86400");
    Become(1003);
    // Nothing is left to take back after the refusal, yet it succeeds, and the new request after
    // it does as well.
    EXPECT_TRUE(Ask<ClanCancelJoin>({.id = clan}));
    EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
    EXPECT_EQ(asLeader.operator()<ClanAccept>(applicant), eStatus::Success);
    Become(1003);
    // Taking back comes too late once the leader has accepted, and the player has to learn that he
    // is a member now.
    EXPECT_EQ(Ask<ClanCancelJoin>({.id = clan})->GetResult(), eStatus::ClanAlreadyJoined);
}

TEST_F(ClansTest, ALetterWithClanPointsWaitsForWhoHasNoClan) {
    Become(1002);
    // Two letters: 50 of item 10021, which are the clan points, and 5 of item 10002, which need no
    // clan.
    Order("mail 10021 50\nmail 10002 5");
    // The letter without clan points is taken, and the other one is left.
    EXPECT_THAT(Ask<MailReceive>({.isAll = true})->mailList, testing::SizeIs(1));
    // Now only the letter that he cannot use is left, so the request fails, and the mark on the
    // mailbox must not call him to it.
    EXPECT_EQ(Ask<MailReceive>({.isAll = true})->GetResult(), eStatus::CannotUse);
    EXPECT_FALSE(MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("Mail"));
    const int64_t before = FindClan(server->GetRealm(), clan)->info.exp;
    EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
    EXPECT_THAT(Ask<MailReceive>({.isAll = true})->mailList, testing::IsEmpty());
    // The letter was kept whole while he had no clan, and brings its 50 points to the one that he
    // joined.
    EXPECT_EQ(FindClan(server->GetRealm(), clan)->info.exp, before + 50);
}

/// Also once a player has changed such a clan, but not if he has written to it himself.
TEST_F(ClansTest, RivalsGreetEverybodyInHisOwnLanguage) {
    constexpr int64_t kUntouched = 4, kJoined = 2, kRewritten = 6;
    server->GetRealm().Change([&] {
        // Merely asking for the clan to be changed is enough for this case; its notice stays as it
        // was.
        ChangeClan(server->GetRealm(), kJoined);
        ChangeClan(server->GetRealm(), kRewritten).info.notice = "Moths!";
        return true;
    });
    const auto notices = [&](const char* language) {
        ReqLogin login = LoginOf(1002);
        login.glang = language;
        Ask<Login>(login);
        std::map<int64_t, std::string> told;
        const std::vector<ClanInfo> clans = Ask<ClanRank>()->clanList;
        for (const ClanInfo& one : clans) told[one.clanId] = one.notice;
        // A clan that is not in the ranking would give an empty notice here and so fail the
        // comparison.
        return std::vector{told[kUntouched], told[kJoined], told[kRewritten]};
    };
    // There is no French notice, so English is expected for it. The notice that was written by
    // hand is the same in each language.
    const std::pair<const char*, std::vector<std::string>> kTold[] = {
        {"en", {"Bring an egg. Leave with two.", "Up with the sun, and home for pancakes.", "Moths!"}},
        {"ko", {"알 하나를 가져오면 둘을 가져가요.", "해 뜨면 날고, 팬케이크 먹으러 돌아와요.", "Moths!"}},
        {"fr", {"Bring an egg. Leave with two.", "Up with the sun, and home for pancakes.", "Moths!"}}};
    for (const auto& [language, told] : kTold) EXPECT_EQ(notices(language), told) << language;
}

TEST_F(ClansTest, ANoticeMayHoldFacesButNoMarkup) {
    const auto write = [this](std::string notice) {
        return Ask<ClanModify>({.id = clan, .notice = std::move(notice)})->GetResult();
    };
    // An angle bracket by itself is no markup and must pass.
    for (const char* face : {"We <3 dragons", ">_<", "Stage > 30"}) EXPECT_EQ(write(face), eStatus::Success) << face;
    // A tag is refused, and so are three line breaks in a row.
    for (const char* fault : {"<b>Moths!</b>", "Moths\n\n\nmoths"})
        EXPECT_EQ(write(fault), eStatus::InvalidData) << fault;
}

/// And it goes on learning with each level to which a member helps it.
TEST_F(ClansTest, APlayerResearchesInAClanThatARivalLeads) {
    constexpr int64_t kOpenToAll = 2;
    Become(1002);
    // The answer is not checked, since he may belong to no clan.
    Ask<ClanLeave>({.id = MyPlayerData().profile.clanId});
    // Read before he joins, as the measure for the level that he adds below.
    const auto known = Ask<ClanGetSkillInfo>({.id = kOpenToAll})->appliedSkills;
    ASSERT_TRUE(Ask<ClanJoin>({.id = kOpenToAll}));
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = kOpenToAll})->GetResult(), eStatus::NotEnough) << "it knows all that it may";
    // Points make room for a further level, so isDone turns false.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { GiveClanPoints(account, 10'000); });
    EXPECT_FALSE(Ask<ClanGetSkillInfo>({.id = kOpenToAll})->isDone);
    const auto skills = Ask<ClanLevelUpSkill>({.id = kOpenToAll});
    // Just the first skill rises, by one: {3, 2, 0} would become {4, 2, 0}. That uses up what the
    // points allowed, and isDone is true again.
    EXPECT_EQ(skills->researchingSkills, (std::vector{known[0] + 1, known[1], known[2]}));
    EXPECT_TRUE(skills->isDone);
}

TEST_F(ClansTest, WhoHasFoundAClanOrLeavesTheGameAsksNoOther) {
    // A closed clan turns the joins below into applications, which is what the test is about.
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    JoinAs(1002);
    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, testing::SizeIs(1));
    Become(1002);
    // Founding a clan of his own has to withdraw his application to this one.
    EXPECT_TRUE(Ask<ClanCreate>({.name = "Moths"}));
    JoinAs(1003);
    // Deleting the account has to do the same for the second applicant.
    EXPECT_TRUE(Ask<DeleteAccount>());
    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, testing::IsEmpty());
}

TEST_F(ClansTest, WhoHasAskedLastStandsFirst) {
    EXPECT_TRUE(Ask<ClanModify>({.id = clan, .autoJoin = false}));
    std::vector<int64_t> came;
    for (const int64_t player : {1002, 1003, 1004}) {
        // Puts each newcomer in front, so the uids end in the order 1004, 1003, 1002, which both
        // lists must show.
        came.insert(came.begin(), JoinAs(player));
        EXPECT_TRUE(Ask<RequestFriend>({.targetUid = leader}));
    }
    LogInAgain();
    const auto applicants = Ask<ClanPendingMembers>({.id = clan})->members;
    const auto friends = Ask<FrendInfo>()->acceptFriendList;
    for (size_t i = 0; i < came.size(); ++i) {
        // A list that is too short makes at() throw, which fails the test instead of reading
        // beyond the end.
        EXPECT_EQ(applicants.at(i).uid, came[i]);
        EXPECT_EQ(friends.at(i).uid, came[i]);
    }
}

TEST_F(ClansTest, WhoAsksTooManyClansIsToldHowManyHeMay) {
    Become(1002);
    // The clans 1, 3, 5, 7 and 9. All five requests have to stand side by side, so none of these
    // clans may take him in at once.
    for (int64_t id = 1; id < 11; id += 2) EXPECT_TRUE(Ask<ClanJoin>({.id = id})) << id;
    const auto sixth = Ask<ClanJoin>({.id = 11});
    EXPECT_EQ(sixth->GetResult(), eStatus::ClanJoinRequestLimitReached);
    // The limit travels in the message, as text.
    EXPECT_EQ(sixth->message, "5");
}

TEST_F(ClansTest, WhatAClanHasLearnedRaisesGiftsAndPlunder) {
    // Decides the next spin beforehand, so that it leads to an attack, and returns the gold that
    // the attack brings. It is called before and after the research, so that only the skills
    // differ.
    const auto raid = [this] {
        Order("next slot 10030");
        Ask<RunSlot>({.ticketIdx = 1});
        const NetDataPVPDeck target = Ask<FindAttackTarget>()->targetUser.value();
        return Ask<UserAttack>({.targetUid = target.userBasic->uid,
                                .evoSetId = {target.netDataTeamPreset.netDataCharacter_List.at(0).characterId}})
            ->goldReward;
    };
    const int64_t before = raid();
    server->GetRealm().Change([this] {
        ChangeClan(server->GetRealm(), clan).researched = {3, 2, 0};
        return true;
    });
    // A tenth more, in whole numbers: 1'000 would become 1'100.
    EXPECT_EQ(raid(), before * 11 / 10);
    EXPECT_THAT(Ask<Attendance>({.attendanceKey = 2, .order = 1})->rewards, Contains(ItemInfo{10002, 5}));
    const auto shieldRoom = [] {
        return MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(AssetId::Asset_Shield)->MaxCount();
    };
    EXPECT_EQ(shieldRoom(), 4);
    const int32_t outfit = Kept().user.gameInfo.equipTamer;
    // The buff has to come with the outfit's new level as well as with the next login, or the
    // client would go on with an old value.
    EXPECT_EQ(Ask<TamerLevelUp>({.tamerId = outfit, .updateCount = 1})->ingameBuff->buffs.ValueOr("MergeLuckyRate"), 1);
    EXPECT_EQ(Ask<Login>(LoginOf())->ingameBuff->buffs.ValueOr("MergeLuckyRate"), 1);
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    LogInAgain();
    // The fourth place for a shield came from the clan, so it is gone at the login after he has
    // left.
    EXPECT_EQ(shieldRoom(), 3);
}

TEST_F(ClansTest, WhoseClanHasLearnedItSometimesFindsAllGoldOfARaidInOneBox) {
    server->GetRealm().Change([this] {
        // Only the third skill is learned, so the other two cannot have a part in the result.
        ChangeClan(server->GetRealm(), clan).researched = {0, 0, 10};
        return true;
    });
    // A set keeps each number of boxes once, however often it occurs in the 45 raids.
    std::set<size_t> boxes;
    for (int raid = 0; raid < 45; ++raid) {
        Order("next slot 10031");
        Ask<RunSlot>();
        const int64_t target = Ask<FindRaidTarget>()->targetUserInfo->uid;
        const auto found = Ask<RaidResult>({.targetUid = target});
        int64_t gold = 0;
        for (const RaidBoxInfo& box : found->rewardItems) gold += box.item->cnt;
        // The boxes divide the gold but never change its sum, be it one box or four.
        EXPECT_EQ(gold, found->basicGold);
        boxes.insert(found->rewardItems.size());
    }
    // Both numbers must have occurred, and no other.
    EXPECT_THAT(boxes, testing::ElementsAre(1, 4));
}

// The helpers return the status instead of expecting success, so the tests can check refusals with
// them too. A fight is a Begin followed by a Finish, both with the season that Info names.
class ClanRaidTest : public ClansTest {
protected:
    eStatus Save(int32_t team, std::vector<DeckSetting> dragons) {
        return Ask<SaveDeck>({.deckInfo = DeckInfo{WorldId::ClanBoss, team, "Raiders", std::move(dragons)}})
            ->GetResult();
    }
    // Throws if the answer holds no raid, which ends the test at once.
    ClanRaidInfoDto Info() { return Ask<ClanBossRaidInfo>({.clanId = int32_t(clan)})->clanRaidInfo.value(); }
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
        // Each fight is reported as won; the tests vary only its season and its points.
        request.success = true;
        request.seasonId = season;
        request.score = points;
        return Ask<FinishStage>(std::move(request))->GetResult();
    }
    // Counts the letters in the kept account, opened by no request, so it shows what the server
    // has sent him.
    int64_t Prizes(MailType type) const { return std::ranges::count(Kept().mails, int32_t(type), &MailInfo::typeId); }
};

TEST_F(ClanRaidTest, TheBestFightCountsForHimAndAllForTheClanUntilTheSeasonPaysOnce) {
    const int32_t season = Info().seasonId;
    // A result without a beginning is refused.
    EXPECT_EQ(Finish(season, 9), eStatus::InvalidState);
    EXPECT_EQ(Save(1, {}), eStatus::Success);
    // An empty team can be saved, but nobody can fight with it.
    EXPECT_EQ(Begin(season), eStatus::NotEnoughTeamPreset);
    EXPECT_EQ(Save(1, {{.id = "uncommon_001"}}), eStatus::Success);
    // The sum is 360 and the best 180. The best stands in the middle, so taking the first or the
    // last result for it would be noticed.
    for (const int64_t points : {100, 180, 80}) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        EXPECT_EQ(Begin(season), eStatus::Success);  // the first one has had no result, and is not counted
        EXPECT_EQ(Finish(season, points), eStatus::Success);
    }
    // Three fights have been counted, and that is the limit for the day.
    EXPECT_EQ(Begin(season), eStatus::ExceedLimit);

    JoinAs(1002);
    const ClanRaidInfoDto seen = Info();
    EXPECT_EQ(seen.myBestScore, 0);
    // The clan gets the sum of his fights, not the best one; the ranking of players below shows
    // his 180.
    EXPECT_GE(seen.clanScore, 360);
    EXPECT_THAT(seen.userEntries, Contains(testing::FieldsAre(leader, testing::Gt(0), 180)));
    EXPECT_EQ(std::ranges::count(seen.userProfiles, 0, &ProfileDto::clanId), 0) << "only members of clans raid";

    LogInAgain();
    EXPECT_EQ(std::tuple(Info().myScore, Info().myBestScore), std::tuple(360, 180));
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    // Five minutes before the season ends. By now it is being settled, and no fight may begin.
    Order("clock 2025-02-10T07:55:00Z");
    Become(1002);
    EXPECT_EQ(Begin(season), eStatus::EventSettlementing);

    // Ten minutes lead to 08:05 and into the next season. The restart shows that results and
    // prizes due do not live in memory alone.
    Order("advance 600");
    RestartServer();
    // The second login must find the same letters as the first, or the season would have paid
    // twice.
    for (int login = 0; login < 2; ++login) {
        LogInAgain();
        EXPECT_EQ(Prizes(MailType::RaidPlayer), 2);
        // He has left the clan before the end, but the points that he won for it still bring him
        // its prize.
        EXPECT_EQ(Prizes(MailType::RaidClan), 1);
    }
    EXPECT_EQ(Begin(season), eStatus::NoPermission);
    Become(1002);
    EXPECT_FALSE(Info().isPrevSeasonInfoFlag);
    EXPECT_EQ(Info().seasonId, season + 1);
    EXPECT_GT(Info().clanEntries.size(), 1u) << "others have begun, too";
    // He joined, but had no fight of his own.
    EXPECT_EQ(Prizes(MailType::RaidPlayer), 0);
}

TEST_F(ClanRaidTest, AFightCountsForTheDayOnWhichItHasBegun) {
    const int32_t season = Info().seasonId;
    // One minute before the day of the raid changes, at 08:00.
    Order("clock 2025-02-06T07:59:00Z");
    for (int fight = 0; fight < 2; ++fight) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        EXPECT_EQ(Finish(season, 100), eStatus::Success);
    }
    EXPECT_EQ(Info().playCnt, 2);
    EXPECT_EQ(Begin(season), eStatus::Success);
    // The third fight begins at 07:59 and ends at 08:01.
    Order("advance 120");
    EXPECT_EQ(Finish(season, 100), eStatus::Success);
    // Its 100 points are added, but it belongs to the day before, so none of the new day's fights
    // is used up.
    EXPECT_EQ(std::tuple(Info().playCnt, Info().myScore), std::tuple(0, 300));
    EXPECT_EQ(Begin(season), eStatus::Success);
    EXPECT_EQ(Finish(season, 100), eStatus::Success);
    EXPECT_EQ(Info().playCnt, 1);
}

TEST_F(ClanRaidTest, AFightCountsInNoLaterSeason) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Begin(season), eStatus::Success);
    Order("advance 604800");
    const int32_t next = Info().seasonId;
    EXPECT_NE(next, season);
    // The fight was begun in the season before, so its result must not enter the new one. It does
    // not stand in the way of a new beginning either.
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
    // He needs a team of his own, since Begin refuses an empty one.
    EXPECT_EQ(Save(1, {{.id = "uncommon_001"}}), eStatus::Success);
    for (int fight = 0; fight < 2; ++fight) {
        EXPECT_EQ(Begin(season), eStatus::Success);
        // Two such results added up would go beyond the range of int64_t and turn the clan's score
        // negative, so they have to be limited before the sum.
        EXPECT_EQ(Finish(season, INT64_MAX), eStatus::Success);
    }
    // Both fights together must add something, but fewer than 1'000 points.
    EXPECT_THAT(Info().clanScore - before, testing::AllOf(testing::Gt(0), testing::Lt(1000)));
}

TEST_F(ClanRaidTest, NoClanOfManyDoublesItsPointsWithinAnHour) {
    const auto scores = [this] {
        std::map<int64_t, int64_t> scores;
        for (const ClanRankerInfoDto& entry : Info().clanEntries) scores[entry.clanId] = entry.score;
        return scores;
    };
    // One minute after a season has begun, when the scores are lowest and the first hours weigh
    // most.
    Order("clock 2025-02-10T08:01:00Z");
    LogInAgain();
    auto last = scores();
    for (int hour = 1; hour <= 12; ++hour) {
        Order("advance 3600");
        const auto now = scores();
        for (const auto& [id, score] : now) {
            if (id == clan) continue;  // which hardly anybody has joined
            EXPECT_GE(score, last[id]) << id << " after " << hour;
            // After 1'000 points an hour ago, 1'000 to 1'999 are right. A clan that was not listed
            // then counts as 0, and no score can pass both checks, so each must be there from the
            // start.
            EXPECT_LT(score, last[id] * 2) << id << " after " << hour;
        }
        last = now;
    }
}

TEST_F(ClanRaidTest, HeSharesThePrizeOfTheClanThatHeHasLastWonPointsFor) {
    // Fights a whole season, first for his own clan with the given points and then for clan 2 with
    // none, and returns how many clan prizes it brought.
    const auto prizesAfter = [&](int64_t points) {
        const int32_t season = Info().seasonId;
        for (const auto& [score, home] : {std::pair(points, clan), {0, 2}}) {
            server->GetRealm().Change(leader, [&](Account& account) { MoveToClan(account, home); });
            EXPECT_EQ(Begin(season), eStatus::Success);
            EXPECT_EQ(Finish(season, score), eStatus::Success);
        }
        // Letters of an earlier season stay in the mailbox, so only the difference counts.
        const int64_t before = Prizes(MailType::RaidClan);
        Order("advance 604800");
        LogInAgain();
        return Prizes(MailType::RaidClan) - before;
    };
    EXPECT_EQ(prizesAfter(0), 0) << "he has won none";
    // His last fight was for clan 2, but brought it nothing, so the prize still comes from the
    // clan with the 100 points.
    EXPECT_EQ(prizesAfter(100), 1) << "the next clan has nothing from him";
}

TEST_F(ClanRaidTest, WhoIsExpelledDuringAFightKeepsWhatItBringsHim) {
    const int32_t season = Info().seasonId;
    EXPECT_EQ(Begin(season), eStatus::Success);
    // Clan 0 means none, so he loses his clan between the beginning and the result, which must
    // still be accepted.
    server->GetRealm().Change(leader, [](Account& account) { MoveToClan(account, 0); });
    EXPECT_EQ(Finish(season, 400), eStatus::Success);
    Order("advance 604800");
    LogInAgain();
    EXPECT_EQ(Prizes(MailType::RaidPlayer), 2);
    // He had no clan any more when the points came, so no clan's prize is due to him, though both
    // of his own are.
    EXPECT_EQ(Prizes(MailType::RaidClan), 0);
}

}  // namespace
