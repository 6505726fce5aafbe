#include "client/data/tables/battles/SubTable_BotData.h"

#include "engine/formats/Json.h"

/// JSON. A deck that can't be read whole is empty.
static std::vector<DragonBattleInfo> ParseDeck(std::string_view cell) {
    std::vector<DragonBattleInfo> deck;
    if (!FromJson(cell, deck)) deck.clear();
    return deck;
}

TABLE(SubTable_BotData, .columns = {{"DeckData", "dragonBattleInfos", As<ParseDeck>}});
