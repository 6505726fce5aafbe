/*
 * Checks which dragons a team accepts and which saved team is used afterwards. Teams go to the
 * server with SaveDeck; the client's own data, partly after a new login, then shows what has been
 * kept.
 */
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/commands/DeckCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, ADeckTakesOnlyDragonsThatCanFightInIt) {
    Order("give 30001 1");
    const auto save = [this](std::vector<std::string> team, int32_t index = 2) {
        DeckInfo deck{kCampaign, index, "Wall"};
        for (const std::string& id : team)
            deck.deckSetting->push_back({.id = id, .slotIndex = -1, .cx = 7});  // as the editor
        return Ask<SaveDeck>({.deckInfo = deck})->GetResult();
    };
    EXPECT_EQ(save({"uncommon_001", "uncommon_000"}), eStatus::Success);
    EXPECT_EQ(save({"uncommon_002"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"common_00"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"uncommon_001", "uncommon_001"}), eStatus::InvalidDragon);
    // Seven dragons are too many. They are also the same one, so this status shows that the size
    // is checked before duplicates.
    EXPECT_EQ(save(std::vector<std::string>(7, "uncommon_001")), eStatus::NotEnoughSlot);
    EXPECT_EQ(save({}, 99), eStatus::NotEnoughTeamPreset);
    EXPECT_TRUE(Ask<ChangeDeckName>({.worldId = kCampaign, .deckIdx = 2, .deckName = "Gate"}));

    LogInAgain();
    const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 2);
    EXPECT_EQ(deck->name, "Gate");
    // Neither the order nor the members have changed, so the refused saves have left the first
    // team alone.
    EXPECT_EQ(deck->GetEvoSetIdList(), (std::vector<std::string>{"uncommon_001", "uncommon_000"}));
}

TEST_F(PlayTest, TheTeamThatWasSavedLastFightsTheGiantAndTheLeague) {
    for (const char* world : {WorldId::DealBoss, WorldId::RankingPVP}) {
        EXPECT_TRUE(Ask<SaveDeck>({.deckInfo = DeckInfo{world, 2, "Wall", {{{"uncommon_000"}}}}}));
        // Saving alone selects the team for these two worlds; no fight has to begin first, unlike
        // in the campaign, where Begin names the team.
        EXPECT_EQ(MyPlayerData().Get<SubPlayerData_GameInfo>().GetTeamPresetID(world), 2);
    }
}

}  // namespace
