#pragma once

#include <cstdint>

class Realm;
enum class eReason;

/// One of the tables' rivals attacks the player's first dragon, which a shield wards off, or with `Raid` takes a tenth
/// of his gold. The log waits to be fetched, and the realm's `onPlundered` hears of it. Throws for an unknown player.
void PlunderPlayer(Realm& realm, int64_t uid, eReason reason);
