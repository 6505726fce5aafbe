#pragma once

#include "engine/Component.h"
#include "engine/input/PassingCover.h"

class Animator;
class CanvasGroup;

/// Covers the screen and uncovers it, in real time. Each fade ends the other, whose routine then goes on.
class FaderBasic : public Component {
public:
    bool IsFadeInComplete() const { return _isFadeInComplete; }

    virtual Routine FadeIn() = 0;
    virtual Routine FadeOut() = 0;

protected:
    bool _isFadeInComplete = false;

    FIELDS(FaderBasic);
};

/// By the clips "transition_in" and "transition_out".
class AnimatorFader : public FaderBasic, public PassingCover {
public:
    Routine FadeIn() override;
    Routine FadeOut() override;

private:
    Ref<Animator> animator;
    float speed = 1;
    float fadeTime = 0.1f;  // above 0, the way out leaves out its first tenth

    FIELDS(AnimatorFader, animator, speed, fadeTime);
};

/// By the alpha of a plain colour, which lets touches through.
class ColorFader : public FaderBasic {
public:
    Routine FadeIn() override;
    Routine FadeOut() override;

    void OnAwake() override;

private:
    Ref<CanvasGroup> fadeCanvasGroup;

    FIELDS(ColorFader, fadeCanvasGroup);
};
