// Whom players can attack and rob, and what he keeps.

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/people/People.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum eStatus;
using PlunderTest = BareTest;

/// His only dragon would faint, and he can neither hit back nor pay for it.
TEST_F(PlunderTest, NoPortalLeadsToWhoHasNotMetOtherKeepers) {
    // Both stand at the same stage, so distance in the campaign can't be why one is missed. Asking
    // before and after the change shows that the missing content alone makes the difference.
    BarePlayer player(server, 1), newcomer(server, 2);
    for (BarePlayer* one : {&player, &newcomer}) {
        one->Change(Prepare);
        one->Change([](Account& account) { StandAtStage(account, 20); });
    }
    // One pick may well fall on somebody else, so sixty portals are tried and a single hit is
    // enough. The same sixty must all miss for the later check to hold.
    const auto finds = [&] {
        bool hasFound = false;
        player.Change([&](Account& account) {
            for (int portal = 0; portal < 60; ++portal)
                hasFound |= PickOpponent(account, "target", WorldId::Campaign).card.uid == newcomer.Uid();
        });
        return hasFound;
    };
    EXPECT_TRUE(finds());
    newcomer.Change([](Account& account) { std::erase(account.user.gameInfo.openContents, ContentId::Social); });
    EXPECT_FALSE(finds());
}

// Two ways to have no team are tried: a newcomer who has hardly anything yet, and a player who has
// saved an empty deck. In both cases whoever meets him must still find somebody to fight.
TEST_F(PlunderTest, WhoHasNoTeamHoldsUpNobody) {
    // Counts the dragons in the team that the server answers with. The two requests put the other
    // player under different keys, so the path decides which one is read.
    const auto meets = [](BarePlayer& player, std::string_view path, const std::string& fields) {
        EXPECT_EQ(player.Ask(path, fields), Success);
        const JsonTree answer = JsonTree::Parse(player.Answer());
        const JsonTree& met = answer[path == "ranking_pvp/get_net_deck" ? "targetNetDeck" : "targetUser"];
        return met["netDataTeamPreset"]["netDataCharacter_List"].Items().size();
    };
    // A server of its own, whose accounts start as newcomers. They join one after another and name
    // no target, so the server chooses whom each of the eleven meets.
    BareServer young(NewPlayer::Newcomer);
    for (int64_t id = 1; id < 12; ++id) {
        BarePlayer newcomer(young, id);
        newcomer.Change(
            [](Account& account) { account.user.gameInfo.openContents.push_back(ContentId::DragonLeague); });
        EXPECT_GT(meets(newcomer, "ranking_pvp/get_net_deck", ""), 0) << "another with nothing but a hatchling";
    }

    BarePlayer player(server, 1), empty(server, 2);
    for (BarePlayer* one : {&player, &empty}) one->Change(Prepare);
    const std::string target = fmt::format(R"("targetUid":{})", empty.Uid());
    EXPECT_EQ(player.Ask("friend/request", target), Success);
    EXPECT_EQ(empty.Ask("friend/accept", fmt::format(R"("targetUid":{})", player.Uid())), Success);
    // The deck is emptied for both worlds, since the two questions below ask for an attack in the
    // campaign and for a league match.
    for (const std::string_view world : {WorldId::Campaign, WorldId::RankingPVP}) {
        EXPECT_EQ(empty.Ask("deck/save_deck",
                            fmt::format(R"("deckInfo":{{"worldId":"{}","deckIdx":0,"deckSetting":[]}})", world)),
                  Success);
    }
    EXPECT_GT(meets(player, "game/findAttackTarget", target), 0);
    EXPECT_GT(meets(player, "ranking_pvp/get_net_deck", target + R"(,"isFriendMatch":true)"), 0);

    // Nine places all name the same dragon, more than a team may bring. An answer of 6 shows that
    // the surplus is cut off when the deck is read, not when it is saved.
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
    // The thief stands far above her victim, 200 against 40. Her tickets have to last for 3
    // absences of 2 days with 5 raids each, so for 30 runs of the slot.
    thief.Change([](Account& account) {
        StandAtStage(account, 200);
        account.energies.At(AssetId::Asset_SlotTicket).count = 1000;
    });
    const std::string target = fmt::format(R"("targetUid":{})", victim.Uid());
    EXPECT_EQ(thief.Ask("friend/request", target), Success);
    EXPECT_EQ(victim.Ask("friend/accept", fmt::format(R"("targetUid":{})", thief.Uid())), Success);
    for (int absence = 0; absence < 3; ++absence) {
        // This request credits what he has earned while away. It comes before the count, so that
        // earlier earnings don't pass for those of this absence.
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        const BigInt before = victim.Kept().Count(AssetId::Asset_Gold);
        for (int day = 0; day < 2; ++day) {
            device.clock.Advance(86'400);
            for (int raid = 0; raid < 5; ++raid) {
                // The throw is set anew before each run, so that all raids begin alike. The order
                // matters too: the slot is run, then a target is found, then the result is
                // reported.
                thief.Change([](Account& account) { account.nextThrows["slot"] = "10031"; });
                EXPECT_EQ(thief.Ask("game/runSlot"), Success);
                EXPECT_EQ(thief.Ask("game/findRaidTarget", target), Success);
                EXPECT_EQ(thief.Ask("game/raidResult", target), Success);
            }
        }
        EXPECT_LT(victim.Kept().Count(AssetId::Asset_Gold), before) << "she has taken some";
        EXPECT_EQ(victim.Ask("user/alive"), Success);
        // What remains of his earnings after ten raids. It may be compared with the count from
        // before he left because the robbery and the new income are both in it.
        const BigInt kept = victim.Kept().Count(AssetId::Asset_Gold) - before;
        // The bound is the reward for 7140, two hours in seconds less a minute. It must hold for
        // each absence by itself, so losses may not grow from one to the next.
        EXPECT_GT(kept.ToInt64(), victim.Kept().Reward(AssetItemId::Gold, 2 * 3600 - 60).cnt) << absence;
    }
}

}  // namespace
