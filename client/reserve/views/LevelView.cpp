/*
 * Fills a level's bar from a slide director and turns the slide's end into a level-up. StepUpTo
 * stores the new level before it plays the slide from 0 to 1. Each value the director reports goes
 * to Fill, and its onUp leads to ShowLevelUp, which writes the stored level.
 */
#include "client/reserve/views/LevelView.h"

#include "engine/Effect.h"

COMPONENT(LevelView);

void LevelView::OnAwake() {
    if (repeatButton) {
        repeatButton->startRepeatCount = 0;
        repeatButton->OnRepeatStarted.Add(this, [this] {
            if (compSlideUpDirector) compSlideUpDirector->SpeedUpStartedTime = repeatButton->RepeatStartedTime();
        });
    }
    if (!compSlideUpDirector) return;
    compSlideUpDirector->onValueChanged.Add(this, [this](float share) { Fill(share); });
    compSlideUpDirector->onUp.Add(this, [this] {
        if (IsRunning()) ShowLevelUp();
    });
}

void LevelView::SetLevel(int32_t level) {
    _level = level;
    if (repeatButton) repeatButton->startRepeatCount = 0;
}

void LevelView::Draw(std::string text) {
    if (levelText) levelText->text = std::move(text);
    Fill(0);
}

void LevelView::StepUpTo(int32_t level) {
    SetLevel(level);
    // Without a director the level is kept, but the text waits for the next Draw.
    if (compSlideUpDirector) compSlideUpDirector->Play(0, 1);
}

void LevelView::Fill(float share) {
    if (circleSlider) circleSlider->SetNormalizedValue(share);
    if (fillSlider) fillSlider->fill = share;
}

void LevelView::ShowLevelUp() {
    if (levelUpEffect) {
        if (levelUpEffectPoint) levelUpEffect->SetPosition(levelUpEffectPoint->Position());
        if (levelUpEffect->IsActive()) {
            for (const Ref<Effect>& effect : levelUpEffect->GetComponents<Effect>()) effect->Play();
        }
    }
    onLevelUp.Raise();
    // Written last, so handlers of onLevelUp run while the label still shows its earlier text.
    if (levelText) levelText->text = FormatValue(_level);
}
