// Switches for one preference each.

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/UserSettings.h"
#include "client/reserve/game/TwoToggles.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "engine/device/Preferences.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"

namespace {

// The preference is a template argument by reference, so it must be an object with static storage.
// Each class made from this reads and writes that one object and keeps no copy of the value.
template <PrefItemBool& kPreference> class PreferenceToggles : public TwoToggles {
    bool Value() const override { return kPreference.Value(); }
    void SetValue(bool isOn) override { kPreference.SetValue(isOn); }
};

}  // namespace

class CompGUISettingBattleCharThumbnail : public PreferenceToggles<UserSettings::useShowBattleCharThumbnail> {
    FIELDS(CompGUISettingBattleCharThumbnail);
};
COMPONENT(CompGUISettingBattleCharThumbnail);

class CompGUISettingEggRemainCount : public PreferenceToggles<UserSettings::eggRemainCountShow> {
    FIELDS(CompGUISettingEggRemainCount);
};
COMPONENT(CompGUISettingEggRemainCount);

class CompGUISettingNumberSimply : public PreferenceToggles<UserSettings::useNumberSimply> {
    FIELDS(CompGUISettingNumberSimply);
};
COMPONENT(CompGUISettingNumberSimply);

class CompGUISettingVibration : public PreferenceToggles<UserSettings::useVibration> {
    FIELDS(CompGUISettingVibration);
};
COMPONENT(CompGUISettingVibration);

/// How many samples soften an edge. This client's pictures are smooth by themselves, so it is only kept.
class CompGUISettingAntiAliasing : public Component {
public:
    // Each toggle gets its state before its handler is added, so filling the screen doesn't write
    // the preference. The match is exact: a stored 4 checks the third toggle, and a number outside
    // of 0, 2, 4 and 8 checks none.
    void OnStart() override {
        const std::pair<Ref<Toggle>, int32_t> choices[] = {{disableAntiAliasingToggle, 0},
                                                           {antiAliasing2xToggle, 2},
                                                           {antiAliasing4xToggle, 4},
                                                           {antiAliasing8xToggle, 8}};
        for (const auto& choice : choices) {
            choice.first->Set(UserSettings::antiAliasing.Value() == choice.second);
            // Only a toggle that goes on writes. In a change from 2 to 8 samples, the one that
            // goes off could otherwise store its 2 over the 8. The number is captured by value,
            // because the array of choices ends with OnStart.
            choice.first->onChange.Add(this, [samples = choice.second](bool isChecked) {
                if (isChecked) UserSettings::antiAliasing.SetValue(samples);
            });
        }
    }

private:
    Ref<Toggle> disableAntiAliasingToggle, antiAliasing2xToggle, antiAliasing4xToggle, antiAliasing8xToggle;

    FIELDS(CompGUISettingAntiAliasing, disableAntiAliasingToggle, antiAliasing2xToggle, antiAliasing4xToggle,
           antiAliasing8xToggle);
};
COMPONENT(CompGUISettingAntiAliasing);

class CompGUISettingCameraShake : public Component {
public:
    // The slider takes the stored amount before its handler is added, so opening the screen stores
    // nothing. That is why the text is set separately here.
    void OnStart() override {
        slider->Set(UserSettings::cameraShakeAmount.Value());
        SetAmountText(slider->Value());
        slider->onChange.Add(this, &CompGUISettingCameraShake::OnSliderValueChanged);
        addButton->onClick.Add(this, [this] { Step(0.1f); });
        minusButton->onClick.Add(this, [this] { Step(-0.1f); });
    }

private:
    // The handler is called directly after the silent change, and gets the value read back from
    // the slider, not the computed sum. Text and preference thus follow what the slider really
    // holds.
    void Step(float by) {
        slider->SetSilently(slider->Value() + by);
        OnSliderValueChanged(slider->Value());
    }
    void OnSliderValueChanged(float value) {
        SetAmountText(value);
        UserSettings::cameraShakeAmount.SetValue(value);
    }
    // The amount is a fraction: 0.3 is shown as 30%, and one press of a button moves it by 10
    // points.
    void SetAmountText(float value) { amountText->text = Format("{0:n0}%", {value * 100}); }

    Ref<Slider> slider;
    Ref<Button> addButton, minusButton;
    Ref<Label> amountText;

    FIELDS(CompGUISettingCameraShake, slider, addButton, minusButton, amountText);
};
COMPONENT(CompGUISettingCameraShake);

/// After how many minutes the screen would be saved. This client has no screen saver.
class CompGUISettingScreenSaver : public TwoToggles {
public:
    // Makes one item for each entry of the minute array. It has to happen before OnStart, which
    // goes through _choices to mark the chosen one. What is stored is the place in the array and
    // not the minutes, so a new order of the array would change what a stored index means.
    void OnAwake() override {
        const auto& minutes = JPop::ScreenSaverMinuteArray;
        _choices = toggleGroup->Get_Element_List<CompGUIToggleItem>(int32_t(minutes.size()), false, true);
        for (size_t i = 0; i < _choices.size(); ++i) {
            _choices[i]->toggleName = Format("{0}{1}", {minutes[i], Text(StringId::Str_Word_Minute)});
            _choices[i]->onValueChanged.Add(this, [i](const Ref<CompGUIToggleItem>& item) {
                // The item that goes off reports too, and must not store its own index.
                if (item->IsOn()) Preferences::SetInt(kTimeKey, int32_t(i));
            });
        }
    }
    void OnStart() override {
        // The look is applied here by hand, since otherwise only SetValue applies it, when the
        // player changes something.
        TwoToggles::OnStart();
        (Value() ? onState : offState).Apply();
        // A negative index becomes a huge number by the cast, so it matches no item, just like one
        // past the end; all items are then off. If SetIsOn raises the event, the chosen item
        // merely stores this same index.
        const auto chosen = size_t(JPop::Get_PlayerPrefs_ScreenSaverMinuteIndex());
        for (size_t i = 0; i < _choices.size(); ++i) _choices[i]->SetIsOn(i == chosen);
    }

private:
    static constexpr char kOnKey[] = "ScreenSaverOn", kTimeKey[] = "ScreenSaverTimeIndex";

    // Without a stored value it counts as on; any number but 1 is off.
    bool Value() const override { return Preferences::GetInt(kOnKey, 1) == 1; }
    void SetValue(bool isOn) override {
        Preferences::SetInt(kOnKey, isOn);
        (isOn ? onState : offState).Apply();
    }

    GUIState onState, offState;
    Ref<CompElementGroup> toggleGroup;
    std::vector<Ref<CompGUIToggleItem>> _choices;

    FIELDS(CompGUISettingScreenSaver, onState, offState, toggleGroup);
};
COMPONENT(CompGUISettingScreenSaver);
