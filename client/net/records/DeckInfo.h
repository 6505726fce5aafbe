#pragma once

#include "engine/base/Fields.h"

/// A dragon's place in a deck.
struct DeckSetting {
    std::string id;  // of its line
    int32_t slotIndex = 0, cx = 0, cz = 0;
    FIELDS(DeckSetting, id, slotIndex, cx, cz);
};

struct DeckInfo {
    std::string worldId;  // or the mode's key
    int32_t deckIdx = 0;
    std::string deckName;
    std::optional<std::vector<DeckSetting>> deckSetting{std::in_place};  // none: only the name changes
    FIELDS(DeckInfo, worldId, deckIdx, deckName, deckSetting);
};
