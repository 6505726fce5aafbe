// Notices by day and by night.

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/reserve/game/TwoToggles.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/GUIState.h"
#include "engine/device/Clock.h"

namespace {

// Shows the text with the local time of the change. It is queued because turning the day's notices
// off can turn off the night's as well, and then two messages come from one touch.
void TellInTurn(std::string_view textId) {
    JPop::Instance()->PopMessageRise({.message = Text(textId, FormatValue(Clock::LocalNow(), "yyyy-MM-dd HH:mm:ss")),
                                      .bgType = ToastLook::Info,
                                      .lifeTime = 2,
                                      .queue = true});
}

}  // namespace

class CompGUISettingPushAlarmNight : public TwoToggles {
public:
    // Changes the look only and leaves the stored value alone. The on or off look is applied last,
    // so it prevails where both touch the same thing.
    void SetEnable(bool enable) {
        (enable ? enableState : disableState).Apply();
        ShowState();
    }
    void TurnOff() { Check(false); }

    void OnStart() override {
        TwoToggles::OnStart();
        ShowState();
    }

private:
    void ShowState() { (JLocalNotification::IsNightPushOn ? onState : offState).Apply(); }
    bool Value() const override { return bool(JLocalNotification::IsNightPushOn); }
    void SetValue(bool isOn) override {
        // A call that changes nothing ends here, so it neither stores again nor shows a message.
        if (Value() == isOn) return;
        JLocalNotification::IsNightPushOn.Set(isOn);
        ShowState();
        TellInTurn(isOn ? StringId::Str_UI_Setting_VelstraNightNotificationOn
                        : StringId::Str_UI_Setting_VelstraNightNotificationOff);
    }

    GUIState onState, offState, enableState, disableState;

    FIELDS(CompGUISettingPushAlarmNight, onState, offState, enableState, disableState);
};
COMPONENT(CompGUISettingPushAlarmNight);

/// Without the day's notices there are none by night, and who turns the day's on again chooses anew for the night.
class CompGUISettingPushAlarm : public TwoToggles {
public:
    void OnStart() override {
        TwoToggles::OnStart();
        (Value() ? onState : offState).Apply();
        // The night switch takes its enabled look from the day's value; its own stored choice is
        // kept.
        pushAlarmNight->SetEnable(Value());
    }
    // Called once when the component is disabled and not at each change, so flipping the switches
    // several times leads to one call.
    void OnDisable() override { JLocalNotification::Set_PushToOrlix(); }

private:
    bool Value() const override { return bool(JLocalNotification::IsPushOn); }
    void SetValue(bool isOn) override {
        if (Value() == isOn) return;
        JLocalNotification::IsPushOn.Set(isOn);
        (isOn ? onState : offState).Apply();
        TellInTurn(isOn ? StringId::Str_UI_Setting_VelstraNotificationOn
                        : StringId::Str_UI_Setting_VelstraNotificationOff);
        // The night goes off before it is disabled, so that SetEnable draws it from the value it
        // has afterwards. Turning the day on only enables the night switch.
        if (!isOn) pushAlarmNight->TurnOff();
        pushAlarmNight->SetEnable(isOn);
    }

    GUIState onState, offState;
    Ref<CompGUISettingPushAlarmNight> pushAlarmNight;
    Ref<GameObject> dimGo;

    FIELDS(CompGUISettingPushAlarm, onState, offState, pushAlarmNight, dimGo);
};
COMPONENT(CompGUISettingPushAlarm);
