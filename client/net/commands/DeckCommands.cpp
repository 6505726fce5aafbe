/*
 * Stores the deck that a save gives back and then raises OnTeamFilled, so that its listeners
 * already find the new team.
 */
#include "client/net/commands/DeckCommands.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"

void RequestExecutor_UpdatePlayerDeck(PlayerData& player, const ReqCommon&, const ResSaveDeck& answer) {
    if (!answer.deckInfo) return;
    const DeckInfo& deck = *answer.deckInfo;
    auto& dragons = player.Get<SubPlayerData_Character>();
    dragons.Apply_Save_Team(deck, true, deck.worldId == WorldId::Campaign);
    // A deck without a setting, or with an empty one, is stored too but raises nothing.
    if (deck.deckSetting && !deck.deckSetting->empty()) dragons.OnTeamFilled.Raise(deck.worldId);
}
