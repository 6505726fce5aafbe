#pragma once

#include <span>
#include <string>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "engine/math/Color.h"

class DataTeamPreset;

/// Whether a much stronger one could be made, as blows count against the element: the best of the player's dragons sit
/// at home. An empty element stands for none; those who can't join don't count.
bool IsMuchWeaker(const DataTeamPreset& team, ModeId mode, std::string_view element,
                  std::span<const std::string> unusableLines = {});
/// Of the number that says how strong a team is: red when that is too little. The usual colour is white for that of the
/// label's look.
Color ColorOfPower(bool isWeak, Color usual = {});
