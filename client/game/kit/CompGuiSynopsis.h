#pragma once

#include "client/DOduradira/Util/WaitForSignal.h"
#include "engine/Component.h"

class Button;
class QVAnimationUI;

/// The opening story, cut by cut, for a new player. A touch leads from each cut to the next.
class CompGuiSynopsis : public Component {
public:
    /// Ends with the story, or when the player skips it. The music goes on.
    Routine CR_Show();
    /// Plays it without anybody who waits for its end.
    void Open();

    void OnAwake() override;

private:
    void SetTouchEnable(bool flag);
    Routine CR_PlayCut(std::string cut);
    void OnClickNext();
    void OnClickSkip();

    Ref<QVAnimationUI> animator;
    Ref<Button> nextButton, skipButton;
    Ref<GameObject> toucnObj;  // takes touches all over the screen, while one is awaited

    WaitForSignal _next;
    bool _isTouchAwaited = false, _isSkipped = false;

    FIELDS(CompGuiSynopsis, animator, nextButton, skipButton, toucnObj);
};
