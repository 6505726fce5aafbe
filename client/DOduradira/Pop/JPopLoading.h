#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "engine/Component.h"

class CanvasGroup;
class Image;
class Label;

/// The dark screen behind which a mode or scene changes.
class JPopLoading : public Component {
public:
    struct Request {
        Callback<> onDark;
        std::string text, subText;  // only with a text a new tip is chosen
        float bgAlpha = 1;
        bool immediately = false;
        TipType tipType = TipType::Default;
    };

    /// When it is shown already there is no fade, and the earlier callback is forgotten.
    void Show(Request request);
    /// A fade-in goes on and calls back, unless this is immediate.
    void Close(bool isImmediate = false);
    /// Also while it fades out.
    bool IsShow() const { return _isShow; }
    bool IsDarkening() const { return bool(_darkening); }

private:
    void ShowTip(TipType type);
    Routine CR_Show(float duration, Callback<> onDark);
    Routine CR_Close();
    void Vanish();

    Ref<Label> loadingText, subText, tipText;
    Ref<Image> tipImage;
    Ref<CanvasGroup> nestedCanvasGroup;

    RoutineHandle _darkening;
    float _bgAlphaEnd = 1;
    bool _isShow = false, _isClosing = false;

    FIELDS(JPopLoading, loadingText, subText, tipText, tipImage, nestedCanvasGroup);
};
