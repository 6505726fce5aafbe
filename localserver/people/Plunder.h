#pragma once

#include <cstdint>

class Realm;
enum class eReason;
struct PlunderLog;

/// One of the tables' rivals attacks the player's first dragon, which a shield wards off, or with `Raid` takes a tenth
/// of his gold. Answers the log, which also waits to be fetched. Throws for an unknown player.
PlunderLog PlunderPlayer(Realm& realm, int64_t uid, eReason reason);
