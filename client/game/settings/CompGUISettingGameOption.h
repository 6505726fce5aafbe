#pragma once

#include "engine/Component.h"

class CompGUISetting;
class CompGUISettingToggleGroup;

/// How sharp the battle is, how smooth, whether it shows numbers, and how long they are.
class CompGUISettingGameOption : public Component {
public:
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    void OnAwake() override;

private:
    // With the numbers of QualityType
    void OnToggleResolution(int32_t current);
    void OnToggleFPS(int32_t current);

    Ref<CompGUISettingToggleGroup> resolutionLowToggleGroup, resolutionMidToggleGroup, resolutionHighToggleGroup;
    Ref<CompGUISettingToggleGroup> fpsLowToggleGroup, fpsMidToggleGroup, fpsHighToggleGroup;
    Ref<CompGUISettingToggleGroup> showDamageFontToggleGroup, numberSimplyToggleGroup;

    Ref<CompGUISetting> settingManager;

    FIELDS(CompGUISettingGameOption, resolutionLowToggleGroup, resolutionMidToggleGroup, resolutionHighToggleGroup,
           fpsLowToggleGroup, fpsMidToggleGroup, fpsHighToggleGroup, showDamageFontToggleGroup,
           numberSimplyToggleGroup);
};
