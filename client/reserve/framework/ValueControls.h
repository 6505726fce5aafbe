#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Button;
class CompGUIStateGroup;
class Label;
class Slider;

/// A slider with its value in words, and a button at each end. A step that would pass an end is refused.
class CompGUISlider : public Component, public HasLayoutRole {
public:
    enum class FormatType { Normal, Persent };  // the second shows 25 more than the value

    Ref<Slider> slider;

    float GetValue() const;
    void SliderValueChanged(float value);
    void SetTitle(std::string text);
    void SetFormatType(FormatType type) { formatType = type; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnStart() override;

private:
    void StepBy(float change);
    void ChangeValueText();

    float buttonValue = 1;
    Ref<Label> title, valueText;
    Ref<Button> minusButton, plusButton;
    FormatType formatType = FormatType::Normal;

    FIELDS(CompGUISlider, buttonValue, title, slider, minusButton, plusButton, valueText, formatType);
};
NAMES(CompGUISlider::FormatType, Normal, Persent);

/// One of several options to keep, with what it does to the battle power.
class CompSelectableOption : public Component, public HasLayoutRole {
public:
    Ref<CompGUIStateGroup> stateGroup;         // for its screen to switch
    Callback<int32_t> checkOptionButtonClick;  // with its index

    /// A `battlePower` below 0 is shown as a gain. The option that the player has already shows none.
    void Initialize(int32_t optionIndex, std::string gradeText, bool isOldOption, int64_t battlePower);
    void ApplyCheckSlotStateMode(bool isChecked);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnAwake() override;

private:
    Ref<CompGUIStateGroup> checkSlotStateGroup, operationStateGroup;
    Ref<Button> checkButton;
    Ref<Label> optionGradeText, battlePowerText;
    Ref<GameObject> battlePowerOb;
    int32_t _optionIndex = 0;

    FIELDS(CompSelectableOption, stateGroup, checkSlotStateGroup, checkButton, optionGradeText, battlePowerOb,
           battlePowerText, operationStateGroup);
};
