#pragma once

#include <cstdint>
#include <string>

namespace DeckId {

/// What a team preset is called until the player names it. Index 0 is shown as number 1.
std::string GetDummyDeckName(int32_t presetIndex);

}  // namespace DeckId
