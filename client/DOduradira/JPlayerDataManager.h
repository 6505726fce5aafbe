#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Event.h"

class PlayerData;

/// Holds the data of the player who is logged in.
struct JPlayerDataManager {
    /// What the start-up steps have found out for the login.
    struct LoginFacts {
        bool isInvited = false;
        std::string inviterPlayerId;
        std::string adid;  // the device's advertising id: never log it
    };

    static const PlayerData* MyPlayerData();  // null before the login
    /// MyPlayerData for who keeps a record beyond the frame.
    static std::shared_ptr<const PlayerData> Root();
    static void SetMyPlayerData(std::shared_ptr<PlayerData> player);
    static bool IsNull() { return !MyPlayerData(); }
    static bool IsLoadedMyPlayerData() { return !IsNull(); }

    /// A second player, from the tables alone. The login says how he is made, and whoever asks first has him made.
    static std::shared_ptr<const PlayerData> DummyPlayerData();
    static void SetDummyPlayerData(std::function<std::shared_ptr<PlayerData>()> make);
    static LoginFacts& ForLogin();

    static bool IsPlayerDataInitProcessDone();
    /// Raises OnPlayerDataInitialized when it turns true.
    static void SetPlayerDataInitProcessDone(bool isDone);
    static const Event<>& OnPlayerDataInitialized();

    /// The dummy and the facts for the login stay.
    static void Clear();

    static constexpr bool Compare_Action() { return true; }
};

/// The player who is logged in, or throws MissingObject while there is none.
const PlayerData& MyPlayerData();
/// MyPlayerData for who writes, so that one search finds everybody who changes what the server owns.
PlayerData& ChangePlayerData();
