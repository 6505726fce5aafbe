#pragma once

#include "engine/Component.h"
#include "engine/values/BigInt.h"

class CompGUIStateGroup;
class Image;
class Label;
class Slider;

/// Points that pile up: each so many of them are one pick of a reward, up to a most. What pile it shows, and how high
/// that is, is set by whoever owns it.
class CompGUIStackBonus : public Component {
public:
    static constexpr int32_t RatioScale = 10000;

    BigInt stackPoint, pickStackPoint = 100, maxPickStackPoint = 500;

    void Set(std::string id) { stackBonusId = std::move(id); }
    void Refresh();
    /// Points of this pile have been added.
    void OnStackPointAdded(std::string_view id, const BigInt& previous, const BigInt& added);

    /// The share of a pick, at most 1.
    float GetStackPointRatio(const BigInt& value) const { return CalculateRatio(value, pickStackPoint); }
    static float CalculateRatio(const BigInt& value, const BigInt& maxValue);
    void ShowCharge(float ratio) const;

    void OnEnable() override;

private:
    struct ChargingGrade {
        float maxRatio = 0;
        Ref<GameObject> gradeEffect;
        FIELDS(ChargingGrade, maxRatio, gradeEffect);
    };

    void ShowEffects(float ratio) const;

    bool autoRefresh = true;
    std::string stackBonusId;
    int32_t fullGradeEffectIndex = 0;
    Ref<Label> currStackPointText, pickableCountText, maxPickableCountText;
    std::vector<Ref<Label>> restStackPointTextArray, pickStackPointTextArray, stackPointRatioTextArray;
    std::vector<Ref<CompGUIStateGroup>> pickableCountStateGroupArray;  // Enable, Disable
    Ref<Image> chargingProgressImage, fullProgressImage;
    Ref<Slider> chargingProgressSlider, fullProgressSlider;
    std::vector<ChargingGrade> chargingGradeArray;  // by rising ratio
    std::vector<Ref<GameObject>> fullGradeEffectList;
    Ref<CompGUIStateGroup> stateGroup;  // Charging, Full, Max
    Ref<GameObject> chargingEffectGo, fullEffectGo;

    FIELDS(CompGUIStackBonus, autoRefresh, stackBonusId, fullGradeEffectIndex, currStackPointText, pickableCountText,
           maxPickableCountText, restStackPointTextArray, pickStackPointTextArray, stackPointRatioTextArray,
           pickableCountStateGroupArray, chargingProgressImage, fullProgressImage, chargingProgressSlider,
           fullProgressSlider, chargingGradeArray, fullGradeEffectList, stateGroup, chargingEffectGo, fullEffectGo,
           stackPoint, pickStackPoint, maxPickStackPoint);
};
