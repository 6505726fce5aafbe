/*
 * Compares the people whom a player meets with the numbers they should live up to: rivals with the
 * stage table, a deck's stated power with its dragons, and a group's members with the rivals it
 * needs. Two tests use Changes merely to reach the realm through an account and alter nothing; the
 * last one sends plain JSON through BarePlayer instead of typed commands.
 */
#include "localserver/people/People.h"

#include <set>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/formats/JsonTree.h"
#include "tests/localserver/BareTest.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using CompanyTest = BareTest;

TEST_F(PeopleTest, ARivalIsAsStrongAsHisStageExpects) {
    Order("advance 31536000");  // meanwhile he has climbed
    Changes([](Account& account) {
        const Realm& realm = *account.realm;
        const auto& stages = realm.Tables().Get<SubTable_StageTable>();
        for (const Person& person : Everybody(realm)) {
            // Real players and rivals below stage 20 are left out. The others are measured by the
            // stage before their own, within a fifth either way: where 1000 is recommended, 800 to
            // 1200 will do.
            if (!person.rival || person.stage < 20) continue;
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
            // Each dragon's power becomes a whole number before it is added, and the deck's stated
            // amount has to match this sum exactly.
            for (const NetDataCharacter& dragon : deck.Get_NetDataCharacterList())
                power += int64_t(Stat::FromList(dragon.stats, Stat::Zero).Get_PowerAmount(realm.Tables()));
            EXPECT_EQ(deck.battlePowerAmount, power) << person.card.nick;
        }
    });
}

TEST_F(PeopleTest, AHurtDragonLiesInItsNestAndFightsElsewhereAllTheSame) {
    const int64_t victim = MyPlayerData().uid;
    Changes([](Account& account) {
        account.profile.helperDragonId = "uncommon_000";
        account.dragons.At("uncommon_000").wasAttackCount = 2;
    });
    // Asked while the victim is still current. BecomeFriend then switches to the visitor, to whom
    // the nest shows both wounds, while the friendly match and the lent dragon show none.
    const auto own = Ask<RankingPVPNetDeck>()->playerNetDeck.value();
    const int64_t other = BecomeFriend(1002);
    const auto nest = Ask<FindAttackTarget>({.targetUid = victim})->targetUser.value();
    const auto match = Ask<RankingPVPNetDeck>({.playerUid = other, .targetUid = victim, .isFriendMatch = true});
    const auto wounds = [](const NetDataPVPDeck& deck) { return deck.Get_NetDataCharacterList().at(0).wasAttackCount; };
    EXPECT_EQ(wounds(nest), 2);
    EXPECT_EQ(wounds(own), 0);
    EXPECT_EQ(wounds(match->targetNetDeck.value()), 0);
    EXPECT_EQ(Ask<HelperFriendList>()->friendList.at(0).helperDragon.value().wasAttackCount, 0);
}

TEST_F(CompanyTest, WhoHasManyIdleAccountsAroundHimPlaysAmongRivalsAllTheSame) {
    BarePlayer player(server, 1);
    player.Change(Prepare);
    for (int one = 0; one < 60; ++one) {
        BarePlayer idler(server, 2 + one);
        // Sixty idlers with nine channels each name 540 different channels, yet the realm has to
        // end up with fewer than 400.
        for (int channel = 1; channel < 10; ++channel) {
            idler.Say(fmt::format(R"({{"cmd":301,"ch":{},"rang":"x{}"}})", channel, one));
            idler.Say(fmt::format(R"({{"cmd":303,"ch":"ch_x{}_{}","text":"moths!"}})", one, channel));
        }
    }
    // A null rival marks a real player, so among the group there may be just one: the player
    // himself, and none of the idlers.
    EXPECT_EQ(std::ranges::count(GroupOf(player.Kept(), 50, player.Kept().realm->Now()), nullptr, &Person::rival), 1);
    EXPECT_EQ(player.Ask("friend/helperFriend"), eStatus::Success);
    const JsonTree helpers = JsonTree::Parse(player.Answer())["recommandFriendList"];
    EXPECT_GE(std::ranges::count_if(helpers.Items(), [](const auto& it) { return it["uid"].AsInt64() > 900'000; }), 3);
    std::set<int64_t> targets;
    for (int portal = 0; portal < 30; ++portal)
        player.Change([&](Account& it) { targets.insert(PickOpponent(it, "target", WorldId::Campaign).card.uid); });
    EXPECT_GE(std::ranges::count_if(targets, [](int64_t uid) { return uid > 900'000; }), 3);
    EXPECT_LT(server.realm.channels.size(), 400);
}

}  // namespace
