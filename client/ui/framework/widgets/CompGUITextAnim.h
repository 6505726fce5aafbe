#pragma once

#include "engine/Component.h"
#include "engine/values/BigInt.h"

class Label;

/// A number that counts up or down to a new value, on the label of its own object unless `text` names another.
class CompGUITextAnim : public Component {
public:
    static constexpr float kUsualTime = 0.17f;

    struct SettingInfo {
        bool useSimpleNum = true;
        std::string format = "{0:n0}";  // around the number in full; not used for an abbreviated one
        FIELDS(SettingInfo, useSimpleNum, format);
    };

    Ref<Label> text;
    SettingInfo TextSetting;

    /// Counts from what it shows, in real seconds. It takes the place of a running count, whose callback is dropped.
    void SetValue(BigInt value, float animationTime = kUsualTime, Callback<> endCallback = {});
    /// At once; a running count goes on. Without force, nothing happens for the value that it has, which at first is 0.
    void SetText(const BigInt& value, bool isForce = false);

    bool IsPlaying() const { return _playAnimation; }

    void OnAwake() override { Binding(); }
    void OnFrame() override;

private:
    void Binding();
    void Count();

    BigInt _currentValue, _beginValue, _targetValue;
    float _animationTime = kUsualTime, _currentTime = 0;
    bool _playAnimation = false;
    Callback<> _endCallback;

    FIELDS(CompGUITextAnim, text, TextSetting);
};
