#pragma once

#include <string_view>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"

class DataTeamPreset;

/// The text that tells the player how this team could win after all, at best by what he can do right now. It may
/// have a place for the name of the element that does best.
std::string_view AdviceFor(const DataTeamPreset& team, ModeId mode, std::string_view stageElement,
                           std::string_view bestElement);
