/*
 * Checks what an account holds right after it is made and what a later login does to it. A login
 * can rename teams in the language it is given and join stacks of eggs, so these tests compare the
 * kept account before and after logging in.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "tests/localserver/PlayTest.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using AssetId::Asset_Gem;
using AssetId::Asset_Gold;
using AssetId::Asset_RankingPVPTicket;
using AssetId::Asset_SlotTicket;
using testing::Contains;
using testing::SizeIs;

TEST_F(ServerCommands, ABeginnerCanFightInEveryWorld) {
    EXPECT_EQ(Has(Asset_Gold), 2000);
    EXPECT_EQ(Has(Asset_Gem), 100);
    EXPECT_EQ(Has(Asset_SlotTicket), 50);
    EXPECT_EQ(Has(Asset_RankingPVPTicket), 5);
    EXPECT_GT(Dragon("uncommon_000").TotalPower, 0);
    EXPECT_THAT(Kept().user.gameInfo.openContents, testing::ElementsAre("Mail", "Shop", "DragonEnchant"));
    for (const std::string_view world : WorldId::GetWorldList()) {
        EXPECT_TRUE(Kept().user.gameInfo.modeDeckInfo.Contains(world)) << world;
        EXPECT_TRUE(
            MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(world, 0)->Contains("uncommon_000"));
    }
}

TEST_F(PlayTest, ANewcomerIsCalledAKeeperInHisLanguage) {
    ReqLogin login = LoginOf(77);
    login.glang = "de";
    EXPECT_THAT(Ask<Login>(login)->user->nick, testing::StartsWith("Hüter"));
}

TEST_F(PlayTest, ATeamThatHeHasNotNamedSpeaksHisLanguage) {
    EXPECT_TRUE(Ask<ChangeDeckName>({.worldId = kCampaign, .deckIdx = 2, .deckName = "Gate"}));
    std::vector<std::string> names;
    // The first round gives the Korean name and the second turns it into "Team 1". Each round then
    // puts the Korean name back, so the third shows that a login in an unchanged language still
    // translates it. Deck 2, named by the player, must stay "Gate" throughout.
    for (const char* language : {"ko", "en", "en"}) {
        ReqLogin login = LoginOf();
        login.glang = language;
        Ask<Login>(login);
        names.push_back(Kept().FindDeck(kCampaign, 0)->deckName);
        Changes([](Account& account) { account.FindDeck(kCampaign, 0)->deckName = "1팀"; });  // from an older version
        EXPECT_EQ(Kept().FindDeck(kCampaign, 2)->deckName, "Gate");
    }
    EXPECT_THAT(names, testing::ElementsAre("1팀", "Team 1", "Team 1"));
}

TEST_F(PlayTest, HatchedEggsOfAKindWaitTogetherFromTheNextLoginOn) {
    Order("give 40012 100\ngive 40012 20\ngive 40013 1\ngive 40012 30\nadvance 864000\ngive 40012 1");
    // Taken before the login, since the joined stack must answer to the id of its first part: the
    // last line opens all 120 eggs with it.
    const std::string first = Kept().eggs.begin()->first;
    EXPECT_THAT(Kept().eggs, SizeIs(5)) << "his client holds their ids";
    LogInAgain();
    std::vector<int32_t> counts;
    for (const auto& [id, egg] : Kept().eggs) counts.push_back(egg.count);
    // 100 and 20 become 120, but the later 30 does not join them. The other kind keeps its own
    // stack, and so does the last egg, given after the clock moved.
    EXPECT_THAT(counts, testing::ElementsAre(120, 1, 30, 1)) << "no stack is larger than one of a spin";
    EXPECT_EQ(Ask<DragonEggOpen>({.id = first})->dragonOpenList.size(), 120);
}

}  // namespace
