#pragma once

#include <string>

#include "engine/objects/Routine.h"

/// Who has no team yet for a world comes with that of the campaign. The client has it at once, and the server with the
/// next command.
Routine CR_BringTeam(std::string worldId, int32_t deckIndex);
/// For the deck that he has chosen there.
Routine CR_BringTeam(std::string worldId);
