// Players and rivals among each other.

#include "localserver/people/People.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SmallStores.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/push/ChatGuard.h"
#include "engine/draw/text/Fonts.h"
#include "engine/values/Unicode.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Names.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;
using testing::Contains;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

// One client plays all the people of a test: Become, ComeBy and BecomeFriend log somebody else in,
// and from then on Ask, Changes, Kept and MyPlayerData speak of him. LogInAgain returns to the
// player of the start, so a test notes a uid before it switches if it needs it later.
class PeopleTest : public OnlineTest {
protected:
    PeopleTest() {
        OpenContent(ContentId::Clan);
        OpenContent(ContentId::DragonLeague);
        QuickStart();
    }

    /// Logs that player of the publisher in, and answers his uid.
    int64_t Become(int64_t playerId) { return Ask<Login>(LoginOf(playerId))->user->uid; }
    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    /// Logs that player in, whom a link has brought.
    void ComeBy(std::string inviter, int64_t playerId, bool isInvited = true) {
        ReqLogin login = LoginOf(playerId);
        login.inviterPlayerId = std::move(inviter);
        login.isInvited = isInvited;
        EXPECT_TRUE(Ask<Login>(login));
        OpenContent(ContentId::Social);  // for all who are here
        EXPECT_TRUE(Ask<FrendInfo>());
    }
    /// Logs that player in, who is a friend of the present one.
    int64_t BecomeFriend(int64_t playerId) {
        OpenContent(ContentId::Social);
        // The two are initialised from left to right, so first still takes the present player's
        // uid before Become replaces him.
        const int64_t first = MyPlayerData().uid, second = Become(playerId);
        EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
        // The request waits with the one who was asked, so the client goes back to him. This works
        // because LogInAgain returns to the player of the start: BecomeFriend has to be called
        // while he is logged in.
        LogInAgain();
        EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
        Become(playerId);
        OpenContent(ContentId::Social);  // or nobody could avenge himself on him
        return second;
    }
};

// A smaller rankIndex is a higher place. The second world starts with stage 10 again, which puts
// him back from the 60 of the first, so both rounds compare the same climb.
TEST_F(PeopleTest, WhoHasClimbedFurtherStandsHigherAmongAllAndAmongFriends) {
    for (const char* world : {WorldId::TotalStage, WorldId::Campaign}) {
        const auto rank = [&] {
            return Ask<RankingCurrentSeasonList>({.mode = world})->myRankingInfo.value().rankIndex;
        };
        Order("stage 10");
        const int64_t before = rank();
        Order("stage 60");
        EXPECT_LT(rank(), before) << world;
    }
    EXPECT_THAT(Ask<RankingFriendList>({.mode = WorldId::TotalStage, .end = 99})->rankingList, SizeIs(1));
}

TEST_F(PeopleTest, ARivalIsAsStrongAsHisStageExpects) {
    Order("advance 31536000");  // meanwhile he has climbed
    Changes([](Account& account) {
        const Realm& realm = *account.realm;
        const auto& stages = realm.Tables().Get<SubTable_StageTable>();
        for (const Person& person : Everybody(realm)) {
            if (!person.rival || person.stage < 20) continue;
            // Measured against the stage before the one he stands at. The ratio may be off by 0.2:
            // where 1000 is recommended, a team from 800 to 1200 passes.
            const double expected = stages.Get_Stage(WorldId::Campaign, person.stage - 1)->recommendedPower;
            EXPECT_NEAR(double(TeamPowerOf(realm, person, WorldId::Campaign)) / expected, 1, 0.2)
                << person.card.nick << person.stage;
        }
    });
}

TEST_F(PeopleTest, ATeamIsAsStrongAsTheNumbersOverItsDragonsTogether) {
    Changes([](Account& account) {
        const Realm& realm = *account.realm;
        for (const Person& person : Everybody(realm)) {
            const NetDataPVPDeck deck = DeckOf(realm, person, WorldId::Campaign);
            int64_t power = 0;
            // Each dragon's power becomes a whole number before it is added, so the deck must hold
            // the sum of the whole numbers and not a sum converted at the end.
            for (const NetDataCharacter& dragon : deck.Get_NetDataCharacterList())
                power += int64_t(Stat::FromList(dragon.stats, Stat::Zero).Get_PowerAmount(realm.Tables()));
            EXPECT_EQ(deck.battlePowerAmount, power) << person.card.nick;
        }
    });
}

TEST_F(PeopleTest, WhoIsOvertakenReadsHisPlaceOnTheBoardWithTheNextAnswer) {
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    LogInAgain();
    Order("stage 20");
    const auto rank = [this] {
        const auto board = Ask<RankingCurrentSeasonList>({.mode = WorldId::TotalStage});
        // Read after the request, since its answer is what brings the client's own number up to
        // date. Board and client must agree at each call.
        const int64_t told = MyPlayerData().Get<SubPlayerData_GameInfo>().GetRanking();
        EXPECT_EQ(board->myRankingInfo.value().rankIndex, told);
        return told;
    };
    const int64_t before = rank();
    // A single point is enough here to lift the other past him, so his place grows by exactly one.
    server->GetRealm().Change(second, [](Account& account) { account.user.gameInfo.ancientRuinPoint = 1; });
    EXPECT_EQ(rank(), before + 1);
    EXPECT_EQ(Ask<ProfileInfo>({.targetUid = first})->profileInfo->ranking, before + 1);
    EXPECT_LE(Ask<ProfileInfo>({.targetUid = second})->profileInfo->ranking, before);
}

TEST_F(PeopleTest, TheLeagueCountsWinsPaysOnceAndBeginsAnewEachSeason) {
    const ReqRankingPVP page{.start = 0, .end = 99};
    const auto first = Ask<RankingPVPCheckEnter>(page);
    EXPECT_THAT(first->rankingList, SizeIs(100));
    EXPECT_EQ(first->totalUser, 201);
    EXPECT_EQ(first->myRankingInfo.value().score, 0);

    const auto match = Ask<RankingPVPNetDeck>();
    const int64_t opponent = match->targetNetDeck.value().userBasic.value().uid;
    EXPECT_FALSE(match->targetNetDeck->Get_NetDataCharacterList().empty());
    EXPECT_EQ(Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid, opponent);  // who flees meets him again
    Ask<RankingPVPCheckEnter>(page);
    EXPECT_EQ(Kept().Count(AssetId::Asset_RankingPVPTicket), 5) << "his result may have been lost";
    EXPECT_EQ(Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid, opponent);
    const auto win = Ask<RankingPVPResult>({.targetUid = opponent, .end = 99, .resultType = "Win"});
    EXPECT_GT(win->myRankingInfo.value().score, 0);
    EXPECT_THAT(win->rewardAssets, Contains(Field(&ItemInfo::itemId, 10006)));
    EXPECT_EQ(Ask<RankingPVPResult>({.targetUid = opponent, .resultType = "Win"})->GetResult(), eStatus::InvalidTarget);

    ASSERT_THAT(win->battleRecords, SizeIs(1));
    EXPECT_EQ(win->battleRecords[0].evilPlayer.uid, opponent);
    // Equal only because this is his first match: he began with 0, so the added points are the
    // whole score.
    EXPECT_EQ(win->battleRecords[0].addedWinPoint, win->myRankingInfo->score);

    // 1209600 seconds are fourteen days, enough for the next season to begin. The old score moves
    // to myPrevRankingInfo, and the reward comes with the first entry alone.
    Order("advance 1209600");
    const auto next = Ask<RankingPVPCheckEnter>(page);
    EXPECT_EQ(next->myPrevRankingInfo.value().score, win->myRankingInfo->score);
    EXPECT_THAT(next->rewardAssets, testing::Not(IsEmpty()));
    EXPECT_THAT(Ask<RankingPVPCheckEnter>(page)->rewardAssets, IsEmpty());
}

TEST_F(PeopleTest, WhoFleesFromTheLeagueAgainAndAgainIsBeaten) {
    const ReqRankingPVP page{.start = 0, .end = 99};
    // score enters the league and thereby settles a match that was begun without a result, so it
    // is no mere reading: how often it is called after begin decides the outcome.
    const auto score = [&] { return Ask<RankingPVPCheckEnter>(page)->myRankingInfo.value().score; };
    const auto begin = [&] { return Ask<RankingPVPNetDeck>()->targetNetDeck->userBasic->uid; };
    Ask<RankingPVPResult>({.targetUid = begin(), .resultType = "Win"});
    const int64_t won = score();
    const int64_t opponent = begin();
    // The match begun above and the one begun in the first round are both abandoned without loss,
    // and the same opponent returns. The match begun in the second round is the third, and the
    // score() after the loop counts it as lost.
    for (int lost = 0; lost < 2; ++lost) {
        EXPECT_EQ(score(), won);
        EXPECT_EQ(begin(), opponent);
    }
    const int64_t beaten = score();
    EXPECT_LT(beaten, won);
    // One more match is left open, but the entry that settles it comes a day later, and by then it
    // costs nothing.
    begin();
    Order("advance 86400");
    EXPECT_EQ(score(), beaten) << "another day";
}

TEST_F(PeopleTest, WhoWinsInTheLeagueMeetsStrongerRivals) {
    Order("stage 60");
    LogInAgain();
    // Four rounds of five matches follow, and 20 more tickets cover them.
    server->GetRealm().ChangeAll([](Account& account) {
        account.Give({account.Tables().Get_AssetSubTableItem(AssetId::Asset_RankingPVPTicket)->itemId, 20});
    });
    int64_t latest = 0;
    const auto playFive = [&](const std::string& result) {
        int64_t power = 0;
        for (int32_t match = 0; match < 5; ++match) {
            const auto found = Ask<RankingPVPNetDeck>();
            power += found->targetNetDeck->battlePowerAmount;
            const int64_t rival = found->targetNetDeck->userBasic->uid;
            // exchange returns the rival of the match before and stores the new one. As latest
            // lives outside the lambda, the check also holds from one round to the next.
            EXPECT_NE(std::exchange(latest, rival), rival);
            Ask<RankingPVPResult>({.targetUid = rival, .resultType = result});
        }
        return power;
    };
    const int64_t first = playFive("Win");
    EXPECT_GT(playFive("Win"), first);
    // Not compared, for its first rivals are still chosen after ten wins. The next five start
    // after five defeats and must be weaker together than the very first five.
    playFive("Lose");
    EXPECT_LT(playFive("Lose"), first);
}

TEST_F(PeopleTest, TheLeagueBeginsWithARivalWhomTheTeamThatFightsThereBeats) {
    Order("stage 60");
    // With one dragon left in the campaign's first deck the team is weaker than the one he had.
    // The rival is measured by the deck that fights: for a power of 1000 he may have 350 to 650.
    Changes([](Account& account) { account.FindDeck(WorldId::Campaign, 0)->deckSetting->resize(1); });
    const auto match = Ask<RankingPVPNetDeck>();
    const double own = double(match->playerNetDeck->battlePowerAmount);
    EXPECT_NEAR(double(match->targetNetDeck->battlePowerAmount) / own, 0.5, 0.15);
}

TEST_F(PeopleTest, TheLeagueFindsRivalsForTheBestTeamThatHeCouldSend) {
    for (const int32_t stage : {12, 60}) {
        Order(fmt::format("stage {}", stage));
        Changes([&](Account& account) {
            const auto power = [&](int64_t uid) {
                return double(TeamPowerOf(*account.realm, *FindPerson(*account.realm, uid), WorldId::RankingPVP));
            };
            const auto opponent = [&] { return power(PickOpponent(account, "league", WorldId::RankingPVP).card.uid); };
            // Taken before the deck is cut, as it is the yardstick: the rival must stay within
            // half of it on either side even when only one dragon is left in the deck.
            const double best = power(account.user.uid);
            account.FindDeck(WorldId::RankingPVP, 0)->deckSetting->resize(1);
            account.Give({39'009, 1});  // which can be in no team, however strong it is
            account.dragons.At("common_09").level = 100;
            EXPECT_NEAR(opponent() / best, 1, 0.5) << stage;
        });
    }
}

TEST_F(PeopleTest, APortalAllowsOneAttackWhichItsVictimMayAvengeOnceThroughHisOwn) {
    const int64_t victim = MyPlayerData().uid;
    BecomeFriend(1002);
    Ask<FindAttackTarget>({.targetUid = victim});
    EXPECT_EQ(Ask<UserAttack>({.targetUid = victim, .evoSetId = {"uncommon_000"}})->GetResult(),
              eStatus::InvalidTarget);
    Ask<ChangeComment>({.type = 1, .content = "Boo!"});
    Order("next slot 10030");
    Ask<RunSlot>({.ticketIdx = 1});
    const auto beyondPortal = [this] { return Ask<FindAttackTarget>()->targetUser->userBasic->uid; };
    const int64_t stranger = beyondPortal();
    for (int look = 0; look < 9; ++look) EXPECT_EQ(beyondPortal(), stranger) << "he looks for whom he likes";
    EXPECT_THAT(Ask<FindAttackTarget>({.targetUid = victim})->targetUser->Get_NetDataCharacterList(), SizeIs(1));
    const auto attack = Ask<UserAttack>({.targetUid = victim, .evoSetId = {"uncommon_000"}, .isPerfect = true});
    EXPECT_EQ(std::pair(attack->ticketCnt, attack->goldReward), std::pair(2, int64_t{9000}));
    EXPECT_THAT(Ask<FindAttackTarget>({.targetUid = victim})->targetUser->attackerProfileList,
                Contains(Field(&Profile::evoSetId, "uncommon_000")));
    // Renamed after the attack, so the log can show this name only if it follows the change.
    // Asserted, as the comparison below rests on it.
    ASSERT_TRUE(Ask<ChangeNick>({.nickName = "Barnabella"}));

    LogInAgain();
    EXPECT_EQ(Kept().dragons.At("uncommon_000").wasAttackCount, 2);
    const PlunderLog log = Ask<PlunderInfo>()->plunderLogs.at(0);
    EXPECT_EQ(log.GetReasonDetailInfo().comment, "Boo!");
    // Both ways to the log are checked, and nickname and profile at once: the two names are
    // joined, so a stale one in either breaks the text.
    for (const PlunderLog& told : {log, Ask<PlunderList>({.filter = "Attacked", .range = 7})->logList->at(0)})
        EXPECT_EQ(told.attackerNickname + told.attackerProfile->nick, "BarnabellaBarnabella");
    // Each round gets a new spin, so the second refusal comes from the wrong being avenged already
    // and not from want of a spin.
    for (const eStatus status : {eStatus::Success, eStatus::InvalidTarget}) {
        Order("next slot 10031");
        Ask<RunSlot>();
        Ask<FindRaidTarget>({.targetUid = log.attackerUid});
        EXPECT_EQ(Ask<RaidResult>({.targetUid = log.attackerUid, .plunderId = log.id})->GetResult(), status);
    }
}

TEST_F(PeopleTest, AWrongLeadsToWhoHasDoneItOnceAlsoWhenTheClientDoesNotNameIt) {
    OpenContent(ContentId::Social);
    const int64_t victim = MyPlayerData().uid, robber = Become(1002);
    OpenContent(ContentId::Social);
    LogInAgain();
    // Changes works on whoever is logged in, so a failed switch would put the log into the
    // robber's account.
    ASSERT_EQ(MyPlayerData().uid, victim);
    Changes([=](Account& account) { account.plunderLogs.push_back({.id = "1", .attackerUid = robber}); });
    for (const eStatus status : {eStatus::Success, eStatus::InvalidTarget}) {
        Order("next slot 10031");
        Ask<RunSlot>();
        Ask<FindRaidTarget>({.targetUid = robber});
        // Without plunderId the server has to find the matching log by the robber's uid. The one
        // log pays for one revenge, so the second round finds none left.
        EXPECT_EQ(Ask<RaidResult>({.targetUid = robber})->GetResult(), status);
    }
    EXPECT_TRUE(server->GetRealm().Find(robber)->plunderLogs.back().GetReasonDetailInfo().revenge);
}

TEST_F(PeopleTest, AHurtDragonLiesInItsNestAndFightsElsewhereAllTheSame) {
    const int64_t victim = MyPlayerData().uid;
    Changes([](Account& account) {
        account.profile.helperDragonId = "uncommon_000";
        account.dragons.At("uncommon_000").wasAttackCount = 2;
    });
    const auto own = Ask<RankingPVPNetDeck>()->playerNetDeck.value();
    const int64_t other = BecomeFriend(1002);
    const auto nest = Ask<FindAttackTarget>({.targetUid = victim})->targetUser.value();
    const auto match = Ask<RankingPVPNetDeck>({.playerUid = other, .targetUid = victim, .isFriendMatch = true});
    // Each deck is judged by its first dragon. Of the four places looked at, the nest alone shows
    // the 2; both league decks and the helper show 0, though all come from the same account.
    const auto wounds = [](const NetDataPVPDeck& deck) { return deck.Get_NetDataCharacterList().at(0).wasAttackCount; };
    EXPECT_EQ(wounds(nest), 2);
    EXPECT_EQ(wounds(own), 0);
    EXPECT_EQ(wounds(match->targetNetDeck.value()), 0);
    EXPECT_EQ(Ask<HelperFriendList>()->friendList.at(0).helperDragon.value().wasAttackCount, 0);
}

TEST_F(PeopleTest, ARaidTakesHisOldestPlainEggButNeverTheLast) {
    const int64_t victim = MyPlayerData().uid;
    const auto* kind = server->GetRealm().Tables().Get<SubTable_DragonEgg>().Get_Item("dragon_egg_fire_01");
    // Goes by the victim's uid, because the later calls come while the thief is logged in and
    // Changes would give him the egg.
    const auto find = [&] {
        server->GetRealm().Change(victim, [&](Account& account) { account.Give({kind->itemId, 1}); });
        Order("advance 86400");
    };
    find();
    find();
    // Noted before the friend comes, for the stack that the eggs end up in goes by this id.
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
    // Two eggs lie there, so one may go. After find there are two again and the second raid takes
    // one; the third meets a single egg, which is spared, and brings one that was nobody's.
    EXPECT_EQ(raid(), oldest);
    find();
    EXPECT_EQ(raid(), oldest);
    EXPECT_EQ(raid(), "");
    EXPECT_THAT(server->GetRealm().Find(thief)->eggs, SizeIs(3));
    EXPECT_THAT(server->GetRealm().Find(victim)->eggs, SizeIs(1));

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
    // Kept is the thief here, so the income that measures the gold is his.
    const auto worth = [this](int64_t seconds) { return Kept().Reward(AssetItemId::Gold, seconds).cnt; };
    // The figures fit a tenth of what he owns, but no more than the 900 seconds the thief finds: a
    // tenth of 36000 would be 3600 and is cut to 900, a tenth of 2000 is 200.
    const struct {
        int64_t owned, lost;  // seconds of their income
    } cases[] = {{36000, 900}, {2000, 200}};
    for (const auto& [owned, lost] : cases) {
        // The gold is set and not added, so the second case does not inherit from the first. It is
        // reckoned in the capture, before Change is entered.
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
    std::set<int32_t> sold;
    for (const auto& product : tables.Get<SubTable_Product>()) {
        for (const auto* goods : {&product.items, &product.items_mail}) {
            for (const ProductRewardItem& item : *goods) sold.insert(item.assetId);
        }
    }
    Changes([&](Account& account) {
        for (const auto& egg : tables.Get<SubTable_DragonEgg>()) {
            // Two of each, since a single one might be spared for being the last and would prove
            // nothing.
            if (sold.contains(egg.itemId)) account.Give({egg.itemId, 2});
        }
        account.Give(account.Reward(AssetItemId::Gold, 1'000'000));
    });
    const std::string eggs = ToJson(Kept().eggs);
    ASSERT_THAT(Kept().eggs, testing::Not(IsEmpty()));
    Order("advance 864000\nraid\nraid");
    EXPECT_EQ(ToJson(Kept().eggs), eggs);
    const int64_t hour = Kept().Reward(AssetItemId::Gold, 3600).cnt;
    std::vector<int64_t> stolen;
    for (const PlunderLog& log : Kept().plunderLogs) stolen.push_back(log.GetReasonDetailInfo().stolenGold);
    // ElementsAre also fixes the number of raids at two. The first takes an hour of income, the
    // second half of that, however much of the 1'000'000 seconds is left.
    EXPECT_THAT(stolen, testing::ElementsAre(hour, hour / 2));
}

TEST_F(PeopleTest, RivalsComeByAsSoonAsHeKnowsOthersAndTwiceAtMostWhileHeIsAway) {
    const std::string& first = "Attacked";
    // Answers the reasons of all visits so far, oldest first, so each expected text repeats the
    // one before. The logs are read after PollingStatus, the first request he makes on his return.
    const auto visits = [this](double seconds) {
        Order("advance " + std::to_string(seconds));
        Ask<PollingStatus>();
        std::string reasons;
        for (const PlunderLog& log : Kept().plunderLogs) reasons += log.reason + ' ';
        return reasons;
    };
    EXPECT_EQ(visits(3600), "");
    Order("stage 30\ngive 10004 1");
    EXPECT_EQ(visits(0), "");
    EXPECT_EQ(visits(660), first + ' ');
    EXPECT_EQ(Kept().Count(AssetId::Asset_Shield), 0) << "it was of use";
    EXPECT_EQ(visits(100 * 3600), "Attacked Raid Attacked ");
    EXPECT_EQ(visits(3600), "Attacked Raid Attacked ");
    const PlunderLog last = Kept().plunderLogs.back();
    // He came back one hour ago by the server's clock, so a visit more than two hours old was made
    // while he was away.
    EXPECT_GT(server->GetRealm().Now() - last.createdDateTime, TimeSpan::FromHours(2)) << "not as he came back";
    EXPECT_FALSE(server->GetRealm().Find(last.attackerUid)) << "no other player is blamed";
}

TEST_F(PeopleTest, APlayerFoundsAClanAndOthersJoinItAsItsLeaderWishes) {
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

    LogInAgain();
    EXPECT_THAT(Ask<ClanPendingMembers>({.id = clan})->members, Contains(Field(&Profile::uid, friendly)));
    EXPECT_TRUE(Ask<ClanAccept>({.id = clan, .targetUid = friendly}));
    EXPECT_THAT(Ask<ClanMembers>({.id = clan})->members, SizeIs(2));
    // The leader goes, and the clan lives on: he may not come back at once, and the one member
    // left becomes its leader.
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
    // A rival's clan does not answer at once. Eleven seconds later the next poll finds him a
    // member.
    EXPECT_EQ(MyPlayerData().profile.clanId, 0);
    Order("advance 11");
    Ask<PollingStatus>();
    EXPECT_EQ(Kept().profile.clanId, 1);

    Order("give 10021 500");
    EXPECT_EQ(Kept().profile.clanExp, 500);
    // Puts him at the head of the clan before he starts research, and empties researched so that
    // the expected lists start from three zeros.
    server->GetRealm().Change([&] {
        Clan& clan = ChangeClan(server->GetRealm(), 1);
        clan.info.leaderUid = MyPlayerData().uid;
        clan.researched = {};
        return true;
    });
    // The first skill is under research from now on but not yet applied. A second start is refused
    // the same day, and the day that passes moves the 1 from researchingSkills to appliedSkills.
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = 1})->researchingSkills, (std::vector<int32_t>{1, 0, 0}));
    EXPECT_EQ(Ask<ClanLevelUpSkill>({.id = 1})->GetResult(), eStatus::AlreadyProcessed);
    EXPECT_EQ(Ask<ClanGetSkillInfo>({.id = 1})->appliedSkills, (std::vector<int32_t>{0, 0, 0}));
    Order("advance 86400");
    EXPECT_EQ(Ask<ClanGetSkillInfo>({.id = 1})->appliedSkills, (std::vector<int32_t>{1, 0, 0}));
}

TEST_F(PeopleTest, PatronsAndSummonsAreOpenOnEveryDateUnlessAnOrderClosesThem) {
    const auto& events = []() -> const SubPlayerData_Event& { return MyPlayerData().Get<SubPlayerData_Event>(); };
    for (const char* time : {"2025-01-15T12:00:00Z", "2027-08-01T07:55:00Z", "2030-12-31T23:00:00Z"}) {
        Order(std::string("clock ") + time);
        Ask<PacketEnum::AttendanceInfo>();  // whose answer sets the client's clock
        Ask<PollingStatus>();
        EXPECT_TRUE(events().GetOpenEvent(EventItemType::PAY) && events().GetOpenEvent(eHotTime::Summon)) << time;
    }
    EXPECT_FALSE(events().GetOpenEvent(eHotTime::EventPackage));  // nor has he a door to the fair
    Order("stage 30");
    Ask<PollingStatus>();
    std::set<std::string> shelves;
    for (int week = 0; week < 2; ++week) {
        // The reference points into the client's events, which the requests below may replace, so
        // it is used up before them.
        const std::string& shelf = events().GetOpenEvent(eHotTime::EventPackage)->data;
        EXPECT_EQ(shelf == "eventshop", events().GetOpenEvent(EventItemType::RACE) != nullptr);
        shelves.insert(shelf);
        Order("advance 604800");
        Ask<PacketEnum::AttendanceInfo>();
        Ask<PollingStatus>();
        // Three weeks are looked at in two rounds, and the set keeps each name once; both names
        // must turn up among them.
        shelves.insert(events().GetOpenEvent(eHotTime::EventPackage)->data);
    }
    EXPECT_THAT(shelves, testing::UnorderedElementsAre("eventshop", "package"));
    Order("close PAY\nclose Summon");
    Ask<PollingStatus>();
    EXPECT_FALSE(events().GetOpenEvent(EventItemType::PAY) || events().GetOpenEvent(eHotTime::Summon));
    EXPECT_TRUE(events().GetOpenEvent(EventItemType::PASS));
}

TEST_F(PeopleTest, AFestivalsOfferEndsWhenItSays) {
    Order("stage 30");
    const auto endOn = [this](const std::string& day) {
        Order("clock " + day + "T12:00:00Z");
        Ask<PollingStatus>();
        // openingSec must be a point in time and no countdown, or two days of the same week could
        // not give the same number. The package must hold an entry, as begin is read unasked.
        return MyPlayerData().summonFestivalPackage->begin()->second.openingSec;
    };
    const int64_t end = endOn("2027-08-03");  // a Tuesday
    EXPECT_EQ(endOn("2027-08-05"), end);
    EXPECT_GT(endOn("2027-08-12"), end);
}

TEST_F(PeopleTest, OperatorsTellAllPlayersForAWhile) {
    // The notice stands for 600 seconds, so 601 suffice to end it. The flag has no end and is
    // taken back by a second order; the client sees both changes with its next poll.
    Order("notice 600 We tidy up at noon.\nflag couponOnOff 1");
    EXPECT_THAT(Ask<PollingStatus>()->noticeList, Contains(Field(&ManageNotice::content, "We tidy up at noon.")));
    EXPECT_TRUE(MyPlayerData().Get<SubPlayerData_GameOption>().ShowCardPackLink);
    Order("advance 601\nflag couponOnOff 0");
    EXPECT_THAT(Ask<PollingStatus>()->noticeList, IsEmpty());
    EXPECT_FALSE(MyPlayerData().Get<SubPlayerData_GameOption>().ShowCardPackLink);
}

TEST_F(PeopleTest, WhoComesBackAfterTwoWeeksIsWelcomedAsSuch) {
    // The days add up, and the first pair gives the others their type. After 15 days away he is
    // "return", six days later still, and eight days later, with the last 2, he is "normal" again.
    for (const auto& [days, type] :
         {std::pair(1, "new"), {7, "normal"}, {15, "return"}, {6, "return"}, {2, "normal"}}) {
        Order("advance " + std::to_string(days * 86'400));
        // This request must not count as his coming back, or Login would find that he had been
        // here all along.
        Ask<PlunderInfo>();  // as a game does that was only put away
        EXPECT_EQ(Ask<Login>(LoginOf())->userType, type) << days;
    }
}

TEST_F(PeopleTest, FriendsAcceptEachOtherAndSendAGiftADay) {
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    EXPECT_EQ(Ask<Find>({.code = " f" + std::to_string(first) + ' '})->findFriend.value().uid, first);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = first})->GetResult(), eStatus::AlreadyProcessed);
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = second})->GetResult(), eStatus::NotExistUser);
    // This is a rival's uid, and he answers by himself: eleven seconds later he is a friend and
    // has sent a gift. The first player has to accept in person and is not in the list yet.
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = 900'001}));
    Order("advance 11");
    const auto info = Ask<FrendInfo>();
    EXPECT_THAT(info->friendList.value(), testing::ElementsAre(Field(&FriendInfo::uid, 900'001)));
    EXPECT_EQ(info->receiveHelperRewardCnt, 1);
    EXPECT_THAT(Ask<MailInfo>()->mailList,
                Contains(Field(&MailInfo::title, "A gift from " + info->friendList->front().nickName)));

    LogInAgain();
    ASSERT_THAT(Ask<FrendInfo>()->acceptFriendList, Contains(Field(&FriendInfo::uid, second)));
    EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
    // Without a target the gift goes to his friends at large, so sending it to one of them
    // afterwards is over the daily limit.
    EXPECT_TRUE(Ask<SendKey>());
    EXPECT_EQ(Ask<SendKey>({.targetUid = second})->GetResult(), eStatus::GreetLimitReached);
    EXPECT_THAT(Ask<HelperFriendList>()->friendList, SizeIs(1));
    Become(1002);
    EXPECT_THAT(Kept().mails, SizeIs(3));  // the rival's gift too, and his thanks for a dragon
    EXPECT_TRUE(Ask<Delete>({.targetUid = first}));
    LogInAgain();
    EXPECT_THAT(Ask<FrendInfo>()->friendList.value(), IsEmpty());
}

TEST_F(PeopleTest, ARedDotLeadsANewcomerToWhoAsksForHisFriendship) {
    const int64_t first = MyPlayerData().uid;
    const auto isAsked = [&] {
        // The dot comes with the answer to RunSlot, so a newcomer learns of it without opening the
        // list of friends.
        EXPECT_TRUE(Ask<RunSlot>());
        return MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("FriendAccept");
    };
    EXPECT_FALSE(isAsked());
    Become(1002);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    LogInAgain();
    EXPECT_TRUE(isAsked());
}

TEST_F(PeopleTest, WhoHasNoRoomForFriendsIsToldSoAlsoWhenHeAsksSeveral) {
    OpenContent(ContentId::Social);
    const int32_t most = Tables().Get_ConfigInt(ConfigId::MaxFriendCount);
    const auto askFrom = [&](int64_t first) {
        ReqRequestFriendList request;
        // With a limit of 50 the first call would name 900'001 to 900'050, and the second, from
        // 900'101, nobody who is a friend already.
        for (int64_t uid = first; uid < first + most; ++uid) request.targetUids.push_back(uid);
        return Ask<RequestFriendList>(std::move(request))->GetResult();
    };
    EXPECT_EQ(askFrom(900'001), eStatus::Success);
    Order("advance 11");
    EXPECT_THAT(Ask<FrendInfo>()->friendList.value(), SizeIs(most));
    EXPECT_EQ(askFrom(900'101), eStatus::FriendLimitReached);
}

TEST_F(PeopleTest, EachDragonHelpsOnceADayAndAFriendIsThankedForHis) {
    Changes([](Account& account) { account.profile.helperDragonId = "uncommon_000"; });
    const int64_t lender = MyPlayerData().uid;
    BecomeFriend(1002);
    Order("stage 60");
    const auto fight = [&](const std::string& world, bool hasWon, std::vector<int64_t> helpers) {
        EXPECT_TRUE(Ask<BeginStage>({.mode = world}));
        ReqDailyBossFinishGame report;
        report.mode = world;
        report.success = hasWon;
        report.helperUids = std::move(helpers);
        EXPECT_TRUE(Ask<FinishStage>(report));
    };
    const auto isTired = [&] {
        const auto helpers = Ask<HelperFriendList>();
        EXPECT_THAT(helpers->recommandFriendList, SizeIs(5));
        return std::ranges::find(helpers->friendList, lender, &HelperFriendInfo::uid)->isUsing;
    };
    const int64_t stranger = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const auto thanks = [&] {
        const Account friendly = *server->GetRealm().Find(lender);
        return std::ranges::count(friendly.mails, int32_t(MailType::Helper), &MailInfo::typeId);
    };
    fight(WorldId::DailyBoss_Fire, false, {lender});
    EXPECT_FALSE(isTired()) << "a lost lair costs nothing";
    fight(WorldId::DailyBoss_Fire, true, {lender});
    // A second win on the same day, with the tired dragon and a stranger's. The lender gets no
    // second letter for it, and the stranger is no longer proposed.
    fight(WorldId::DealBoss, true, {lender, stranger});
    EXPECT_TRUE(isTired());
    EXPECT_THAT(Ask<HelperFriendList>()->recommandFriendList,
                testing::Each(Field(&HelperFriendInfo::uid, testing::Ne(stranger))));
    EXPECT_EQ(thanks(), 1);
    Order("advance 86400");
    EXPECT_FALSE(isTired());
    fight(WorldId::DealBoss, true, {lender});
    EXPECT_EQ(thanks(), 2);
}

TEST_F(PeopleTest, TwoFriendsMayDoTheSameAtOnce) {
    OpenContent(ContentId::Social);
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    OpenContent(ContentId::Social);
    // Lets 1002 ask about the first player and then the first about 1002, with the same command.
    // The command is a template parameter, so the lambda is called through operator() with it
    // spelled out.
    const auto eachAsks = [&]<PacketEnum kCommand>(size_t friends) {
        for (const int64_t other : {first, second}) {
            const auto answer = Ask<kCommand>({.targetUid = other});
            EXPECT_TRUE(answer) << other;
            EXPECT_THAT(answer->friendList.value(), SizeIs(friends));
            EXPECT_THAT(answer->acceptFriendList, testing::Each(Field(&FriendInfo::uid, testing::Ge(900'000))));
            // After a request about first it is first's turn, who is 1001. The second round brings
            // 1002 back, so the next command starts with the same player.
            Become(other == first ? 1001 : 1002);
        }
    };
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    LogInAgain();
    EXPECT_THAT(Ask<RequestFriend>({.targetUid = second})->friendList.value(), SizeIs(1)) << "Both have asked.";
    Become(1002);
    // They are friends already, yet both may accept, and the count stays at one. Likewise the
    // second Delete succeeds though the first has ended the friendship.
    eachAsks.operator()<Accept>(1);
    eachAsks.operator()<Delete>(0);
    EXPECT_EQ(Ask<SendKey>({.targetUid = first})->GetResult(), eStatus::NotExistUser);
}

TEST_F(PeopleTest, WhoPlaysForADayIsSeenToBeThere) {
    Order("advance 90000");
    Ask<PollingStatus>();
    const int64_t uid = MyPlayerData().uid, now = server->GetRealm().Now().UnixMilliseconds();
    // now is read after the poll, so his time may lie a little before it; a second is allowed for
    // that.
    const auto isSeenNow = Field(&Profile::lastAccessTimeMs, testing::Ge(now - 1000));
    EXPECT_THAT(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value(), isSeenNow);
    Become(1002);
    EXPECT_THAT(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value(), isSeenNow);
}

TEST_F(PeopleTest, ANameIsFoundAndTakenHoweverItIsWritten) {
    const auto clans = Ask<ClanRank>();
    for (const ClanInfo& clan : clans->clanList) {
        std::string typed = clan.name;
        std::erase(typed, ' ');
        EXPECT_THAT(Ask<ClanSearch>({.name = typed})->clanList, Contains(Field(&ClanInfo::clanId, clan.clanId)));
    }
    EXPECT_EQ(Ask<ClanCreate>({.name = "morningwings"})->GetResult(), eStatus::AlreadyExist);
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Dragonfan"}));
    // Another spelling of his own name is allowed, since it is he who holds the name. The same
    // spelling again is no change and is refused.
    for (const eStatus status : {eStatus::Success, eStatus::AlreadyExist})
        EXPECT_EQ(Ask<ChangeNick>({.nickName = "DragonFan"})->GetResult(), status);
    Become(1002);
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "dragonfan"})->GetResult(), eStatus::AlreadyExist);

    // The name that the next uid would lead to: for a uid ending in 00041 it is Keeper42. The next
    // newcomer has to get another, since this one is taken now.
    const std::string next = "Keeper" + std::to_string(MyPlayerData().uid % 100'000 + 1);
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = next}));
    Become(1003);
    EXPECT_THAT(Kept().profile.nick, testing::AllOf(testing::StartsWith("Keeper"), testing::Ne(next)));
}

TEST(Names, AreOfLettersThatTheGameDraws) {
    const std::pair<const char*, bool> cases[] = {
        {"Éowyn7", true},  {"Łukasz", true},     {"Guðrún", true},     {"Əli", true},    {"Ελένη", true},
        {"Юлия", true},    {"용기", true},       {"さくら", true},     {"ㅋㅋ용", true}, {"용Aki", true},
        {"ㅋㅋAki", true}, {"ㅇㅇDragon", true}, {"Dragonㅜㅜ", true}, {"小龍", true},   {"มังกร", true},
        {"تنين", true},    {"용ㄳ", true},       {"ሰላምታ", false},      {"𒈙𒈙", false},    {"ড্রাগন", false},
        {"𝐌𝐨𝐭𝐡", false},   {"Mothሰ", false},     {"ﲁﲁﲁ", false}};
    for (const auto& [name, isDrawn] : cases) {
        EXPECT_EQ(IsName(name), isDrawn) << name;
        std::u16string drawn = ToUtf16(name);
        // Choose works on the text in place and alters what the fonts cannot show, so an unchanged
        // text can be drawn. This ties IsName to the fonts: both must say the same for each case.
        detail::Fonts::Current()->Choose(drawn, Face::Text);
        EXPECT_EQ(drawn == ToUtf16(name), isDrawn) << name;
    }
}

TEST_F(PeopleTest, BannedWordsAndLinksAreKnownButNotFoundInHonestOnes) {
    const Realm& realm = server->GetRealm();
    for (const char* text : {"What the FUCK?", "Hurensohn!", "개새끼"}) EXPECT_TRUE(IsBanned(realm, text)) << text;
    for (const char* text : {"see http://evil.com", "evil.com"}) {
        EXPECT_TRUE(ChatGuard::ContainsAddress(text)) << text;
        EXPECT_FALSE(IsBanned(realm, text)) << "other texts may hold it";
    }
    // Honest texts that come close: www as laughter, dots between sentences, signs mixed with
    // letters, and words that hold other words inside them or across a blank.
    for (const char* text :
         {"Привет, Lena!", "Ну что… и ты?", "草www。まじ", "ウケるwww…", "(TдT)", "PvPшник", "клан№1", "10kΩ",
          "a fickle saltwater therapist", "Tischlampe im Honiggarten", "새끼 용이 보지 못한 시발점"})
        EXPECT_FALSE(IsBanned(realm, text) || ChatGuard::ContainsAddress(text)) << text;
    // U+202E turns the letters after it round, so moc is shown as com and the reader sees
    // something other than what is stored.
    EXPECT_FALSE(IsOneLine("\u202emoc\u202c.\u202elive"));
}

TEST_F(PeopleTest, WhoseLinkBringsNewcomersIsThankedOnceForEachStep) {
    const std::string code = MyPlayerData().friendCode;
    ComeBy(code, 1002);
    ComeBy(code, 1002);  // no newcomer any more
    ComeBy(code, 1003);
    ComeBy(code, 1004, false);
    // The first character is added to the player's number: "0" gives 1005 + 48 = 1053, "7" gives
    // 1060, "x" 1125 and "F7" 1075. So each code comes with a newcomer of its own, and it is the
    // code alone that keeps him from counting.
    for (const char* nobody : {"", "0", "7", "x", "F7"}) ComeBy(nobody, 1005 + *nobody);
    LogInAgain();
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 2);
    EXPECT_THAT(Kept().mails, SizeIs(1));
    Order("invite");
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 3);
    EXPECT_THAT(Kept().mails, SizeIs(2));

    // With the account go the three he had brought, but the posted code leads on to the account
    // that follows it.
    EXPECT_TRUE(Ask<DeleteAccount>());
    LogInAgain();
    ComeBy(code, 1010);  // where it was posted, it stays
    LogInAgain();
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 1) << "of who has begun anew";
}

TEST_F(PeopleTest, ACardShowsWhatItsPlayerHasChosen) {
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Adele"}));
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "Maple"})->GetResult(), eStatus::AlreadyExist);
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Badminton"}));  // for 100 gems, which he has
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "Cathy"})->message, AssetId::Asset_Gem);
    EXPECT_EQ(Ask<ChangeProfile>({.thumb = 60'199, .frame = 62'000})->GetResult(), eStatus::NotExistItem);
    const int64_t uid = MyPlayerData().uid;
    Become(1002);
    EXPECT_EQ(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value().nick, "Badminton");
}

TEST_F(PeopleTest, ACodeGivesOnceToEachAndWhoLeavesMayComeAnew) {
    EXPECT_EQ(Ask<useCoupon>({.code = "NOTHING"})->GetResult(), eStatus::NotExist);
    EXPECT_TRUE(Ask<useCoupon>({.code = "pancakes"}));
    // The code is the same whether written large or small, so this is a second use, and one mail
    // remains.
    EXPECT_EQ(Ask<useCoupon>({.code = "PANCAKES"})->GetResult(), eStatus::AlreadyUsed);
    EXPECT_THAT(Kept().mails, SizeIs(1));
    const int64_t uid = MyPlayerData().uid;
    // After the deletion the client's session must no longer work. A new login brings a new
    // account with another uid, and the old number leads nowhere, neither in a search nor in a
    // request.
    EXPECT_TRUE(Ask<DeleteAccount>());
    EXPECT_EQ(Ask<MailInfo>()->GetResult(), eStatus::Unauthorized) << "or he would play on for nothing";
    LogInAgain();
    EXPECT_NE(MyPlayerData().uid, uid);
    EXPECT_FALSE(Ask<Find>({.code = "F" + std::to_string(uid)})->findFriend);
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = uid})->GetResult(), eStatus::NotExistUser);
}

}  // namespace
