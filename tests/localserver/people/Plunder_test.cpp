// Whom players can attack and rob, and what he keeps.

#include "localserver/people/Plunder.h"

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/people/People.h"
#include "tests/localserver/BareTest.h"
#include "tests/localserver/PeopleTest.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using AssetId::Asset_Gold;
using AssetId::Asset_Shield;
using eStatus::Success;
using testing::IsEmpty;
using testing::SizeIs;
using PlunderTest = BareTest;

/// His only dragon would faint, and he can neither hit back nor pay for it.
TEST_F(PlunderTest, NoPortalLeadsToWhoHasNotMetOtherKeepers) {
    BarePlayer player(server, 1), newcomer(server, 2);
    for (BarePlayer* one : {&player, &newcomer}) {
        one->Change(Prepare);
        one->Change([](Account& account) { StandAtStage(account, 20); });
    }
    // An opponent is picked anew for each portal, so sixty tries stand for whether the newcomer
    // can be met at all.
    const auto finds = [&] {
        bool hasFound = false;
        player.Change([&](Account& account) {
            for (int portal = 0; portal < 60; ++portal)
                hasFound |= PickOpponent(account, "target", WorldId::Campaign).card.uid == newcomer.Uid();
        });
        return hasFound;
    };
    // He must be found first, or the second result would prove nothing. Between the two searches
    // nothing changes but his open contents, so it is the missing Social that keeps him out.
    EXPECT_TRUE(finds());
    newcomer.Change([](Account& account) { std::erase(account.user.gameInfo.openContents, ContentId::Social); });
    EXPECT_FALSE(finds());
}

TEST_F(PlunderTest, WhoHasNoTeamHoldsUpNobody) {
    // Returns how many dragons the met team has. The league's command answers with the opponent
    // under another key than the attack does, so the path also decides where to look.
    const auto meets = [](BarePlayer& player, std::string_view path, const std::string& fields) {
        EXPECT_EQ(player.Ask(path, fields), Success);
        const JsonTree answer = JsonTree::Parse(player.Answer());
        const JsonTree& met = answer[path == "ranking_pvp/get_net_deck" ? "targetNetDeck" : "targetUser"];
        return met["netDataTeamPreset"]["netDataCharacter_List"].Items().size();
    };
    BareServer young(NewPlayer::Newcomer);
    for (int64_t id = 1; id < 12; ++id) {
        BarePlayer newcomer(young, id);
        newcomer.Change(
            [](Account& account) { account.user.gameInfo.openContents.push_back(ContentId::DragonLeague); });
        EXPECT_GT(meets(newcomer, "ranking_pvp/get_net_deck", ""), 0) << "another with nothing but a hatchling";
    }

    BarePlayer player(server, 1), empty(server, 2);
    for (BarePlayer* one : {&player, &empty}) one->Change(Prepare);
    // A bare field without braces, so that a further field can be appended to it below.
    const std::string target = fmt::format(R"("targetUid":{})", empty.Uid());
    EXPECT_EQ(player.Ask("friend/request", target), Success);
    EXPECT_EQ(empty.Ask("friend/accept", fmt::format(R"("targetUid":{})", player.Uid())), Success);
    // An empty team is saved for both worlds, and still each of the two ways to meet him has to
    // show at least one dragon.
    for (const std::string_view world : {WorldId::Campaign, WorldId::RankingPVP}) {
        EXPECT_EQ(empty.Ask("deck/save_deck",
                            fmt::format(R"("deckInfo":{{"worldId":"{}","deckIdx":0,"deckSetting":[]}})", world)),
                  Success);
    }
    EXPECT_GT(meets(player, "game/findAttackTarget", target), 0);
    EXPECT_GT(meets(player, "ranking_pvp/get_net_deck", target + R"(,"isFriendMatch":true)"), 0);

    // Fills nine places with one and the same dragon by writing to the account directly instead of
    // saving a deck; six of the nine may reach the opponent.
    empty.Change([](Account& account) {
        account.user.gameInfo.lastWorldId = WorldId::AncientRuin_Fire;
        account.DeckInUse()->deckSetting->assign(9, {.id = account.dragons.begin()->first});
    });
    EXPECT_EQ(meets(player, "ranking_pvp/get_net_deck", target + R"(,"isFriendMatch":true)"), 6)
        << "the others would stand beyond the field, where nobody can hit them";
}

TEST_F(PlunderTest, WhoIsAwayKeepsMostOfWhatHeEarnsHoweverRichHisFriendsAre) {
    BarePlayer victim(server, 1), thief(server, 2);
    victim.Change([](Account& account) {
        StandAtStage(account, 40);
        account.Give(account.Reward(AssetItemId::Gold, 1'000'000));
    });
    thief.Change([](Account& account) {
        StandAtStage(account, 200);
        // Enough for the 30 spins below: three absences of two days with five raids each.
        account.energies.At(AssetId::Asset_SlotTicket).count = 1000;
    });
    const std::string target = fmt::format(R"("targetUid":{})", victim.Uid());
    EXPECT_EQ(thief.Ask("friend/request", target), Success);
    EXPECT_EQ(victim.Ask("friend/accept", fmt::format(R"("targetUid":{})", thief.Uid())), Success);
    for (int absence = 0; absence < 3; ++absence) {
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        const BigInt before = victim.Kept().Count(AssetId::Asset_Gold);
        for (int day = 0; day < 2; ++day) {
            device.clock.Advance(86'400);
            for (int raid = 0; raid < 5; ++raid) {
                // The forced result is set anew before each spin. The raid then needs its fixed
                // order: spin, find the target, report the result.
                thief.Change([](Account& account) { account.nextThrows["slot"] = "10031"; });
                EXPECT_EQ(thief.Ask("game/runSlot"), Success);
                EXPECT_EQ(thief.Ask("game/findRaidTarget", target), Success);
                EXPECT_EQ(thief.Ask("game/raidResult", target), Success);
            }
        }
        // What he has earned while away isn't in his stored gold until his next user/alive, so up
        // to here the thefts alone show. The call after it adds the earnings.
        EXPECT_LT(victim.Kept().Count(AssetId::Asset_Gold), before) << "she has taken some";
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        const BigInt kept = victim.Kept().Count(AssetId::Asset_Gold) - before;
        // After two days and ten raids he must be better off by more than 2 * 3600 - 60 = 7140
        // seconds of his own income, although the thief stands at stage 200 and he at 40.
        EXPECT_GT(kept.ToInt64(), victim.Kept().Reward(AssetItemId::Gold, 2 * 3600 - 60).cnt) << absence;
    }
}

TEST_F(PeopleTest, ARaidTakesHisOldestPlainEggButNeverTheLast) {
    const int64_t victim = MyPlayerData().uid;
    const auto* kind = server->GetRealm().Tables().Get<SubTable_DragonEgg>().Get_Item("dragon_egg_fire_01");
    // Changes the victim through the realm, because the thief is the current player in the later
    // calls. The day that passes sets the eggs apart in age.
    const auto find = [&] {
        server->GetRealm().Change(victim, [&](Account& account) { account.Give({kind->itemId, 1}); });
        Order("advance 86400");
    };
    find();
    find();
    // Has to be read before BecomeFriend, after which Kept() shows the thief's account.
    const std::string oldest = Kept().eggs.begin()->first;
    const int64_t thief = BecomeFriend(1002);  // the victim logs in, and both hatched eggs lie in one stack
    // The victim's egg that it takes; empty for one that was nobody's.
    const auto raid = [&] {
        Order("next slot 10031\nnext boxes 4");
        Ask<RunSlot>({.ticketIdx = 0});
        Ask<FindRaidTarget>({.targetUid = victim});
        Ask<RaidResult>({.targetUid = victim});
        const PlunderLog log = server->GetRealm().Find(victim)->plunderLogs.back();
        return log.GetReasonDetailInfo().stolenEgg.value_or(DragonEggInfo()).id;
    };
    // Three eggs are given and two taken, both from the stack with the oldest id. The third raid
    // leaves the last one alone and brings the thief an egg that was nobody's, so he has three.
    EXPECT_EQ(raid(), oldest);
    find();
    EXPECT_EQ(raid(), oldest);
    EXPECT_EQ(raid(), "");
    EXPECT_THAT(server->GetRealm().Find(thief)->eggs, SizeIs(3));
    EXPECT_THAT(server->GetRealm().Find(victim)->eggs, SizeIs(1));

    // Now he owns two again, so it isn't the rule about the last egg that protects him but the
    // thefts he hasn't seen. Once his logs are marked, the next raid takes one.
    find();
    EXPECT_EQ(raid(), "") << "he hasn't looked yet who took the others";
    server->GetRealm().Change(victim, [](Account& account) {
        for (PlunderLog& log : account.plunderLogs) log.eggStealed = true;
    });
    EXPECT_NE(raid(), "");
}

TEST_F(PeopleTest, AVictimNeverLosesMoreThanHisThiefFinds) {
    const int64_t victim = MyPlayerData().uid;
    BecomeFriend(1002);
    const auto worth = [this](int64_t seconds) { return Kept().Reward(AssetItemId::Gold, seconds).cnt; };
    const struct {
        int64_t owned, lost;  // seconds of their income
    } cases[] = {{36000, 900}, {2000, 200}};
    // The thief finds 900 seconds' worth in both cases. Of 36000 the victim loses just as much and
    // keeps 35100; of 2000 he loses a tenth, 200, and keeps 1800. The gold is overwritten each
    // time, so the cases don't depend on each other.
    for (const auto& [owned, lost] : cases) {
        server->GetRealm().Change(
            victim, [gold = worth(owned)](Account& account) { account.money[AssetId::Asset_Gold].count = gold; });
        Order("next slot 10031");
        Ask<RunSlot>({.ticketIdx = 0});
        EXPECT_EQ(Ask<FindRaidTarget>({.targetUid = victim})->totalGold, worth(900));
        EXPECT_EQ(Ask<RaidResult>({.targetUid = victim})->basicGold, worth(900));

        const auto robbed = server->GetRealm().Find(victim);
        EXPECT_EQ(robbed->plunderLogs.back().GetReasonDetailInfo().stolenGold, worth(lost));
        EXPECT_EQ(robbed->Count(AssetId::Asset_Gold), worth(owned - lost));
    }
}

TEST_F(PeopleTest, RaidersLeaveWhatMayHaveBeenPaidFor) {
    const Table& tables = server->GetRealm().Tables();
    // Items count as sold whether a product hands them over directly or by mail.
    std::set<int32_t> sold;
    for (const auto& product : tables.Get<SubTable_Product>()) {
        for (const auto* goods : {&product.items, &product.items_mail}) {
            for (const ProductRewardItem& item : *goods) sold.insert(item.assetId);
        }
    }
    Changes([&](Account& account) {
        for (const auto& egg : tables.Get<SubTable_DragonEgg>()) {
            // Two of each kind, so that sparing the last egg can't be what saves them.
            if (sold.contains(egg.itemId)) account.Give({egg.itemId, 2});
        }
        account.Give(account.Reward(AssetItemId::Gold, 1'000'000));
    });
    const std::string eggs = ToJson(Kept().eggs);
    ASSERT_THAT(Kept().eggs, testing::Not(IsEmpty()));
    // Both raids come at the same moment after ten days: the first takes an hour's income, the
    // second half as much.
    Order("advance 864000\nraid\nraid");
    EXPECT_EQ(ToJson(Kept().eggs), eggs);
    const int64_t hour = Kept().Reward(AssetItemId::Gold, 3600).cnt;
    std::vector<int64_t> stolen;
    for (const PlunderLog& log : Kept().plunderLogs) stolen.push_back(log.GetReasonDetailInfo().stolenGold);
    EXPECT_THAT(stolen, testing::ElementsAre(hour, hour / 2));
}

TEST_F(PeopleTest, NoRevengeIsOfferedOnWhoHasLeftTheGame) {
    // The thief's card is copied while he is current, then the theft is written straight into the
    // victim's log without a raid. LogInAgain below returns to the thief, who deletes himself.
    const Profile thief = FindPerson(server->GetRealm(), MyPlayerData().uid)->card;
    Become(1002);
    Changes([&](Account& victim) { TellOfPlunder(victim, thief, eReason::Raid, {.stolenGold = 9}); });
    const auto thefts = [this] { return Ask<PlunderList>({.filter = "Raid", .range = 7})->logList.value(); };
    EXPECT_THAT(thefts(), SizeIs(1));
    LogInAgain();
    EXPECT_TRUE(Ask<DeleteAccount>());
    Become(1002);
    EXPECT_THAT(thefts(), IsEmpty());
}

TEST_F(PeopleTest, RivalsComeByAsSoonAsHeKnowsOthersAndTwiceAtMostWhileHeIsAway) {
    const std::string& first = "Attacked";
    // Lets the time pass, polls once and lists the reasons of all logs so far, so each result also
    // contains the earlier visits.
    const auto visits = [this](double seconds) {
        Order("advance " + std::to_string(seconds));
        Ask<PollingStatus>();
        std::string reasons;
        for (const PlunderLog& log : Kept().plunderLogs) reasons += log.reason + ' ';
        return reasons;
    };
    EXPECT_EQ(visits(3600), "");
    Order("stage 30\ngive 10004 1");
    // At stage 30 nobody comes at once; the first visit shows up 660 seconds after this poll.
    EXPECT_EQ(visits(0), "");
    EXPECT_EQ(visits(660), first + ' ');
    EXPECT_EQ(Kept().Count(AssetId::Asset_Shield), 0) << "it was of use";
    // A hundred hours away add two visits and no more, and the hour after them adds none.
    EXPECT_EQ(visits(100 * 3600), "Attacked Raid Attacked ");
    EXPECT_EQ(visits(3600), "Attacked Raid Attacked ");
    const PlunderLog last = Kept().plunderLogs.back();
    // An hour has gone by since the poll that ended his absence, so more than two hours ago means
    // more than an hour before he came back.
    EXPECT_GT(server->GetRealm().Now() - last.createdDateTime, TimeSpan::FromHours(2)) << "not as he came back";
    EXPECT_FALSE(server->GetRealm().Find(last.attackerUid)) << "no other player is blamed";
}

TEST_F(ServerCommands, PlunderIsFetchedOnceWithWhatItHasDone) {
    Gets("10004 1");
    // The one shield stops the first attack, the second wounds the dragon, and the raid takes 200
    // of 2000 gold, which leaves 1800. Fetching hands the three logs out once; the next fetch is
    // empty.
    Order("attack\nattack\nraid");
    const auto news = Ask<PlunderInfo>();
    ASSERT_THAT(news->plunderLogs, SizeIs(3));
    EXPECT_EQ(news->plunderLogs[0].GetReasonDetailInfo().GetAttackState(), ReasonDetail::eAttackState::AllShielded);
    EXPECT_EQ(news->plunderLogs[2].GetReasonDetailInfo().stolenGold, 200);
    EXPECT_EQ(std::tuple(Has(Asset_Shield), Dragon("uncommon_000").wasAttackCount, Has(Asset_Gold)),
              std::tuple(0, 1, 1800));
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());

    const auto login = Ask<Login>(LoginOf());
    // Compared with the second log, the attack that got through, and not with the shielded first.
    EXPECT_EQ(login->attackerProfileList.at(0).uid, news->plunderLogs[1].attackerUid);
}

TEST_F(ServerCommands, NobodyHearsOfAVisitThatHasCostHimNothing) {
    // Leaves nothing to lose in any account: next to no gold, and dragons that are already wounded
    // twice. A visit without loss must not write a log.
    server->GetRealm().ChangeAll([](Account& account) {
        account.money[Asset_Gold].count = 9;
        for (auto& [id, dragon] : account.dragons) dragon.wasAttackCount = 2;
    });
    Order("raid\nattack");
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());
}

TEST_F(ServerCommands, TheActivityLogHoldsTheLastDaysAndLeavesNoNews) {
    // 700000 seconds are a little over eight days, so the first raid lies outside the range of
    // seven. Of the other two the later one, the attack, is listed first.
    Order("raid\nadvance 700000\nraid\nattack");
    const auto reasons = [this](std::string filter) {
        const auto answer = Ask<PlunderList>({.filter = std::move(filter), .range = 7});
        std::string list;
        for (const PlunderLog& log : answer->logList.value()) list += log.reason + ' ';
        return list;
    };
    EXPECT_EQ(reasons("Raid"), "Raid ");
    EXPECT_EQ(reasons("ActivityLog"), "Attacked Raid ");
    // Reading the activity log has used up the news as well, so nothing is left to fetch.
    EXPECT_THAT(Ask<PlunderInfo>()->plunderLogs, IsEmpty());
}

}  // namespace
