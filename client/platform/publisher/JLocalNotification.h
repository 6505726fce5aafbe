#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/TimeSpan.h"

/// Has the device remind the player while the game is closed, and keeps what he wants to be reminded of.
class JLocalNotification : public JCoreSingleton<JLocalNotification> {
public:
    static constexpr int32_t LOCAL_PUSH_ID_CHARGE_KEY = 20'000'001, LOCAL_PUSH_ID_RESET_SUMMON = 20'000'002,
                             LOCAL_PUSH_ID_RESET_EGG = 20'000'003;
    static constexpr int32_t LOCAL_PUSH_ID_INACTIVE_KEY = 30'000'000;  // plus the id of a reminder's row
    static int32_t IdOfEgg(std::string_view eggId);

    /// Unless he has switched such notices off.
    static void AddLocalPush(int32_t id, std::string_view title, std::string_view message, int32_t secondsFromNow);
    static void RemoveLocalPush(int32_t id);
    /// Replaces an earlier one with this id. Without a wait there is none.
    static void RemindAfter(TimeSpan wait, int32_t id, std::string_view message);

    /// A preference that is on at first: `if (JLocalNotification::IsEggPushOn) …`.
    struct Switch {
        std::string_view key;

        explicit operator bool() const;
        void Set(bool isOn) const;
    };
    static constexpr Switch IsPushOn{"PushOn"}, IsNightPushOn{"NightPushOn"}, IsAttackPushOn{"AttackPushOn"},
        IsRaidPushOn{"RaidPushOn"}, IsKeyPushOn{"KeyPushOn"}, IsSummonPushOn{"SummonPushOn"}, IsEggPushOn{"EggPushOn"};

    /// There while the server doesn't know what was chosen on the title, before a login.
    static constexpr std::string_view kUntold = "PushChoiceUntold";

    /// The first two switches become what the player has agreed to at the publisher's, and off when that is not known.
    void Get_PushFromOrlix();
    /// Tells the publisher of these two. Without the first, all that is scheduled is cancelled.
    static void Set_PushToOrlix();

    FIELDS(JLocalNotification);
};
