#pragma once

#include "client/DOduradira/JCoreSingleton.h"

/// Has the device remind the player while the game is closed.
class JLocalNotification : public JCoreSingleton<JLocalNotification> {
public:
    static constexpr int32_t LOCAL_PUSH_ID_CHARGE_KEY = 20'000'001, LOCAL_PUSH_ID_RESET_SUMMON = 20'000'002,
                             LOCAL_PUSH_ID_RESET_EGG = 20'000'003;
    static constexpr int32_t LOCAL_PUSH_ID_INACTIVE_KEY = 30'000'000;  // plus the id of a reminder's row

    static void AddLocalPush(int32_t id, std::string_view title, std::string_view message, int32_t secondsFromNow);
    static void RemoveLocalPush(int32_t id);

    /// Asks the publisher whether the player has agreed to be notified.
    void Get_PushFromOrlix();

    FIELDS(JLocalNotification);
};
