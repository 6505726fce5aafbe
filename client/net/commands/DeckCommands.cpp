#include "client/net/commands/DeckCommands.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/tutorial/TutorialManager.h"

static std::optional<eTutorialQuest> QuestToFillTheDeckOf(std::string_view worldId) {
    if (WorldId::GetModeId(worldId) == ModeId::DailyBoss) return eTutorialQuest::DailyDeckSetting;
    if (worldId == WorldId::DealBoss) return eTutorialQuest::DealDeckSetting;
    if (worldId == WorldId::RankingPVP) return eTutorialQuest::PvpDeckSetting;
    return std::nullopt;
}

void RequestExecutor_UpdatePlayerDeck(PlayerData& player, const ReqCommon&, const ResSaveDeck& answer) {
    if (!answer.deckInfo) return;
    const DeckInfo& deck = *answer.deckInfo;
    player.Get<SubPlayerData_Character>().Apply_Save_Team(deck, true, deck.worldId == WorldId::Campaign);
    if (!deck.deckSetting || deck.deckSetting->empty()) return;
    if (const auto quest = QuestToFillTheDeckOf(deck.worldId)) TutorialManager::ClearQuest(*quest, 1);
}
