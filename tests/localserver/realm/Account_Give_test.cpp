/*
 * Checks what an account receives and how the client comes to know of it. The first test posts two
 * of each item in the table, takes all the mail at once and looks at the client's player data,
 * partly against what the server keeps. The second prepares some teams, fetches a new dragon and
 * looks which teams it has joined. Changes made straight on the account reach the client with a
 * later answer, which is why some commands are sent without a look at their result.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PlayTest.h"
#include "tests/localserver/ServerCommands.h"

namespace {

using AssetId::Asset_SlotTicket;
using testing::Contains;
using testing::IsEmpty;
using testing::SizeIs;

TEST_F(ServerCommands, EveryItemOfTheTablesCanBeGiven) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        for (const auto& item : account.Tables().Get<SubTable_Item>()) account.Post(MailType::Shop, {{item.id, 2}});
    });
    const auto received = Ask<MailReceive>({.isAll = true});
    EXPECT_THAT(received->mailList, SizeIs(5));  // the tickets to pick a dragon, and clan points
    // Counts the results whose isNew is false: just one of the dragons handed out was his already.
    EXPECT_EQ(std::ranges::count(received->dragonReceiveInfo, false, &DragonGachaResult::isNew), 1);
    EXPECT_EQ(Dragon("uncommon_000").count, 2);  // the first is no spare one
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().Find(Asset_SlotTicket)->MaxCount(), 52);
    EXPECT_TRUE(Progress().IsOpenContent("Rune"));
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_DragonTreasure>().TryGetTreasure(80000), (ItemInfo{80000, 2}));
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList.size(), Kept().eggs.size());

    // Emptying both on the server must empty them at the client too, which a client that only adds
    // what an answer names would miss.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { account.eggs = {}, account.treasures = {}; });
    Ask<PacketEnum::MailInfo>();
    EXPECT_TRUE(MyPlayerData().Get<SubPlayerData_DragonEgg>().eggList.empty());
    EXPECT_THAT(MyPlayerData().Get<SubPlayerData_DragonTreasure>().GetAll(), IsEmpty());
}

/// The client knows of it from any answer.
TEST_F(PlayTest, ANewDragonJoinsAllTeamsWithRoomThatFightNowOrLater) {
    Changes([](Account& account) {
        account.user.gameInfo.starRoadPoint = 2;
        // One dragon alone leaves room in a team.
        const std::vector<DeckSetting> alone{{.id = "uncommon_000", .slotIndex = 1}};
        account.FindDeck(kCampaign, 1)->deckSetting = account.FindDeck(WorldId::DealBoss, 1)->deckSetting = alone;
        // Six copies fill this team, so the new dragon finds no place in it.
        account.FindDeck(WorldId::DailyBoss_Fire, 0)->deckSetting->assign(6, alone[0]);
    });
    Ask<GetStarRoadReward>();
    std::vector<std::string> joined;
    for (const DeckInfo& deck : Kept().decks) {
        const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(deck.worldId, deck.deckIdx);
        EXPECT_TRUE(team->IsSameTeam(deck)) << deck.worldId << deck.deckIdx;
        if (team->Contains("uncommon_001")) joined.push_back(deck.worldId + std::to_string(deck.deckIdx));
    }
    // In the order of the kept decks. The full DailyBoss_Fire0 is missing, and so is DealBoss1,
    // although that team had been cut down to one dragon.
    EXPECT_EQ(joined, (std::vector<std::string>{"Campaign0", "Campaign1", "DailyBoss_Neutral0", "DailyBoss_Water0",
                                                "DailyBoss_Tree0", "AncientRuin_Neutral0", "AncientRuin_Fire0",
                                                "AncientRuin_Water0", "AncientRuin_Tree0", "DealBoss0", "RankingPVP0",
                                                "FriendPVP0"}));
}

}  // namespace
