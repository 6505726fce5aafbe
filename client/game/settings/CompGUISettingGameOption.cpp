/*
 * Binds the battle's display options to UserSettings. Resolution and frame rate are each a choice
 * of three, for which Choose turns one toggle group on and the others off; damage numbers and
 * short numbers are plain switches. A choice is stored at once, and the frame rate also takes
 * effect at once.
 */
#include "client/game/settings/CompGUISettingGameOption.h"

#include "client/game/settings/CompGUISettingToggleGroup.h"
#include "client/game/settings/UserSettings.h"

COMPONENT(CompGUISettingGameOption);

namespace {

using Choices = std::array<Ref<CompGUISettingToggleGroup>, 3>;

/// Only one of them is on.
void Choose(const Choices& choices, int32_t chosen) {
    // A number outside 0 to 2 would leave all three off.
    for (int32_t i = 0; i < std::ssize(choices); ++i) choices[size_t(i)]->SetState(i == chosen, "", "", false);
}

}  // namespace

// The stored choices run through the same methods as a tap, which draws them and stores the same
// value again.
void CompGUISettingGameOption::OnAwake() {
    OnToggleResolution(UserSettings::resolutionQuality.Value());
    OnToggleFPS(UserSettings::fpsQuality.Value());
    const Choices resolutions{resolutionLowToggleGroup, resolutionMidToggleGroup, resolutionHighToggleGroup};
    const Choices rates{fpsLowToggleGroup, fpsMidToggleGroup, fpsHighToggleGroup};
    for (int32_t i = 0; i < 3; ++i) {
        // The handler ignores the new state and passes its own index, so a tap on the option
        // already chosen turns it on again instead of leaving none.
        resolutions[size_t(i)]->OnValueChanged.Add(this, [this, i](bool) { OnToggleResolution(i); });
        rates[size_t(i)]->OnValueChanged.Add(this, [this, i](bool) { OnToggleFPS(i); });
    }
    const auto wire = [this](const Ref<CompGUISettingToggleGroup>& group, PrefItemBool& preference) {
        group->SetState(preference.Value(), "ON", "OFF", false);
        // The preference is captured by reference, which holds because it is a member of
        // UserSettings and not a local.
        group->OnValueChanged.Add(this, [&preference](bool isOn) { preference.SetValue(isOn); });
    };
    wire(showDamageFontToggleGroup, UserSettings::showDamageFont);
    wire(numberSimplyToggleGroup, UserSettings::useNumberSimply);
}

void CompGUISettingGameOption::OnToggleResolution(int32_t current) {
    Choose({resolutionLowToggleGroup, resolutionMidToggleGroup, resolutionHighToggleGroup}, current);
    UserSettings::resolutionQuality.SetValue(current);
}

void CompGUISettingGameOption::OnToggleFPS(int32_t current) {
    Choose({fpsLowToggleGroup, fpsMidToggleGroup, fpsHighToggleGroup}, current);
    // Stored before SetFPS, which is not given the choice as an argument.
    UserSettings::fpsQuality.SetValue(current);
    UserSettings::SetFPS();
}
