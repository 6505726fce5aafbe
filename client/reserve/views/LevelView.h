#pragma once

#include "client/reserve/framework/Gauges.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "client/ui/views/CompGUIView.h"

/// A level whose bar fills once for each step, as fast as the player holds its button. Every part may be missing.
class LevelView : public CompGUIView {
public:
    void OnAwake() override;

protected:
    void SetLevel(int32_t level);
    int32_t Level() const { return _level; }
    void Draw(std::string text);
    /// The text follows when the bar is full.
    void StepUpTo(int32_t level);

    Ref<JRepeatButton> repeatButton;

private:
    void Fill(float share);
    void ShowLevelUp();

    Ref<Label> levelText;
    Ref<CompSlideUpDirector> compSlideUpDirector;
    Ref<JGuiCircleSlider> circleSlider;
    Ref<Image> fillSlider;
    Ref<GameObject> levelUpEffect, levelUpEffectPoint;
    Event<> onLevelUp;
    int32_t _level = 0;

    FIELDS(LevelView, repeatButton, levelText, compSlideUpDirector, circleSlider, fillSlider, levelUpEffect,
           levelUpEffectPoint, onLevelUp);
};
