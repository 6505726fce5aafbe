// Notices by day and by night.

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/GUIState.h"
#include "engine/device/Clock.h"
#include "engine/widgets/Toggle.h"

namespace {

void TellInTurn(std::string_view textId) {
    JPop::Instance()->PopMessageRise({.message = Text(textId, FormatValue(Clock::LocalNow(), "yyyy-MM-dd HH:mm:ss")),
                                      .bgType = ToastLook::Info,
                                      .lifeTime = 2,
                                      .queue = true});
}

}  // namespace

class CompGUISettingPushAlarmNight : public Component {
public:
    void SetEnable(bool enable) {
        (enable ? enableState : disableState).Apply();
        ShowState();
    }
    void TurnOff() {
        onToggle->Set(false);
        offToggle->Set(true);
    }

    void OnStart() override {
        const bool isOn = bool(JLocalNotification::IsNightPushOn);
        onToggle->Set(isOn);
        offToggle->Set(!isOn);
        ShowState();
        onToggle->onChange.Add(this, [this](bool isChecked) { Turn(isChecked, true); });
        offToggle->onChange.Add(this, [this](bool isChecked) { Turn(isChecked, false); });
    }

private:
    void ShowState() { (JLocalNotification::IsNightPushOn ? onState : offState).Apply(); }
    void Turn(bool isChecked, bool isOn) {
        if (!isChecked || bool(JLocalNotification::IsNightPushOn) == isOn) return;
        JLocalNotification::IsNightPushOn.Set(isOn);
        ShowState();
        TellInTurn(isOn ? StringId::Str_UI_Setting_VelstraNightNotificationOn
                        : StringId::Str_UI_Setting_VelstraNightNotificationOff);
    }

    Ref<Toggle> onToggle, offToggle;
    GUIState onState, offState, enableState, disableState;

    FIELDS(CompGUISettingPushAlarmNight, onToggle, offToggle, onState, offState, enableState, disableState);
};
COMPONENT(CompGUISettingPushAlarmNight);

/// Without the day's notices there are none by night, and who turns the day's on again chooses anew for the night.
class CompGUISettingPushAlarm : public Component {
public:
    void OnStart() override {
        const bool isOn = bool(JLocalNotification::IsPushOn);
        onToggle->Set(isOn);
        offToggle->Set(!isOn);
        (isOn ? onState : offState).Apply();
        pushAlarmNight->SetEnable(isOn);
        onToggle->onChange.Add(this, [this](bool isChecked) { Turn(isChecked, true); });
        offToggle->onChange.Add(this, [this](bool isChecked) { Turn(isChecked, false); });
    }
    void OnDisable() override { JLocalNotification::Set_PushToOrlix(); }

private:
    void Turn(bool isChecked, bool isOn) {
        if (!isChecked || bool(JLocalNotification::IsPushOn) == isOn) return;
        JLocalNotification::IsPushOn.Set(isOn);
        (isOn ? onState : offState).Apply();
        TellInTurn(isOn ? StringId::Str_UI_Setting_VelstraNotificationOn
                        : StringId::Str_UI_Setting_VelstraNotificationOff);
        if (!isOn) pushAlarmNight->TurnOff();
        pushAlarmNight->SetEnable(isOn);
    }

    Ref<Toggle> onToggle, offToggle;
    GUIState onState, offState;
    Ref<CompGUISettingPushAlarmNight> pushAlarmNight;
    Ref<GameObject> dimGo;

    FIELDS(CompGUISettingPushAlarm, onToggle, offToggle, onState, offState, pushAlarmNight, dimGo);
};
COMPONENT(CompGUISettingPushAlarm);
