/*
 * Shows a slider's value as text, with buttons that step it, and an option that compares battle
 * power and can be checked. The slider itself holds the value, and the text is written from it.
 * The option only remembers its index and passes it on when clicked.
 */
#include "client/reserve/framework/ValueControls.h"

#include <cmath>

#include "client/DOduradira/Figures.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

COMPONENT(CompGUISlider);
COMPONENT(CompSelectableOption);

void CompGUISlider::OnStart() {
    slider->onChange.Add(this, &CompGUISlider::ChangeValueText);
    minusButton->onClick.Add(this, [this] { StepBy(-buttonValue); });
    plusButton->onClick.Add(this, [this] { StepBy(buttonValue); });
    ChangeValueText();
}

float CompGUISlider::GetValue() const { return slider->Value(); }

void CompGUISlider::SetTitle(std::string text) { title->text = std::move(text); }

void CompGUISlider::SliderValueChanged(float value) {
    slider->Set(value);
    ChangeValueText();
}

void CompGUISlider::StepBy(float change) {
    // A step that would pass an end is dropped, not shortened: at 8 of 10 a step of 3 leaves 8.
    if (const float value = GetValue() + change; value >= slider->min && value <= slider->max) slider->Set(value);
}

void CompGUISlider::ChangeValueText() {
    // Only the text is shifted: a slider at 0 is shown as 25 percent, while GetValue still gives
    // 0.
    constexpr float kLeastPercent = 25;
    valueText->text =
        formatType == FormatType::Persent ? PercentText(GetValue() + kLeastPercent) : FormatValue(GetValue());
}

void CompSelectableOption::OnAwake() {
    // The index is read at the click, so Initialize may give the same option another one later.
    checkButton->onClick.Add(this, [this] { checkOptionButtonClick(_optionIndex); });
}

void CompSelectableOption::Initialize(int32_t optionIndex, std::string gradeText, bool isOldOption,
                                      int64_t battlePower) {
    _optionIndex = optionIndex;
    optionGradeText->text = std::move(gradeText);
    Show(battlePowerOb, !isOldOption);
    // An old option has nothing to compare, but its index and grade are already set, so it can
    // still be chosen.
    if (isOldOption) return;
    // The amount is shown without its sign, because the state applied next tells the direction.
    battlePowerText->text = FormatValue(std::abs(float(battlePower)), "n0");
    operationStateGroup->Apply(battlePower < 0 ? "Plus" : battlePower > 0 ? "Minus" : "NotChange");
}

void CompSelectableOption::ApplyCheckSlotStateMode(bool isChecked) {
    checkSlotStateGroup->Apply(isChecked ? "Check" : "UnCheck");
}
