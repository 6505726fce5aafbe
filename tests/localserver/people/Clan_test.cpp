/*
 * Checks what clans mean for points, letters, greetings and fights. The tests act through client
 * requests, change or read clans in the realm in between, and let time pass by orders, so that
 * rivals have had the chance to earn points. What members have brought is compared with the clan's
 * total, and what a clan has learned with what its members then receive.
 */
#include "localserver/people/Clan.h"

#include <set>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "localserver/people/People.h"
#include "tests/localserver/ClansTest.h"

namespace {

using testing::Contains;

/// So its leader sees who is worth keeping.
TEST_F(ClansTest, WhatItsMembersHaveBroughtMakesUpItsPoints) {
    constexpr int64_t kOfRivals = 1;
    const auto merits = [this](int64_t id) {
        std::map<int64_t, int64_t> merits;
        const std::vector<Profile> members = Ask<ClanMembers>({.id = id})->members;
        // Keyed by uid, so a single member's points and the sum over all come from the same
        // answer.
        for (const Profile& member : members) merits[member.uid] = member.clanExp;
        return merits;
    };
    const auto sumOf = [](const auto& merits) {
        int64_t sum = 0;
        for (const auto& [uid, points] : merits) sum += points;
        return sum;
    };
    const auto pointsOf = [this](int64_t id) { return Ask<ClanMainInfo>({.id = id})->clan->exp; };
    const auto take = [this](int64_t rival) {
        server->GetRealm().Change([&] {
            Clan& own = ChangeClan(server->GetRealm(), clan);
            own.rivals.clear();  // others came while he was away, and have taken all places
            own.applicants = {rival};
            return true;
        });
        EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = rival}));
    };
    // A hundred days in seconds, time for the rivals' clan to gather points.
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
    // A newcomer starts at 0, whatever he did before.
    EXPECT_EQ(merits(clan).at(rival), 0);
    server->GetRealm().Change(leader, [](Account& account) { GiveClanPoints(account, 70); });
    // The comma yields true after the assignment. The new notice makes this a clan that has been
    // changed, and its sums must still agree after the week that follows.
    server->GetRealm().Change([&] { return ChangeClan(server->GetRealm(), kOfRivals).info.notice = "Moths!", true; });
    Order("advance 604800");
    LogInAgain();
    EXPECT_GT(merits(clan).at(rival), 0);
    for (const int64_t id : {clan, kOfRivals}) EXPECT_EQ(sumOf(merits(id)), pointsOf(id)) << id;

    EXPECT_TRUE(Ask<ClanDeport>({.id = clan, .targetUid = rival}));
    // He had points before he was expelled; taken in again, he begins at 0.
    take(rival);
    EXPECT_EQ(merits(clan).at(rival), 0);
}

/// Rivals never hand it back.
TEST_F(ClansTest, APlayerInheritsAClanHoweverMuchItsRivalsHaveDone) {
    const int64_t second = JoinAs(1002);
    Realm& realm = server->GetRealm();
    realm.Change([&] {
        const int64_t rival = Rivals(realm).front().card.uid;
        ChangeClan(realm, clan).rivals = {rival};
        // The rival has brought 1,000 points and the other player none here, and still the player
        // follows as leader.
        ChangeClan(realm, clan).merits[rival] = 1'000;
        return true;
    });
    LogInAgain();
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    EXPECT_EQ(FindClan(realm, clan)->info.leaderUid, second);
}

TEST_F(ClansTest, ALetterWithClanPointsWaitsForWhoHasNoClan) {
    Become(1002);
    Order("mail 10021 50\nmail 10002 5");
    // The list holds what remains: the gift is taken, the clan points stay behind since he has no
    // clan to give them to.
    EXPECT_THAT(Ask<MailReceive>({.isAll = true})->mailList, testing::SizeIs(1));
    EXPECT_EQ(Ask<MailReceive>({.isAll = true})->GetResult(), eStatus::CannotUse);
    // A letter he can't take yet must not raise the red dot.
    EXPECT_FALSE(MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("Mail"));
    const int64_t before = FindClan(server->GetRealm(), clan)->info.exp;
    EXPECT_TRUE(Ask<ClanJoin>({.id = clan}));
    EXPECT_THAT(Ask<MailReceive>({.isAll = true})->mailList, testing::IsEmpty());
    EXPECT_EQ(FindClan(server->GetRealm(), clan)->info.exp, before + 50);
}

/// Also once a player has changed such a clan, but not if he has written to it himself.
TEST_F(ClansTest, RivalsGreetEverybodyInHisOwnLanguage) {
    constexpr int64_t kUntouched = 4, kJoined = 2, kRewritten = 6;
    server->GetRealm().Change([&] {
        // Nothing in it is altered; calling ChangeClan alone stands for a clan that a player has
        // touched.
        ChangeClan(server->GetRealm(), kJoined);
        ChangeClan(server->GetRealm(), kRewritten).info.notice = "Moths!";
        return true;
    });
    const auto notices = [&](const char* language) {
        ReqLogin login = LoginOf(1002);
        // The same player logs in with another language; French, which has no texts here, falls
        // back to English.
        login.glang = language;
        Ask<Login>(login);
        std::map<int64_t, std::string> told;
        const std::vector<ClanInfo> clans = Ask<ClanRank>()->clanList;
        for (const ClanInfo& one : clans) told[one.clanId] = one.notice;
        return std::vector{told[kUntouched], told[kJoined], told[kRewritten]};
    };
    const std::pair<const char*, std::vector<std::string>> kTold[] = {
        {"en", {"Bring an egg. Leave with two.", "Up with the sun, and home for pancakes.", "Moths!"}},
        {"ko", {"알 하나를 가져오면 둘을 가져가요.", "해 뜨면 날고, 팬케이크 먹으러 돌아와요.", "Moths!"}},
        {"fr", {"Bring an egg. Leave with two.", "Up with the sun, and home for pancakes.", "Moths!"}}};
    for (const auto& [language, told] : kTold) EXPECT_EQ(notices(language), told) << language;
}

TEST_F(ClansTest, WhatAClanHasLearnedRaisesGiftsAndPlunder) {
    const auto raid = [this] {
        // Orders the next slot result, so that the spin below leads to an attack and both raids
        // can be compared.
        Order("next slot 10030");
        Ask<RunSlot>({.ticketIdx = 1});
        const NetDataPVPDeck target = Ask<FindAttackTarget>()->targetUser.value();
        return Ask<UserAttack>({.targetUid = target.userBasic->uid,
                                .evoSetId = {target.netDataTeamPreset.netDataCharacter_List.at(0).characterId}})
            ->goldReward;
    };
    const int64_t before = raid();
    server->GetRealm().Change([this] {
        // The research shows in four places below: a tenth more gold, a gift of 5, room for a
        // fourth shield and the luck of merging. Leaving the clan brings the shields back to 3.
        ChangeClan(server->GetRealm(), clan).researched = {3, 2, 0};
        return true;
    });
    // In whole numbers: 1,000 gold before would be 1,100 now.
    EXPECT_EQ(raid(), before * 11 / 10);
    EXPECT_THAT(Ask<Attendance>({.attendanceKey = 2, .order = 1})->rewards, Contains(ItemInfo{10002, 5}));
    const auto shieldRoom = [] {
        return MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(AssetId::Asset_Shield)->MaxCount();
    };
    EXPECT_EQ(shieldRoom(), 4);
    const int32_t outfit = Kept().user.gameInfo.equipTamer;
    EXPECT_EQ(Ask<TamerLevelUp>({.tamerId = outfit, .updateCount = 1})->ingameBuff->buffs.ValueOr("MergeLuckyRate"), 1);
    EXPECT_EQ(Ask<Login>(LoginOf())->ingameBuff->buffs.ValueOr("MergeLuckyRate"), 1);
    EXPECT_TRUE(Ask<ClanLeave>({.id = clan}));
    LogInAgain();
    EXPECT_EQ(shieldRoom(), 3);
}

TEST_F(ClansTest, WhoseClanHasLearnedItSometimesFindsAllGoldOfARaidInOneBox) {
    server->GetRealm().Change([this] {
        ChangeClan(server->GetRealm(), clan).researched = {0, 0, 10};
        return true;
    });
    std::set<size_t> boxes;
    // Chance decides how the gold is packed, so 45 raids give both outcomes room to show: one box
    // or four.
    for (int raid = 0; raid < 45; ++raid) {
        Order("next slot 10031");
        Ask<RunSlot>();
        const int64_t target = Ask<FindRaidTarget>()->targetUserInfo->uid;
        const auto found = Ask<RaidResult>({.targetUid = target});
        int64_t gold = 0;
        for (const RaidBoxInfo& box : found->rewardItems) gold += box.item->cnt;
        // The sum must equal the basic gold in either case, so a single box holds what four would
        // have held together.
        EXPECT_EQ(gold, found->basicGold);
        boxes.insert(found->rewardItems.size());
    }
    EXPECT_THAT(boxes, testing::ElementsAre(1, 4));
}

}  // namespace
