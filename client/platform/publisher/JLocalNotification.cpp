/*
 * Schedules and cancels notices on the device, and keeps the player's choices about them as
 * preferences. The switches hold no state of their own: a test reads the preference anew, so a
 * change counts from the next AddLocalPush on, while notices already scheduled stay until they are
 * cancelled. Two of the switches are also exchanged with the publisher, in either direction.
 */
#include "client/platform/publisher/JLocalNotification.h"

#include "client/platform/publisher/sdk/Push.h"
#include "engine/device/Preferences.h"
#include "engine/values/Numbers.h"

COMPONENT(JLocalNotification);

int32_t JLocalNotification::IdOfEgg(std::string_view eggId) {
    uint32_t hash = 0;  // the same in each run, since a later one may cancel it
    // For "ab" this gives 97 * 31 + 98 = 3105. Long ids wrap around, so the result may be
    // negative.
    for (const char letter : eggId) hash = hash * 31 + uint8_t(letter);
    return int32_t(hash);
}

/// The one that turns off no more than this notice.
static JLocalNotification::Switch SwitchOf(int32_t id) {
    // Ids without a switch here, such as an egg's, are ruled by the general one alone.
    if (id == JLocalNotification::LOCAL_PUSH_ID_CHARGE_KEY) return JLocalNotification::IsKeyPushOn;
    if (id == JLocalNotification::LOCAL_PUSH_ID_RESET_SUMMON) return JLocalNotification::IsSummonPushOn;
    return JLocalNotification::IsPushOn;
}

void JLocalNotification::AddLocalPush(int32_t id, std::string_view title, std::string_view message,
                                      int32_t secondsFromNow) {
    if (!IsPushOn || !SwitchOf(id)) return;
    const LocalPush push{.noticeId = id,
                         .title = std::string(title),
                         .msg = std::string(message),
                         .after = secondsFromNow,
                         .groupId = "kzp"};
    Push::registerLocalPush(push, {});
}

void JLocalNotification::RemoveLocalPush(int32_t id) { Push::unregisterLocalPush(id); }

void JLocalNotification::RemindAfter(TimeSpan wait, int32_t id, std::string_view message) {
    // The old notice goes first and in any case, so a zero or negative wait, or a switch now off,
    // leaves none.
    RemoveLocalPush(id);
    if (wait > TimeSpan()) AddLocalPush(id, "", message, Saturate<int32_t>(wait.TotalSeconds()));
}

JLocalNotification::Switch::operator bool() const { return Preferences::GetInt(key, 1) == 1; }

void JLocalNotification::Switch::Set(bool isOn) const { Preferences::SetInt(key, isOn ? 1 : 0); }

void JLocalNotification::Get_PushFromOrlix() {
    const auto onAnswer = [](const ResultAPI& result, const RemotePush& agreed) {
        IsPushOn.Set(result.isSuccess() && agreed.isAgreeNotice);
        IsNightPushOn.Set(result.isSuccess() && agreed.isAgreeNight);
    };
    Push::getRemotePush({this, onAnswer});
}

void JLocalNotification::Set_PushToOrlix() {
    Push::setRemotePush({.isAgreeNotice = bool(IsPushOn), .isAgreeNight = bool(IsNightPushOn)}, {});
    // This doesn't wait for the publisher's answer. Switching on again brings none of the
    // cancelled notices back.
    if (!IsPushOn) Push::unregisterAllLocalPushes();
}
