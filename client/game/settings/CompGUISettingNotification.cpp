/*
 * Joins each notification switch to its stored flag, its message and whoever has to hear of a
 * change: the server, the push service or the device's planned pushes. The table from Notices()
 * drives it all: OnEnable shows and wires its rows, OnToggle carries out one row, and
 * OnPushAllToggle sends every row down that same path. Before a login nothing can be sent, so
 * TellServer leaves a mark in Preferences, and TellOfTitle later sends the state if it finds the
 * mark.
 */
#include "client/game/settings/CompGUISettingNotification.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/game/settings/CompGUISettingToggleGroup.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/sdk/Push.h"
#include "client/ui/framework/Screen.h"
#include "engine/device/Clock.h"
#include "engine/device/Preferences.h"

COMPONENT(CompGUISettingNotification);

namespace {

/// What the server knows the notices by.
enum Alarm : int32_t { kAttack = 1, kRaid, kAll };

void TellServer(bool isOn, Alarm type) {
    // The mark says only that something went untold, not what. TellOfTitle reads the switches
    // afresh, so ten changes on the title cost one mark.
    if (JPlayerDataManager::IsNull()) return Preferences::SetInt(JLocalNotification::kUntold, 1);
    ReqSetAlarm request;
    request.isOn = isOn;
    request.type = type;
    JGameServer::Instance()->Send<PacketEnum::SetAlarm>(std::move(request));
}

void ShowMsg(std::string_view captionId, bool isOn) {
    const std::string_view format = isOn ? StringId::Str_ToastMsg_PushAllow : StringId::Str_ToastMsg_PushDisAllow;
    Toast(Text(format, Text(captionId), FormatValue(Clock::LocalNow(), "yyyy-MM-dd HH:mm:ss")));
}

}  // namespace

struct CompGUISettingNotification::Notice {
    Ref<CompGUISettingToggleGroup> CompGUISettingNotification::* group;
    JLocalNotification::Switch isOn;
    std::string_view captionId;
    void (*tell)(bool isOn);  // who has to know of the change
};

/// In the order in which the switch of all passes through them.
std::span<const CompGUISettingNotification::Notice> CompGUISettingNotification::Notices() {
    using Self = CompGUISettingNotification;
    using Pushes = JLocalNotification;
    // Static, because the handlers added in OnEnable keep references to these rows long after the
    // call has returned.
    static constexpr Notice kNotices[] = {
        {&Self::attackToggleGroup, Pushes::IsAttackPushOn, StringId::Str_UI_Setting_Notification_Attack,
         [](bool isOn) { TellServer(isOn, kAttack); }},
        {&Self::raidToggleGroup, Pushes::IsRaidPushOn, StringId::Str_UI_Setting_Notification_Raid,
         [](bool isOn) { TellServer(isOn, kRaid); }},
        {&Self::nightToggleGroup, Pushes::IsNightPushOn, StringId::Str_UI_Setting_Notification_QuietHours,
         [](bool) { Pushes::Set_PushToOrlix(); }},
        {&Self::keyToggleGroup, Pushes::IsKeyPushOn, StringId::Str_UI_Setting_Notification_SlotTicket,
         [](bool isOn) {
             if (isOn) return;
             for (const int32_t id : {Pushes::LOCAL_PUSH_ID_CHARGE_KEY, Pushes::LOCAL_PUSH_ID_RESET_SUMMON,
                                      Pushes::LOCAL_PUSH_ID_RESET_EGG})
                 Pushes::RemoveLocalPush(id);
         }},
        {&Self::eggToggleGroup, Pushes::IsEggPushOn, StringId::Str_UI_Setting_Notification_Egg,
         [](bool isOn) {
             if (!isOn) Push::unregisterAllLocalPushes();
         }},
        {&Self::summonToggleGroup, Pushes::IsSummonPushOn, StringId::Str_UI_Setting_Notification_Summon,
         [](bool isOn) {
             if (!isOn) Push::unregisterLocalPush(Pushes::LOCAL_PUSH_ID_RESET_SUMMON);
         }},
    };
    return kNotices;
}

void CompGUISettingNotification::TellOfTitle() {
    if (!Preferences::HasKey(JLocalNotification::kUntold)) return;
    // Deleted before the sending, since TellServer sets the mark again if there is still no player
    // data. The other way round, that new mark would be lost.
    Preferences::DeleteKey(JLocalNotification::kUntold);
    TellServer(bool(JLocalNotification::IsAttackPushOn), kAttack);
    TellServer(bool(JLocalNotification::IsRaidPushOn), kRaid);
    TellServer(bool(JLocalNotification::IsPushOn), kAll);
}

void CompGUISettingNotification::OnEnable() {
    pushAllToggleGroup->SetState(bool(JLocalNotification::IsPushOn), "ON", "OFF", false);
    // The last argument keeps the event quiet, so showing the stored state neither writes it back
    // nor raises a message.
    for (const Notice& notice : Notices()) (this->*notice.group)->SetState(bool(notice.isOn), "ON", "OFF", false);
    // The states are refreshed at each opening, but the handlers are added once. A second set
    // would carry out every tap twice.
    if (std::exchange(_isWired, true)) return;
    pushAllToggleGroup->OnValueChanged.Add(this, &CompGUISettingNotification::OnPushAllToggle);
    for (const Notice& notice : Notices())
        (this->*notice.group)->OnValueChanged.Add(this, [this, &notice](bool isOn) { OnToggle(notice, isOn); });
}

// The flag is stored before tell runs, because the night row passes no value on and leaves the
// push service to be set from what is stored. SetState stays silent, or its event would lead
// straight back here.
void CompGUISettingNotification::OnToggle(const Notice& notice, bool isOn) {
    // With all notices off, a tap that turns raids on first turns on the switch of all and reports
    // kAll, then stores and reports kRaid.
    if (isOn && !JLocalNotification::IsPushOn) LetNoticesIn();
    notice.isOn.Set(isOn);
    (this->*notice.group)->SetState(isOn, "ON", "OFF", false);
    ShowMsg(notice.captionId, isOn);
    notice.tell(isOn);
}

/// While the switch of all is off none comes, whatever the others say.
void CompGUISettingNotification::LetNoticesIn() const {
    JLocalNotification::IsPushOn.Set(true);
    pushAllToggleGroup->SetState(true, "ON", "OFF", false);
    TellServer(true, kAll);
    JLocalNotification::Set_PushToOrlix();
}

/// Every other switch follows, as if it had been touched.
void CompGUISettingNotification::OnPushAllToggle(bool isOn) {
    // Set before the loop. Otherwise the first OnToggle(true) would still find it off and go
    // through LetNoticesIn, reporting kAll a second time.
    JLocalNotification::IsPushOn.Set(isOn);
    for (const Notice& notice : Notices()) OnToggle(notice, isOn);
    TellServer(isOn, kAll);
    JLocalNotification::Set_PushToOrlix();
    if (!isOn) Push::unregisterAllLocalPushes();
    // The last of seven messages, as each of the six rows has already raised its own in OnToggle.
    ShowMsg(StringId::Str_UI_Setting_Notification_Total, isOn);
}
