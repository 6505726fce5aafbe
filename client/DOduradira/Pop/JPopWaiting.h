#pragma once

#include "engine/Component.h"
#include "engine/input/PassingCover.h"

class CanvasGroup;
class PopCover;

/// Blocks all touches at once, and shows its sign only when the wait has taken a second.
class JPopWaiting : public Component, public PassingCover {
public:
    struct Request {
        Callback<> onDark;  // when it is fully there
        float bgAlpha = 0;
        bool immediately = false;    // without a fade, once the second is over
        bool blockRaycasts = false;  // it catches touches even while a popup forces input on
        bool showLodingProgress = true;
    };

    /// Begins anew when it is shown, and forgets the earlier callback.
    void Show(Request request);
    void Close(bool isImmediate = false);
    /// Also while it fades out.
    bool IsShow() const { return _isShow; }

    /// For InputHold: the sign stays until the last of these is released, or longer if it was there before them.
    void Hold(const std::string& label);
    void Release(const std::string& label);

private:
    Routine CR_Show(Request request, float duration);
    Routine CR_Close();
    void Vanish();

    Ref<GameObject> WaitingGo;
    Ref<CanvasGroup> nestedCanvasGroup;  // the sign
    Ref<PopCover> bgImage;

    std::vector<std::string> _holds;
    bool _isShow = false, _isClosing = false, _closesWithHolds = false;

    FIELDS(JPopWaiting, WaitingGo, nestedCanvasGroup, bgImage);
};

/// Holds input and shows the waiting sign as long as it lives: a local of the routine that needs it.
class InputHold {
public:
    explicit InputHold(std::string label);
    InputHold(const InputHold&) = delete;
    ~InputHold();

private:
    std::string _label;
    Ref<JPopWaiting> _waiting;  // not that of the services which a reset has made meanwhile
};
