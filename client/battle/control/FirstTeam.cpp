/*
 * Fills an empty deck with the team of another world, first in the player's data and then through
 * a request to the server. A deck that already holds a dragon is left alone.
 */
#include "client/battle/control/FirstTeam.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/ui/framework/Screen.h"

Routine CR_BringTeam(std::string worldId, int32_t deckIndex, std::string otherWorld) {
    SubPlayerData_Character& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    const auto preset = dragons.Get_DataTeamPreset(worldId, deckIndex);
    if (preset->Count() > 0) co_return;
    DeckInfo deck = dragons.Get_DataTeamPreset(otherWorld)->ToDeckInfo(worldId);
    // The copy takes on the index and name of the empty deck, so that it is saved in that deck's
    // place.
    deck.deckIdx = deckIndex;
    deck.deckName = preset->name;
    if (worldId != WorldId::Campaign) {
        for (DeckSetting& place : *deck.deckSetting) place.cx = place.cz = 0;  // it is another field
    }
    dragons.Apply_Save_Team(deck, false, false);
    ReqSaveDeck request;
    request.deckInfo = std::move(deck);
    co_await Ask<PacketEnum::SaveDeck>(std::move(request));
}

Routine CR_BringTeam(std::string worldId, std::string otherWorld) {
    // Read before worldId is moved away in the call below.
    const int32_t chosen = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId)->index;
    return CR_BringTeam(std::move(worldId), chosen, std::move(otherWorld));
}
