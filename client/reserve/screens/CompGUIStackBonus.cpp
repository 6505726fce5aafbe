/*
 * Turns a pile of points into texts, bars and effects for picks of a reward. Refresh reads the
 * pile and its two limits, which the owner must have set, derives share, rest and pick count from
 * them, and hands the share on to ShowCharge and ShowEffects. It runs when the component is
 * enabled with an id, and when points are added to the pile of that id.
 */
#include "client/reserve/screens/CompGUIStackBonus.h"

#include <algorithm>

#include "client/ui/framework/Parts.h"
#include "engine/values/Format.h"
#include "engine/widgets/Slider.h"

COMPONENT(CompGUIStackBonus);

namespace {

void Write(const std::vector<Ref<Label>>& labels, const std::string& text) {
    for (const Ref<Label>& label : labels) ::Write(label, text);
}

}  // namespace

void CompGUIStackBonus::OnEnable() {
    if (autoRefresh && !stackBonusId.empty()) Refresh();
}

// The amounts are not used: Refresh draws stackPoint, so the owner has to store the new total
// before this call.
void CompGUIStackBonus::OnStackPointAdded(std::string_view id, const BigInt&, const BigInt&) {
    if (id == stackBonusId) Refresh();
}

float CompGUIStackBonus::CalculateRatio(const BigInt& value, const BigInt& maxValue) {
    if (maxValue == 0) return 0;
    // Whole-number division rounds down, so a pile just short of a pick stays below 1: 99999 of
    // 100000 gives 9999, or 0.9999. 250 of 100 gives 25000, clamped to 10000, or 1.
    const BigInt ratio = std::clamp(value * RatioScale / maxValue, BigInt(0), BigInt(RatioScale));
    return std::stof(ratio.ToString()) / RatioScale;
}

void CompGUIStackBonus::Refresh() {
    const float ratio = GetStackPointRatio(stackPoint);
    const bool hasPicks = pickStackPoint != 0;
    // With 250 points at 100 a pick, 50 are left over and 2 picks are ready. A pick size of 0
    // would divide by zero, hence hasPicks.
    const BigInt rest = hasPicks ? stackPoint % pickStackPoint : 0, count = hasPicks ? stackPoint / pickStackPoint : 0;
    Write(currStackPointText, FormatValue(stackPoint, "N0"));
    Write(restStackPointTextArray, FormatValue(rest, "N0"));
    Write(pickStackPointTextArray, FormatValue(pickStackPoint, "N0"));
    Write(stackPointRatioTextArray, FormatValue(ratio * 100, "0.##"));
    Write(pickableCountText, FormatValue(count, "N0"));
    Write(maxPickableCountText, FormatValue(hasPicks ? maxPickStackPoint / pickStackPoint : 0, "N0"));
    for (size_t i = 0; i < pickableCountStateGroupArray.size(); ++i) {
        pickableCountStateGroupArray[i]->Apply(count > int64_t(i) ? "Enable" : "Disable");
    }
    ShowCharge(ratio);
    if (fullProgressImage) fullProgressImage->fill = 0;
    if (fullProgressSlider) fullProgressSlider->Set(0);
    ShowEffects(ratio);
    // Max is tested first, since a pile at its limit usually has a full share as well.
    if (stateGroup) stateGroup->Apply(stackPoint >= maxPickStackPoint ? "Max" : ratio < 1 ? "Charging" : "Full");
}

void CompGUIStackBonus::ShowCharge(float ratio) const {
    if (chargingProgressImage) chargingProgressImage->fill = ratio;
    if (chargingProgressSlider) chargingProgressSlider->Set(ratio);
}

void CompGUIStackBonus::ShowEffects(float ratio) const {
    float low = 0;
    for (const ChargingGrade& grade : chargingGradeArray) {
        // A grade runs from the previous limit up to, but not including, its own: with limits 0.3
        // and 0.7, a share of 0.3 lights the second. This needs the limits in rising order.
        Show(grade.gradeEffect, ratio < 1 && low <= ratio && ratio < grade.maxRatio);
        low = grade.maxRatio;
    }
    for (size_t i = 0; i < fullGradeEffectList.size(); ++i) {
        Show(fullGradeEffectList[i], ratio >= 1 && int32_t(i) == fullGradeEffectIndex);
    }
    Show(chargingEffectGo, ratio < 1);
    Show(fullEffectGo, ratio >= 1);
}
