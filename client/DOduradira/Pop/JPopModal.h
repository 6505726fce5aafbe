#pragma once

#include "client/DOduradira/Pop/PopLocks.h"
#include "client/DOduradira/Services/JCamera.h"
#include "engine/Component.h"

class JPopItem;

/// What the message window, the text input and the talking scene share: one view at a time over a cover, which plays
/// its way out before the caller hears the answer. Its object is a canvas and stays active.
class JPopModal : public Component {
public:
    static constexpr float CloseTime = 0.25f;  // real seconds

    /// Also while it is closing.
    bool IsShow() const { return _isShow; }
    /// At once, and without the callback of any button.
    virtual void Close() = 0;

protected:
    /// Shows the view in place of the one before. A caller's view moves onto this canvas, and goes with Dismiss.
    void Present(Ref<JPopItem> view, JCamera::JUICameraType camera);
    void Dismiss();
    /// Plays the way out, closes and calls back. Only the first answer counts.
    void Answer(Callback<> then);
    bool IsClosing() const { return _isClosing; }
    void Lock(PopLocks locks) const { locks.Set(Class().Name()); }

    JCamera::JUICameraType defaultCameraType = JCamera::JUICameraType::UIPopup;

private:
    virtual Ref<JPopItem> BuiltInView() const = 0;
    void PutViewAway();
    Routine CR_Close(Callback<> then);

    Ref<GameObject> backgroundCover;
    Ref<JPopItem> _view;
    bool _isShow = false, _isClosing = false;

    FIELDS(JPopModal, defaultCameraType, backgroundCover);
};
