#pragma once

class PlayerData;

/// Holds the data of the player who is logged in.
struct JPlayerDataManager {
    static const PlayerData* MyPlayerData();  // null before the login
};
