#pragma once

#include "engine/math/Color.h"

class DataTeamPreset;

/// Of the number that says how strong a team is: red when another of the player's is much stronger, for then the best
/// of his dragons sit at home. The usual colour is white for that of the label's look.
Color ColorOfPower(const DataTeamPreset& team, Color usual = {});
/// Beside the power that a fight suggests: red when the team has less.
Color ColorOfPower(int64_t power, int64_t suggested);
