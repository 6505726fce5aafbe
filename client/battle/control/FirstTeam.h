#pragma once

#include <string>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "engine/objects/Routine.h"

/// Who has no team yet for a world comes with that of another. The client has it at once, and the server with the next
/// command.
Routine CR_BringTeam(std::string worldId, int32_t deckIndex, std::string otherWorld = WorldId::Campaign);
/// For the deck that he has chosen there.
Routine CR_BringTeam(std::string worldId, std::string otherWorld = WorldId::Campaign);
